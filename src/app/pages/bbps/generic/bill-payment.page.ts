import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import type { BbpsDebitRequest, BbpsPaymentReply, ClientBankRow } from '#contract';
import { tranAccountsOf } from '../../../controls/debit/tran-accounts';
import { TruncatePipe } from '../../../controls/input-filters/truncate.pipe';
import type { SettledResult } from '../../../controls/overlays/otp-record';
import { action } from '../../../core/action';
import { isAboveZero, shownAmount, withPaise } from '../../../core/format/money';
import { opening } from '../../../core/opening';
import { Page } from '../../../core/page';
import { BankError } from '../../../core/server/bank-error';
import { textOf } from '../../../core/format/texts';
import type { BbpsCategoryRecord } from '../../../core/session/user-login-data.service';
import { BankBannerComponent } from '../shared/bank-banner.component';
import { BillEntry } from '../shared/bill-entry';
import { BillLine, lookOfTag } from '../shared/bill-lines.component';
import { BILL_PAGE_PARTS } from '../shared/bill-page.parts';
import { pickerParamsOf } from '../shared/biller-picker-page';
import { bankRecordOf, BbpsClientBankRecord, Get_BankList, requireAccounts } from '../shared/linked-banks';
import { BillScope, debitOf } from '../shared/requests';
import { GenericBill, StoppedBeforePayment } from './generic-bill';

/** Pays one bill of a category through the generic bill service: bank, biller, bill, debit. */
@Component({
  selector: 'page-BillPayment',
  imports: [BankBannerComponent, BILL_PAGE_PARTS],
  templateUrl: './bill-payment.page.html',
  providers: [BillEntry],
})
export class BillPaymentPage extends Page implements OnInit {
  readonly CategoryName = input<BbpsCategoryRecord>();

  protected readonly entry = inject(BillEntry);
  private readonly calls = this.entry.callsOf(this);
  private readonly ask = this.calls.as(this);
  /** Set once a bank has been taken. */
  private scope!: BillScope;
  protected readonly banklogo = signal('');
  protected readonly bill = signal<GenericBill | undefined>(undefined);

  protected readonly billLines = computed((): BillLine[] | undefined => {
    const [bill, fees] = [this.bill()?.fetched(), this.bill()?.fees()];
    const feeLines: BillLine[] = fees
      ? [
          ['Customer convenience Fees', shownAmount(fees.ccfAmt)],
          ['COU Customer convenience Fees', shownAmount(fees.couccfamt)],
        ]
      : [];
    return (
      bill && [
        ['Customer Name', new TruncatePipe().transform(textOf(bill.details.customerName), 20)],
        ['Bill Number', bill.details.billNumber],
        ['Bill Period', bill.details.billPeriod],
        ...bill.additionfetchbillInfo.map(({ name, value }): BillLine => [name, value]),
        ...feeLines,
        ['Approval Ref No.', bill.approvalRefNum],
        ...bill.rows.map(({ name, value }): BillLine => [
          name,
          value,
          name === 'Bill Amount' ? 'total' : lookOfTag(name),
        ]),
      ]
    );
  });

  ngOnInit(): void {
    if (this.CategoryName()) void this.Get_BankList();
  }

  /** A payment begins with the choice of the bank, and a tap on its logo begins it again. */
  protected readonly Get_BankList = action(async () => {
    const bank = await this.needed(() => this.chooseBank());
    if (!bank) return;
    this.bill.set(undefined);
    this.banklogo.set(bank.BANK_LOGO);
    this.scope = { login: this.userlogindata.loginInfo, bank, category: this.CategoryName()! };
    await this.needed(() => this.entry.Get_TranAccount(this, tranAccountsOf(this.scope.login, bank)));
    await this.showBiller();
  });

  /** Only a page without a bill would stay empty. */
  private needed<T>(work: () => Promise<T>): Promise<T> {
    return this.bill() ? work() : opening(this, work);
  }

  private async chooseBank() {
    const rows = requireAccounts(await Get_BankList(this.ask, this.userlogindata, ''));
    const bank = rows.length > 1 ? await this.showBankModal(rows) : bankRecordOf(rows[0]!, this.userlogindata);
    if (!bank) return undefined;
    const { SECRET_KEY } = bank;
    if (!SECRET_KEY) throw new BankError('Invalid Data');
    return { ...bank, SECRET_KEY };
  }

  private async showBankModal(Banklist: ClientBankRow[]): Promise<BbpsClientBankRecord | undefined> {
    const picked = await this.nav.openModal('BbpsBankModalPage', { Banklist });
    if (picked !== null && picked?.ViewModalData !== 'Back') return picked?.ViewModalData;
    await this.goHome();
    return undefined;
  }

  protected readonly showTranAccountModal = action(async () => {
    const picked = await this.nav.openModal('BbpsTranAccountModalPage', {
      Accountlist: this.entry.accountList(),
      Banklogo: this.banklogo(),
    });
    if (picked) this.entry.account.set(picked.ViewModalData);
    else if (picked === null) await this.goHome();
  });

  protected readonly showBiller = action(() => this.chooseBiller());

  private async chooseBiller(): Promise<void> {
    const picked = await this.nav.openModal('ProviderModalPage', pickerParamsOf(this.scope));
    if (picked === undefined) return;
    const [row, saved] = [picked?.ViewModalData, picked?.ViewBiilerData];
    if (!saved && !row?.id) return this.goHome();
    const bill = saved
      ? GenericBill.ofSaved(this.scope, this.calls, saved)
      : new GenericBill(this.scope, this.calls, { ...row!, id: row!.id! });
    this.entry.clear();
    this.bill.set(bill);
    void this.nav.prepare('BbpsTransactionPage');
    if (!bill) {
      await this.alertCtrl.showToastBottom('Invalid Data');
      if (!this.life.destroyed) await this.chooseBiller();
    } else if (!saved) await bill.GetBillCutsomerparams(this.ask);
    else if (bill.fetchbill) await bill.fetchBill(this.ask);
  }

  protected readonly fetchbillbyParamsValidation = action(async (bill: GenericBill) => {
    if (await this.entry.checks.pass(bill.parameterChecks())) await bill.fetchBill(this.ask);
  });

  protected readonly checkpaymentMethod = action(async (bill: GenericBill) => {
    bill.Amount.update(withPaise);
    const debit = {
      Account_No: this.entry.account()!.ACCOUNT_NUMBER,
      Tran_Amount: bill.Amount(),
      TPIN: this.entry.TPIN(),
    };
    const plan = bill.plan();
    const checks = [
      ...bill.parameterChecks(),
      ['amount', !debit.Tran_Amount, 'Enter Amount'] as const,
      ['amount', !isAboveZero(debit.Tran_Amount), 'Enter Valid Amonut'] as const,
      ...this.entry.tpinChecks('Please Enter Your TPIN.', 'Please Enter Your 6 digit TPIN.'),
    ];
    if (!bill.fetchbill) await bill.ValidatePayAmount(this.ask, debit.Tran_Amount);
    if (!(await this.entry.checks.pass(checks))) return;
    await bill.readFees(this.ask);
    const request = { ...debitOf(this.scope, debit), Bene_Account: '', Tran_Remark: 'remark', Accept_Reject: 'Y' };
    await this.entry.Get_TranOTPProcess(this, request, plan);
  });

  async Callback_Clear(result: SettledResult<BbpsDebitRequest, BbpsPaymentReply>): Promise<void> {
    if (result.close) return this.goHome();
    const { ending } = result;
    if (ending.ended !== 'paid' && ending.error instanceof StoppedBeforePayment)
      void this.alertCtrl.showToastBottom(ending.text);
    else await this.nav.setRoot('BbpsTransactionPage', { ending, Banklogo: this.banklogo() });
  }

  private goHome(): Promise<void> {
    return this.nav.setRoot('BankAccountDetailsPage');
  }
}
