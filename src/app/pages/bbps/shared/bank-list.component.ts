import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { BackArrowComponent } from '../../../controls/back-arrow/back-arrow.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import type { BbpsClientBankRecord } from './linked-banks';

/** The screen of the bank pickers: each bank by its logo. */
@Component({
  selector: 'bank-list',
  imports: [BackArrowComponent, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Select Bank" noBack>
      <button pageBar back-arrow [attr.aria-label]="'Back' | translate" (click)="left.emit()"></button>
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
    [back-arrow] {
      margin-inline-start: -12px;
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
