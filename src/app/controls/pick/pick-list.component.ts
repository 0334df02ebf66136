import { booleanAttribute, Component, computed, effect, input, model, output, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { EmptyStateComponent } from '../empty-state/empty-state.component';
import { SearchFieldComponent } from '../field/search-field.component';
import { PageFrameComponent } from '../page-frame/page-frame.component';
import { matching } from './matching';

/** A line of a row: its label, the field that it shows, and whether it is left out when that is empty. */
export type Line<Row> = readonly [label: string, field: keyof Row & string, optional?: 'optional'];

/**
 * A whole page that shows a list to choose from, with a search box if it has a text for one. Whatever else a page
 * puts in stands below the rows; `belowRows` only as long as there are some.
 */
@Component({
  selector: 'pick-list',
  imports: [EmptyStateComponent, PageFrameComponent, SearchFieldComponent, TranslatePipe],
  templateUrl: './pick-list.component.html',
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PickListComponent<Row extends object> {
  /** In English, like the labels: it is translated here. */
  readonly heading = input('');
  readonly rows = input<readonly Row[]>([]);
  /** What a row shows. Without labels the fields stand in one line, the last one in bold. */
  readonly lines = input<readonly Line<Row>[]>([]);
  /** What the search box asks for. The search looks through all that the rows show. */
  readonly search = input<string>();
  /** No rows are still to come: an empty list says that it is empty. */
  readonly complete = input(false, { transform: booleanAttribute });
  readonly typed = model('');

  readonly chosen = output<Row>();

  private readonly frame = viewChild.required(PageFrameComponent);
  protected readonly labelled = computed(() => this.lines().some(([label]) => label));
  protected readonly shown = computed(() =>
    matching(
      this.rows(),
      this.lines().map(([, field]) => field),
      this.typed(),
    ),
  );

  constructor() {
    effect(() => this.rows().length && this.frame().toTop());
  }
}
