/*
 * Runs an IMPS transfer to a saved payee by joining the shared transfer steps to the debit.
 * ImpsSteps holds the accounts, the amount and the PIN; the tpin event of the steps component
 * starts the debit, and Callback_Clear receives its outcome. No plan is given to the debit, so no
 * sponsor order follows it, unlike on the composite page.
 */
import { Component, inject, OnInit } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { TranOtpRequest } from '#contract';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { DebitResult } from '../../controls/overlays/otp-record';
import { tranOtpRequest } from '../../controls/transfer/requests';
import { TransferStepsComponent } from '../../controls/transfer/transfer-steps.component';
import { action } from '../../core/action';
import { IMPS_STEPS, ImpsSteps } from './imps-steps';
import { PayingPage } from './paying-page';

/** IMPS to the account of a saved payee: accounts, amount, review and transaction PIN, one after the other. */
@Component({
  selector: 'page-ImpsEntry',
  imports: [OtpControlComponent, TransferStepsComponent, TranslatePipe],
  template: `
    <transfer-steps
      [heading]="'IMPS Transaction P2A' | translate"
      [busy]="getTranOTPReq.running()"
      (tpin)="getTranOTPReq()"
    />
    <otp-control [page]="this" />
  `,
  providers: IMPS_STEPS,
})
export class ImpsEntryPage extends PayingPage implements OnInit {
  private readonly steps = inject(ImpsSteps);

  ngOnInit(): void {
    // The balance check stops an amount of 901 from an account with 900.
    this.steps.use({ Tran_Mode: 'P2A', checksBalance: true });
    this.steps.Callbak_Clear();
  }

  protected readonly getTranOTPReq = action(() => {
    const request = tranOtpRequest(this.userlogindata, this.CBS, this.steps.payment(), 'empty');
    const MainDispMsg = 'Your transaction is under process. After completion, UTR will be sent by SMS.';
    // The request is complete before emptyingPin gets hold of the running debit, so emptying the
    // PIN cannot take anything out of it.
    return this.steps.emptyingPin(
      this.debits.start(this, '/api/quandimore/GetTranOTPRequest', request, { MainDispMsg }),
    );
  });

  async Callback_Clear(result: DebitResult<TranOtpRequest>): Promise<void> {
    if (result.close) return this.steps.otpCancelled();
    // Read before the clearing below, for the result page.
    const parties = { fromAccDetails: this.steps.account(), toAccDetails: this.steps.payee()?.row };
    this.steps.Callbak_Clear();
    await this.presentTransactionModal('openModal', result, { ...parties, pageName: 'impsP2A' });
  }
}
