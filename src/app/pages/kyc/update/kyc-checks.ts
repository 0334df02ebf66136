import type { Check } from '../../../controls/field/form-checks';
import { KycField, KycForm, NAME_PARTS, PEOPLE } from './kyc-form';

export const validateEmail = (text: string) => /^[a-zA-Z0-9._%+-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,}$/.test(text);

/** On some cards the first eight figures are masked: "XXXXXXXX0101". */
export const isAadhaarNumber = (text: string) => /^\d{12}$/.test(text);

/** The checks of the first slide, in order. */
export const documentChecks = (form: KycForm): Check<KycField>[] => [
  ['identityProof', !form.hasPicture('identityProof'), 'Please upload PAN photo.'],
  ['pannumber', !form.pannumber(), 'Enter PAN number.'],
  ['addressProof', !form.hasPicture('addressProof'), 'Please upload front photo of AADHAAR'],
  ['addressProofBack', !form.hasPicture('addressProofBack'), 'Please upload back photo of AADHAAR'],
  ['aadharnumber', !form.aadharnumber(), 'Enter AADHAAR number'],
  ['aadharnumber', !isAadhaarNumber(form.aadharnumber()), 'AADHAAR number should be 12 Digit.'],
  ['Cust_Photo', !form.hasPicture('Cust_Photo'), 'Please upload customer PHOTO'],
  ['Cust_Sign', !form.hasPicture('Cust_Sign'), 'Please upload customer SIGNATURE'],
];

/** The checks of the second slide, in order. */
export const detailChecks = (form: KycForm): Check<KycField>[] => [
  ['Place_Of_Birth', !form.Place_Of_Birth(), 'Enter Place Of Birth'],
  ...PEOPLE.flatMap(({ kind, caption, names }): Check<KycField>[] => [
    [kind, !form.titleOf(kind)(), `Select ${caption} Title`],
    ...names.map((name, part): Check<KycField> => [name, !form[name](), `Enter ${caption} ${NAME_PARTS[part]}`]),
  ]),
  ['Email_Id', !!form.Email_Id() && !validateEmail(form.Email_Id()), 'Please enter a valid email address'],
];
