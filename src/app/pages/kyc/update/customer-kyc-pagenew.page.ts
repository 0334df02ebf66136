import { Component, computed, effect, inject, OnInit, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { CkycStatusRecord, KycImageRequest, KycSaveRequest } from '#contract';
import type { Check } from '../../../controls/field/form-checks';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action, saving } from '../../../core/action';
import { dateAsRead, readDate, writeDate } from '../../../core/format/dates';
import { GlobalObjService } from '../../../core/session/global-obj.service';
import { Stacks } from '../../../core/navigation/navigation';
import { opening } from '../../../core/opening';
import { Page } from '../../../core/page';
import { BankError, isRefusal, nothingDone, savingFailure } from '../../../core/server/bank-error';
import {
  isApproved,
  isRefused,
  reasonAmong,
  refusalAmong,
  requireNoError,
  requireSuccess,
} from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { detailChecks, documentChecks } from './kyc-checks';
import { KycDetailsComponent } from './kyc-details.component';
import { KycDocuments } from './kyc-documents';
import { KycDocumentsComponent } from './kyc-documents.component';
import { DOCUMENT_TYPES, KycField, KycForm } from './kyc-form';
import { kycCustomerOf, kycDetailsOf, kycImageOf, kycStatusOf } from './kyc-requests';
import { KycSideReadings } from './kyc-side-readings';

/** A KYC that is this many whole years old is due again. */
const kycLastUpdateDiffNumber = 2;

/** The state of the customer's KYC record and, when it is due, the form that renews it. */
@Component({
  selector: 'page-ckyc-page',
  imports: [IonButton, KycDetailsComponent, KycDocumentsComponent, PageFrameComponent],
  providers: [KycForm, KycDocuments, KycSideReadings],
  templateUrl: './customer-kyc-pagenew.page.html',
  styles: `
    .status {
      gap: 12px;
    }
    .status ion-button {
      margin-top: 6px;
    }
    .date {
      white-space: nowrap;
    }
  `,
})
export class CustomerKycPagenewPage extends Page implements OnInit {
  readonly form = inject(KycForm);
  readonly documents = inject(KycDocuments);
  readonly sideReadings = inject(KycSideReadings);
  private readonly globalObj = inject(GlobalObjService);
  private readonly stacks = inject(Stacks);
  private readonly frame = viewChild.required(PageFrameComponent);

  protected readonly kycDetails = signal<CkycStatusRecord | undefined>(undefined);
  protected readonly kycCompletedMessage = signal('');
  protected readonly kycCompletedDate = signal('');
  /** The bank does not tell it at present. */
  protected readonly kycCompletedNumber = signal('');
  protected readonly showKycUpdateButton = signal(false);

  /** The answer to the last upload was lost, so the status on the card may be outdated. */
  private mayBeSubmitted = false;

  protected readonly opneKycForm = signal(false);
  /** The slide: 0 documents, 1 details. */
  protected readonly segment = signal(0);
  protected readonly isFabRightVisible = computed(() => this.segment() === 0);
  protected readonly isButtonPanVerifyVisible = signal(false);
  protected readonly isButtonAdhaarVerifyVisible = signal(false);
  readonly needsGuardian = signal(false);
  readonly searchText = signal('');

  constructor() {
    super();
    effect(() => this.form.setUserInfo()); // again when the profile comes later than the customer
  }

  ngOnInit(): void {
    void this.checkKYCStatusApi();
  }

  private readonly checkKYCStatusApi = action(async () => {
    const request = kycStatusOf(kycCustomerOf(this.userlogindata));
    const reply = await opening(this, () => this.apiService.ask('/api/quandimore/GetKyc', request, this));
    const [record] = reply.cursor1;
    if (record && !isRefused(reply)) return this.showStatus(record);
    dialogs.alert(reasonAmong(reply.msg) || 'No Record Available');
    await this.backUnlessLeft(); // the page would stay empty
  });

  private showStatus(record: CkycStatusRecord): void {
    const completed = record.KYC_COMPLETE_DATE;
    this.kycDetails.set(record);
    this.showKycUpdateButton.set(false);
    this.kycCompletedDate.set(completed ? dateAsRead(completed, 'dd-MMM-yyyy') : '');
    if (record.CKYC_MERGE_FLAG === 'N') return this.kycCompletedMessage.set('Your KYC Application is under Process');
    if (!readDate(completed)) return;
    const due = this.globalObj.checkYearsDifference(completed, kycLastUpdateDiffNumber);
    this.kycCompletedMessage.set(due ? 'KYC not Completed.' : 'KYC is Complied.');
    this.showKycUpdateButton.set(due);
    if (due && !this.mayBeSubmitted) this.form.setExistingDetails(record); // else he finds what he has typed
    this.mayBeSubmitted = false;
  }

  protected goToForm(): void {
    this.opneKycForm.set(true);
  }

  override onBack(): void {
    if (!this.opneKycForm()) return super.onBack();
    if (this.segment() === 0) this.closeForm();
    this.slideChanged(0);
  }

  private closeForm(): void {
    this.opneKycForm.set(false);
    if (!this.mayBeSubmitted) return;
    this.kycDetails.set(undefined);
    void this.checkKYCStatusApi();
  }

  protected slideNext(): void {
    if (this.documentsPass()) this.slideChanged(1);
  }

  private slideChanged(slide: number): void {
    this.segment.set(slide);
    this.form.problem.set(undefined);
    this.isButtonPanVerifyVisible.set(false);
    this.isButtonAdhaarVerifyVisible.set(false);
    this.frame().toTop(500);
  }

  /** Of the first slide. What is wrong is told, and leads back to it. */
  private documentsPass(): boolean {
    const failed = this.form.checkTypedPan() ? this.firstFailure(documentChecks(this.form)) : 'pannumber';
    if (failed === 'aadharnumber') this.form.aadharnumber.set('');
    if (failed) this.segment.set(0);
    return !failed;
  }

  /** True when something on the second slide is wrong, despite the name. */
  private checkValidation(): boolean {
    return !!this.firstFailure(detailChecks(this.form));
  }

  /** Tells the customer the first check that fails, and leads to its field. */
  private firstFailure(checks: Check<KycField>[]): KycField | undefined {
    const [field, , text = ''] = checks.find(([, wrong]) => wrong) ?? [];
    if (field) dialogs.alert(text);
    this.form.problem.set(field && { field, text });
    if (field) this.scrollToElement(field); // pictures and titles; an input takes the focus by itself
    return field;
  }

  protected readonly callDetailSaveApi = saving(async () => {
    // A late reading may have discarded the PAN card since NEXT.
    if (!this.documentsPass() || this.checkValidation()) return;
    const customer = kycCustomerOf(this.userlogindata);
    const pictures = DOCUMENT_TYPES.map(([type, field]) => [type, this.form[field]()] as const);
    const detailId = await this.saveDetails(kycDetailsOf(customer, this.form)).catch((error: unknown) =>
      dialogs.alert(savingFailure(error)),
    );
    if (!detailId) return;
    const uploads = this.uploadImagesSequentially(
      pictures.map(([type, picture]) => kycImageOf(customer, detailId, type, picture)),
    );
    this.showSnackbar(uploads);
    await uploads.then(
      (message) => this.showSuccess(message),
      (error: unknown) => {
        this.mayBeSubmitted = !isRefusal(error);
        return this.alertCtrl.presentAlert(`Failed to upload image: ${savingFailure(error)}`, 'Error', 'OK');
      },
    );
  });

  /** Gives the id under which the bank has stored them. */
  private async saveDetails(request: KycSaveRequest): Promise<string | number> {
    const reply = await this.apiService.ask('/api/quandimore/GetKyc', request, this, { judgesItself: true });
    const [row] = requireSuccess(reply).cursor1;
    if (isApproved(row) && row?.TAB_APP_CKYC_CUST_DETID) return row.TAB_APP_CKYC_CUST_DETID;
    const reason = !isApproved(row) && reasonAmong(row?.RESPONSE_MESSAGE);
    throw reason ? new BankError(`Error ${reason}`) : refusalAmong(reply.msg);
  }

  /** Gives the bank's message for the last one. */
  private async uploadImagesSequentially(images: KycImageRequest[]): Promise<string> {
    let message = '';
    for (const image of images) message = await this.callUpdateImageApi(image, image === images.at(-1));
    return message;
  }

  private async showSuccess(message: string): Promise<void> {
    await this.alertCtrl.presentAlert(message.trim() || 'Your KYC details have been submitted.', 'Success', 'OK');
    if (this.stacks.isActive(this.pageElement)) await this.nav.pop();
  }

  /** Gives the bank's message. The last reply must have a row: only that says that the update is complete. */
  private async callUpdateImageApi(image: KycImageRequest, last: boolean): Promise<string> {
    const sent = this.apiService.ask('/api/quandimore/UpdateImage', image, this, { judgesItself: true });
    const reply = await (last ? sent : sent.catch(nothingDone)); // without the last picture there is no update
    const row = reply.cursor1.at(0);
    if (textOf(row?.RESPONSE_CODE) !== '1') requireNoError(reply); // a row may repeat the `code` of its reply
    if (row || !last) return textOf(row?.RESPONSE_MESSAGE);
    throw refusalAmong();
  }

  private showSnackbar(uploads: Promise<unknown>): void {
    this.presentToast('Please wait, we are uploading your images', uploads);
  }

  presentToast(text: string, work?: Promise<unknown>): void {
    void this.alertCtrl.presentShortToast(text, work);
  }

  scrollToElement(id: string): void {
    this.pageElement.querySelector(`#${id}`)?.scrollIntoView({ behavior: 'smooth', block: 'center' });
  }

  // No control of the screen calls the operations below at present.

  clearData(): void {
    this.form.clear();
    this.segment.set(0);
  }

  getFormatedDate(date: Date): string {
    return writeDate(date, 'd/MMM/yyyy');
  }

  /** Counts calendar years, from a date written day/month/year. */
  checkAbove18Years(birthDate: string): boolean {
    const adult = new Date().getFullYear() - Number(birthDate.split('/')[2]) > 18;
    this.needsGuardian.set(!adult);
    return adult;
  }

  async showAlert(text: string): Promise<void> {
    await this.alertCtrl.presentAlert(text, 'Error', 'OK');
    this.form.Mobile_No.set('');
  }

  transformToUppercase(text: string): void {
    this.searchText.set(text.toUpperCase());
  }
}
