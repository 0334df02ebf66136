import { Component, input } from '@angular/core';
import { Block } from './blocks';

/** Records of the report, field by field, with a rule between them. */
@Component({
  selector: 'report-blocks',
  template: `
    @for (block of blocks(); track $index) {
      @if (block.heading) {
        <h3>{{ block.heading }}</h3>
      }
      @if (block.lines) {
        <dl class="lines">
          @for (line of block.lines; track $index) {
            <dt>{{ line[0] }}</dt>
            <dd>{{ line[1] }}</dd>
          }
        </dl>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
    }
    h3 {
      text-align: center;
    }
    dl + * {
      padding-top: 12px;
      border-top: 1px solid var(--rule);
    }
    @container (width >= 25ch) {
      .lines {
        grid-template-columns: fit-content(44%) minmax(0, 1fr);
      }
    }
  `,
})
export class ReportBlocksComponent {
  readonly blocks = input.required<Block[]>();
}
