import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { OtpReply } from '#contract';
import { OneLineDirective } from '../../controls/one-line/one-line.directive';
import { askServerOtp } from '../../controls/overlays/ask-otp';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { OtpPage, OtpResult } from '../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { clientIdentity } from '../../core/session/bank-identity';
import { Hold } from '../../core/hold';
import { Language } from '../../core/format/language';
import { AmountPipe, paiseOf } from '../../core/format/money';
import { Page } from '../../core/page';
import { BankError, sentences } from '../../core/server/bank-error';
import { Warning } from '../../core/warning';
import { askCollected } from '../../core/requests/wallet';
import { application } from '../../device/application';
import { dialogs } from '../../device/dialogs';

/** For when nobody knows what the bank has done. */
const MAYBE_CLOSED = new Warning('Your account may have been closed. Please open the application again to see.');

/** Where a client leaves for good: only with nothing left in his account, and with an OTP. */
@Component({
  selector: 'Close_Account',
  imports: [AmountPipe, IonButton, OneLineDirective, OtpControlComponent, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Account Close" band="N" help="14">
      <div class="fill">
        <p class="soft">{{ 'Total Balance' | translate }}</p>
        <p class="hero" [oneLine]="balance()">{{ balance() | amount }}</p>
      </div>
      <ion-button pageFooter (click)="SendRequest()">
        {{ 'Close Account' | translate }}
      </ion-button>
    </page-frame>
    <otp-control [page]="this" />
  `,
})
export class CloseAccountPage extends Page implements OtpPage {
  private readonly hold = inject(Hold);
  private readonly language = inject(Language);
  /** Empty until the bank has answered, and when its answer is no amount. */
  protected readonly balance = signal('');

  constructor() {
    super();
    if (this.userlogindata.loginInfo.token) void this.getBalace();
  }

  protected readonly getBalace = action(() => this.readBalance());

  private async readBalance(): Promise<void> {
    const { Client_Mst_Id, Insti_Sub_Mst_Id } = clientIdentity(this.userlogindata);
    const identity = { Client_Mst_Id, Insti_Sub_Mst_Id };
    this.balance.set((await askCollected(this.apiService, 'GetBal', this, identity)) ?? '0');
  }

  protected readonly SendRequest = action(async () => {
    if (!this.balance()) await this.readBalance();
    if (paiseOf(this.balance()) !== 0n)
      return this.alertCtrl.showToastBottom(
        this.language.text('You have Balance in  your account, Account Can not close'),
      );
    if (dialogs.confirm(this.language.text('Do you want to close Kavu Account ?'))) await this.getOtpForCloseAccount();
  });

  private async getOtpForCloseAccount(): Promise<void> {
    await askServerOtp(this, this.apiService, 'CL', { beforeLgnOTP: true, MainDispMsg: 'Close Account.' });
  }

  async Callback_Clear(result?: OtpResult): Promise<void> {
    if (result && result.close !== 'F') await this.closeAccount();
  }

  private async closeAccount(): Promise<void> {
    await this.hold.until(this.askToClose());
    const goodbye = 'Your Account is Closed,You are not authorize to use it again';
    void this.alertCtrl.showToastBottom(this.language.text(goodbye));
    application.close();
  }

  private async askToClose(): Promise<OtpReply> {
    // Heard to its end, also when the page is just being left: a client who is closed must not stay logged in.
    const caller = { loadingService: this.loadingService, CBS: this.CBS };
    const request = clientIdentity(this.userlogindata);
    try {
      return await this.apiService.ask('/api/quandimore/ClientClose', request, caller, { timeout: 60_000 });
    } catch (error) {
      if (!(error instanceof BankError) || error.answered) throw error;
      throw new BankError(sentences(error.message, MAYBE_CLOSED));
    }
  }
}
