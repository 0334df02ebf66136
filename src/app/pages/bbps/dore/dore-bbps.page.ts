import { Component, computed, inject } from '@angular/core';
import type { DoreBillerRow, DorePaymentRecord } from '#contract';
import type { Ending } from '../../../controls/debit/settlement';
import { saving } from '../../../core/action';
import { dateAsRead } from '../../../core/format/dates';
import { Hold } from '../../../core/hold';
import { Language } from '../../../core/format/language';
import { LoadingService } from '../../../core/loading.service';
import { shownAmount } from '../../../core/format/money';
import { nothingDone } from '../../../core/server/bank-error';
import { pause } from '../../../core/timing/pause';
import { textOf } from '../../../core/format/texts';
import { BillEntry } from '../shared/bill-entry';
import { BillLine, lookOfTag } from '../shared/bill-lines.component';
import { BILL_PAGE_PARTS } from '../shared/bill-page.parts';
import type { SavedConsumer } from '../shared/biller-picker';
import { SponsorBillPage, SponsorPages } from '../sponsor/sponsor-bill-page';
import { DoreBill } from './dore-bill';
import type { BbpsReceiptParams } from '../shared/receipt-params';

/** Pays one bill of a category through the sponsor bank Dore, which first registers the consumer with the biller. */
@Component({
  selector: 'page-DoreBBPS',
  imports: [BILL_PAGE_PARTS],
  templateUrl: './dore-bbps.page.html',
  providers: [BillEntry, LoadingService],
})
export class DoreBbpsPage extends SponsorBillPage<DoreBillerRow, DoreBill, DorePaymentRecord> {
  private readonly hold = inject(Hold);
  private readonly language = inject(Language);
  private readonly ask = this.calls.as(this);

  protected readonly pages: SponsorPages<DoreBillerRow, DorePaymentRecord> = {
    pickBiller: (params) => this.nav.openModal('DoreProviderModalPage', params),
    accounts: 'DoreBbpsTranAccountModalPage',
    complaint: 'DoreRegisterComplaintPage',
    receipt: 'DoreBbpsTransactionPage',
    showReceipt: (params) => this.nav.setRoot('DoreBbpsTransactionPage', params),
  };

  /** A bill without an amount is not shown. */
  protected readonly billLines = computed((): BillLine[] | undefined => {
    const fetched = this.bill()?.fetched();
    if (!fetched || ['', '0'].includes(textOf(fetched.DisplayBillData.atm))) return undefined;
    const { custName, nm, corpCode, invoiceNo, validFrom, expiryDate, billPeriod, atm } = fetched.DisplayBillData;
    const name: BillLine[] = custName && custName !== 'NA' ? [[this.language.text('Customer Name'), custName]] : [];
    return [
      ...name,
      [this.language.text('Biller Name'), nm],
      [this.language.text('Biller Code'), corpCode],
      [this.language.text('Bill Number'), invoiceNo],
      [this.language.text('Bill Generation Date'), dateAsRead(validFrom, 'yyyy-MM-dd')],
      [this.language.text('Bill Expiry Date'), dateAsRead(expiryDate, 'yyyy-MM-dd')],
      ['Bill Period ', billPeriod],
      ...fetched.additionfetchbillInfo.map(({ name, value }): BillLine => [name, value]),
      [this.language.text('Bill Amount'), shownAmount(atm), 'total'],
      ...fetched.fetchbillresponseAllTag.map(({ name, value }): BillLine => {
        const look = lookOfTag(name);
        return [name, look === 'large' ? value : shownAmount(value), look];
      }),
    ];
  });

  protected takeBiller(row: DoreBillerRow): Promise<void> {
    const bill = new DoreBill(this.scope, this.calls, row);
    this.bill.set(bill);
    return bill.GetRegistrationForm(this.ask);
  }

  protected async takeSaved(saved: SavedConsumer, form: object[]): Promise<void> {
    const bill = new DoreBill(this.scope, this.calls, saved);
    bill.takeSaved(saved.inputObj, form);
    this.bill.set(bill);
    if (bill.fetchbill()) await bill.BillDueEnquiry(this.ask);
  }

  protected receiptOf(ending: Ending<BbpsReceiptParams<DorePaymentRecord>>) {
    return ending.ended === 'paid' ? ending.paid : undefined;
  }

  /** The loading layer and the guard last from here to the bill, over the pauses of the registration too. */
  protected readonly Biller = saving(async (bill: DoreBill) => {
    if (!bill.inputfieldarray()) await bill.GetRegistrationForm(this.ask).catch(nothingDone);
    if (!(await this.entry.checks.pass(bill.formChecks()))) return;
    await bill.Biller(this.ask, pause).finally(this.loadingService.cover()).finally(this.hold.guard(this.pageElement));
  });
}
