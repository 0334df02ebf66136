import { Component, computed, effect, ElementRef, inject, input, OnInit, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import type {
  BbpsDebitRequest,
  CircleRow,
  OperatorUrlRequest,
  PostDataReply,
  RechargeOperatorRow,
  TranAccountRow,
} from '#contract';
import { Debits } from '../../controls/debit/debits';
import { PayCardComponent } from '../../controls/debit/pay-card.component';
import { tranAccountsOf } from '../../controls/debit/tran-accounts';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { formChecks } from '../../controls/field/form-checks';
import { ProblemDirective } from '../../controls/field/problem.directive';
import { NumberControlDirective } from '../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { SettledResult } from '../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action, latest, saving } from '../../core/action';
import { renewAfterDebits } from '../../core/session/balances';
import { isAboveZero, withPaise } from '../../core/format/money';
import { OUTSIDE_CBS, Page } from '../../core/page';
import { type CallingPage, aside } from '../../core/server/api.service';
import { nothingDone } from '../../core/server/bank-error';
import { isRefused, refusal, requireRecords } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';
import type { PrepaidCategoryRecord } from '../../core/session/user-login-data.service';
import { contacts } from '../../device/contacts';
import { nameOf, operatorNamed, RechargeForm } from './recharge-form';
import { RechargePayments, type RechargeResult, resultOf } from './recharge-payments';
import { debitRequest, type Recharge } from './records';

/** Recharges a prepaid mobile number, from the bank account, by UPI or by card. */
@Component({
  selector: 'page-prepaid',
  imports: [
    EnterNextInputDirective,
    FieldButtonComponent,
    FormsModule,
    IonButton,
    IonInput,
    IonRadio,
    IonRadioGroup,
    IonSelect,
    IonSelectOption,
    NumberControlDirective,
    OtpControlComponent,
    PageFrameComponent,
    PayCardComponent,
    ProblemDirective,
    TranslatePipe,
  ],
  templateUrl: './prepaid.page.html',
  styleUrl: './prepaid.page.scss',
})
export class PrepaidPage extends Page implements OnInit {
  /** The reply that lists the operators. */
  readonly detail = input.required<PostDataReply>();
  readonly getSetData = input.required<PrepaidCategoryRecord>();

  override readonly CBS = OUTSIDE_CBS;
  private readonly debits = inject(Debits);
  private readonly payments = inject(RechargePayments);
  private readonly ways = viewChild<ElementRef<HTMLElement>>('ways');
  protected readonly checks = formChecks<string>();
  protected readonly form = new RechargeForm();
  protected readonly operatorList = computed(() => (this.detail().cursor2 ?? []) as RechargeOperatorRow[]);
  private readonly serviceId = computed(() => this.getSetData().PRE_SERV_ID ?? 1);

  protected readonly bank = this.userlogindata.selectedBankData;
  protected readonly bankShortlogo = this.userlogindata.pictureOf(this.bank?.BANK_LOGO);
  protected readonly payOptions = [
    ...(this.bank ? [{ name: 'Bank Acccount', picture: this.bankShortlogo, value: 'bank' }] : []),
    { name: 'UPI', picture: 'assets/images/UPIPayment.png', value: 'upi' },
    { name: 'CREDIT/ DEBIT', picture: 'assets/images/debit-cards.png', value: 'pg' },
  ];
  protected readonly segment = signal(this.payOptions[0].value);
  protected readonly accountList = signal<TranAccountRow[]>([]);
  protected readonly account = signal<TranAccountRow | undefined>(undefined);
  protected readonly TPIN = signal('');
  /** The recharge for which the OTP step is open. */
  private authorising?: Recharge;

  constructor() {
    super();
    renewAfterDebits({ list: this.accountList, chosen: this.account }, () => this.readAccounts(aside(this)));
    effect(() => this.ways()?.nativeElement.scrollIntoView({ behavior: 'smooth' }));
  }

  ngOnInit(): void {
    void this.Get_TranAccount();
    void this.nav.prepare('DoreBbpsTransactionPage', 'UpiPaymentModalPage');
  }

  override onBack(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }

  private readonly Get_TranAccount = action(() => this.chooseFirstAccount());

  private async chooseFirstAccount(): Promise<void> {
    this.accountList.set(await this.readAccounts(this));
    this.account.set(this.accountList()[0]);
  }

  private async readAccounts(caller: CallingPage): Promise<TranAccountRow[]> {
    if (!this.bank) return [];
    const request = tranAccountsOf(this.userlogindata.loginInfo, this.bank);
    return requireRecords(await this.apiService.ask('/api/quandimore/Get_TranAccount', request, caller));
  }

  protected readonly chooseAccount = action(async () => {
    const params = {
      Accountlist: this.accountList(),
      Banklogo: this.userlogindata.pictureOf(this.bank?.BANK_FULL_LOGO),
    };
    const chosen = await this.nav.openModal('DoreBbpsTranAccountModalPage', params);
    if (chosen) this.account.set(chosen.ViewModalData);
  });

  protected readonly getContact = action(async () => {
    const contact = await contacts.pick();
    const digits = contact?.phones[0]?.replace(/\D/g, '').slice(-10);
    if (!digits) return;
    this.form.setNumber(digits, contact?.name);
    await this.fetchNumber();
  });

  protected readonly fetchNumber = action(async () => {
    const MobileNo = this.form.mobNo();
    if (MobileNo.length < 10) return this.startAgain('Enter your Mobile Number');
    const reply = await this.apiService.ask('/api/cyberplat/GetMobOperatorFromService', { MobileNo }, this);
    if (MobileNo !== this.form.mobNo()) return;
    if (isRefused(reply) || reply.status === 'error') return this.startAgain('Mobile Number is not Proper.');

    this.checks.clear();
    this.form.showOperator.set(true);
    const operator = operatorNamed(this.operatorList(), reply.operator);
    if (operator) await this.onChangeoperators(operator);
    else if (!reply.operator) void this.alertCtrl.showToastBottom('Please elect operator.');
  });

  private startAgain(message: string): void {
    this.form.clear();
    void this.alertCtrl.showToastBottom(message);
  }

  protected async onChangeoperators(operator: RechargeOperatorRow): Promise<void> {
    this.form.setOperator(operator);
    await this.GetCircleDetails(operator);
  }

  private readonly GetCircleDetails = latest({
    ask: (operator: RechargeOperatorRow) => {
      const request: OperatorUrlRequest = {
        request_from: 'MB',
        Pre_Serv_Id: this.serviceId(),
        PRE_SERV_ID: this.serviceId(),
        Pre_Operator_Mst_Id: operator.PRE_OPERATOR_MST_ID,
        Pre_Req_Del_Id: '1',
        Method_Name: 'GETOPURL',
      };
      return this.apiService.ask('/api/cyberplat/getPostData', request, this);
    },
    stillWanted: (operator) => operator === this.form.operator(),
    take: (reply) => {
      const { cursor1, cursor2 } = reply;
      if (!cursor1?.[0] || !cursor2?.length) throw refusal(reply); // without a circle there is no plan to choose
      this.form.setCircles(cursor1[0], cursor2 as CircleRow[]);
    },
    fail: (message) => {
      this.form.setOperator(undefined); // the list tells only of a change, so the same operator could not be tried again
      void this.alertCtrl.showToastBottom(`${message}invalid user.`);
    },
  });

  protected readonly browsePlan = action(async () => {
    const { form } = this;
    const isComplete = await this.checks.pass([
      ['operator', !form.operator(), 'Please select Operator'],
      ['circle', !form.circle(), 'Please select circle'],
    ]);
    if (!isComplete) return;
    const plan = await this.nav.openModal('BrowsePlanModalPage', {
      SelectCircle: form.circle(),
      selectOperator: nameOf(form.operator()),
      getSetData: { PRE_SERV_ID: this.serviceId() },
      mobile: form.mobNo(),
    });
    if (plan) form.setAmount(isAboveZero(textOf(plan.Cost_of_Pack_Rs)) ? withPaise(plan.Cost_of_Pack_Rs) : '');
  });

  protected readonly Validation = action(async () => {
    if (await this.checks.pass(this.form.checks())) this.form.showPayOption.set(true);
  });

  protected readonly pay = action(async () => {
    if (!(await this.checks.pass(this.form.checks()))) return;
    const { form } = this;
    const recharge: Recharge = {
      login: this.userlogindata.loginInfo,
      serviceId: this.serviceId(),
      mobNo: form.mobNo(),
      operatorId: form.operator()!.PRE_OPERATOR_MST_ID,
      operatorName: nameOf(form.operator()),
      planUrlValidation: form.urls()!.VERIFICATION_URL,
      planUrlPayment: form.urls()!.PAYMENT_URL,
      amount: form.txtAmount(),
      remarks: form.remarks,
    };
    const resumed = await this.payments.resume(this, recharge);
    if (resumed) return this.show(recharge, resumed);
    await (this.segment() === 'bank' ? this.Get_TranOTPProcess(recharge) : this.payElsewhere(recharge));
  });

  private readonly payElsewhere = saving(async (recharge: Recharge) => {
    const paying =
      this.segment() === 'upi' ? this.payments.upiPaymentReq(this, recharge) : this.payments.byCard(this, recharge);
    // Only the steps before any money is taken can throw: the later ones end in a result.
    await this.show(recharge, await paying.catch(nothingDone));
  });

  private async Get_TranOTPProcess(recharge: Recharge): Promise<void> {
    const TPIN = this.TPIN();
    const hasPin = await this.checks.pass([
      ['tpin', !TPIN, 'Enter TPIN.'],
      ['tpin', TPIN.length !== 6, 'Enter Valid 6 digit TPIN.'],
    ]);
    if (!hasPin) return;
    if (!this.account()) await this.chooseFirstAccount(); // it could not be read at first
    const account = textOf(this.account()?.ACCOUNT_NUMBER);
    if (!(await this.checks.pass([['account', !account, 'Please Select From Account Number.']]))) return;
    this.authorising = recharge;
    await this.debits.start(
      this,
      '/api/quandimore/GetTranOTPRequest',
      debitRequest(recharge, this.bank!, account, TPIN),
      {
        MainDispMsg: 'Transaction done success.',
        minutes: 10,
        marks: {},
        plan: ({ RESP }) => this.payments.plan(recharge, textOf(RESP.CBSTRNREFNO || RESP.RRN_NUMBER)),
      },
    );
  }

  async Callback_Clear(result: SettledResult<BbpsDebitRequest, unknown>): Promise<void> {
    if (result.close) return this.nav.pop();
    await this.show(this.authorising!, resultOf(result.ending));
  }

  private async show({ amount, mobNo, operatorName }: Recharge, result: RechargeResult): Promise<void> {
    if (!result) return;
    if ('text' in result) return void this.alertCtrl.showToastBottom(result.text);
    const { paid, resp, reference, prepaid } = result;
    await this.nav.setRoot('DoreBbpsTransactionPage', {
      BillPaymentResp: { errorId: paid ? 'ERR999' : '1', string2: String(reference) },
      billstatus: { resp, status: 6, amount, consumer: mobNo, biller: operatorName },
      prepaid,
    });
  }
}
