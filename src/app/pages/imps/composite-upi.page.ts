/*
 * Collects a UPI payment in UpiForm, from a scanned code or from typing, and debits it through the
 * sponsor bank. Both ways end in the same form: a successful scan fills it and then switches to
 * the typing view. Submitting checks the form and starts a debit whose plan builds the UPI order
 * from the bank's answer. Callback_Clear then empties the form and opens the result page.
 */
import { Component, effect, inject, input, OnInit, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { QuickTransferOtpRequest } from '#contract';
import { AccountFieldComponent } from '../../controls/field/account-field.component';
import { delayedFocus } from '../../controls/field/focus-soon';
import { ProblemDirective } from '../../controls/field/problem.directive';
import { TpinFieldComponent } from '../../controls/field/tpin-field.component';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { DebitResult } from '../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { MoneyFieldsComponent } from '../../controls/transfer/money-fields.component';
import { action } from '../../core/action';
import { dialogs } from '../../device/dialogs';
import { scanner } from '../../device/scanner';
import { CompositePayExchange } from './composite-exchange';
import { upiOrder } from './composite-orders';
import { PayingPage, TRANSFERRED } from './paying-page';
import { quickTransferRequest } from './requests';
import { TransferLinksComponent } from './transfer-links.component';
import { UpiForm } from './upi-form';
import { readUpiText } from './upi-text';

/** Scan & Pay: pays a UPI address, scanned or typed, through the sponsor bank. */
@Component({
  selector: 'page-CompositeUpi',
  imports: [
    AccountFieldComponent,
    EnterNextInputDirective,
    FormsModule,
    IonButton,
    IonInput,
    MoneyFieldsComponent,
    OtpControlComponent,
    PageFrameComponent,
    ProblemDirective,
    TpinFieldComponent,
    TransferLinksComponent,
    TranslatePipe,
  ],
  templateUrl: './composite-upi.page.html',
  styles: `
    // Lower than elsewhere, so that the form begins on the first screen.
    .pictures button {
      padding-block: 12px;
    }
    .pictures img {
      height: 56px;
      margin-bottom: 6px;
    }
  `,
  providers: [UpiForm],
})
export class CompositeUpiPage extends PayingPage implements OnInit {
  /** "Y" opens the scanner at once. */
  readonly directScan = input<string>();

  protected readonly form = inject(UpiForm);
  protected readonly showVpaBox = signal(true);
  private readonly exchange = inject(CompositePayExchange);
  private readonly address = viewChild<IonInput>('address');

  constructor() {
    super();
    const focusSoon = delayedFocus();
    // Runs again when the account or the view changes, so the address gets the focus once an
    // account is there and the box is on show. The field is looked up inside the callback, as it
    // may not be rendered yet when the effect runs.
    effect(() => {
      if (this.form.account() && this.showVpaBox()) focusSoon(() => this.address()?.setFocus());
    });
  }

  ngOnInit(): void {
    // Anything but "Y", a missing parameter included, opens the page for typing.
    this.showvpa(this.directScan() === 'Y' ? 'QR' : 'VPA');
  }

  /**
   * This and qrReader call each other: QR starts the scanner, and a code that was read comes back
   * here as VPA, which also gets the account details. An account chosen earlier survives that.
   */
  protected showvpa(mode: 'VPA' | 'QR'): void {
    this.showVpaBox.set(mode === 'VPA');
    void (mode === 'VPA' ? this.form.Get_AccountDetails('cached') : this.qrReader());
  }

  private readonly qrReader = action(async () => {
    // Comes before the scanner opens, so that a scan that fails does not leave the values of an
    // earlier code in the form.
    this.form.fill();
    // An error is logged and leaves the text undefined, so it ends as quietly as an empty scan,
    // without an alert. The page may also have been left while the scanner was open; then nothing
    // more may touch the form.
    const text = await scanner.scan().catch((error: unknown) => console.error('Scanner', error));
    if (!text || this.life.destroyed) return;
    const code = readUpiText(text);
    if (!code) return dialogs.alert('Invalid QR Code');
    this.form.fill(code);
    this.showvpa('VPA');
  });

  protected readonly submit = action(async () => {
    // Built before the awaited check, so edits made while that check runs do not reach the debit.
    const request = quickTransferRequest(this.userlogindata, this.CBS, this.form.payment());
    if (!(await this.form.ValidateData())) return;
    await this.debits.start(this, '/api/quandimore/Quick_Transfer_OTP_Request', request, {
      MainDispMsg: TRANSFERRED,
      // The order is made from the request that was debited and not from the form, which may have
      // changed by then.
      plan: ({ pgO, RESP }) =>
        this.exchange.plan(pgO.Tran_Mode, RESP, upiOrder(pgO, RESP, this.userlogindata.loginInfo)),
    });
  });

  async Callback_Clear(result: DebitResult<QuickTransferOtpRequest>): Promise<void> {
    // A closed OTP box leaves the form as it is, ready to be submitted again.
    if (result.close) return;
    // Read before the form is cleared, which also drops the account.
    const fromAccDetails = this.form.account();
    this.form.Callbak_Clear();
    await this.presentTransactionModal('push', result, { fromAccDetails, pageName: 'comPayUPI' });
  }
}
