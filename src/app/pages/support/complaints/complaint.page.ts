import { TitleCasePipe } from '@angular/common';
import { Component, inject, OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord, AcKeyword, ComplaintKind } from '#contract';
import { AmountFieldComponent } from '../../../controls/field/amount-field.component';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import { LeavingDirective } from '../../../controls/field/leaving.directive';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Pick } from '../../../controls/pick/pick';
import { action, saving } from '../../../core/action';
import { bankIdentity } from '../../../core/session/bank-identity';
import { shownDate } from '../../../core/format/dates';
import { translated } from '../../../core/format/language';
import { OUTSIDE_CBS, Page } from '../../../core/page';
import { BankError, CONTACT } from '../../../core/server/bank-error';
import {
  noneIfSaidSo,
  reasonAmong,
  requireApproved,
  requireRecords,
  requireSuccess,
} from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { withPlainAlert } from '../../../core/plain-alert';
import { complainantOf } from './requests';

/** The complaint desk: registers a complaint about a transaction or a service. */
@Component({
  selector: 'page-complaint',
  imports: [
    AmountFieldComponent,
    FieldButtonComponent,
    FormsModule,
    IonButton,
    IonInput,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    LeavingDirective,
    PageFrameComponent,
    ProblemDirective,
    TitleCasePipe,
    TranslatePipe,
  ],
  templateUrl: './complaint.page.html',
  styles: `
    .rows > button {
      min-height: 56px;
    }
  `,
})
export class ComplaintPage extends Page implements OnInit {
  override readonly CBS = OUTSIDE_CBS;
  private readonly pick = inject(Pick);
  private readonly complaintDate = shownDate(new Date());
  /** Kept here: the session's list is that of the accounts that transfers debit. */
  private operativeAccounts: AccountRecord[] = [];

  protected readonly FromAccountDetails = signal<AccountRecord | undefined>(undefined);
  protected readonly complaintType = signal<ComplaintKind | undefined>('TRANSACTION');
  protected readonly complaintReferenceNo = signal<string | undefined>(undefined);
  protected readonly complaintTransactionAmt = signal<string | undefined>(undefined);
  protected readonly complaintDescription = signal('');
  protected readonly descriptionProblem = signal('');
  protected readonly textOf = textOf;

  ngOnInit(): void {
    void this.Get_AccountList('OPAC');
  }

  protected readonly Get_AccountList = action(async (AcKeyword: AcKeyword) => {
    const request = { request_from: 'MB', ...bankIdentity(this.userlogindata), AcKeyword };
    const answer = this.apiService.ask('/api/quandimore/Get_Account', request, this);
    // A failure needs no message: the picker can still fetch accounts itself.
    const accounts = await answer
      .then(requireRecords)
      .catch(noneIfSaidSo)
      .catch(() => undefined);
    if (!accounts) return;
    if (!accounts.length) return dialogs.alert('No Record Available');
    this.operativeAccounts = accounts;
    this.FromAccountDetails.update((chosen) => chosen ?? accounts[0]);
  });

  protected readonly fromAccountDetail = action(async () => {
    const account = await this.pick.accountAmong(this.operativeAccounts);
    if (account) this.FromAccountDetails.set(account);
  });

  /** Whether the reference may stay. */
  protected checkSpecialCharacter(): boolean {
    if (/^[A-Za-z0-9]*$/.test(this.complaintReferenceNo() ?? '')) return true;
    this.complaintReferenceNo.set('');
    dialogs.alert('Special Character not allowed in Reference Number.');
    return false;
  }

  protected readonly submitComplaint = saving(
    withPlainAlert(async () => {
      if (!this.checkSpecialCharacter()) return;
      const New_Ac_Number = this.FromAccountDetails()?.ACCOUNT_NUMBER;
      const Complaint_Type = this.complaintType();
      if (!New_Ac_Number) return dialogs.alert('Please select account number.');
      if (!Complaint_Type) return dialogs.alert('Please select complaint type.');
      if (!this.complaintDescription()) {
        this.descriptionProblem.set('Please enter description.');
        return dialogs.alert(this.descriptionProblem());
      }
      const request = {
        ...complainantOf(this.userlogindata),
        New_Ac_Number,
        Complaint_Date: this.complaintDate,
        Complaint_Type,
        Reference_No: this.complaintReferenceNo(),
        Transaction_Amount: this.complaintTransactionAmt(),
        Complaint_Description: this.complaintDescription(),
      };
      const reply = await this.apiService.askBeforeLogin('/api/quandimore/ComplaintRegister', request, this);
      const registered = requireApproved(requireSuccess(reply));
      if (!registered) throw new BankError(CONTACT);
      dialogs.alert(reasonAmong(registered.RESPONSE_MESSAGE) || translated('Your complaint has been registered.'));
      if (!this.life.destroyed) await this.nav.pop();
    }),
  );

  protected showComplaints(): void {
    void this.nav.push('ComplaintHistoryPage');
  }
}
