import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { DepositPayoutRecord } from '#contract';
import { dateAsRead } from '../../core/format/dates';
import { shownAmount } from '../../core/format/money';
import { textOf } from '../../core/format/texts';

const asReceived = textOf;
const date = (value: unknown) => dateAsRead(value, 'dd/MM/yyyy');
const amount = shownAmount;

const FIGURES: readonly [label: string, field: keyof DepositPayoutRecord, shown: (value: unknown) => string][] = [
  ['Balance', 'BALANCE', amount],
  ['Broken Interest', 'BROKEN_INTEREST', asReceived],
  ['Current Interest', 'CURRENT_INTEREST', asReceived],
  ['Deposit Amount', 'DEPOSIT_AMOUNT', amount],
  ['Deposit Date', 'DEPOSIT_DATE', date],
  ['Installment Amount', 'INSTALLMENT_AMOUNT', amount],
  ['Interest Paid', 'INTEREST_PAID', asReceived],
  ['Interest Payable', 'INTEREST_PAYABLE', asReceived],
  ['Interest Transfer To Account', 'INTEREST_TRANSFER_TOAC', asReceived],
  ['Interest Trf Sub Acc.', 'INTEREST_TRF_SUBACC', asReceived],
  ['Last Renew Date', 'LAST_RENEW_DATE', date],
  ['Maturity Amount', 'MATURITY_AMOUNT', amount],
  ['Maturity Interest', 'MATURITY_INTT', amount],
  ['Penalty Amount', 'PENALTY_AMOUNT', amount],
  ['Period Days', 'PERIOD_DAYS', asReceived],
  ['Period Months', 'PERIOD_MONTHS', asReceived],
  ['Period Years', 'PERIOD_YEARS', asReceived],
  ['Receipt Number', 'RECEIPT_NUMBER', asReceived],
  ['Total Charges', 'TOTAL_CHARGES', asReceived],
  ['Total GST', 'TOTAL_GST', asReceived],
  ['Total IGST', 'TOTAL_IGST', asReceived],
  ['Total Interest', 'TOTAL_INTEREST', amount],
  ['Total Payable', 'TOTAL_PAYABLE', amount],
  ['Total Sbc Tax', 'TOTAL_SBC_TAX', asReceived],
  ['Total TDS', 'TOTAL_TDS', asReceived],
];

/**
 * The figures with the account that gets the money. The bank names the one to which the deposit has paid its interest,
 * and another may have been chosen for the closing.
 */
export function payingInto<Payout extends DepositPayoutRecord | undefined>(account: string, deposit: Payout): Payout {
  if (!deposit || !account || account === deposit.INTEREST_TRANSFER_TOAC) return deposit;
  return { ...deposit, INTEREST_TRANSFER_TOAC: account, INTEREST_TRF_SUBACC: '' };
}

/** What a deposit pays out when it is closed now. */
@Component({
  selector: 'deposit-payout',
  imports: [TranslatePipe],
  template: `
    <dl class="card values">
      @for (figure of figures(); track figure.label) {
        <div [class.total]="figure.label === 'Total Payable'">
          <dt>{{ figure.label | translate }}</dt>
          <dd>{{ figure.text }}</dd>
        </div>
      }
    </dl>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class DepositPayoutComponent {
  readonly deposit = input.required<DepositPayoutRecord>();

  protected readonly figures = computed(() =>
    FIGURES.map(([label, field, shown]) => ({ label, text: shown(this.deposit()[field]) })),
  );
}
