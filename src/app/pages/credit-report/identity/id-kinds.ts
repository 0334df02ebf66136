import type { DocHolder, DocReading, DocReply, DocVerifyRequest } from '#contract';
import type { Check } from '../../../controls/field/form-checks';
import { readDate } from '../../../core/format/dates';
import {
  licenceReading,
  licenceVerdict,
  ofNoUse,
  panReading,
  panVerdict,
  passportReading,
  Reading,
  Refusal,
  Verified,
} from './doc-replies';

export type IdCode = 'PAN' | 'DRIVINGLICENSE' | 'VOTEDID' | 'AADHAR' | 'PASSPORTID';

/** What was read from a document, or typed. */
export interface Paper {
  number: string;
  birthDate: string;
}

export type Proof =
  | { verifyIDName: string; verifyIDvalue: string }
  | { objDrivingData: Record<'Name' | 'Address' | 'DOB' | 'License' | 'Pincode', string> };

export interface IdentityProofResult {
  ViewModalData: Proof;
  IDType: IdCode;
  IDName: string;
  /** The whole name on the document: tells whether the form holds somebody else's data. */
  holder: string;
}

export interface IdKind {
  IdName: string;
  /** The front, and the back where that is asked for too. */
  sides: { placeholder: string; missing: string }[];
  /** Unset where no service reads the card. */
  cardType?: string;
  reading(reply: DocReply<DocReading[]>): Reading;
  /** The field in which the number is typed. */
  entry: { label: string; length: number; withBirthDate?: true; leadsBack?: true };
  checks?(typed: Paper): Check<keyof Paper>[];
  /** Its part of the verification request. */
  fields(paper: Paper): Partial<DocVerifyRequest>;
  verdict(reply: DocReply<DocHolder>, sent: Paper): Verified | Refusal;
}

/** The kinds that the customer is offered. */
export const IDTypeList: { Code: IdCode; Name: string }[] = [
  { Code: 'PAN', Name: 'PAN' },
  { Code: 'VOTEDID', Name: 'Voted Id' },
  { Code: 'DRIVINGLICENSE', Name: 'Driving License' },
];

const CONSENT = {
  Consent: 'Y',
  ConsentText: 'Verifying Identity Proof in a image which is user select by user is ID Proof or not for testing',
};

export const ID_KINDS: Record<IdCode, IdKind> = {
  PAN: {
    IdName: 'PAN',
    sides: [{ placeholder: 'assets/icon/pan_card_new.svg', missing: 'Please Capture or Select PAN image' }],
    cardType: 'PAN',
    reading: panReading,
    entry: { label: 'PAN Number', length: 10, leadsBack: true },
    checks: ({ number }) => [
      ['number', !number, 'Please Enter a Pan Number.'],
      ['number', !/[A-Z]{5}\d{4}[A-Z]$/.test(number), 'Pan Number is Invalid ex:(ABCDE1234F)'],
    ],
    fields: ({ number }) => ({ Z_Method: 'Pan', K_Method: 'Pan', Z_APICode: 'Pan', K_APICode: 'pan', PanNo: number }),
    verdict: panVerdict,
  },
  DRIVINGLICENSE: {
    IdName: 'Driving License',
    sides: [
      { placeholder: 'assets/icon/driverLicense.svg', missing: 'Please Capture or Select Driving License image' },
    ],
    cardType: 'DRIVING_LICENSE',
    reading: licenceReading,
    entry: { label: 'Driving License', length: 17, withBirthDate: true, leadsBack: true },
    checks: ({ number, birthDate }) => [
      ['number', !number, 'Please Enter a Driving License.'],
      ['number', number.length < 7, 'Driving License is Invalid.'],
      ['birthDate', !readDate(birthDate), 'Please enter a DOB.'],
    ],
    fields: ({ number, birthDate }) => ({
      Z_Method: 'Verify_DrivingLicense',
      K_Method: 'Verify_DrivingLicense',
      Z_APICode: 'Verify_dl_Advance/v2',
      K_APICode: 'dl',
      ...CONSENT,
      License_No: number,
      Date_of_Birth: birthDate,
    }),
    verdict: licenceVerdict,
  },
  VOTEDID: {
    IdName: 'Voter ID',
    sides: [
      { placeholder: 'assets/imgs/voterFront.png', missing: 'Please Capture or Select Front Voter ID image' },
      { placeholder: 'assets/imgs/voterBack.png', missing: 'Please Capture or Select Back Voter ID image.' },
    ],
    reading: ofNoUse,
    entry: { label: 'Voter ID', length: 10 },
    fields: ({ number }) => ({
      Z_Method: 'Verify_Voter',
      K_Method: 'Verify_VoterId',
      Z_APICode: 'Verify_Voter/v2',
      K_APICode: 'voter',
      DeviceInfo: '0000',
      consent: 'Y',
      epic_no: number,
    }),
    verdict: ofNoUse,
  },
  AADHAR: {
    IdName: 'AADHAR',
    sides: [
      { placeholder: 'assets/imgs/aadhar.jpeg', missing: 'Please Capture or Select Front AADHAR image' },
      { placeholder: 'assets/imgs/aadhar.jpeg', missing: 'Please Capture or Select Back AADHAR image' },
    ],
    cardType: 'AADHAAR',
    reading: ofNoUse,
    entry: { label: 'Aadhaar Number ', length: 12 },
    fields: () => ({}),
    verdict: ofNoUse,
  },
  PASSPORTID: {
    IdName: 'Passport ID',
    sides: [
      { placeholder: 'assets/imgs/passport.png', missing: 'Please Capture or Select Front Passport ID image' },
      { placeholder: 'assets/imgs/passport.png', missing: 'Please Capture or Select Back Passport ID image' },
    ],
    cardType: 'PASSPORT',
    reading: passportReading,
    entry: { label: 'Passport', length: 10 },
    fields: ({ number, birthDate }) => ({
      Z_Method: 'Verify_Passport',
      K_Method: 'Verify_Passport',
      Z_APICode: 'Verify_Passport',
      K_APICode: 'Verify_Passport',
      ...CONSENT,
      FileNo: number,
      Date_of_Birth: birthDate,
    }),
    verdict: ofNoUse,
  },
};
