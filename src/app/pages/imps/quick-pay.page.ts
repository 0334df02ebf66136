import { Component, computed, effect, inject, input, OnInit, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { QuickTransferOtpRequest } from '#contract';
import { AccountFieldComponent } from '../../controls/field/account-field.component';
import { delayedFocus } from '../../controls/field/focus-soon';
import { type Leaving, LeavingDirective } from '../../controls/field/leaving.directive';
import { ProblemDirective } from '../../controls/field/problem.directive';
import { TpinFieldComponent } from '../../controls/field/tpin-field.component';
import {
  AlphabaticControlDirective,
  AlphanumericControlDirective,
  NumberControlDirective,
  UpperCaseDirective,
} from '../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { AuthorisedDebit, DebitResult } from '../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { MoneyFieldsComponent } from '../../controls/transfer/money-fields.component';
import { isMobileNumber } from '../../controls/transfer/payee-look-ups';
import { action } from '../../core/action';
import { CompositePayExchange } from './composite-exchange';
import { impsOrder } from './composite-orders';
import { PayingPage, TRANSFERRED } from './paying-page';
import { QuickPayForm } from './quick-pay-form';
import { quickTransferRequest } from './requests';
import { TransferLinksComponent } from './transfer-links.component';

/** How the receipt knows the page, by the page that has opened it. */
const RECEIPTS = {
  Other: 'Quick_Other',
  Neft: 'Quick_Neft',
  Rtgs: 'Quick_Rtgs',
  impsP2A: 'Quick_impsP2A',
  compositePay: 'Quick_comPay',
} as const;

/** Pays somebody who is no saved payee: at this bank, or at another one by its IFSC. */
@Component({
  selector: 'page-QuickPay',
  imports: [
    AccountFieldComponent,
    AlphabaticControlDirective,
    AlphanumericControlDirective,
    EnterNextInputDirective,
    FormsModule,
    IonButton,
    IonInput,
    LeavingDirective,
    MoneyFieldsComponent,
    NumberControlDirective,
    OtpControlComponent,
    PageFrameComponent,
    ProblemDirective,
    TpinFieldComponent,
    TransferLinksComponent,
    TranslatePipe,
    UpperCaseDirective,
  ],
  templateUrl: './quick-pay.page.html',
  providers: [QuickPayForm],
})
export class QuickPayPage extends PayingPage implements OnInit {
  /** The opener's kind of transfer. With "IMPSR" the debit goes on to the sponsor bank. */
  readonly KEY = input.required<string>();
  /** The opener; "Other" pays within the bank. */
  readonly prePagebankFlag = input.required<keyof typeof RECEIPTS>();

  protected readonly form = inject(QuickPayForm);
  protected readonly transcationMode = computed(() => (this.form.ownBank() ? 'QUICK_SAME' : 'QUICK_OTH'));
  private readonly exchange = inject(CompositePayExchange);
  private readonly mobile = viewChild.required<IonInput>('mobile');
  private readonly money = viewChild.required(MoneyFieldsComponent);

  constructor() {
    super();
    const focusSoon = delayedFocus();
    effect(() => {
      if (this.form.account()) focusSoon(() => this.mobile().setFocus());
    });
    // Submit looks the code up once more. That answer must not move the cursor while the payment is being ordered.
    const foundCode = computed(() => this.form.branch()?.IFSC);
    effect(() => {
      if (foundCode()) this.money().focusAmount();
    });
  }

  ngOnInit(): void {
    this.form.ownBank.set(this.prePagebankFlag() === 'Other');
    void this.form.Get_AccountDetails('cached');
  }

  // What can be looked up is, wherever the field is left for. What cannot is objected to only when he goes on.

  protected mobileLeft({ goingOn }: Leaving): void {
    if (goingOn || isMobileNumber(this.form.Bene_Mobile())) void this.Get_Mobile_Accounts();
  }

  protected ifscLeft({ goingOn }: Leaving): void {
    if (goingOn || /^[A-Z0-9]{11}$/i.test(this.form.ifsc())) void this.form.ifscValidation('leftIfsc');
  }

  protected readonly Get_Mobile_Accounts = action(() => this.form.lookUpMobile());

  protected readonly getContact = action(async () => {
    if (await this.form.takeContact()) await this.Get_Mobile_Accounts();
  });

  protected readonly submit = action(async () => {
    if (this.Get_Mobile_Accounts.running()) return; // its answer may change the payee
    const request = quickTransferRequest(this.userlogindata, this.CBS, {
      ...this.form.payment(),
      Tran_Mode: this.prePagebankFlag() === 'compositePay' ? 'QUICK_IMPSR' : this.transcationMode(),
      Bene_TransCode: this.KEY(),
    });
    if (!(await this.form.ValidateData())) return;
    await this.debits.start(this, '/api/quandimore/Quick_Transfer_OTP_Request', request, {
      MainDispMsg: TRANSFERRED,
      plan: this.KEY() === 'IMPSR' ? (debit) => this.planOf(debit) : undefined,
    });
  });

  private planOf({ pgO, RESP }: AuthorisedDebit<QuickTransferOtpRequest>) {
    const ordered = { BeneAccNo: pgO.Bene_Account, BeneIFSC: pgO.Bene_IFSC, amount: pgO.Tran_Amount };
    return this.exchange.plan(pgO.Tran_Mode, RESP, impsOrder(ordered, RESP, this.userlogindata.loginInfo));
  }

  async Callback_Clear(result: DebitResult<QuickTransferOtpRequest>): Promise<void> {
    if (result.close) return;
    const { Bene_Name, Bene_Account, Branch_Name, Bene_IFSC } = result.pgO;
    const fromAccDetails = this.form.account();
    this.form.Callbak_Clear();
    await this.presentTransactionModal('push', result, {
      fromAccDetails,
      toAccDetails: {
        BENE_NAME: Bene_Name,
        BENE_ACCOUNT_NUMBER: Bene_Account,
        BANK_BRANCH_NAME: Branch_Name,
        IFSC_CODE: Bene_IFSC,
      },
      pageName: RECEIPTS[this.prePagebankFlag()],
    });
  }
}
