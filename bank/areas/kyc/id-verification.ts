import { randomUUID } from 'node:crypto';
import type { CardReading, IdVerificationReply, IdVerificationRequest } from '#contract';
import { readDate, sameDay } from '../../core/dates.ts';
import { lookUp, optionalText, textOf } from '../../core/fields.ts';
import {
  type Holder,
  holderOf,
  type Paper,
  printedAadhaar,
  printedAddress,
  printedBirthDate,
} from '../../core/id-register.ts';
import type { OperationTable, Received } from '../../core/operations.ts';
import { malformed, refuse, ServiceRefusal } from '../../core/refusals.ts';
import { type Specimen, type SpecimenKind, specimenOf } from '../../core/specimens.ts';
import { checkVerificationKey } from '../../core/verification.ts';

type Request = Received<IdVerificationRequest>;
type Answer = Omit<IdVerificationReply, 'code' | 'msg'>;

const invalid: Answer = { response_msg: 'Failure', data: [{ pan_status: 'INVALID' }] };

/** The service's tasks by their `APICode`. */
const tasks: Record<string, (request: Request) => Answer | Promise<Answer>> = {
  'gateway/offline-aadhaar/init': (request) =>
    textOf(request, 'response_url').endsWith('/zooponeApi/callback.aspx')
      ? { id: randomUUID() }
      : refuse('The callback address is not valid.'),

  async Id_OCR(request) {
    const { specimen, id_type } = await read(request);
    const known = specimen.kind !== 'pan' || holderOf('pan', specimen.holder.pan);
    const verification_status = known ? 'SUCCESS' : 'FAILED';
    return { id_type, verification_status, response_code: 'OCR006', result: cardReading(specimen, !!known) };
  },

  async 'Id_OCR/V2'(request) {
    textOf(request, 'Card_Type');
    const { specimen, id_type } = await read(request);
    const { kind, holder } = specimen;
    const printed = { name: holder.name, dob: printedBirthDate(holder) };
    const result = (number: object) => [{ card_info: { ...printed, ...number } }];
    if (kind === 'licence') return { id_type, response_code: 'OCR006', result: result({ card_id: holder.licence }) };
    if (kind === 'voterId')
      return { id_type, response_message: 'Data Extraction Successful.', result: result({ voter_id: holder.voterId }) };
    if (kind === 'passport') return { id_type, response_msg: 'Success', result: result({ voter_id: holder.passport }) };
    return { id_type, response_code: 'OCR006', result: result({}) };
  },

  Pan(request) {
    const holder = holderOf('pan', textOf(request, 'PanNo'));
    if (!holder) return { ...invalid, response_code: '2' };
    const [first_name = '', ...rest] = holder.name.split(' ');
    const names = { first_name, middle_name: rest.slice(0, -1).join(' ') || null, last_name: rest.at(-1) ?? '' };
    return { response_code: '1', data: [{ pan_status: 'VALID', pan_number: holder.pan, ...names }] };
  },

  'Verify_dl_Advance/v2'(request) {
    const dashed = /^\d\d-\d\d-\d{4}$/.test(optionalText(request, 'Date_of_Birth'));
    const holder = dashed && checked(request, 'licence', 'License_No');
    if (!holder) return { response_code: '110', response_msg: 'Failure' };
    return { response_msg: 'Success', result: { name: holder.name, state: holder.state } };
  },

  'Verify_Voter/v2'(request) {
    const holder = checked(request, 'voterId', 'Epic_No');
    if (!holder) return invalid;
    const { name, city, state } = holder;
    const voter = { epic_no: holder.voterId!, gender: holder.gender!, part_name: `Station Road, ${city}` };
    return { response_msg: 'Success', result: { name, district: city, state, ...voter } };
  },

  Verify_Passport(request) {
    const holder = checked(request, 'passport', 'Epic_No');
    return holder ? { response_msg: 'Success', result: { district: holder.city, state: holder.state } } : invalid;
  },
};

export function idVerification(operations: OperationTable): void {
  operations.onBeforeLogin('/api/zoopone/zoop_process', async (request, { access }) => {
    if (access === 'first') return refuse('SE');
    // The KYC update sends its own user to both services.
    checkVerificationKey(request, 'zoop', ...(access === 'login' ? (['karza'] as const) : []));
    const task = lookUp(tasks, textOf(request, 'APICode')) ?? malformed('APICode is not known.');
    if (textOf(request, 'Method') !== 'Pan' && request.Consent !== 'Y') return refuse('The consent is missing.');
    return { code: 1, msg: 'SUCCESS', ...(await task(request)) };
  });
}

const idTypes: Partial<Record<SpecimenKind, string>> = {
  pan: 'PAN',
  aadhaarFront: 'AADHAAR',
  aadhaarBack: 'AADHAAR',
  licence: 'DRIVING_LICENSE',
  voterId: 'VOTERID',
  passport: 'PASSPORT',
};

async function read(request: Request): Promise<{ specimen: Specimen; id_type: string }> {
  const specimen = await specimenOf(optionalText(request, 'Id_Image'));
  const id_type = specimen && idTypes[specimen.kind];
  if (!id_type) throw new ServiceRefusal('Invalid Value for id_image');
  return { specimen, id_type };
}

function cardReading({ kind, holder }: Specimen, confirmed: boolean): CardReading {
  const both = (OCR: string) => (confirmed ? { OCR, API: OCR } : { OCR });
  const aadhaar_number = { OCR: printedAadhaar(holder) };
  if (kind === 'aadhaarBack') return { aadhaar_number, address: { OCR: printedAddress(holder) } };
  return {
    card_holder_name: both(holder.name),
    date_of_birth: { OCR: printedBirthDate(holder) },
    ...(kind === 'pan' && { pan_number: both(holder.pan) }),
    ...(kind === 'aadhaarFront' && { aadhaar_number }),
  };
}

/** The holder of a paper, when its number and the birth date belong together. */
function checked(request: Request, paper: Paper, field: 'License_No' | 'Epic_No'): Holder | undefined {
  const holder = holderOf(paper, optionalText(request, field));
  const born = readDate(request.Date_of_Birth);
  return holder && born && sameDay(born, readDate(holder.birthDate)!) ? holder : undefined;
}
