import { Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import type { TranOtpRequest } from '#contract';
import { askDate } from '../controls/date-picker/ask-date';
import {
  DatePage,
  DateTimePickerControlComponent,
  DateTimeRequestRecord,
} from '../controls/date-picker/date-time-picker-control.component';
import { Debits } from '../controls/debit/debits';
import { askNewPin, askPin } from '../controls/overlays/ask-pin';
import { MessageControlComponent, MessageRequestRecord } from '../controls/overlays/message-control.component';
import { OtpControlComponent } from '../controls/overlays/otp-control.component';
import { DebitResult } from '../controls/overlays/otp-record';
import { PinControlComponent } from '../controls/overlays/pin-control.component';
import { PageFrameComponent } from '../controls/page-frame/page-frame.component';
import { Pick } from '../controls/pick/pick';
import { tranOtpRequest } from '../controls/transfer/requests';
import { Transfers } from '../controls/transfer/transfers';
import { action } from '../core/action';
import { Page } from '../core/page';

/** Everything that lies over a page to ask for an OTP, a PIN or a date, and a transfer to try it with. */
@Component({
  selector: 'page-debit-bench',
  imports: [
    DateTimePickerControlComponent,
    FormsModule,
    IonButton,
    IonInput,
    MessageControlComponent,
    OtpControlComponent,
    PageFrameComponent,
    PinControlComponent,
  ],
  template: `
    <page-frame heading="Workshop" noBack>
      <section class="card">
        <ion-input label="Amount" [(ngModel)]="amount" />
        <ion-input label="TPIN" [(ngModel)]="tpin" />
        <ion-button (click)="pay()">Pay</ion-button>
      </section>
      <ion-button fill="outline" (click)="createPin()">Create PIN</ion-button>
      <ion-button fill="outline" (click)="changePin()">Change PIN</ion-button>
      <ion-button fill="outline" (click)="showMessage()">Message</ion-button>
      <ion-button fill="outline" (click)="setDate()">Set date</ion-button>
      <ion-button fill="outline" (click)="setTime()">Set time</ion-button>
      <ion-button fill="outline" (click)="pickDay(false)">Pick a day</ion-button>
      <ion-button fill="outline" (click)="pickDay(true)">Pick a birth date</ion-button>
      <p role="log">{{ heard() }}</p>
    </page-frame>
    <datetimepicker-control [page]="this" />
    <msg-control [page]="this" />
    <otp-control [page]="this" />
    <pin-control [page]="this" />
  `,
})
export class DebitBench extends Page {
  private readonly debits = inject(Debits);
  private readonly pick = inject(Pick);
  private readonly transfers = inject(Transfers);
  protected readonly amount = signal('100.00');
  protected readonly tpin = signal('445566');
  /** What the controls have answered so far. */
  protected readonly heard = signal('');

  async ionViewWillEnter(): Promise<void> {
    const check = { flag: 'D', device_id: '', Device_Token: null } as const;
    const first = { loadingService: this.loadingService, firstReq: true };
    const { cursor1, token } = await this.apiService.askBeforeLogin('/auth/local/CheckDeviceNew', check, first);
    const client = cursor1![0]!;
    this.userlogindata.beforeLoginInfo = { ...client, token };
    const reply = await this.apiService.askBeforeLogin(
      '/auth/local/GetLSALT',
      {
        Client_Mst_Id: client.CLIENT_MST_ID ?? 0,
        login_user_id: client.LOGIN_USER_ID ?? '',
        login_pass: '112233',
        CORPORATE_FLAG: client.CORPORATE_FLAG,
        Pass_Flag: 'P',
        Inet_Corp_Id: null,
        Inet_User_Id: null,
        Inet_Corporate_Flag: null,
      },
      this,
    );
    this.userlogindata.loginInfo = { ...reply.cursor2![0]!, token: reply.token };
    this.hear('logged in');
  }

  /** Nothing lies beneath this page, so it only notes that the key has got through. */
  override onBack(): void {
    this.hear('back');
  }

  Callback_Clear(result: DebitResult<TranOtpRequest>): void {
    if (result.close) this.hear(result.unknown ? 'perhaps debited' : 'cancelled');
    else this.hear(`paid ${result.RESP.CBSTRNREFNO}`);
  }

  protected readonly pay = action(async () => {
    const [from, to] = await this.transfers.debitAccounts(this);
    const request = tranOtpRequest(this.userlogindata, this.CBS, {
      Tran_Mode: 'FUND_OWN',
      Account_No: from.ACCOUNT_NUMBER,
      Bene_Account: to.ACCOUNT_NUMBER,
      Tran_Amount: this.amount(),
      Tran_Remark: 'Workshop',
      TPIN: this.tpin(),
    });
    await this.debits.start(this, '/api/quandimore/GetTranOTPRequest', request, {
      MainDispMsg: 'Amount Transfer successfully.',
    });
  });

  protected readonly createPin = action(async () => this.hear(`new PIN ${await askNewPin(this, 'MPIN')}`));

  protected readonly changePin = action(async () => {
    const old = await askPin(this, 'Current MPIN');
    this.hear(`PIN changed from ${old} to ${await askNewPin(this, 'New MPIN')}`);
  });

  protected readonly setDate = action(async () => this.hear(`date ${await askDate(this)}`));

  protected setTime(): void {
    const callback = (page: DatePage) => this.hear(`time ${page.selectvalue}`);
    const request: DateTimeRequestRecord = { mtype: 'SET TIME', callback };
    this.loadingService.toggleDTTMpickercontrol(request, this);
  }

  protected readonly pickDay = action(async (wheels: boolean) =>
    this.hear(`day ${await this.pick.day({ max: new Date(), wheels })}`),
  );

  protected showMessage(): void {
    const request: MessageRequestRecord = {
      mtype: 'Mandatory',
      msg: 'Enter the amount.',
      callback: () => this.hear('read'),
    };
    this.loadingService.toggleMSGcontrol(request, this);
  }

  private hear(text: string): void {
    this.heard.update((before) => `${before} ${text}.`);
  }
}
