import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import type { CardReading, IdVerificationReply } from '#contract';
import { AlertService } from '../../../core/alert.service';
import { bareBase64 } from '../../../core/format/images';
import { LoadingService } from '../../../core/loading.service';
import { karzaUser } from '../../../core/requests/verification';
import { ApiService } from '../../../core/server/api.service';
import { messageOf } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { isSuccess } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { ID_VERIFICATION, panByNumber, panCardReading } from '../id-verification';
import { isAadhaarNumber } from './kyc-checks';
import { KycDocuments, Reading } from './kyc-documents';
import { KycForm, ValidatePAN } from './kyc-form';

const ADDRESS_PROOF = 1;
const IDENTITY_PROOF = 2;
const AADHAAR = 88;

/**
 * The KYC page's other ways to read and check documents: side by side from the footer, through the identity proxy,
 * and the search for an Aadhaar number. No control on the screen starts them at present.
 */
@Injectable()
export class KycSideReadings {
  readonly loadingService = inject(LoadingService);
  readonly life = inject(DestroyRef);
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly form = inject(KycForm);
  private readonly documents = inject(KycDocuments);

  /** Which document a reading is about. While it is unset, no reading is applied. */
  ID?: typeof ADDRESS_PROOF | typeof IDENTITY_PROOF;
  /** Whether no other customer has the Aadhaar number. */
  readonly Check_aadhar = signal(false);

  async verifyPan(): Promise<void> {
    if (!this.form.hasPicture('identityProof')) return dialogs.alert('Please upload PAN photo');
    await this.ocr_method_karzaa(this.form.identityProof());
  }

  async verifyAadhaar(): Promise<void> {
    if (!this.documents.hasBothAadhaarSides()) return dialogs.alert('Please upload AADHAAR front/back photos');
    await this.ocr_method_karzaa(this.form.addressProof());
  }

  async ocr_method_karzaa(picture: string): Promise<void> {
    try {
      const reading = await this.documents.read(picture);
      if (!this.ID) return;
      if (reading?.type === this.expectedType()) return this.setUserData(reading);
      if (this.ID === IDENTITY_PROOF) this.documents.discardPan();
      else if (this.form.isFront()) this.discardFront();
      else this.discardBack();
      if (reading) dialogs.alert('Invalid image');
    } catch (error) {
      if (this.ID === IDENTITY_PROOF) this.form.isIdentityproof.set(false);
      dialogs.alert(messageOf(error));
    }
  }

  private expectedType(): string {
    if (this.ID === IDENTITY_PROOF) return 'Pan';
    return this.form.isFront() ? 'Aadhaar Front Bottom' : 'Aadhaar Back';
  }

  setUserData(reading: Omit<Reading, 'type'>): void {
    if (this.ID === IDENTITY_PROOF) return this.documents.takePan(reading);
    if (this.ID !== ADDRESS_PROOF || Number(this.form.AddressProofID()) !== AADHAAR) return;
    const hint = this.form.isFront() ? this.takeFront(reading) : this.takeBack(reading);
    if (hint) void this.alertCtrl.presentToast(hint);
  }

  /** This and `takeBack` give what the customer is to do next. Only the back of the card has the address. */
  private takeFront(reading: Omit<Reading, 'type'>): string {
    if (reading.address) {
      this.discardFront();
      return 'Please capture Front Adhar image.';
    }
    this.documents.takeAadhaar(reading);
    this.form.selectedAadhaar('B');
    return 'Please capture aadhaar back image.';
  }

  private takeBack({ address, aadhaar }: Omit<Reading, 'type'>): string | undefined {
    if (!address) {
      this.discardBack();
      return 'Please capture back aadhaar image.';
    }
    if (aadhaar.replace(/\s/g, '') !== this.form.Address_DocNo()) {
      this.form.discardPicture('addressProofBack');
      return 'Please capture back image of same aadhaar.';
    }
    this.form.Address.set(address);
    return undefined;
  }

  private forgetFront(): void {
    this.form.forgetAadhaarReading();
    this.form.aadharnumber.set('');
  }

  private discardFront(): void {
    this.forgetFront();
    this.form.discardPicture('addressProof');
  }

  private discardBack(): void {
    this.form.Address.set('');
    this.form.discardPicture('addressProofBack');
  }

  /** Has the identity proxy read a picture or, without one, look a PAN up. A failure shows nothing. */
  async ocr_method(picture: string, pan = ''): Promise<void> {
    const request = { ...(picture ? panCardReading(bareBase64(picture)) : panByNumber(pan)), ...karzaUser() };
    const reply = await this.apiService.ask(ID_VERIFICATION, request, this).catch(() => undefined);
    if (reply) await this.bindData(reply as IdVerificationReply<CardReading>, picture);
  }

  private async bindData(reply: IdVerificationReply<CardReading>, picture: string): Promise<void> {
    if (!picture) return this.takeLookedUpPan(reply);
    if (reply.response_code !== 'OCR006') return this.showConfirm(textOf(reply.response_message));
    const { pan_number, date_of_birth, card_holder_name, aadhaar_number, address } = reply.result ?? {};
    this.setUserData({
      panNo: textOf(pan_number?.OCR),
      date: textOf(date_of_birth?.OCR),
      dob: textOf(date_of_birth?.OCR),
      name: textOf(card_holder_name?.OCR || card_holder_name?.API),
      aadhaar: textOf(aadhaar_number?.OCR),
      address: textOf(address?.OCR),
    });
  }

  private takeLookedUpPan({ response_code, data }: IdVerificationReply<CardReading>): void {
    const row = listOf(data).at(0);
    if (this.ID !== IDENTITY_PROOF || textOf(response_code) !== '1' || !row) return;
    this.documents.setPan(textOf(row.pan_number));
    this.form.FName.set(textOf(row.first_name));
    this.form.MName.set(textOf(row.middle_name));
    this.form.LName.set(textOf(row.last_name));
    this.form.proveIdentity();
  }

  /** Asks whether to keep a side of the Aadhaar card that could not be read. */
  private async showConfirm(title: string): Promise<void> {
    const side = this.form.isFront() ? 'addressProof' : 'addressProofBack';
    if (side === 'addressProof') this.forgetFront();
    const skip = await this.alertCtrl.ask('Do you want to skip?', { title, no: 'NO', yes: 'YES' });
    if (!skip) this.form.discardPicture(side);
  }

  async onIdProofTextChanged(): Promise<void> {
    const pan = this.form.Identity_DocNo();
    if (pan.length !== 10) return;
    if (ValidatePAN(pan)) return this.ocr_method('', pan);
    void this.alertCtrl.presentToast('Please enter valid pan.');
    this.form.Identity_DocNo.set('');
  }

  async validateAadhar(): Promise<void> {
    const { aadharnumber } = this.form;
    this.form.checkSpecialCharacter(aadharnumber(), 'AADHAR');
    const AadharNo = aadharnumber();
    if (!AadharNo) return;
    if (!isAadhaarNumber(AadharNo)) return this.refuseAadhaar('AADHAR Number should be 12 Digit.');
    const reply = await this.apiService.ask('/api/post/VALIDAADHARNO', { AadharNo }, this).catch(() => undefined);
    if (!reply || !isSuccess(reply) || aadharnumber() !== AadharNo) return;
    this.Check_aadhar.set(textOf(reply.result) === '0');
    if (!this.Check_aadhar()) this.refuseAadhaar('Customer Already Exists for this Aadhar Number.');
  }

  private refuseAadhaar(reason: string): void {
    dialogs.alert(reason);
    this.form.aadharnumber.set('');
  }
}
