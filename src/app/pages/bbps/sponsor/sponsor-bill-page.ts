import { Directive, inject, input, OnInit, signal, WritableSignal } from '@angular/core';
import type { BbpsDebitRequest, DorePaymentRecord } from '#contract';
import type { Ending } from '../../../controls/debit/settlement';
import { tranAccountsOf } from '../../../controls/debit/tran-accounts';
import type { Check } from '../../../controls/field/form-checks';
import type { SettledResult } from '../../../controls/overlays/otp-record';
import { action } from '../../../core/action';
import { selectedBankOf } from '../../../core/session/bank-identity';
import { isAboveZero, isCovered, withPaise } from '../../../core/format/money';
import { opening } from '../../../core/opening';
import { OUTSIDE_CBS, Page } from '../../../core/page';
import type { BbpsCategoryRecord } from '../../../core/session/user-login-data.service';
import { BillEntry, BillPlan } from '../shared/bill-entry';
import type { BillerPickResult, SavedConsumer } from '../shared/biller-picker';
import { pickerParamsOf } from '../shared/biller-picker-page';
import { BillScope, debitOf, listIn } from '../shared/requests';
import type { BbpsReceiptParams } from '../shared/receipt-params';

/** All that belongs to one choice of a biller. The next choice gets a new one. */
export interface SponsorBill<Result> {
  readonly Amount: WritableSignal<string>;
  /** The amount below which a biller with the flag "4" takes nothing; "" for all others. Only YES has such bills. */
  readonly exactUp?: string;
  /** The checks of "PAY BILL" before the amount's, and after the PIN's. */
  formChecks(): Check<string>[];
  lastChecks?(): Check<string>[];
  plan(): BillPlan<BbpsReceiptParams<Result>>;
}

/** The pages of one sponsor bank, by their roles. */
export interface SponsorPages<Row, Result> {
  pickBiller(params: ReturnType<typeof pickerParamsOf>): Promise<BillerPickResult<Row> | null | undefined>;
  accounts: 'DoreBbpsTranAccountModalPage' | 'YesBbpsTranAccountModalPage';
  complaint: 'DoreRegisterComplaintPage' | 'YesRegisterComplaintPage';
  receipt: 'DoreBbpsTransactionPage' | 'YesBbpsTransactionPage';
  showReceipt(params: BbpsReceiptParams<Result | DorePaymentRecord>): Promise<void>;
}

/** Pays a bill through a sponsor bank, from the member bank's accounts. */
@Directive()
export abstract class SponsorBillPage<Row, Bill extends SponsorBill<Result>, Result> extends Page implements OnInit {
  readonly CategoryName = input<BbpsCategoryRecord>();

  override readonly CBS = OUTSIDE_CBS;
  protected readonly entry = inject(BillEntry);
  protected readonly calls = this.entry.callsOf(this);
  protected readonly bill = signal<Bill | undefined>(undefined);
  private readonly bank = this.userlogindata.selectedBankData ?? selectedBankOf(this.userlogindata.loginInfo);

  protected abstract readonly pages: SponsorPages<Row, Result>;
  /** Both set `bill` and ask the sponsor for what it lacks. */
  protected abstract takeBiller(row: Row): Promise<void>;
  protected abstract takeSaved(saved: SavedConsumer, form: object[]): Promise<void>;
  /** The receipt that an ending leads to; without one the customer stays on the page. */
  protected abstract receiptOf(ending: Ending<BbpsReceiptParams<Result>>): BbpsReceiptParams<Result> | undefined;

  protected get scope(): BillScope {
    return { login: this.userlogindata.loginInfo, bank: this.bank, category: this.CategoryName()! };
  }

  ngOnInit(): void {
    if (this.CategoryName()) void this.getStorageData();
  }

  private readonly getStorageData = action(async () => {
    const { login, bank } = this.scope;
    const request = {
      ...tranAccountsOf(login, bank),
      Bbps_Set_Mst_Id: login.BBPS_SET_MST_ID,
      Sub_Ag_Mst_Id: bank.SUB_AG_MST_ID,
    };
    await opening(this, () => this.entry.Get_TranAccount(this, request));
    await this.showBiller();
  });

  protected readonly showBiller = action(() => this.chooseBiller());

  private async chooseBiller(): Promise<void> {
    const picked = await this.pages.pickBiller(pickerParamsOf(this.scope));
    if (picked === null) return this.nav.pop();
    if (!picked) return;
    if (picked.ViewPrintModalData) return this.pages.showReceipt(picked.ViewPrintModalData);
    if (picked.ViewRaiseCompModalData) return this.nav.setRoot(this.pages.complaint, picked.ViewRaiseCompModalData);
    this.entry.clear();
    this.bill.set(undefined);
    void this.nav.prepare(this.pages.receipt);
    if (!picked.ViewBiilerData) return this.takeBiller(picked.ViewModalData!);
    const form = listIn(picked.ViewBiilerData.inputObj.INPUT_OBJECT);
    if (form?.length) return this.takeSaved(picked.ViewBiilerData, form);
    await this.alertCtrl.showToastBottom('Invalid Data');
    if (!this.life.destroyed) await this.chooseBiller();
  }

  protected readonly showTranAccountModal = action(async () => {
    const Banklogo = this.userlogindata.pictureOf(this.bank.BANK_FULL_LOGO) ?? '';
    const picked = await this.nav.openModal(this.pages.accounts, { Accountlist: this.entry.accountList(), Banklogo });
    if (picked) this.entry.account.set(picked.ViewModalData);
  });

  protected readonly validateTranotp = action(async (bill: Bill) => {
    const typed = bill.Amount();
    const exactUp = bill.exactUp ?? '';
    const tooLow = !isCovered(exactUp, typed);
    const amountChecks: Check<string>[] = [
      ['amount', !typed, 'Enter Amount'],
      ['amount', !isAboveZero(typed), 'Enter Valid Amount'],
    ];
    if (!(await this.entry.checks.pass([...bill.formChecks(), ...amountChecks]))) return;
    bill.Amount.set(withPaise(tooLow ? exactUp : typed));
    const passed = await this.entry.checks.pass([
      ['amount', tooLow, 'Enter Valid Amount Exact Up.'],
      ...this.entry.tpinChecks('Please enter your TPIN.', 'Please enter your 6 digit TPIN.'),
      ...(bill.lastChecks?.() ?? []),
    ]);
    if (passed) await this.entry.Get_TranOTPProcess(this, this.debitFor(bill.Amount()), bill.plan());
  });

  private debitFor(Tran_Amount: string): BbpsDebitRequest {
    const { login, bank } = this.scope;
    return {
      ...debitOf(this.scope, {
        Account_No: this.entry.account()!.ACCOUNT_NUMBER,
        Tran_Amount,
        TPIN: this.entry.TPIN(),
      }),
      Bene_Account: 'BBPS',
      Tran_Remark: '',
      Client_Mst_ID: login.CLIENT_MST_ID,
      Bbps_Set_Mst_Id: login.BBPS_SET_MST_ID,
      Sub_Ag_Mst_Id: bank.SUB_AG_MST_ID,
    };
  }

  async Callback_Clear(result: SettledResult<BbpsDebitRequest, BbpsReceiptParams<Result>>): Promise<void> {
    if (result.close) return this.nav.pop();
    const { ending } = result;
    const receipt = this.receiptOf(ending);
    if (!receipt) return void this.alertCtrl.showToastBottom(ending.text);
    const billstatus = { ...receipt.billstatus, unknown: ending.ended === 'unknown' };
    await this.pages.showReceipt({ ...receipt, billstatus });
    if (ending.ended !== 'paid') void this.alertCtrl.showToastBottom(ending.text);
  }
}
