// What the two modals change in the applicant's form.
import type { MobileDetailsReply } from '#contract';
import { dateAsRead } from '../../../core/format/dates';
import { textOf } from '../../../core/format/texts';
import type { IdentityProofResult } from '../identity/id-kinds';
import { Applicant, namesOf } from './applicant';

const birthDateOf = (value: unknown) => dateAsRead(value, 'dd/MMM/yyyy');

export const nameByMobile = ({ result }: MobileDetailsReply) => textOf(result?.identity?.name);

/** What the reply does not carry stays as it is. */
export function fromMobile({ result }: MobileDetailsReply): Partial<Applicant> {
  const Addressline1 = textOf(result?.contact?.address);
  const Email = textOf(result?.contact?.email_id);
  const DOB = birthDateOf(result?.identity?.date_of_birth);
  return {
    ...namesOf(textOf(result?.identity?.name)),
    ...(Addressline1 && { Addressline1 }),
    ...(DOB && { DOB }),
    ...(Email && { Email, EmailType: 'PERSONAL' }),
  };
}

/** The names on the proof replace those in the form, even when they cannot be told apart. */
export function fromProof({ ViewModalData: proof, IDType, IDName }: IdentityProofResult): Partial<Applicant> {
  const kind = { IDType, IdName: IDName, FirstName: '', MiddleName: '', LastName: '' };
  if ('verifyIDName' in proof) return { ...kind, ...namesOf(proof.verifyIDName), IDValue: proof.verifyIDvalue };
  const { Name, Address, DOB, License, Pincode } = proof.objDrivingData;
  return { ...kind, ...namesOf(Name), Addressline1: Address, DOB: birthDateOf(DOB), IDValue: License, Postal: Pincode };
}
