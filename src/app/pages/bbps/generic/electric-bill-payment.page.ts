import { Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { arrowForward } from 'ionicons/icons';
import type { AccountRecord, ElectricBillRequest } from '#contract';
import { Settlement } from '../../../controls/debit/settlement';
import { AccountFieldComponent } from '../../../controls/field/account-field.component';
import { AmountFieldComponent } from '../../../controls/field/amount-field.component';
import { formChecks } from '../../../controls/field/form-checks';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { NumberControlDirective } from '../../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Pick } from '../../../controls/pick/pick';
import { ConverToDecimal } from '../../../controls/transfer/amounts';
import { Transfers } from '../../../controls/transfer/transfers';
import { action, saving } from '../../../core/action';
import { renewAfterDebits } from '../../../core/session/balances';
import { bankIdentity } from '../../../core/session/bank-identity';
import { paiseOf } from '../../../core/format/money';
import { Page } from '../../../core/page';
import { type CallingPage, aside } from '../../../core/server/api.service';
import { BankError, CONTACT } from '../../../core/server/bank-error';
import { requireSuccess } from '../../../core/server/replies';

/** Pays an electricity bill through the bank itself: one request, without PIN or OTP. */
@Component({
  selector: 'electricBillPayment',
  imports: [
    AccountFieldComponent,
    AmountFieldComponent,
    EnterNextInputDirective,
    FormsModule,
    IonButton,
    IonIcon,
    IonInput,
    NumberControlDirective,
    PageFrameComponent,
    ProblemDirective,
    TranslatePipe,
  ],
  templateUrl: './electric-bill-payment.page.html',
  styles: `
    ion-button.short {
      align-self: flex-end;
    }
  `,
})
export class ElectricBillPaymentPage extends Page {
  protected readonly arrow = arrowForward;

  private readonly pick = inject(Pick);
  private readonly settlement = inject(Settlement);
  private readonly transfers = inject(Transfers);

  protected readonly account = signal<AccountRecord | undefined>(undefined);
  protected readonly consumerNumber = signal('');
  protected readonly bunit = signal('');
  protected readonly amount = signal('');
  /** Unset until the customer types: then the request has no `Remarks`. */
  protected readonly remark = signal<string | undefined>(undefined);
  protected readonly checks = formChecks<'account' | 'consumerNumber' | 'bunit' | 'amount'>();

  constructor() {
    super();
    renewAfterDebits({ chosen: this.account }, () => this.transfers.debitAccounts(aside(this)));
  }

  protected readonly fromAccountDetail = action(async () => {
    const account = await this.pick.account();
    if (!account) return;
    this.account.set(account);
    this.checks.clear();
  });

  protected readonly showElectricbill = action(() => this.pick.electricityPayments());

  protected ConverToDecimal(): void {
    this.amount.update(ConverToDecimal);
  }

  protected readonly proceedToConfirm = saving(async () => {
    const account = this.account();
    const request = this.requestFor(account?.ACCOUNT_NUMBER ?? '');
    const passed = await this.checks.pass([
      ['account', !request.Account_Number, 'Select From Account Number.'],
      ['consumerNumber', !request.Bill_Number, 'Enter Consumer number.'],
      ['bunit', !request.Billing_Unit, 'Enter Billing unit.'],
      ['amount', !request.Amount, 'Enter Amount.'],
      ['amount', paiseOf(request.Amount) === undefined, 'Amount Must Be Greater Than Zero.'],
    ]);
    if (!passed) return;
    void this.nav.prepare('ElectricBillDetailsPage');
    // The one request is the debit, and nothing follows it.
    const ending = await this.settlement.run(this, {
      reference: '',
      debit: (caller) => this.send(request, caller),
      ask: async () => undefined,
    });
    if (ending.ended === 'paid') await this.printBillReceipt(account?.ACCOUNT_NAME ?? '', request);
    else await this.alertCtrl.showToastBottom(ending.text); // there is no PIN: a tap before it has opened would pay again
  });

  private requestFor(Account_Number: string): ElectricBillRequest {
    const identity = bankIdentity(this.userlogindata);
    const { Bank_Reg_Mst_Id, Secret_Key, url, Inet_Corp_Id, Inet_User_Id, Inet_Corporate_Flag } = identity;
    return {
      REQKEYWORD: 'SVELECTRICBILL',
      ...{ Bank_Reg_Mst_Id, Secret_Key, url, Inet_Corp_Id, Inet_User_Id, Inet_Corporate_Flag },
      Customer_Id: this.userlogindata.loginInfo.CBS_CUSTOMER_ID,
      Account_Number,
      Bill_Number: this.consumerNumber(),
      Billing_Unit: this.bunit(),
      Amount: this.amount(),
      Remarks: this.remark(),
    };
  }

  /** "SUCCESS" with a row means paid, whatever code the row has. A reply without one of them means nothing. */
  private async send(request: ElectricBillRequest, caller: CallingPage): Promise<void> {
    const reply = await this.apiService.ask('/api/quandimore/electricBillDetails', request, caller);
    if (!requireSuccess(reply).msg || !reply.cursor1?.length) throw new BankError(CONTACT, false);
  }

  private printBillReceipt(FromAcountName: string, request: ElectricBillRequest): Promise<unknown> {
    return this.nav.openModal('ElectricBillDetailsPage', { FromAcountName, request });
  }
}
