import { Component, input, output } from '@angular/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import type { BbpsClientBankRecord } from './linked-banks';

/** The screen of the bank pickers: each bank by its logo. */
@Component({
  selector: 'bank-list',
  imports: [PageFrameComponent],
  template: `
    <page-frame heading="Select Bank" arrow="own" (arrowTap)="left.emit()">
      <div class="rows">
        @for (bank of banks(); track $index) {
          @if (bank.BBPS_FLAG === 'Y') {
            <button type="button" (click)="chosen.emit(bank)">
              <img [src]="bank.BANK_LOGO || 'assets/imgs/bank.png'" [alt]="bank.BANK_NAME" />
            </button>
          }
        }
      </div>
    </page-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
    img {
      display: block;
      width: 100%;
      height: 56px;
      object-fit: contain;
    }
  `,
})
export class BankListComponent {
  readonly banks = input<readonly BbpsClientBankRecord[]>();
  readonly chosen = output<BbpsClientBankRecord>();
  /** The arrow, which some pickers answer otherwise than the back key. */
  readonly left = output();
}
