import { Component, inject, OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { addCircle, arrowForwardOutline, trashOutline } from 'ionicons/icons';
import { timer } from 'rxjs';
import type { GlCodeRecord } from '#contract';
import { AmountFieldComponent } from '../../../controls/field/amount-field.component';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import { formChecks } from '../../../controls/field/form-checks';
import { LeavingDirective } from '../../../controls/field/leaving.directive';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { action, saving } from '../../../core/action';
import { withPaise } from '../../../core/format/money';
import { Page } from '../../../core/page';
import { coverWhileOut } from '../../../core/server/api.service';
import { requireFirstRow, requireSuccess } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { statusBar } from '../../../device/status-bar';
import { LoanApplicationForm, LoanField } from './loan-form';
import { LoanRequests } from './loan-requests';

/**
 * Used only in the deferred cards. Named through a list, so that the compiler loads them with the page: a lost file must
 * not leave half a form.
 */
const LOWER_PARTS = [FieldButtonComponent, StatusMarkComponent] as const;

/** The application for a loan, with two guarantors who have agreed and two witnesses. */
@Component({
  selector: 'page-loanApplication',
  imports: [
    AmountFieldComponent,
    FormsModule,
    IonButton,
    IonIcon,
    IonInput,
    LeavingDirective,
    LOWER_PARTS,
    PageFrameComponent,
    ProblemDirective,
    TranslatePipe,
  ],
  templateUrl: './loan-application.page.html',
  styleUrl: './loan-application.page.scss',
})
export class LoanApplicationPage extends Page implements OnInit {
  private readonly requests = inject(LoanRequests);

  protected readonly icons = { addCircle, arrowForwardOutline, trashOutline };
  protected readonly loanApplication = new LoanApplicationForm();
  protected readonly customerName = signal('');
  protected readonly checks = formChecks<LoanField>();

  ngOnInit(): void {
    if (this.CBS !== 'Y') return;
    this.loanApplication.custId.set(textOf(this.userlogindata.loginInfo.CBS_CUSTOMER_ID));
    // What he opened before the answer would stay over the dashboard if he is refused.
    const uncover = coverWhileOut(this);
    timer(500)
      .pipe(takeUntilDestroyed(this.life))
      .subscribe(() => void this.getCustIdInfo().finally(uncover));
  }

  ionViewDidEnter(): void {
    statusBar.setColor('#000000');
  }

  /** The form works without an answer too: only what the bank itself says is shown. */
  private readonly getCustIdInfo = action(async () => {
    const { custId, officename } = this.loanApplication;
    const asked = this.requests.ask(this, 'GETLNAPPDATA', { Flag: 'C', Customer_Id: custId() });
    const reply = await asked.catch(() => undefined);
    if (!reply) return;
    const { CUSTOMER_NAME, OFFICE_NAME, NPA_FLAG } = requireFirstRow(reply);
    this.customerName.set(textOf(CUSTOMER_NAME));
    officename.update((typed) => typed || textOf(OFFICE_NAME));
    if (NPA_FLAG !== 'Y') return;
    void this.alertCtrl.presentAlert('Your once of the account is NPA, you can not proceed to loan application.!');
    await this.nav.popTo('BankAccountDetailsPage'); // the status list may lie above this page by now
  });

  protected viewStatus(): void {
    void this.nav.push('LoanStatusPage');
  }

  protected readonly sglCode = action(async () => {
    const chosen = await this.nav.openModal('LoanSearchModalPage', { Type: 'glList' });
    if (!chosen) return;
    const { GL_CODE, GL_NAME } = chosen.ViewModalData as GlCodeRecord;
    this.loanApplication.glCode.set(GL_CODE);
    this.loanApplication.glCodeName.set(textOf(GL_NAME));
    this.checks.clear();
  });

  /** Whether the two salaries fit. If not, the customer reads why. */
  protected changeDeductSal(): boolean {
    const problem = this.loanApplication.changeDeductSal();
    if (problem) void this.alertCtrl.showToastBottom(problem);
    return !problem;
  }

  protected convertToDecimal(): void {
    this.loanApplication.loanAplyamt.update(withPaise);
  }

  protected readonly addGurantor = action(async () => {
    const { guarantorList } = this.loanApplication;
    if (guarantorList().length >= 2) return this.alertCtrl.showToastBottom('Guarantor Limit Is Reached.!');
    const guarantor = await this.nav.openModal('AddGurantorPage');
    if (!guarantor) return;
    guarantorList.update((list) => [...list, guarantor]);
    this.checks.clear();
  });

  protected readonly delete = action(async (position: number) => {
    if (await this.confirm('Are you sure, do you want to delete?'))
      this.loanApplication.guarantorList.update((list) => list.filter((_, at) => at !== position));
  });

  protected readonly submit = saving(async () => {
    if (!this.changeDeductSal() || !(await this.checks.pass(this.loanApplication.checks()))) return;
    const application = this.loanApplication.fields();
    if (!(await this.confirm('Are you sure, do you want to submit loan application?'))) return;
    requireFirstRow(requireSuccess(await this.requests.ask(this, 'LNAPPREQUEST', application)));
    this.Callbak_Clear();
    await this.alertCtrl.showToastBottom(
      'Your Loan Application has been submitted! Please stay in touch with us for future update Thanks! ',
    );
  });

  protected readonly Callbak_Cleardata = action(async () => {
    if (await this.confirm('Are you sure, do you want clear data?')) this.Callbak_Clear();
  });

  private Callbak_Clear(): void {
    this.loanApplication.clear();
    this.checks.clear();
  }

  private confirm(question: string): Promise<boolean> {
    return this.alertCtrl.ask(question, { title: this.userlogindata.beforeLoginInfo.BANK_NAME });
  }
}
