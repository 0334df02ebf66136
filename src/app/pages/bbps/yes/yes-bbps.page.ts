import { Component, computed, inject } from '@angular/core';
import type { YesBillerRow, YesBillPayReply } from '#contract';
import type { Ending } from '../../../controls/debit/settlement';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { NumberControlDirective } from '../../../controls/input-filters/input-filters';
import { action } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { shownAmount } from '../../../core/format/money';
import { textOf } from '../../../core/format/texts';
import { listOf } from '../../../core/server/lists';
import { BillEntry } from '../shared/bill-entry';
import { BillLine, lookOfTag } from '../shared/bill-lines.component';
import { BILL_PAGE_PARTS } from '../shared/bill-page.parts';
import type { SavedConsumer } from '../shared/biller-picker';
import { IdleHelpComponent } from '../sponsor/idle-help.component';
import { rupeesOfPaise } from '../shared/paise';
import { SponsorBillPage, SponsorPages } from '../sponsor/sponsor-bill-page';
import { isNeverDue } from './fetched-bill';
import { Rejection, TakenButUnclear } from './payment';
import { appNameIn } from './requests';
import { listedBiller, savedBiller, YesBiller, YesBill } from './yes-bill';
import type { BbpsReceiptParams } from '../shared/receipt-params';

/** This bill shows its amounts without the rupee sign. */
const figureOf = (rupees: unknown): string => shownAmount(rupees).replace('₹', '');

/** Pays one bill of a category through the sponsor bank YES. */
@Component({
  selector: 'page-YESBBPS',
  imports: [BILL_PAGE_PARTS, IdleHelpComponent, NumberControlDirective, ProblemDirective],
  templateUrl: './yes-bbps.page.html',
  providers: [BillEntry],
})
export class YesBbpsPage extends SponsorBillPage<YesBillerRow, YesBill, YesBillPayReply> {
  private readonly language = inject(Language);
  private readonly ask = this.calls.as(this);

  protected readonly pages: SponsorPages<YesBillerRow, YesBillPayReply> = {
    pickBiller: (params) => this.nav.openModal('YesProviderModalPage', params),
    accounts: 'YesBbpsTranAccountModalPage',
    complaint: 'YesRegisterComplaintPage',
    receipt: 'YesBbpsTransactionPage',
    showReceipt: ({ BillPaymentResp, billstatus }) =>
      this.nav.setRoot('YesBbpsTransactionPage', { BillPaymentResp, billstatus }),
  };

  /** A line without a value is left out. */
  protected readonly billLines = computed((): BillLine[] | undefined => {
    const fetched = this.bill()?.fetched();
    if (!fetched) return undefined;
    const bill = fetched.DisplayBillData;
    const lines: BillLine[] = [
      [this.language.text('Customer Name'), bill.customerName === 'NA' ? '' : bill.customerName],
      [this.language.text('Bill Date'), bill.billDate],
      [this.language.text('Bill Number'), bill.billNumber],
      [this.language.text('Bill Period'), bill.billPeriod],
      [this.language.text('Convienience Fees'), bill.custConvFee],
      [this.language.text('Due Date'), isNeverDue(bill) ? '' : bill.dueDate],
      ...fetched.additionfetchbillInfo.map(({ name, value }): BillLine => [name, value]),
      ...listOf(bill.billTags).map(({ name, value }): BillLine => [
        name,
        figureOf(rupeesOfPaise(value)),
        lookOfTag(name),
      ]),
    ];
    return [
      ...lines.filter(([, value]) => textOf(value)),
      [this.language.text('Amount'), figureOf(bill.amount), 'total'],
    ];
  });

  protected takeBiller(row: YesBillerRow): Promise<void> {
    return this.begin(listedBiller(row)).GetRegistrationForm(this.ask);
  }

  protected takeSaved(saved: SavedConsumer, params: object[]): Promise<void> {
    const bill = this.begin(savedBiller(saved));
    bill.takeSaved(saved.inputObj, params);
    return this.fetchBill(bill);
  }

  private begin(biller: YesBiller): YesBill {
    const bill = new YesBill(this.scope, this.calls, biller, appNameIn(this.userlogindata.beforeLoginInfo.PLAY_STORE));
    this.bill.set(bill);
    return bill;
  }

  protected readonly fetchBill = action(async (bill: YesBill) => {
    if (!bill.inputfieldarray()) await bill.GetRegistrationForm(this.ask);
    if (await this.entry.checks.pass(bill.fetchChecks())) await bill.fetchBill(this.ask);
  });

  protected receiptOf(ending: Ending<BbpsReceiptParams<YesBillPayReply>>) {
    if (ending.ended === 'paid') return ending.paid;
    const { error, ended } = ending;
    return error instanceof TakenButUnclear || (error instanceof Rejection && ended === 'reversed')
      ? error.receipt
      : undefined;
  }
}
