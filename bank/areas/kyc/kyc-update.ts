import { subMonths } from 'date-fns';
import type { CkycStatusRecord, KycDocumentType, KycSaveRequest } from '#contract';
import type { Bank } from '../../core/bank.ts';
import type { Context } from '../../core/context.ts';
import { optionalText, textOf } from '../../core/fields.ts';
import { aadhaarOf, holderOf, panOf } from '../../core/id-register.ts';
import { approved, type OperationTable, type Received, rows } from '../../core/operations.ts';
import type { Customer } from '../../core/people.ts';
import { decline, malformed } from '../../core/refusals.ts';
import { specimenOf } from '../../core/specimens.ts';
import { perBank, perCustomer } from '../../core/state.ts';

const documentTypes: KycDocumentType[] = ['Pan', 'Adhar_Front', 'Adhar_Back', 'Customer_Photo', 'cust_sign'];
const largestPicture = 50 * 1024;

/** How many months ago the KYC was completed, where it was not 40. */
const monthsAgo: Record<string, number | null> = { 100103: null, 100113: 7, 100114: 60 };

const recordOf = perCustomer((customer, bank: Bank): CkycStatusRecord => {
  const months = customer.id in monthsAgo ? monthsAgo[customer.id] : 40;
  const [first = '', ...rest] = customer.name.split(' ');
  const family = rest.at(-1) ?? first;
  return {
    KYC_COMPLETE_DATE: months ? subMonths(bank.now(), months).toISOString() : null,
    CKYC_MERGE_FLAG: customer.id === '100114' ? 'N' : 'Y',
    CUST_MAIDEN_PREF: { F: 'MISS', M: 'MR', C: 'M/S' }[customer.gender ?? 'C'],
    CUST_MAIDEN_FNAME: first,
    CUST_MAIDEN_MNAME: 'Suresh',
    CUST_MAIDEN_LNAME: family,
    CUST_FATH_SPOU_PREF: 'MR',
    CUST_FATH_SPOU_FNAME: 'Suresh',
    CUST_FATH_SPOU_MNAME: 'Madhav',
    CUST_FATH_SPOU_LNAME: family,
    CUST_MOTHER_PREF: 'SMT',
    CUST_MOTHER_FNAME: 'Sunita',
    CUST_MOTHER_MNAME: 'S. Madhav',
    CUST_MOTHER_LNAME: customer.id === '100101' ? null : family,
    PLACE_OF_BIRTH: customer.city,
    EMAIL_ID: customer.email,
  };
});

/** Saved details that wait for their five pictures. */
interface Update {
  customer: Customer;
  details: CkycStatusRecord;
  pictures: Set<string>;
}
const updatesOf = perBank(() => new Map<string, Update>());

const requiredFields = {
  CUST_MAIDEN_PREF: 'Cust_Maiden_Pref',
  CUST_MAIDEN_FNAME: 'Cust_Maiden_Fname',
  CUST_MAIDEN_MNAME: 'Cust_Maiden_Mname',
  CUST_MAIDEN_LNAME: 'Cust_Maiden_Lname',
  CUST_FATH_SPOU_PREF: 'Cust_Fath_Spou_Pref',
  CUST_FATH_SPOU_FNAME: 'Cust_Fath_Spou_Fname',
  CUST_FATH_SPOU_MNAME: 'Cust_Fath_Spou_Mname',
  CUST_FATH_SPOU_LNAME: 'Cust_Fath_Spou_Lname',
  CUST_MOTHER_PREF: 'Cust_Mother_Pref',
  CUST_MOTHER_FNAME: 'Cust_Mother_Fname',
  CUST_MOTHER_MNAME: 'Cust_Mother_Mname',
  CUST_MOTHER_LNAME: 'Cust_Mother_Lname',
  PLACE_OF_BIRTH: 'Place_Of_Birth',
} as const;

export function kycUpdate(operations: OperationTable): void {
  operations.on('/api/quandimore/GetKyc', (request, context) => {
    const keyword = textOf(request, 'REQKEYWORD');
    if (keyword === 'CKYCDATA') return rows([recordOf(context.customer, context.bank)]);
    return keyword === 'CKYCCUST' ? rows([save(request, context)]) : malformed('REQKEYWORD is not known.');
  });

  operations.on('/api/quandimore/UpdateImage', async (request, { bank, customer }) => {
    if (textOf(request, 'REQKEYWORD') !== 'CKYCDOC') return malformed('REQKEYWORD is not known.');
    const type = textOf(request, 'Document_Type');
    if (!documentTypes.includes(type as KycDocumentType)) return malformed('Document_Type is not known.');
    const update = updatesOf(bank).get(textOf(request, 'CustDet_Id'));
    if (update?.customer !== customer) return decline('No KYC details were found for this image.');

    const image = textOf(request, 'Image');
    if (!/^(iVBOR|\/9j\/)[\w+/]+=*$/.test(image)) return decline('The image is not readable.', '04');
    if (Buffer.byteLength(image, 'base64') > largestPicture) return decline('The image is larger than 50 KB.', '04');
    if ((await specimenOf(image))?.kind === 'blank') return decline('Image rejected', '05');

    if (update.pictures.add(type).size < documentTypes.length) return rows([approved('Image saved.')]);
    Object.assign(recordOf(customer, bank), update.details, { CKYC_MERGE_FLAG: 'N' });
    return rows([approved('Your KYC details have been submitted for verification.')]);
  });

  operations.on('/api/post/VALIDAADHARNO', (request, { customer }) => {
    const holder = holderOf('aadhaar', textOf(request, 'AadharNo'));
    return { code: 1, msg: 'SUCCESS', result: holder && holder.id !== customer.id ? 1 : 0 };
  });
}

function save(request: Received<KycSaveRequest>, { bank, customer }: Context) {
  if (recordOf(customer, bank).CKYC_MERGE_FLAG === 'N') decline('Your KYC Application is already under Process.');
  if (textOf(request, 'Pan').toUpperCase() !== panOf(customer)) decline('This PAN does not belong to the customer.');
  if (textOf(request, 'Aadhaar_Card') !== aadhaarOf(customer))
    decline('This Aadhaar number does not belong to the customer.');
  if (!['F', 'S'].includes(textOf(request, 'Father_Spou_Name_Flag'))) malformed('Father_Spou_Name_Flag is not known.');

  const details: CkycStatusRecord = { EMAIL_ID: optionalText(request, 'Email_Id') || null };
  for (const [column, field] of Object.entries(requiredFields))
    details[column as keyof CkycStatusRecord] = optionalText(request, field) || decline(`${field} is missing.`);

  const updates = updatesOf(bank);
  const id = 7001 + updates.size;
  updates.set(String(id), { customer, details, pictures: new Set() });
  return { ...approved('KYC details saved.'), TAB_APP_CKYC_CUST_DETID: id };
}
