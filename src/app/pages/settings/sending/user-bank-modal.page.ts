import { Component, computed, input } from '@angular/core';
import type { ByteArray } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { ModalSelectionResult } from '../../../controls/pick/results';
import { ModalPage } from '../../../core/page';

/** A bank. The server sends its logos as bytes; the result has them as picture addresses, empty where there is none. */
export interface BankPickerRow<Logo = string> {
  BANK_NAME: string;
  BANK_LOGO?: Logo;
  BANK_FULL_LOGO?: Logo;
  BANK_REG_MST_ID?: number | string;
  CBS_CUSTOMER_ID?: string;
  BBPS_FLAG?: string;
  SECRET_KEY?: string;
  USER_ID?: string;
  USER_PASS?: string;
  URL?: string;
}

/** Lets the customer pick one of the banks that the opener has listed. */
@Component({
  selector: 'page-user-bank-modal',
  imports: [PageFrameComponent],
  template: `
    <page-frame heading="Select Bank" band="Y">
      <div class="rows">
        @for (row of banks(); track row) {
          <button type="button" (click)="oncheck(row)">
            <img class="row-logo" [src]="row.BANK_LOGO || 'assets/imgs/bank.png'" alt="" />
            <b>{{ row.BANK_NAME }}</b>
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
      gap: 16px;
    }
  `,
})
export class UserBankModalPage extends ModalPage<ModalSelectionResult<BankPickerRow>> {
  readonly Banklist = input<readonly BankPickerRow<ByteArray | null>[]>();

  protected readonly banks = computed(() =>
    (this.Banklist() ?? []).map((bank): BankPickerRow => ({
      BANK_NAME: bank.BANK_NAME,
      BANK_LOGO: this.userlogindata.pictureOf(bank.BANK_LOGO) ?? '',
      BANK_REG_MST_ID: bank.BANK_REG_MST_ID,
      CBS_CUSTOMER_ID: bank.CBS_CUSTOMER_ID,
      BBPS_FLAG: bank.BBPS_FLAG,
      SECRET_KEY: bank.SECRET_KEY,
      USER_ID: bank.USER_ID,
      USER_PASS: bank.USER_PASS,
      URL: bank.URL,
      BANK_FULL_LOGO: this.userlogindata.pictureOf(bank.BANK_FULL_LOGO) ?? '',
    })),
  );

  protected oncheck(row: BankPickerRow): void {
    this.close({ ViewModalData: row });
  }
}
