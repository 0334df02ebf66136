import { computed, inject, Injectable, signal, WritableSignal } from '@angular/core';
import type { CkycStatusRecord, KycDocumentType } from '#contract';
import { AlertService } from '../../../core/alert.service';
import { dateAsRead } from '../../../core/format/dates';
import { textOf } from '../../../core/format/texts';
import { UserLoginDataService } from '../../../core/session/user-login-data.service';
import { dialogs } from '../../../device/dialogs';
import { arrayPreference, Title } from './titles';

/** What stands in each picture's field until it has been captured, in the order of the upload. */
const PLACEHOLDERS = {
  identityProof: 'assets/imgs/pan_card.png',
  addressProof: 'assets/imgs/aadhar.jpeg',
  addressProofBack: 'assets/imgs/aadhar.jpeg',
  Cust_Photo: 'assets/icon/ic_cust_avatar.png',
  Cust_Sign: 'assets/icon/ic_cust_sign.png',
};
export type PictureField = keyof typeof PLACEHOLDERS;

export const DOCUMENT_TYPES: [KycDocumentType, PictureField][] = [
  ['Pan', 'identityProof'],
  ['Adhar_Front', 'addressProof'],
  ['Adhar_Back', 'addressProofBack'],
  ['Customer_Photo', 'Cust_Photo'],
  ['cust_sign', 'Cust_Sign'],
];

/** The three people whom the record names, each with a title and with a first, middle and last name. */
export const PEOPLE = [
  { kind: 'MCD', caption: 'Maiden', names: ['CUST_MAIDEN_FNAME', 'CUST_MAIDEN_MNAME', 'CUST_MAIDEN_LNAME'] },
  { kind: 'FC', caption: 'Father/Spouse', names: ['FFName', 'FMName', 'FLName'] },
  { kind: 'MC', caption: 'Mother', names: ['MFName', 'MMName', 'MLName'] },
] as const;
export const NAME_PARTS = ['First Name', 'Middle Name', 'Last Name'];
export type TitleKind = (typeof PEOPLE)[number]['kind'];
export type NameField = (typeof PEOPLE)[number]['names'][number];
export type KycField =
  PictureField | NameField | TitleKind | 'pannumber' | 'aadharnumber' | 'Place_Of_Birth' | 'Email_Id';

/** How each field is called when it holds a special character. */
const SPECIAL_CHARACTER_IN = { pannumber: 'PAN number', AADHAR: 'AADHAAR number' };
const SPECIAL_CHARACTER = /[!@#$%^&*()_+\-=[\]{};':"\\|,.<>/?]/;

export const ValidatePAN = (text: string) => /[A-Z]{5}[0-9]{4}[A-Z]$/.test(text.toUpperCase());

/** All that the customer has captured and typed. It lives as long as the KYC page, and in memory only. */
@Injectable()
export class KycForm {
  private readonly alertCtrl = inject(AlertService);
  private readonly session = inject(UserLoginDataService);
  private readonly resets: (() => void)[] = [];

  readonly customerID = this.field('0');
  readonly CUSTOMER_NAME = this.field('');
  readonly DOB = this.field('');
  readonly Address = this.field('');
  readonly Mobile_No = this.field('');

  readonly identityProof = this.field(PLACEHOLDERS.identityProof);
  readonly addressProof = this.field(PLACEHOLDERS.addressProof);
  readonly addressProofBack = this.field(PLACEHOLDERS.addressProofBack);
  readonly Cust_Photo = this.field(PLACEHOLDERS.Cust_Photo);
  readonly Cust_Sign = this.field(PLACEHOLDERS.Cust_Sign);
  /** Which side of the Aadhaar card the next capture fills. */
  readonly isFront = this.field(true);
  readonly isBack = computed(() => !this.isFront());
  readonly pannumber = this.field('');
  /** The customer has typed a PAN, and not gone on from its field yet. */
  panIsUnchecked = false;
  readonly aadharnumber = this.field('');

  // What was read from the PAN card
  readonly isIdentityproof = this.field(false);
  readonly Identity_DocNo = this.field('');
  readonly idName = this.field('');
  readonly FName = this.field('');
  readonly MName = this.field('');
  readonly LName = this.field('');
  // What was read from the front of the Aadhaar card
  readonly isCustAddressProof = this.field(false);
  readonly Address_DocNo = this.field('');
  readonly addressName = this.field('');
  readonly addressDob = this.field('');
  /** The kind of the address proof: 88 is Aadhaar. */
  readonly AddressProofID = this.field<string | number>('88');
  readonly AddressProofName = this.field('');
  readonly IDProofID = this.field<string | number>('');
  readonly IDProofName = this.field('');

  readonly Place_Of_Birth = this.field('');
  readonly CUST_MAIDEN_PREF = this.field<Title | undefined>(undefined);
  readonly CUST_MAIDEN_FNAME = this.field('');
  readonly CUST_MAIDEN_MNAME = this.field('');
  readonly CUST_MAIDEN_LNAME = this.field('');
  readonly isSpouse = this.field(false);
  readonly isFather = computed(() => !this.isSpouse());
  readonly FCustTitleName = this.field<Title | undefined>(undefined);
  readonly FFName = this.field('');
  readonly FMName = this.field('');
  readonly FLName = this.field('');
  private readonly relationNames = [this.FFName, this.FMName, this.FLName];
  /**
   * Of the father while the spouse is chosen, and the other way round. Both start with the bank's record, which doesn't
   * say whose name it has.
   */
  private readonly otherRelation = this.field<{ title?: Title; names: string[] }>({ names: [] });
  readonly MCustTitleName = this.field<Title | undefined>(undefined);
  readonly MFName = this.field('');
  readonly MMName = this.field('');
  readonly MLName = this.field('');
  readonly Email_Id = this.field('');

  /** The field that the customer has to mend, and why. */
  readonly problem = this.field<{ field: KycField; text: string } | undefined>(undefined);
  private readonly filledAtReading = this.field<NameField[]>([]);

  private field<T>(initial: T): WritableSignal<T> {
    const field = signal(initial);
    this.resets.push(() => field.set(initial));
    return field;
  }

  clear(): void {
    for (const reset of this.resets) reset();
  }

  /** Shows who the customer is. What has been read from his cards meanwhile stays. */
  setUserInfo(): void {
    const profile = this.session.userProfData;
    this.customerID.set(textOf(profile?.CUST_ID));
    this.CUSTOMER_NAME.set(textOf(profile?.CUSTOMER_NAME));
    this.DOB.update((read) => read || this.profileBirthDate());
    this.Address.update((read) => read || textOf(profile?.ADDRESS));
    this.Mobile_No.set(textOf(profile?.MOBILE));
  }

  private profileBirthDate(): string {
    return dateAsRead(this.session.userProfData?.DOB, 'dd/MM/yyyy');
  }

  setExistingDetails(record: CkycStatusRecord): void {
    this.CUST_MAIDEN_FNAME.set(textOf(record.CUST_MAIDEN_FNAME));
    this.CUST_MAIDEN_MNAME.set(textOf(record.CUST_MAIDEN_MNAME));
    this.CUST_MAIDEN_LNAME.set(textOf(record.CUST_MAIDEN_LNAME));
    this.FFName.set(textOf(record.CUST_FATH_SPOU_FNAME));
    this.FMName.set(textOf(record.CUST_FATH_SPOU_MNAME));
    this.FLName.set(textOf(record.CUST_FATH_SPOU_LNAME));
    this.MFName.set(textOf(record.CUST_MOTHER_FNAME));
    this.MMName.set(textOf(record.CUST_MOTHER_MNAME));
    this.MLName.set(textOf(record.CUST_MOTHER_LNAME));
    this.Place_Of_Birth.set(textOf(record.PLACE_OF_BIRTH));
    this.Email_Id.set(textOf(record.EMAIL_ID));
    this.setPref(record.CUST_MAIDEN_PREF, record.CUST_FATH_SPOU_PREF, record.CUST_MOTHER_PREF);
    this.otherRelation.set(this.shownRelation());
  }

  setPref(maiden: unknown, fatherOrSpouse: unknown, mother: unknown): void {
    const withKey = (key: unknown) => arrayPreference.find(({ KEY }) => KEY === key);
    this.CUST_MAIDEN_PREF.set(withKey(maiden));
    this.FCustTitleName.set(withKey(fatherOrSpouse));
    this.MCustTitleName.set(withKey(mother));
  }

  titleOf(kind: TitleKind): WritableSignal<Title | undefined> {
    return { MCD: this.CUST_MAIDEN_PREF, FC: this.FCustTitleName, MC: this.MCustTitleName }[kind];
  }

  updateSelectedTitle(kind: TitleKind, title: Title): void {
    this.titleOf(kind).set(title);
    this.problem.set(undefined);
  }

  /** The name and title belong to the one or the other, and so does what was proven. He finds them again. */
  checkIsSpouse(relation: 'F' | 'S'): void {
    if (this.isSpouse() === (relation === 'S')) return;
    const shown = this.shownRelation();
    const { title, names } = this.otherRelation();
    this.FCustTitleName.set(title);
    this.relationNames.forEach((field, part) => field.set(names[part] ?? ''));
    this.otherRelation.set(shown);
    this.isSpouse.set(relation === 'S');
    this.filledAtReading.update((locked) => locked.filter((name) => !this.relationNames.includes(this[name])));
    this.problem.set(undefined);
  }

  private shownRelation(): { title?: Title; names: string[] } {
    return { title: this.FCustTitleName(), names: this.relationNames.map((field) => field()) };
  }

  selectedAadhaar(side: 'F' | 'B'): void {
    this.isFront.set(side === 'F');
  }

  onaddressSelected({ DESCRIPTION, KEY }: { DESCRIPTION: string; KEY: string | number }): void {
    this.AddressProofName.set(DESCRIPTION);
    this.AddressProofID.set(KEY);
  }

  onIdSelected({ DESCRIPTION, KEY }: { DESCRIPTION: string; KEY: string | number }): void {
    this.IDProofName.set(DESCRIPTION);
    this.IDProofID.set(KEY);
  }

  hasPicture(field: PictureField): boolean {
    return !!this[field]() && this[field]() !== PLACEHOLDERS[field];
  }

  discardPicture(field: PictureField): void {
    this[field].set(PLACEHOLDERS[field]);
  }

  /** The next card may be somebody else's. A number that the customer has typed stays. */
  forgetPanReading(): void {
    if (this.pannumber() === this.Identity_DocNo()) this.pannumber.set('');
    for (const field of [this.Identity_DocNo, this.idName, this.FName, this.MName, this.LName]) field.set('');
    this.DOB.set(this.profileBirthDate());
    this.isIdentityproof.set(false);
  }

  /** The same for the front of the Aadhaar card. */
  forgetAadhaarReading(): void {
    if (this.aadharnumber() === this.Address_DocNo()) this.aadharnumber.set('');
    for (const field of [this.Address_DocNo, this.addressName, this.addressDob]) field.set('');
    this.isCustAddressProof.set(false);
  }

  /** A proven identity locks the first and last names. An empty one stays open, or the form could never be sent. */
  proveIdentity(): void {
    const lockable = PEOPLE.flatMap(({ names: [first, , last] }) => [first, last]);
    this.filledAtReading.set(lockable.filter((name) => this[name]()));
    this.isIdentityproof.set(true);
  }

  isLocked(name: NameField): boolean {
    return this.isIdentityproof() && this.filledAtReading().includes(name);
  }

  problemOf(field: KycField): string | undefined {
    const problem = this.problem();
    return problem?.field === field ? problem.text : undefined;
  }

  /** False when it is wrong. The customer has then been told, and the field is empty. */
  checkTypedPan(): boolean {
    const typed = this.panIsUnchecked && this.pannumber();
    this.panIsUnchecked = false;
    if (!typed) return true;
    this.checkSpecialCharacter(typed, 'pannumber');
    return !!this.pannumber();
  }

  checkSpecialCharacter(value: string, key: keyof typeof SPECIAL_CHARACTER_IN): void {
    if (SPECIAL_CHARACTER.test(value)) {
      dialogs.alert(`Special Character not allowed in ${SPECIAL_CHARACTER_IN[key]}.`);
      this[key === 'AADHAR' ? 'aadharnumber' : key].set('');
    } else if (key === 'pannumber') {
      this.pannumber.set(this.isPan(value) ? value.toUpperCase() : '');
    }
  }

  /** Tells the customer when it is not. */
  private isPan(text: string): boolean {
    if (!ValidatePAN(text)) void this.alertCtrl.presentToast('Pan Number is Invalid ex:(ABCDE1234F)');
    else if (text.length !== 10) dialogs.alert('Enter 10 Digit PAN.');
    else return true;
    return false;
  }
}
