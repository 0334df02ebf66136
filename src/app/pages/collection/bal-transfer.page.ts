import { Component, effect, ElementRef, inject, OnInit, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { BalanceTransferReply, BalanceTransferSummary } from '#contract';
import { Ending, Settlement } from '../../controls/debit/settlement';
import { OneLineDirective } from '../../controls/one-line/one-line.directive';
import { askServerOtp } from '../../controls/overlays/ask-otp';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { OtpResult } from '../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../controls/status-mark/status-mark.component';
import { StepHeadingDirective } from '../../controls/transfer/step-heading.directive';
import { action } from '../../core/action';
import { translated } from '../../core/format/language';
import { AmountPipe, paiseOf } from '../../core/format/money';
import { opening } from '../../core/opening';
import { Page } from '../../core/page';
import { CallingPage } from '../../core/server/api.service';
import { BankError } from '../../core/server/bank-error';
import { isSuccess, requireFirstRow } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';
import { dialogs } from '../../device/dialogs';
import { SwipeDirective, WHOLE_WAY } from './swipe.directive';

/** Pixels; a pull beyond them arms the transfer. */
const SWIPE_POINT = 120;

/** A reply without a `msg` does not say whether the money has moved. */
function requireTransferred(reply: BalanceTransferReply): void {
  if (!reply.msg) throw new BankError('', false);
  if (!isSuccess(reply)) throw new BankError(textOf(reply.msg).toUpperCase());
}

/** Moves what a merchant has collected to his bank account. The server decides how much. */
@Component({
  selector: 'page-bal-transfer',
  imports: [
    AmountPipe,
    IonButton,
    OneLineDirective,
    OtpControlComponent,
    PageFrameComponent,
    StatusMarkComponent,
    StepHeadingDirective,
    SwipeDirective,
    TranslatePipe,
  ],
  templateUrl: './bal-transfer.page.html',
  styleUrl: './bal-transfer.page.scss',
})
export class BalTransferPage extends Page implements OnInit {
  private readonly settlement = inject(Settlement);
  private readonly box = viewChild<ElementRef<HTMLElement>>('box');
  protected readonly summary = signal<Partial<BalanceTransferSummary> | undefined>(undefined);
  protected readonly WHOLE_WAY = WHOLE_WAY;
  protected readonly armed = signal(false);
  protected readonly result = signal<Ending | undefined>(undefined);

  constructor() {
    super();
    effect(() => this.box()?.nativeElement.scrollIntoView({ behavior: 'smooth', block: 'end' }));
  }

  ngOnInit(): void {
    void this.getBalTransfer();
  }

  private readonly getBalTransfer = action(async () =>
    this.summary.set(await opening(this, async () => requireFirstRow(await this.send('S', this)))),
  );

  /** Empty until the summary has come; a figure that it lacks is 0. */
  protected figure(field: keyof BalanceTransferSummary): string | number {
    const summary = this.summary();
    return summary ? (summary[field] ?? '0') : '';
  }

  protected trfBalance(pulled: number): void {
    const [total, minimum] = [
      paiseOf(this.figure('TOTAL_TRANFER_AMOUNT')),
      paiseOf(this.figure('MINIMUM_AMOUNT_TRANSFER')),
    ];
    if (total !== undefined && minimum !== undefined && total >= minimum) this.armed.set(pulled > SWIPE_POINT);
  }

  protected readonly confirm = action(async () => {
    if (!dialogs.confirm('Do you want to transfer Balance ?')) return;
    if (!(Number(this.figure('TRANFER_REMAINING_ATTEMPT')) > 0)) throw new BankError('Transfer attempt is 0');
    await askServerOtp(this, this.apiService, 'BT', { beforeLgnOTP: true });
  });

  async Callback_Clear(otp: OtpResult): Promise<void> {
    if (!otp.close) this.result.set(await this.TransferAmout());
  }

  /** The one request is the debit, and nothing follows it. */
  private TransferAmout(): Promise<Ending> {
    return this.settlement.run(this, {
      reference: '',
      debit: async (caller) => requireTransferred(await this.send('T', caller)),
      ask: async () => undefined,
      paidText: translated('Your Fund transfer request successfully'),
    });
  }

  private send(OpFlag: 'S' | 'T', caller: CallingPage): Promise<BalanceTransferReply> {
    const { CLIENT_MST_ID, INSTI_SUB_MST_ID, INSTI_MST_ID, CORPORATE_FLAG } = this.userlogindata.loginInfo;
    const request = {
      Client_Mst_Id: CLIENT_MST_ID,
      OpFlag,
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID,
      Insti_Mst_Id: INSTI_MST_ID,
      Device_Id: '',
      CORPORATE_FLAG,
    };
    const APIParams = CORPORATE_FLAG === 'I' ? 'BalanceTransfer' : 'InstBalanceTransfer';
    return this.apiService.ask(`/api/quandimore/${APIParams}`, request, caller);
  }

  protected onClose(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }
}
