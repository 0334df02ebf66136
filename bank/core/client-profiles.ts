/*
 * Keeps one profile for each client and answers the requests that read it, change it or apply for
 * approval. A starting profile is derived from the client's first user, and from then on it is
 * stored in the columns of the reply. Reading lays names from the master data and the primary bank
 * account over a copy of the row, so neither is stored. Changing builds a new row and new proofs
 * from the request and puts them in place at the end. Applications are only collected and leave
 * the row as it is.
 */
import type { ClientProfileColumn, ClientProfileReply, ClientProfileRow, ClientRegistrationRecord } from '#contract';
import { primaryAccountOf, type Proof } from './client-accounts.ts';
import type { Context } from './context.ts';
import { readDate } from './dates.ts';
import { optionalText, textOf } from './fields.ts';
import { aadhaarOf, panOf } from './id-register.ts';
import { picture, toByteArray } from './identity.ts';
import { nameIn, placeName } from './master-data.ts';
import type { Received } from './operations.ts';
import type { Client } from './people.ts';
import { bytesOf, proofColumns, proofOf, type ProofType, proofTypes } from './proofs.ts';
import { malformed, refuse } from './refusals.ts';
import { perClient } from './state.ts';

type Request = Received<ClientRegistrationRecord>;

/**
 * `view` and `change` work on the same object for a client, so whatever `change` stores here is
 * what the next `view` shows.
 */
interface Profile {
  row: ClientProfileRow;
  /**
   * A kind of proof that the client has not given has no key here.
   */
  proofs: Partial<Record<ProofType, Proof>>;
  /** Applications for approval, which nobody here decides. */
  requests: Request[];
}

/** Most columns are their request field in capitals. The bank account is not among them: it has its own operation. */
// prettier-ignore
const textFields = [
  'customer_type', 'client_fname', 'client_mname', 'client_lname', 'aadhar_number', 'pan_number', 'email_id',
  'address_1', 'landmark_name', 'area_name', 'pin_code', 'country_code', 'state_code', 'district_code', 'tahasil_code',
  'city_code', 'city_name', 'business_details', 'bussiness_line', 'business_address', 'business_type', 'website',
  'taxable_flag', 'tan_number', 'gstin',
] as const;
/**
 * Kept apart from the texts because these are parsed, and an unreadable one ends the request.
 */
const dateFields = ['date_of_birth', 'gst_reg_date'] as const;
/**
 * The type of the proof, then the request fields that carry its kind and its picture. The spelling
 * must match the request exactly, capitals included.
 */
const proofFields = [
  ['A', 'address_id', 'address_proof'],
  ['I', 'identity_id', 'identity_proof'],
  ['C', 'business_id', 'Business_proof'],
  ['B', 'Bank_ProofID', 'Bank_Proof'],
] as const;

/**
 * The cast hides mistakes: a field whose capitals are no column would still compile and add a
 * stray key to the row.
 */
const columnOf = (field: string) => field.toUpperCase() as ClientProfileColumn;

export const profileOf = perClient((client: Client): Profile => {
  const { customer } = client.users[0]!;
  // The first word becomes the first name and all the rest the last name, so a name of three words
  // puts two into CLIENT_LNAME. A single word leaves it empty.
  const [first, ...others] = client.name.split(' ');
  const complete = customer.id !== '100103'; // Farida Shaikh has given only what she had to
  // Decides the business columns, the tax flag and proof "C". A merchant who is not of kind "C"
  // gets customer type 12; kind "C" is tested first and gets 14.
  const business = client.merchant || customer.kind === 'C';
  // Read even for an incomplete profile, since the GSTIN of a business is built from it.
  const pan = panOf(customer);
  // Without the picture file a few bytes stand in, so that each seeded proof still has content.
  const scan = picture('kyc.png') ?? Buffer.from('scan');
  return {
    row: {
      CLIENT_REQ_DET_ID: 40_000 + client.id,
      CUSTOMER_TYPE: customer.kind === 'C' ? 14 : business ? 12 : 11,
      CLIENT_FNAME: first!,
      CLIENT_MNAME: null,
      CLIENT_LNAME: others.join(' '),
      AADHAR_NUMBER: complete ? Number(aadhaarOf(customer)) : null,
      PAN_NUMBER: complete ? pan : null,
      DATE_OF_BIRTH: complete ? `${customer.kind === 'C' ? '1980-01-15' : customer.birthDate}T00:00:00` : null,
      EMAIL_ID: customer.email,
      ADDRESS_1: customer.address,
      LANDMARK_NAME: complete ? 'Near the post office' : null,
      AREA_NAME: complete ? 'Sector 21' : null,
      PIN_CODE: Number(customer.pincode),
      COUNTRY_CODE: 1,
      STATE_CODE: 27,
      DISTRICT_CODE: 521,
      TAHASIL_CODE: 4194,
      CITY_CODE: 7005,
      CITY_NAME: customer.city,
      TAXABLE_FLAG: business ? 'Y' : 'N',
      GST_REG_DATE: business ? '2017-07-01T00:00:00' : null,
      ...(business && {
        BUSINESS_DETAILS: customer.name,
        BUSINESS_ADDRESS: `${customer.address}, ${customer.city}`,
        BUSSINESS_LINE: 4,
        BUSINESS_TYPE: 2,
        TAN_NUMBER: `PNES${customer.id.slice(-5)}D`,
        GSTIN: `27${pan}1Z5`,
      }),
    },
    proofs: {
      ...(complete && { A: { kind: 12, picture: scan }, I: { kind: 23, picture: scan } }),
      ...(business && { C: { kind: 43, picture: scan } }),
    },
    requests: [],
  };
});

/** `addClient` after a login: reads or changes the profile, or takes an application. */
export function keepProfile(request: Request, context: Context): ClientProfileReply {
  // Refuses a request without a login, before anything is read. `context.client` alone would also
  // accept a phone that has only passed its device check.
  const { client } = context.session;
  const opflag = textOf(request, 'opflag');
  if (opflag === 'V') return view(context);
  if (!['N', 'U', 'M'].includes(opflag)) malformed(`There is no opflag ${opflag}.`);
  // Checked before the required fields, so this answer comes even when the names are missing. The
  // code is 1 as in a success; only `status` and `msg` tell them apart.
  if (optionalText(request, 'aadhar_number') === '999999999999')
    return { code: 1, msg: 'This Aadhaar number belongs to another client.', status: 'RF' };
  // Called for the check alone: a field that is absent or only spaces ends the request here,
  // before anything is stored.
  for (const needed of ['client_fname', 'client_lname', 'address_1'] as const) textOf(request, needed);

  // "M" takes effect at once. "N" and "U" wait in `requests`, which `view` does not show, yet they
  // get the same answer.
  if (opflag === 'M') change(client, request);
  else profileOf(client).requests.push(request);
  return { code: 1, msg: 'SUCCESS', status: 'RNF' };
}

function view(context: Context): ClientProfileReply {
  const { client } = context;
  const { row, proofs } = profileOf(client);
  // Looked up at each reading, so another choice of primary account shows here without a change to
  // the profile.
  const account = primaryAccountOf(context);
  const profile: ClientProfileRow = {
    ...row,
    CUSTOMER_TYPE_NAME: nameIn('CUSTMAST', row.CUSTOMER_TYPE),
    BUSINESS_LINE_DESC: nameIn('BUSIL', row.BUSSINESS_LINE),
    BUSINESS_TYPE_DESC: nameIn('BUSIT', row.BUSINESS_TYPE),
    COUNTRY: placeName(0, row.COUNTRY_CODE),
    STATE: placeName(1, row.STATE_CODE),
    DISTRICT: placeName(2, row.DISTRICT_CODE),
    TAHASIL: placeName(3, row.TAHASIL_CODE),
    BANK_AC_TYPE: account.type,
    BANK_IFSC: account.ifsc,
    BANK_AC_NUMBER: account.number,
    BANK_AC_NAME: account.holder,
    CLIENT_PHOTO: toByteArray(client.users[0]?.photo) ?? null,
  };
  // The id uses the place of the type in `proofTypes`, not in the result, so it stays the same
  // when other proofs are absent: client 7 with index 2 gives 72. Reordering `proofTypes` would
  // change the ids.
  const documents = proofTypes.flatMap((DOC_TYPE, index) =>
    proofs[DOC_TYPE]
      ? { DOC_TYPE, DOCUMENT_DET_ID: client.id * 10 + index, ...proofColumns(DOC_TYPE, proofs[DOC_TYPE]) }
      : [],
  );
  return { code: 1, msg: 'SUCCESS', cursor1: [profile], cursor2: documents };
}

/** Every field is overwritten, also one that the request leaves out. Only pictures that are left out stay. */
function change(client: Client, request: Request): void {
  const profile = profileOf(client);
  // Work goes on in copies, so a request that fails halfway leaves the stored profile untouched.
  const row = { ...profile.row };
  // Client 7 must send 40007. The id is not among `textFields`, so a change can not overwrite it.
  if (optionalText(request, 'client_req_det_id') !== String(row.CLIENT_REQ_DET_ID)) refuse('There is no such profile.');
  for (const field of textFields) row[columnOf(field)] = optionalText(request, field) || null;
  for (const field of dateFields) {
    // Spaces inside go too, so "01 - Jan - 1990" is read as "01-Jan-1990". An empty date clears
    // the column.
    const text = optionalText(request, field).replaceAll(' ', '');
    row[columnOf(field)] = text ? (readDate(text) ?? malformed(`${field} is not a date.`)).toISOString() : null;
  }
  const proofs = { ...profile.proofs };
  for (const [type, kind, image] of proofFields) {
    const proof = proofOf(type, request[kind], request[image]);
    if (proof) proofs[type] = proof;
  }
  // Stays behind every check of the fields and proofs, because the photo belongs to the user and
  // is written directly.
  if (request.client_photo) client.users[0]!.photo = bytesOf(request.client_photo);
  // Row and proofs are replaced together within the same object, which keeps its `requests`.
  Object.assign(profile, { row, proofs });
}
