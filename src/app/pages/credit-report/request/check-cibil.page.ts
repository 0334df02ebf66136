import { Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import type { MobileAuthOtpReply } from '#contract';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import { formChecks } from '../../../controls/field/form-checks';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import {
  AlphanumericControlDirective,
  NumberControlDirective,
  UpperCaseDirective,
} from '../../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Pick } from '../../../controls/pick/pick';
import { action, saving } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { OUTSIDE_CBS, Page } from '../../../core/page';
import { karzaUser } from '../../../core/requests/verification';
import { BankError } from '../../../core/server/bank-error';
import { namesDiffer, textOf } from '../../../core/format/texts';
import { identity } from '../../../device/identity';
import { refusalOf } from '../bureau-report';
import { HeaderMarkComponent } from '../header-mark.component';
import { PLACES } from '../proxy';
import { Applicant, checksOf, Field, mobileChecksOf, NOBODY, reportRequestOf } from './applicant';
import { fromMobile, fromProof, nameByMobile } from './prefill';
import { stateList } from './states';

const fieldsOf = (fields: Partial<Applicant>) => Object.keys(fields) as Field[];

/** The form with which the customer asks the credit bureau for his report. */
@Component({
  selector: 'page-check-cibil',
  imports: [
    AlphanumericControlDirective,
    EnterNextInputDirective,
    FieldButtonComponent,
    FormsModule,
    HeaderMarkComponent,
    IonButton,
    IonInput,
    IonSelect,
    IonSelectOption,
    NumberControlDirective,
    PageFrameComponent,
    ProblemDirective,
    TranslatePipe,
    UpperCaseDirective,
  ],
  templateUrl: './check-cibil.page.html',
  styleUrl: './check-cibil.page.scss',
})
export class CheckCibilPage extends Page {
  override readonly CBS = OUTSIDE_CBS;

  private readonly pick = inject(Pick);
  private readonly language = inject(Language);

  protected readonly stateList = stateList;
  protected readonly names = [
    { field: 'FirstName', label: 'First Name' },
    { field: 'MiddleName', label: 'Middle Name' },
    { field: 'LastName', label: 'Last Name' },
  ] as const;
  /** On a phone the proof and the birth date are chosen; in a browser they are typed. */
  protected readonly isReadOnly = !!identity.version;
  protected readonly form = signal<Applicant>({ ...NOBODY, IDType: 'PAN' });
  protected readonly checks = formChecks<Field>();

  /** The fields that the OTP or a proof has filled and the customer has not changed since, and in whose name. */
  private readonly prefilled = new Set<Field>();
  private holder = '';

  protected edit(field: Field, value: unknown): void {
    const text = textOf(value);
    if (text === this.form()[field]) return;
    this.fill({
      [field]: text,
      // The e-mail address came with the earlier number, and the form does not show it.
      ...(field === 'Phone_No' && { Email: '', EmailType: '' }),
      // What is typed is a PAN, also after CLEAR has emptied the kind.
      ...(field === 'IdName' && { IDType: 'PAN', IDValue: text }),
    });
  }

  protected clear(): void {
    this.fill(NOBODY);
  }

  private fill(fields: Partial<Applicant>): void {
    this.form.update((form) => ({ ...form, ...fields }));
    for (const field of fieldsOf(fields)) this.prefilled.delete(field);
    if (fieldsOf(fields).some((field) => this.checks.of(field))) this.checks.clear();
  }

  /** What came in another name goes first, or the bureau would be asked about a mixture of two people. */
  private prefill(name: string, fields: Partial<Applicant>): void {
    if (namesDiffer(name, this.holder)) this.fill(Object.fromEntries([...this.prefilled].map((field) => [field, ''])));
    this.holder = name || this.holder;
    this.fill(fields);
    for (const field of fieldsOf(fields)) this.prefilled.add(field);
  }

  protected readonly getMobile_AuthOTP = action(async () => {
    const MobileNo = this.form().Phone_No;
    if (!(await this.checks.pass(mobileChecksOf(MobileNo)))) return;
    const reply = (await this.apiService.ask(
      '/api/zoopone/karza_Process',
      { Method: 'Mobile_AuthOTP', ...karzaUser(), APICode: 'mobile/otp', ...PLACES, Device_Id: '', MobileNo },
      this,
    )) as MobileAuthOtpReply;
    if (MobileNo !== this.form().Phone_No) return;
    if (!Object.keys(reply.result ?? {}).length) throw new BankError(this.language.text('No record found.'));
    await this.getMobile_Details(reply);
  });

  private async getMobile_Details(getMobAuthData: MobileAuthOtpReply): Promise<void> {
    const details = await this.nav.openModal('CibilOtpModalPage', { getMobAuthData });
    if (details) this.prefill(nameByMobile(details.ViewModalData), fromMobile(details.ViewModalData));
  }

  protected readonly openKarza = action(async () => {
    const proof = await this.nav.openModal('CibilKarzaModalPage');
    if (proof) this.prefill(proof.holder, fromProof(proof));
  });

  protected readonly dateControl = action(async () => {
    const DOB = await this.pick.day({ max: new Date(), wheels: true });
    if (DOB) this.fill({ DOB });
  });

  /** The bureau records every enquiry, and too many lower the score: the report of one must not get lost. */
  protected readonly save = saving(async () => {
    const applicant = this.form();
    if (!(await this.checks.pass(checksOf(applicant, this.isReadOnly)))) return;
    const request = reportRequestOf(applicant, this.userlogindata.loginInfo);
    const cibilData = await this.apiService.ask('/api/equiFax/getEqifaxData', request, this, { judgesItself: true });
    const refusal = refusalOf(cibilData);
    if (refusal !== undefined) throw new BankError(refusal || this.language.text('No record found.'));
    await this.nav.push('CibilDataPage', { cibilData });
  });
}
