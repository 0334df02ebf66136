/*
 * Sends IMPS to a mobile number and MMID from a single form held in P2pForm. The page loads the
 * accounts when it opens and moves the focus to the mobile number once there is an account.
 * Submitting checks the form, asks for confirmation and starts the debit; the outcome arrives in
 * Callback_Clear, which empties the form and opens the result.
 */
import { Component, effect, inject, OnInit, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { TranOtpRequest } from '#contract';
import { AccountFieldComponent } from '../../controls/field/account-field.component';
import { AmountFieldComponent } from '../../controls/field/amount-field.component';
import { delayedFocus } from '../../controls/field/focus-soon';
import { LeavingDirective } from '../../controls/field/leaving.directive';
import { ProblemDirective } from '../../controls/field/problem.directive';
import { TpinFieldComponent } from '../../controls/field/tpin-field.component';
import { NumberControlDirective } from '../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { MessageControlComponent } from '../../controls/overlays/message-control.component';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { DebitResult } from '../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { tranOtpRequest } from '../../controls/transfer/requests';
import { action } from '../../core/action';
import { translated } from '../../core/format/language';
import { LoadingService } from '../../core/loading.service';
import { dialogs } from '../../device/dialogs';
import { P2pForm } from './p2p-form';
import { PayingPage, TRANSFERRED } from './paying-page';
import { TransferLinksComponent } from './transfer-links.component';

/** IMPS to a mobile number and its MMID, on one screen. Leaving the PIN field submits it. */
@Component({
  selector: 'page-ImpsP2p',
  imports: [
    AccountFieldComponent,
    AmountFieldComponent,
    EnterNextInputDirective,
    FormsModule,
    IonButton,
    IonInput,
    LeavingDirective,
    MessageControlComponent,
    NumberControlDirective,
    OtpControlComponent,
    PageFrameComponent,
    ProblemDirective,
    TpinFieldComponent,
    TransferLinksComponent,
    TranslatePipe,
  ],
  templateUrl: './imps-p2p.page.html',
  providers: [LoadingService, P2pForm],
})
export class ImpsP2pPage extends PayingPage implements OnInit {
  protected readonly form = inject(P2pForm);
  /**
   * A required query throws when it is read before the field exists. It is read only inside the
   * delayed callback below.
   */
  private readonly mobile = viewChild.required<IonInput>('mobile');

  constructor() {
    super();
    const focusSoon = delayedFocus(500);
    // Reading the account here makes the effect run again whenever another account is set, so the
    // focus returns to the mobile number then too.
    effect(() => {
      if (this.form.account()) focusSoon(() => this.mobile().setFocus());
    });
  }

  ngOnInit(): void {
    // Not awaited: the effect above reacts when the account arrives.
    void this.form.Get_AccountDetails();
  }

  protected readonly submit = action(async () => {
    const request = tranOtpRequest(this.userlogindata, this.CBS, this.form.payment(), 'empty');
    // The order counts: the question is asked only after the form has passed its checks, and a
    // "no" ends here with the form and its PIN untouched. The request was built before the awaited
    // check, so it holds the values as they were on submitting.
    if (!(await this.form.ValidateData()) || !dialogs.confirm(translated('Do You Want To Procced ?'))) return;
    // How the debit ends decides about the PIN. A BankError thrown by the bank, such as "Wrong
    // PIN", leaves the field empty, while a reply that merely declines, such as one with
    // RESPONSE_CODE 01, keeps the PIN so that another field can be corrected.
    await this.form.emptyingPin(
      this.debits.start(this, '/api/quandimore/GetTranOTPRequest', request, { MainDispMsg: TRANSFERRED }),
    );
  });

  async Callback_Clear(result: DebitResult<TranOtpRequest>): Promise<void> {
    // Closing the OTP box keeps what was entered.
    if (result.close) return;
    // Taken before the clearing, since the result page names the account that was debited.
    const fromAccDetails = this.form.account();
    this.form.Callbak_Clear();
    await this.presentTransactionModal('openModal', result, { fromAccDetails, pageName: 'impsP2P' });
  }
}
