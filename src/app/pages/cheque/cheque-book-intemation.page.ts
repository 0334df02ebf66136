import { Component, ElementRef, signal, viewChild } from '@angular/core';
import type { IssuedChequeRecord, PositivePayIntimationRequest } from '#contract';
import { AmountFieldComponent } from '../../controls/field/amount-field.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import type { Check } from '../../controls/field/form-checks';
import { LeavingDirective } from '../../controls/field/leaving.directive';
import { FocusNextDirective } from '../../controls/input-filters/next-field';
import { action, saving } from '../../core/action';
import { bankIdentity } from '../../core/session/bank-identity';
import { OUTSIDE_CBS } from '../../core/page';
import { requireSuccess } from '../../core/server/replies';
import { AccountFormPage } from './account-form-page';
import { FORM_PARTS } from './form-parts';

/** Positive pay: tells the bank of a cheque that the customer has written. */
@Component({
  selector: 'page-ChequeBookIntemation',
  imports: [AmountFieldComponent, FieldButtonComponent, FocusNextDirective, FORM_PARTS, LeavingDirective],
  templateUrl: './cheque-book-intemation.page.html',
})
export class ChequeBookIntemationPage extends AccountFormPage {
  override readonly CBS = OUTSIDE_CBS;
  protected readonly accounts = 'CHQAC';
  private readonly inputCheque = viewChild.required<unknown, ElementRef<HTMLElement>>('inputCheque', {
    read: ElementRef,
  });

  /** Number and id stay together, so that no cheque is sent with another's id. */
  protected readonly cheque = signal<IssuedChequeRecord | undefined>(undefined);
  protected readonly ChequeIssueDate = signal('');
  protected readonly favourOf = signal('');
  protected readonly ChequeAmount = signal('');
  protected readonly remark = signal('');

  protected accountChanged(): void {
    this.cheque.set(undefined);
    this.focusSoon(() => this.inputCheque().nativeElement.querySelector('button')?.focus());
  }

  protected readonly ChequePicker = action(async () => {
    const account_no = this.FromAccountNumber();
    if (!(await this.checks.pass([['account', !account_no, 'Select Your Account.']]))) return;
    const picked = await this.nav.openModal('ChequeListPage', { account_no });
    if (!picked) return;
    this.cheque.set(picked.data);
    this.checks.clear();
  });

  protected readonly ChequeIssuePicker = action(async () => {
    const day = await this.pick.day();
    if (!day) return;
    this.ChequeIssueDate.set(day);
    this.checks.clear();
  });

  protected readonly ChequeHistory = action(async () => {
    await this.nav.openModal('ChequeListPage', { account_no: this.FromAccountNumber(), page: 'chequehistory' });
  });

  private readonly ValidateData = (): Check<string>[] => [
    ['account', !this.FromAccountNumber(), 'Select From Account Number.'],
    ['cheque', !this.cheque()?.CHEQUE_NUMBER, 'Please select cheque number.'],
    ['date', !this.ChequeIssueDate(), 'Please select cheque issue date.'],
    ['payee', !this.favourOf(), 'Please enter favour of field.'],
    ['amount', !this.ChequeAmount(), 'Please enter amount.'],
    ['remark', !this.remark(), 'Please enter remark.'],
  ];

  protected readonly submit = action(async () => {
    if (await this.confirmed(this.ValidateData)) await this.chqBookIntemation();
  });

  private readonly chqBookIntemation = saving(async () => {
    const { CHEQUE_NUMBER, CHECK_BOOK_DET_ID } = this.cheque()!;
    const request: PositivePayIntimationRequest = {
      login_user_id: this.userlogindata.loginInfo.LOGIN_USER_ID,
      ...bankIdentity(this.userlogindata),
      New_Ac_Number: this.FromAccountNumber(),
      Cheque_Number: Number(CHEQUE_NUMBER),
      Cheque_Date: this.ChequeIssueDate(),
      Cheque_Amount: this.ChequeAmount(),
      Party_Name: this.favourOf(),
      Remark: this.remark(),
      Cheque_Book_Det_Id: CHECK_BOOK_DET_ID,
      Keyword: 'POSITIVEPAY',
    };
    requireSuccess(await this.apiService.ask('/api/quandimore/GetBankChqbookIntimation', request, this));
    this.Calback_Clear();
    void this.alertCtrl.showToastBottom('Cheque Intimation Saved Successfully.');
  });

  protected Calback_Clear(): void {
    for (const field of [this.ChequeIssueDate, this.favourOf, this.ChequeAmount, this.remark]) field.set('');
    this.FromAccountDetails.set(undefined);
    this.cheque.set(undefined);
    this.checks.clear();
  }
}
