import { Component, computed, inject, input, OnInit, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { timer } from 'rxjs';
import type { ApprovalCaptionRow, DepositPayoutRecord, PendingApprovalRow, PendingAuthOtpRequest } from '#contract';
import { Debits } from '../../controls/debit/debits';
import { formChecks } from '../../controls/field/form-checks';
import { TpinFieldComponent } from '../../controls/field/tpin-field.component';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { DebitResult } from '../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { DepositPayoutComponent, payingInto } from '../../controls/pick/deposit-payout.component';
import { action } from '../../core/action';
import { bankIdentity } from '../../core/session/bank-identity';
import { ModalPage } from '../../core/page';
import { isRefusal } from '../../core/server/bank-error';
import { NoSuccess, requireRecord, requireRecords } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';
import { dayPart } from './approval-day';
import { movesMoney, wordsIn } from './approval-kinds';

/** One request that waits for approval: its details, and the decision with transaction PIN and OTP. */
@Component({
  selector: 'page-approval-detail-model',
  imports: [
    DepositPayoutComponent,
    IonButton,
    OtpControlComponent,
    PageFrameComponent,
    TpinFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './approval-detail-model.page.html',
  styleUrl: './approval-detail-model.page.scss',
})
export class ApprovalDetailModelPage extends ModalPage<{ dataV: 'back' }> implements OnInit {
  readonly item = input.required<PendingApprovalRow>();

  private readonly debits = inject(Debits);
  private readonly tpinField = viewChild.required(TpinFieldComponent);
  protected readonly entered = computed(() => {
    const { TRANSACTION_DATE, TRANSACTION_TIME } = this.item();
    return [dayPart(TRANSACTION_DATE), textOf(TRANSACTION_TIME).slice(0, 11)].filter(Boolean).join(' | ');
  });
  protected readonly approvalItems = signal<readonly ApprovalCaptionRow[]>([]);
  protected readonly depoAccDetails = signal<DepositPayoutRecord | undefined>(undefined);
  protected readonly tpin = signal('');
  protected readonly checks = formChecks<'tpin'>();
  /** Approve and Reject are there to be tapped. */
  protected readonly hideButton = signal(true);
  /** Before an approval the bank must have answered: with the details, which he must have seen, or that it has none. */
  private isAnswered = false;
  /** Why the request is rejected; kept when the bank has not taken the rejection. */
  private reason = '';

  ngOnInit(): void {
    void this.nav.prepare('ApproveSucessPage', 'ReasonModelPage');
    void this.getApprovalDetails();
  }

  private readonly getApprovalDetails = action(async () => {
    const { SHORT_CODE, REF_MST_ID } = this.item();
    const request = { ...this.approver(), Short_Name: SHORT_CODE, Ref_ID: REF_MST_ID };
    try {
      const rows = requireRecords(await this.apiService.ask('/api/quandimore/getApprovalDetails', request, this));
      if (SHORT_CODE === 'DEPOMATU') await this.getINVacCloseCalculation(rows);
      else this.approvalItems.set(rows);
      this.isAnswered = true;
    } catch (error) {
      this.isAnswered = isRefusal(error);
      throw error;
    }
    timer(1000)
      .pipe(takeUntilDestroyed(this.life))
      .subscribe(() => this.tpinField().focus());
  });

  /** For a deposit that is to be closed early, what it pays out says more than the request. */
  private async getINVacCloseCalculation(rows: ApprovalCaptionRow[]): Promise<void> {
    const data = (caption: string) => rows.findLast((row) => row.CAPTION_NAME === caption)?.CAPTION_DATA ?? '';
    const request = {
      Debit_Ac_Number: data('Account Number'),
      Credit_Ac_Number: data('Credit Account Number'),
      OPFlag: 'C',
      TranPswd: '',
      RRN_Number: '',
      OTP_ExpireDur: '',
      Accept_Reject: 'Y',
      ...this.approver(),
      Short_Name: this.item().SHORT_CODE,
      Ref_ID: this.item().REF_MST_ID,
    } as const;
    const reply = await this.apiService.ask('/api/quandimore/DepositPrematurity', request, this);
    const figures = requireRecord(reply) as DepositPayoutRecord | undefined;
    this.depoAccDetails.set(payingInto(request.Credit_Ac_Number, figures));
  }

  protected readonly approved = action(async (flag: 'Y' | 'R') => {
    if (flag === 'Y' && !this.isAnswered) return this.getApprovalDetails();
    const tpin = this.tpin();
    const ready = await this.checks.pass([
      ['tpin', !tpin, 'Please enter TPIN'],
      ['tpin', tpin.length !== 6, 'Enter Your 6 digit TPIN'],
    ]);
    if (!ready || (flag === 'R' && !(await this.askReason()))) return;

    const { SHORT_CODE, REF_MST_ID, REQMODE, TRANCODE } = this.item();
    const request: PendingAuthOtpRequest = {
      ...this.approver(),
      Request_From: 'MB',
      Session_Id: '',
      Source: '',
      Device_Id: '',
      Short_Code: SHORT_CODE,
      Referance_ID: REF_MST_ID,
      CBS_OTP: '',
      Request_Mode: REQMODE,
      Trancode: TRANCODE,
      RRN_Number: '',
      rejectReason: flag === 'R' ? this.reason : '',
      Accept_Reject: flag,
      TPIN: tpin,
    };
    try {
      const noPayment = flag === 'R' || !movesMoney(SHORT_CODE);
      const inWords = (message: string) => wordsIn(message) || message;
      const options = { MainDispMsg: ' successfully.', inWords, minutes: 10, marks: {}, noPayment };
      await this.debits.start(this, '/api/quandimore/Pending_Auth_OTP', request, options);
    } catch (error) {
      if (error instanceof NoSuccess) this.tpin.set('');
      throw error;
    }
  });

  /** Until there is a reason; false when the approver has thought better of it. */
  private async askReason(): Promise<boolean> {
    while (!this.reason) {
      this.hideButton.set(false);
      const reason = await this.nav.openModal('ReasonModelPage');
      this.hideButton.set(true);
      if (reason === null) this.close();
      if (typeof reason !== 'string') return false;
      this.reason = reason;
    }
    return true;
  }

  async Callback_Clear(result: DebitResult<PendingAuthOtpRequest>): Promise<void> {
    this.tpin.set('');
    this.reason = '';
    if (result.close) return;
    await this.nav.openModal('ApproveSucessPage', { data: result, info: this.item() });
    this.close({ dataV: 'back' });
  }

  private approver() {
    const { loginInfo } = this.userlogindata;
    const identity = bankIdentity(this.userlogindata, this.CBS);
    return {
      ...identity,
      Inet_Corp_Id: identity.Inet_Corp_Id ?? '',
      Client_Mst_Id: identity.Client_Mst_ID,
      Insti_Sub_Mst_Id: loginInfo.INSTI_SUB_MST_ID ?? '',
      login_user_id: loginInfo.LOGIN_USER_ID ?? '',
    };
  }
}
