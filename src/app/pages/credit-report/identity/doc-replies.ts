// What the two services' replies mean. The server names the one that has answered in `apival`: "Z" or "K".
import type { DocHolder, DocReading, DocReply } from '#contract';
import { listOf } from '../../../core/server/lists';
import { reasonAmong } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { isFound } from '../proxy';
import type { Paper, Proof } from './id-kinds';

/** `warning` stands on the page and offers typing; `message` is an alert. */
export interface Refusal {
  warning?: string;
  message?: string;
}

/** What the customer sees of a verified document, and what the form then gets. */
export interface Verified {
  lines: [label: string, value: string][];
  proof: Proof;
  /** The whole name on the document, also where the proof leaves it out. */
  holder: string;
}

/** "type": the document is of the right kind, but the service does not tell its number. */
export type Reading = { read: Paper } | 'type' | Refusal;

const NO_PAN = 'Invalid PAN Photo!';
const NO_LICENCE = 'Invalid Driving License Photo!';
const WRONG_PAN = 'Please Enter Proper PAN !';

export const ofNoUse = (): Refusal => ({ message: 'Please use your PAN or Driving License for the credit report.' });

const isRead = (reply: DocReply) => reply.apival === 'Z' && textOf(reply.transaction_status) === '1';
const firstOf = (reply: DocReply<DocReading[]>): DocReading => listOf(reply.result).at(0) ?? {};

function numberOr(warning: string, number: unknown, birthDate?: unknown): Reading {
  return textOf(number) ? { read: { number: textOf(number), birthDate: textOf(birthDate) } } : { warning };
}

export function panReading(reply: DocReply<DocReading[]>): Reading {
  const { type, details, card_info } = firstOf(reply);
  if (isRead(reply) && reply.id_type === 'PAN') return numberOr(NO_PAN, card_info?.card_no);
  if (reply.apival !== 'K' || type !== 'Pan') return { warning: NO_PAN };
  return isFound(reply.statusCode)
    ? numberOr(NO_PAN, details?.panNo?.value)
    : { warning: reasonAmong(reply.msg) || NO_PAN };
}

export function licenceReading(reply: DocReply<DocReading[]>): Reading {
  const { type, card_info } = firstOf(reply);
  if (isRead(reply)) return numberOr(NO_LICENCE, card_info?.card_id, card_info?.dob);
  if (reply.apival === 'Z') return { warning: NO_LICENCE };
  if (reply.apival !== 'K') return { warning: NO_LICENCE, message: NO_LICENCE };
  if (!type || !reply.request_id) return { warning: NO_LICENCE };
  if (type !== 'DL Front') return { warning: NO_LICENCE, message: 'Invalid Driving License Photo!.' };
  if (isFound(reply.statusCode)) return 'type';
  const message = reasonAmong(reply.response_message);
  return { warning: message || NO_LICENCE, message };
}

export function passportReading(reply: DocReply<DocReading[]>): Reading {
  const { card_info } = firstOf(reply);
  if (isRead(reply)) return numberOr('', card_info?.voter_id, card_info?.dob);
  return { warning: reply.apival === 'Z' || reply.apival === 'K' ? '' : NO_PAN };
}

export function panVerdict({ apival, data, result }: DocReply<DocHolder>, sent: Paper): Verified | Refusal {
  const row = listOf(data).at(0);
  if (apival === 'Z' && row && textOf(row.pan_status).trim().toUpperCase() !== 'INVALID') {
    const names = [row.first_name, row.middle_name, row.last_name].map((name) => textOf(name).trim());
    const holder = names.filter(Boolean).join(' ');
    return verifiedPan(holder, holder, textOf(row.pan_number) || sent.number);
  }
  const holder = textOf(result?.name).trim();
  if (apival === 'K' && holder)
    return verifiedPan(holder, [2, 3].includes(holder.split(' ').length) ? holder : '', sent.number);
  return { warning: WRONG_PAN, message: WRONG_PAN };
}

const verifiedPan = (holder: string, verifyIDName: string, verifyIDvalue: string): Verified => ({
  holder,
  lines: [
    ['Name', verifyIDName],
    ['Pan No', verifyIDvalue],
  ],
  proof: { verifyIDName, verifyIDvalue },
});

export function licenceVerdict(reply: DocReply<DocHolder>): Verified | Refusal {
  if (reply.apival !== 'K' && reply.apival !== 'Z') return { message: 'Enter proper credentials!' };
  if (!isFound(reply.apival === 'K' ? reply.statusCode : reply.response_code))
    return { message: 'Please Enter Proper Driving License!' };
  const { name, dob, dlNumber, address } = reply.result ?? {};
  const { completeAddress, state, pin } = listOf(address).at(0) ?? {};
  const [Name, DOB, number, street, region, Pincode] = [name, dob, dlNumber, completeAddress, state, pin].map(textOf);
  return {
    holder: Name,
    lines: [
      ['Name', Name],
      ['Address', [street, region].filter(Boolean).join(' \u00a0 ,')],
      ['DOB', DOB],
      ['License No', number],
      ['Pincode', Pincode],
    ],
    proof: { objDrivingData: { Name, Address: street + region, DOB, License: number.replace(/\s/g, ''), Pincode } },
  };
}
