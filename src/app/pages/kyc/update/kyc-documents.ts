import { DestroyRef, inject, Injectable } from '@angular/core';
import type { KycOcrField, KycOcrReply } from '#contract';
import { captureDocument, scanProblem } from '../../../controls/capture/capture';
import { action } from '../../../core/action';
import { LoadingService } from '../../../core/loading.service';
import { ApiService } from '../../../core/server/api.service';
import { messageOf } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { isAadhaarNumber } from './kyc-checks';
import { KycForm, PictureField } from './kyc-form';
import { kycReadingOf } from './kyc-requests';

const LIMIT = 50; // KB
const UNREAD_AADHAAR = 'Your AADHAAR number cannot be read from this picture. Please type it.';

/** The kinds of capture: 1 Aadhaar, 2 PAN card, 3 photo, 4 signature. */
const CAPTURES: Record<number, [field: PictureField, name: string] | undefined> = {
  1: ['addressProof', 'Address Proof'],
  2: ['identityProof', 'Identity Proof'],
  3: ['Cust_Photo', 'Customer photo'],
  4: ['Cust_Sign', 'Customer Sign'],
};

/** What was read from a picture; a field that the service has not found is empty. */
export type Reading = Record<KycOcrField | 'type', string>;

/** Takes the five pictures of the KYC update, and has the two cards read. */
@Injectable()
export class KycDocuments {
  readonly loadingService = inject(LoadingService);
  readonly life = inject(DestroyRef);
  private readonly apiService = inject(ApiService);
  private readonly form = inject(KycForm);

  private readonly capturing = action(async (kind: number) => {
    try {
      const capture = await captureDocument(LIMIT);
      if (capture && !this.life.destroyed) this.store(kind, capture.picture, capture.size);
    } catch (error) {
      dialogs.alert(scanProblem(error));
    }
  });

  callScanCameraPlugin(kind: number): Promise<void> {
    return this.capturing(kind);
  }

  private store(kind: number, picture: string, size: number): void {
    const [field, name] = CAPTURES[kind] ?? [];
    if (!field) return dialogs.alert('Invalid option selected.');
    if (size > LIMIT) return dialogs.alert(`${name} image size should be less than 50KB. Selected size is: ${size}KB`);
    if (field === 'identityProof') this.form.forgetPanReading();
    if (field !== 'addressProof') return this.form[field].set(picture);
    if (this.form.isBack()) return this.form.addressProofBack.set(picture);
    // The back belongs to the card that is replaced. Taken before any front, it belongs to this one.
    if (this.form.hasPicture('addressProof')) this.form.discardPicture('addressProofBack');
    this.form.forgetAadhaarReading();
    this.form.addressProof.set(picture);
    this.form.selectedAadhaar('B');
    dialogs.alert('Please upload the same Aadhar back image');
  }

  private readonly verifying = action((work: () => Promise<void>) =>
    work().catch((error: unknown) => dialogs.alert(messageOf(error))),
  );

  async verifyPanDocument(): Promise<void> {
    if (!this.form.hasPicture('identityProof')) return dialogs.alert('Please capture the image');
    await this.verifying(() => this.ocr_method_karzaaByDocument('identityProof'));
  }

  async verifyAadhaarDocument(): Promise<void> {
    if (!this.hasBothAadhaarSides()) return dialogs.alert('Please capture both the images');
    await this.verifying(() => this.ocr_method_karzaaByDocument('addressProof'));
  }

  hasBothAadhaarSides(): boolean {
    return this.form.hasPicture('addressProof') && this.form.hasPicture('addressProofBack');
  }

  private async ocr_method_karzaaByDocument(field: 'identityProof' | 'addressProof'): Promise<void> {
    const picture = this.form[field]();
    const reading = await this.read(picture);
    if (this.form[field]() !== picture) return; // it may have been somebody else's card
    if (!reading) dialogs.alert('Invalid image');
    else this.setUserDataByDocument(reading, field);
  }

  /** Nothing when the service could not read the picture. */
  async read(picture: string): Promise<Reading | undefined> {
    const request = kycReadingOf(picture, this.form.AddressProofID());
    const reply = (await this.apiService.ask('/api/zoopone/karza_Process', request, this)) as KycOcrReply;
    const found = listOf(reply.result).at(0);
    if (textOf(reply.statusCode) !== '101' || !found) return undefined;
    const text = (field: KycOcrField) => textOf(found.details?.[field]?.value);
    return {
      type: textOf(found.type),
      panNo: text('panNo'),
      date: text('date'),
      name: text('name'),
      aadhaar: text('aadhaar'),
      dob: text('dob'),
      address: text('address'),
    };
  }

  private setUserDataByDocument(reading: Reading, field: 'identityProof' | 'addressProof'): void {
    if (field === 'addressProof') {
      if (!/aadhaar/i.test(reading.type)) return dialogs.alert('Invalid image');
      if (!reading.address) this.takeAadhaar(reading); // only the back has the address
      if (!isAadhaarNumber(this.form.aadharnumber())) dialogs.alert(UNREAD_AADHAAR);
    } else if (reading.type === 'Pan') {
      this.takePan(reading);
    } else {
      this.discardPan();
      dialogs.alert('Invalid image');
    }
  }

  takePan({ panNo, date, name }: Pick<Reading, 'panNo' | 'date' | 'name'>): void {
    const { form } = this;
    form.proveIdentity();
    if (panNo) this.setPan(panNo);
    if (date) form.DOB.set(date);
    if (!name) return;
    const words = name.split(' ');
    form.idName.set(name);
    form.FName.set(words[0]);
    form.MName.set(words.length > 2 ? words[1] : '');
    form.LName.set(words[words.length - 1]);
  }

  setPan(pan: string): void {
    this.form.Identity_DocNo.set(pan);
    this.form.pannumber.set(pan);
    if (this.form.problemOf('pannumber')) this.form.problem.set(undefined);
  }

  discardPan(): void {
    const { form } = this;
    form.forgetPanReading();
    for (const field of [form.pannumber, form.DOB]) field.set('');
    form.discardPicture('identityProof');
  }

  takeAadhaar({ aadhaar, name, dob }: Pick<Reading, 'aadhaar' | 'name' | 'dob'>): void {
    const { form } = this;
    const number = aadhaar.replace(/\s/g, '');
    if (number) form.Address_DocNo.set(number);
    if (isAadhaarNumber(number)) form.aadharnumber.set(number);
    if (isAadhaarNumber(number) && form.problemOf('aadharnumber')) form.problem.set(undefined);
    if (name) form.addressName.set(name);
    if (dob) form.addressDob.set(dob);
    form.isCustAddressProof.set(true);
  }
}
