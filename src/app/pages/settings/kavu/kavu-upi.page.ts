import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Page } from '../../../core/page';

/** Lists the ways to pay by UPI and IMPS. The server has no operation for them yet, so a tap changes nothing. */
@Component({
  selector: 'page-kavu-upi',
  imports: [PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="UPI" band="N">
      <div class="rows">
        @for (option of options; track option) {
          <button type="button">
            <img src="assets/imgs/Payment/UPI.png" alt="" width="72" />
            <span>
              <b>{{ option.heading | translate }}</b>
              @if (option.note) {
                <small>{{ option.note | translate }}</small>
              }
            </span>
          </button>
        }
      </div>
    </page-frame>
  `,
  styles: `
    .rows > button {
      display: grid;
      grid-template-columns: auto minmax(0, 1fr);
      align-items: center;
      gap: 12px;
    }
  `,
})
export class KavuUpiPage extends Page {
  protected readonly options = [
    { heading: 'Create New VPA' },
    { heading: 'IMPS Payment', note: '(Using ifsc code & Acc no)' },
    { heading: 'Make Payment' },
    { heading: 'Make UPI Payment' },
    { heading: 'Make UPI Payment with Details' },
  ];
}
