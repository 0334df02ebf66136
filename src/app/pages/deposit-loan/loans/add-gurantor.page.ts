import { Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { formChecks } from '../../../controls/field/form-checks';
import { LeavingDirective } from '../../../controls/field/leaving.directive';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { NumberControlDirective } from '../../../controls/input-filters/input-filters';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action, latest } from '../../../core/action';
import { LoadingService } from '../../../core/loading.service';
import { ModalPage } from '../../../core/page';
import { BankError } from '../../../core/server/bank-error';
import { requireFirstRow, requireSuccess } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import type { GuarantorEntry } from './loan-form';
import { LoanRequests } from './loan-requests';

/** Finds a guarantor by his mobile number, and closes with him once his OTP has been typed. */
@Component({
  selector: 'page-addGurantor',
  imports: [
    FormsModule,
    IonButton,
    IonInput,
    LeavingDirective,
    NumberControlDirective,
    PageFrameComponent,
    ProblemDirective,
    TranslatePipe,
  ],
  templateUrl: './add-gurantor.page.html',
  providers: [LoadingService],
})
export class AddGurantorPage extends ModalPage<GuarantorEntry> {
  private readonly requests = inject(LoanRequests);

  protected readonly gmobile = signal('');
  protected readonly gcustId = signal<number | string>('');
  protected readonly custName = signal('');
  protected readonly gdesignation = signal('');
  protected readonly isOtp = signal(false);
  protected readonly otp = signal('');
  private otpDebtId: number | string = '';
  protected readonly checks = formChecks<'gmobile' | 'gdesignation' | 'otp'>();

  /** Counts the changes of the number. A reply counts only while the number that it is about stands unchanged. */
  private changes = 0;
  private lookedUp = 0;
  private lookUp?: Promise<void>;

  /** Another number is another person: nothing of the one before may confirm him. */
  protected setMobile(number: string): void {
    if (number === this.gmobile()) return;
    this.changes++;
    this.gmobile.set(number);
    this.gcustId.set('');
    this.custName.set('');
    this.isOtp.set(false);
    this.otp.set('');
    this.otpDebtId = '';
  }

  /** Looks each number up once. Resolves when its answer is there. */
  protected async getCustomerDetails(): Promise<void> {
    if (this.changes !== this.lookedUp && this.gmobile()) {
      this.lookedUp = this.changes;
      this.lookUp = this.findGuarantor();
    }
    await this.lookUp;
  }

  private readonly findGuarantor = latest({
    ask: () => this.requests.ask(this, 'GETLNAPPDATA', { Flag: 'M', Customer_Id: this.gmobile() }),
    stillWanted: () => this.changes === this.lookedUp,
    take: (reply) => {
      const { CUSTOMER_ID, CUSTOMER_NAME, NPA_FLAG } = requireFirstRow(reply);
      if (NPA_FLAG === 'Y') throw new BankError('One of the A/c of selected guarenter is NPA, You can not proceed!');
      this.gcustId.set(CUSTOMER_ID ?? '');
      this.custName.set(textOf(CUSTOMER_NAME));
    },
    fail: (message) => {
      this.setMobile('');
      void this.alertCtrl.presentAlert(message);
    },
  });

  protected readonly Submit = action(async () => {
    const { changes } = this;
    await this.getCustomerDetails(); // a tap on Submit right after the number comes before its answer
    if (changes !== this.changes) return;
    const request = { Client_Mst_ID: this.gcustId(), Mobile_Number: this.gmobile() };
    const ready = await this.checks.pass([
      ['gmobile', !request.Client_Mst_ID, 'Please enter mobile number'],
      ['gdesignation', !this.gdesignation(), 'Please enter designation'],
    ]);
    if (!ready) return;
    const { OTP_DET_ID } = requireFirstRow(await this.requests.ask(this, 'COMOTPSEND', request));
    if (changes !== this.changes) return;
    this.otpDebtId = OTP_DET_ID;
    this.isOtp.set(true);
    void this.alertCtrl.showToastBottom(
      `We have sent Otp to ${request.Mobile_Number}, Please enter same here to verify.`,
    );
  });

  protected readonly verifyOtp = action(async () => {
    const { changes } = this;
    const guarantor = { custId: this.gcustId(), designation: this.gdesignation(), gname: this.custName() };
    const request = { Client_Mst_ID: guarantor.custId, OTP_Det_Id: this.otpDebtId, Otp: this.otp() };
    if (!(await this.checks.pass([['otp', !request.Otp, 'Please enter otp']]))) return;
    requireSuccess(await this.requests.ask(this, 'COMMOTPVALIDATE', request));
    if (changes === this.changes) this.close(guarantor);
  });
}
