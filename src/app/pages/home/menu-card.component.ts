import { booleanAttribute, Component, input, output } from '@angular/core';
import type { BankMenuRecord } from '#contract';

/** Rows of the bank's menu as tiles under a heading; both in the bank's own words. */
@Component({
  selector: 'menu-card',
  template: `
    <section class="card">
      <h2>{{ heading() }}</h2>
      <div class="tiles" [class.three]="three()">
        @for (row of rows(); track row) {
          <button type="button" (click)="chosen.emit(row)">
            <span
              ><img
                #image
                [src]="picture()(row) || 'assets/imgs/bank.png'"
                alt=""
                (error)="image.hidden = true" /></span
            >{{ row.CAPTION_NAME }}
          </button>
        }
      </div>
    </section>
  `,
})
export class MenuCardComponent {
  readonly heading = input.required<string | undefined>();
  readonly rows = input.required<BankMenuRecord[]>();
  /** Three tiles to a line, in place of four. */
  readonly three = input(false, { transform: booleanAttribute });
  readonly picture = input((row: BankMenuRecord): string => row.IMAGE_NAME);
  readonly chosen = output<BankMenuRecord>();
}
