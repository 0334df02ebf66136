import { Component, input } from '@angular/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { ModalPage } from '../../../core/page';
import type { Title } from './titles';

/** The list from which a person's title is chosen. */
@Component({
  selector: 'search-modal',
  imports: [PageFrameComponent],
  template: `
    <page-frame noBack band="Y">
      <h1 pageBar>Select Title</h1>
      <button pageBarEnd type="button" class="close-sign" aria-label="Close" (click)="dismiss()"></button>
      <div class="rows menu">
        @for (row of items(); track row) {
          <button type="button" (click)="selectItem(row)">
            <b>{{ row.DESCRIPTION }}</b>
          </button>
        }
      </div>
    </page-frame>
  `,
})
export class SearchModalComponent extends ModalPage<Title> {
  readonly items = input<readonly Title[]>();

  selectItem(row: Title): void {
    this.close(row);
  }

  dismiss(): void {
    this.close();
  }
}
