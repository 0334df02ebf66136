import { Component, computed, inject, input, linkedSignal, viewChildren } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { BeneficiaryRecord } from '#contract';
import { AmountFieldComponent } from '../../controls/field/amount-field.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { Check, formChecks } from '../../controls/field/form-checks';
import { LeavingDirective } from '../../controls/field/leaving.directive';
import { ProblemDirective } from '../../controls/field/problem.directive';
import { TpinFieldComponent } from '../../controls/field/tpin-field.component';
import { NumberControlDirective } from '../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Pick } from '../../controls/pick/pick';
import { action, saving } from '../../core/action';
import { paiseOf, withPaise } from '../../core/format/money';
import { savingFailure } from '../../core/server/bank-error';
import { textOf } from '../../core/format/texts';
import { BankTabComponent } from './bank-tab.component';
import { PayeePage } from './payee-page';
import { SAVED_RELATIONS, savedRelation } from './relations';

type Field = 'mobileNo' | 'accountNo' | 'name' | 'nickName' | 'IFSC' | 'bank' | 'TransferLimit' | 'tpin';

/**
 * Changes what the customer says about a payee. Account, IFSC and bank stay as they are, and so does the name of a
 * customer of this bank: another account is another payee.
 */
@Component({
  selector: 'page-UpdateBeneficiery',
  imports: [
    AmountFieldComponent,
    BankTabComponent,
    EnterNextInputDirective,
    FieldButtonComponent,
    FormsModule,
    IonButton,
    IonInput,
    LeavingDirective,
    NumberControlDirective,
    PageFrameComponent,
    ProblemDirective,
    TpinFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './update-beneficiery.page.html',
})
export class UpdateBeneficieryPage extends PayeePage {
  readonly AccData = input.required<BeneficiaryRecord>();

  private readonly pick = inject(Pick);
  private readonly fieldsWithWarnings = viewChildren(LeavingDirective);
  protected readonly checks = formChecks<Field>();
  protected readonly ownBank = computed(() => this.AccData().BENE_TYPE_FLAG === 'S');

  protected readonly beneneficiaryName = linkedSignal(() => this.AccData().BENE_NAME);
  protected readonly nickName = linkedSignal(() => this.AccData().BENE_NICKNAME);
  protected readonly BenRel = linkedSignal(() => this.AccData().BENE_RELATION);
  protected readonly address = linkedSignal(() => textOf(this.AccData().BENE_ADDRESS));
  protected readonly pinCode = linkedSignal(() => textOf(this.AccData().BENE_PINCODE));
  protected readonly TransferLimit = linkedSignal(() => String(this.AccData().MAX_TRAN_LIMIT ?? ''));
  protected readonly relation = computed(() => savedRelation(this.BenRel()));

  protected readonly chooseRelation = action(async () => {
    this.BenRel.set((await this.pick.option('bene', SAVED_RELATIONS))?.ID ?? this.BenRel());
  });

  protected readonly ValidateData = saving(async () => {
    for (const field of this.fieldsWithWarnings()) field.catchUp();
    if (!(await this.checks.pass(this.all()))) return;
    const payee = {
      ...this.AccData(),
      BENE_NAME: this.beneneficiaryName(),
      BENE_NICKNAME: this.nickName(),
      BENE_RELATION: this.BenRel(),
      BENE_ADDRESS: this.address(),
      BENE_PINCODE: this.pinCode(),
      MAX_TRAN_LIMIT: this.TransferLimit(),
    };
    const text = 'Your Beneficiary updation request  succesfully saved and pending for approval.';
    try {
      if (await this.save('M', payee, text)) await this.nav.pop();
    } catch (error) {
      const message = savingFailure(error);
      void this.alertCtrl.showToastBottom(message);
      if (message === 'Beneficiary is Already pending For Approval ...!!') await this.nav.pop();
    }
  });

  /** "500" becomes "500.00"; what is no number stays as it is, and is refused later. */
  protected ConverToDecimal(): void {
    this.TransferLimit.update(withPaise);
  }

  protected warnOfSigns(text: string): void {
    if (/[^a-z0-9 ]+\S+$/i.test(text)) this.warn(' special character not allow');
  }

  protected checkPin(): void {
    if (this.pinCode().length !== 6) this.warn('Invalid Pincode .');
  }

  private warn(message: string): void {
    void this.alertCtrl.showToastBottom(this.language.text(message));
  }

  private all(): Check<Field>[] {
    const { BENE_MOBNO, BENE_ACCOUNT_NUMBER, IFSC_CODE, BANK_NAME } = this.AccData();
    const elsewhere = !this.ownBank();
    const tpin = this.tpin();
    return [
      ['mobileNo', String(parseInt(BENE_MOBNO)).length !== 10, 'Enter 10 Digit Mobile Number.'],
      ['accountNo', !BENE_ACCOUNT_NUMBER || Number(BENE_ACCOUNT_NUMBER) === 0, 'Enter Beneficiary Account No.'],
      ['name', !this.beneneficiaryName(), 'Enter Beneficiary Name.'],
      ['nickName', !this.nickName(), 'Enter Beneficiary Nick Name.'],
      ['IFSC', elsewhere && !IFSC_CODE, 'Enter IFSC.'],
      ['TransferLimit', !paiseOf(this.TransferLimit()), 'Enter Transfer Limit.'],
      ['tpin', Number(tpin) === 0, 'Enter TPIN Number.'],
      ['tpin', tpin.length !== 6, 'Enter Valid 6 Digit TPIN.'],
      ['bank', elsewhere && BANK_NAME === '', 'Please  Enter Bank Name'],
    ];
  }
}
