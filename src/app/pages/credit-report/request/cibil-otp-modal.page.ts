import { Component, inject, input, OnInit, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { MobileAuthOtpReply, MobileDetailsReply, MobileDetailsRequest } from '#contract';
import { delayedFocus } from '../../../controls/field/focus-soon';
import { Check, formChecks } from '../../../controls/field/form-checks';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { NumberControlDirective } from '../../../controls/input-filters/input-filters';
import { LoadingIndicatorComponent } from '../../../controls/overlays/loading-indicator.component';
import { action } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { ModalPage } from '../../../core/page';
import { karzaUser } from '../../../core/requests/verification';
import { BankError } from '../../../core/server/bank-error';
import { reasonAmong } from '../../../core/server/replies';
import { isFound, PLACES } from '../proxy';

const checksOf = (otp: string): Check<'otp'>[] => [
  ['otp', !otp, 'Please Enter a OTP.'],
  ['otp', otp.length !== 4, 'Please Enter a Valid OTP.'],
];

/** Takes the four digits that were sent to the applicant's mobile number, and fetches whose number it is. */
@Component({
  selector: 'page-cibil-OTP-modal',
  imports: [
    FormsModule,
    IonButton,
    IonContent,
    IonInput,
    LoadingIndicatorComponent,
    NumberControlDirective,
    ProblemDirective,
    TranslatePipe,
  ],
  template: `
    <ion-content class="cibilIonContent">
      <div class="page-body">
        <section class="card">
          <ion-input
            number-control
            class="money"
            type="tel"
            inputmode="numeric"
            autocomplete="one-time-code"
            minlength="4"
            maxlength="4"
            [label]="'OTP' | translate"
            [problem]="checks.of('otp')"
            [(ngModel)]="cibilOTP"
            (keyup.enter)="getMobile_Details()"
          />
          <ion-button (click)="getMobile_Details()">{{ 'Submit' | translate }}</ion-button>
        </section>
      </div>
    </ion-content>
    <loading-indicator />
  `,
  styles: `
    .card {
      width: max(50%, 22ch);
      max-width: 100%;
      margin: auto;
      box-sizing: border-box;
      text-align: center;
    }
  `,
})
export class CibilOtpModalPage extends ModalPage<{ ViewModalData: MobileDetailsReply }> implements OnInit {
  readonly getMobAuthData = input.required<MobileAuthOtpReply>();

  private readonly language = inject(Language);
  private readonly inputCibilOTP = viewChild.required(IonInput);
  private readonly focusSoon = delayedFocus();

  protected readonly cibilOTP = signal('');
  protected readonly checks = formChecks<'otp'>();

  ngOnInit(): void {
    this.focusSoon(() => this.inputCibilOTP().setFocus());
  }

  protected readonly getMobile_Details = action(async () => {
    const OTP = this.cibilOTP();
    if (!(await this.checks.pass(checksOf(OTP)))) return;
    const request: MobileDetailsRequest = {
      Method: 'Mobile_Details',
      ...karzaUser(),
      APICode: 'mobile/details',
      ...PLACES,
      Device_Id: '',
      Request_id: this.getMobAuthData().request_id,
      OTP,
    };
    const reply = (await this.apiService.ask('/api/zoopone/karza_Process', request, this)) as MobileDetailsReply;
    if (!isFound(reply['status-code']))
      throw new BankError(reasonAmong(reply.msg) || this.language.text('Please Enter a Valid OTP.'));
    this.close({ ViewModalData: reply });
  });
}
