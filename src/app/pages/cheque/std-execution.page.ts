import { TitleCasePipe } from '@angular/common';
import { Component, inject, signal, viewChild } from '@angular/core';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import type { StandingOrderTerms } from '#contract';
import { Debits } from '../../controls/debit/debits';
import { AmountFieldComponent } from '../../controls/field/amount-field.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { TpinFieldComponent } from '../../controls/field/tpin-field.component';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { OtpResult } from '../../controls/overlays/otp-record';
import { ConverToDecimal } from '../../controls/transfer/amounts';
import { action } from '../../core/action';
import { textOf } from '../../core/format/texts';
import { AccountFormPage } from './account-form-page';
import { FORM_PARTS } from './form-parts';
import { STANDING_ORDER_OPTIONS, standingOrderRequest } from './requests';
import { standingOrderChecks } from './standing-order-checks';

type Target = 'ownBank' | 'otherBank';
const DONE = 'Standing Order Done successfully ...';

/** Sets up a standing order to an own account, or to a saved payee within the bank. */
@Component({
  selector: 'page-STDExecution',
  imports: [
    AmountFieldComponent,
    EnterNextInputDirective,
    FieldButtonComponent,
    FORM_PARTS,
    IonRadio,
    IonRadioGroup,
    IonSelect,
    IonSelectOption,
    OtpControlComponent,
    TitleCasePipe,
    TpinFieldComponent,
  ],
  templateUrl: './std-execution.page.html',
})
export class StdExecutionPage extends AccountFormPage {
  protected readonly accounts = 'FromAC';
  private readonly debits = inject(Debits);
  private readonly inputAmount = viewChild.required<AmountFieldComponent>('inputAmount');
  protected readonly frequencies = Object.entries({
    D: 'Daily',
    M: 'Monthly',
    Q: 'Quarterly',
    H: 'Half Yearly',
    Y: 'Yearly',
  });
  protected readonly days = Array.from({ length: 31 }, (_, index) => String(index + 1));

  /** "ownBank" is an own account, "otherBank" a payee within the bank. */
  protected readonly ownBankOtherBank = signal<Target>('ownBank');
  protected readonly ToAccountNumber = signal('');
  protected readonly ToAccountName = signal('');
  protected readonly amount = signal('');
  protected readonly Frequency = signal('');
  protected readonly TransferDay = signal('');
  protected readonly lblFDate = signal('');
  protected readonly lblTDate = signal('');
  protected readonly tpin = signal('');

  protected accountChanged(): void {
    this.checkTarget();
  }

  /** An order from an account to itself loses its target. */
  private checkTarget(): void {
    if (this.ToAccountNumber() !== this.FromAccountNumber()) return this.focusSoon(() => this.inputAmount().setFocus());
    this.ToAccountNumber.set('');
    this.ToAccountName.set('');
    void this.alertCtrl.showToastBottom('Please select Other Account , Self tranaction Not Done ');
  }

  protected selectBank(target: Target): void {
    this.ownBankOtherBank.set(target);
    this.clearPayment();
  }

  private clearPayment(): void {
    for (const field of [this.ToAccountNumber, this.ToAccountName, this.amount, this.tpin]) field.set('');
    this.checks.clear();
  }

  protected readonly ToDropdown1 = action(async () => {
    const chosen =
      this.ownBankOtherBank() === 'ownBank'
        ? await this.pick.ownAccount().then((row) => row && [row.ACCOUNT_NUMBER, row.ACCOUNT_NAME])
        : await this.pick.payee('S').then((row) => row && [row.BENE_ACCOUNT_NUMBER, row.BENE_NAME]);
    if (!chosen) return;
    this.ToAccountNumber.set(textOf(chosen[0]));
    this.ToAccountName.set(textOf(chosen[1]));
    this.checks.clear();
    this.checkTarget();
  });

  protected readonly DateMatPicker = action(async (which: 'FD' | 'TD') => {
    const day = await this.pick.day();
    if (!day) return;
    (which === 'FD' ? this.lblFDate : this.lblTDate).set(day);
    this.checks.clear();
  });

  protected ConverToDecimal(): void {
    this.amount.update(ConverToDecimal);
  }

  private order(): StandingOrderTerms {
    return {
      Flag: 'N',
      Account_Number: this.FromAccountNumber(),
      Bene_AcNo: this.ToAccountNumber(),
      From_Date: this.lblFDate(),
      To_Date: this.lblTDate(),
      Amount: this.amount(),
      Transfer_Day: this.TransferDay(),
      Transfer_Frequency: this.Frequency(),
    };
  }

  protected readonly submit = action(async () => {
    if (!(await this.confirmed(() => standingOrderChecks(this.order(), this.tpin())))) return;
    const request = standingOrderRequest(this.userlogindata, this.order(), this.tpin());
    const options = { ...STANDING_ORDER_OPTIONS, MainDispMsg: DONE };
    await this.debits.start(this, '/api/quandimore/Standing_Order_Request', request, options);
  });

  Callback_Clear(result: OtpResult): void {
    if (!result.close) {
      void this.alertCtrl.showToastBottom(DONE);
      this.clearBtn();
    } else if (!result.unknown) void this.alertCtrl.showToastBottom('Standing Order Fail Please Try again ...');
  }

  protected clearBtn(): void {
    this.clearPayment();
    for (const field of [this.lblFDate, this.lblTDate, this.TransferDay, this.Frequency]) field.set('');
    this.FromAccountDetails.set(undefined);
  }

  protected Viewtrans(): void {
    void this.nav.push('StandingOrderTransactionDetPage');
  }
}
