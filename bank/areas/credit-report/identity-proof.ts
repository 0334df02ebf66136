/*
 * Reads pictures of identity documents and verifies document numbers, replying in the form of one
 * of two services. The customer decides the form, and the form decides which request fields are
 * read, which key is expected and how the reply is built. After the key check, `answerTo` picks a
 * handler by method, and the handler's fields join a common success envelope. A document that is
 * not found is therefore still a reply with code 1; a refusal is kept for a wrong key, a missing
 * picture or an unknown method.
 */
import { randomUUID } from 'node:crypto';
import type { DocOcrRequest, DocReading, DocReply, DocVerifyRequest } from '#contract';
import { optionalText } from '../../core/fields.ts';
import { holderOf, printedBirthDate } from '../../core/id-register.ts';
import type { OperationTable, Received } from '../../core/operations.ts';
import { refuse } from '../../core/refusals.ts';
import { type Specimen, type SpecimenKind, specimenOf } from '../../core/specimens.ts';
import { verificationUsers } from '../../core/verification.ts';
import { isBornOn } from './credit-files.ts';

/**
 * Readings and verifications share one path, so a request may hold the fields of either.
 */
type Request = Received<DocOcrRequest & DocVerifyRequest>;
type Form = 'Z' | 'K';
/**
 * Leaves out the two fields that the operation sets itself, so a handler can not declare them.
 */
type Answer = Omit<DocReply, 'code' | 'msg'>;

/** Rohan's requests go to the second service, so that both forms of reply can be tried. */
const servedByK = '100113';

/** What the two services call each kind of sample. */
const kinds: Partial<Record<SpecimenKind, Record<Form, string>>> = {
  pan: { Z: 'PAN', K: 'Pan' },
  licence: { Z: 'DRIVING_LICENSE', K: 'DL Front' },
  voterId: { Z: 'VOTERID', K: 'Voterid Front' },
  passport: { Z: 'PASSPORT', K: 'Passport Front' },
  aadhaarFront: { Z: 'AADHAAR', K: 'Aadhaar Front Bottom' },
  aadhaarBack: { Z: 'AADHAAR', K: 'Aadhaar Back' },
};

export function identityProof(operations: OperationTable): void {
  operations.on('/api/zoopone/Doc_Process', async (request: Request, context) => {
    const form: Form = context.customer.id === servedByK ? 'K' : 'Z';
    const { key } = verificationUsers[form === 'K' ? 'karza' : 'zoop'];
    // The form is also the prefix of the field names: for form K the key is read from
    // K_VerificationKey, and a key sent under the other prefix is not looked at.
    if (optionalText(request, `${form}_VerificationKey`) !== key) refuse('The verification key is not valid.');
    return { code: 1, msg: 'SUCCESS', apival: form, ...(await answerTo(request, form)) };
  });
}

async function answerTo(request: Request, form: Form): Promise<Answer> {
  switch (optionalText(request, `${form}_Method`)) {
    case 'Id_OCR':
    case 'KYCOCR': {
      // The two services take the picture in different fields. An empty one is refused before any
      // sample is looked up.
      const picture = optionalText(request, form === 'K' ? 'fileB64' : 'Id_Image');
      return reading(await specimenOf(picture || refuse('The request holds no picture.')), form);
    }
    case 'Pan':
      return pan(optionalText(request, 'PanNo'), form);
    case 'Verify_DrivingLicense':
      // The birth date is passed on unread, because `isBornOn` takes a value of unknown type.
      return licence(optionalText(request, 'License_No'), request.Date_of_Birth, form);
    case 'Verify_Voter':
    case 'Verify_VoterId':
      return status(!!holderOf('voterId', optionalText(request, 'epic_no')), form);
    case 'Verify_Passport':
      return status(!!holderOf('passport', optionalText(request, 'FileNo')), form);
    default:
      return refuse('The service does not know this method.');
  }
}

/**
 * A picture that matches no sample and a sample whose kind has no name in `kinds` get the same
 * negative reply, in the form's own shape.
 */
function reading(specimen: Specimen | undefined, form: Form): Answer {
  const type = specimen && kinds[specimen.kind]?.[form];
  if (!type)
    return form === 'K' ? { statusCode: 102, request_id: randomUUID(), result: [] } : { transaction_status: 0 };
  // A type is found only where there is a specimen, so this can not meet undefined.
  const { kind, holder } = specimen;
  if (form === 'K') {
    // In this form only a PAN card gives its number; other kinds get empty details.
    const details = kind === 'pan' ? { panNo: { value: holder.pan } } : {};
    return { statusCode: 101, request_id: randomUUID(), result: [{ type, details }] };
  }
  const numbers: Partial<Record<SpecimenKind, DocReading['card_info']>> = {
    pan: { card_no: holder.pan },
    licence: { card_id: holder.licence },
    voterId: { voter_id: holder.voterId },
    passport: { voter_id: holder.passport },
  };
  // A kind without an entry in `numbers`, such as either Aadhaar side, spreads undefined, which
  // adds nothing: the card then has just a name and a birth date.
  const card_info = { ...numbers[kind], name: holder.name, dob: printedBirthDate(holder) };
  return { id_type: type, transaction_status: 1, result: [{ card_info }] };
}

/**
 * The forms differ in field, type and code: a miss is the number 103 in one and the text '110' in
 * the other.
 */
const status = (known: boolean, form: Form): Answer =>
  form === 'K' ? { statusCode: known ? 101 : 103 } : { response_code: known ? '101' : '110' };

/**
 * For an unknown number form K gives an empty result, while form Z sends back the number as it was
 * asked, marked INVALID.
 */
function pan(number: string, form: Form): Answer {
  const holder = holderOf('pan', number);
  if (form === 'K') return { result: holder ? { name: holder.name } : {} };
  if (!holder) return { data: [{ pan_status: 'INVALID', pan_number: number }] };
  const [first_name, ...others] = holder.name.split(' ');
  // The last name must be taken off before the rest is joined. 'Asha Kulkarni' leaves nothing in
  // between, so the middle name is null; a name of three words keeps its second as the middle
  // name.
  const last_name = others.pop();
  const middle_name = others.join(' ') || null;
  return { data: [{ pan_status: 'VALID', pan_number: holder.pan, first_name, middle_name, last_name }] };
}

function licence(number: string, birthDate: unknown, form: Form): Answer {
  const holder = holderOf('licence', number);
  // An unknown number and a wrong birth date give the same answer, so the reply does not tell
  // which of them failed.
  if (!holder || !isBornOn(holder, birthDate)) return status(false, form);
  // The date gets dashes for slashes, and the number a space after its fourth character:
  // 'MH1220100010101' becomes 'MH12 20100010101'.
  const result = {
    name: holder.name,
    dob: printedBirthDate(holder).replaceAll('/', '-'),
    dlNumber: holder.licence?.replace(/^.{4}/, '$& '),
    address: [
      { completeAddress: `${holder.address}, ${holder.city}`, state: holder.state, pin: Number(holder.pincode) },
    ],
  };
  return { ...status(true, form), result };
}
