import type { CardInfo, IdVerificationReply, IdVerificationRequest, ProofKind } from '#contract';
import { licenceCheck, passportCheck, voterCheck } from '../id-verification';

export type ProofCode = ProofKind | 'AADHAR';

export const AddressProofArray: { doc: ProofCode; title: string }[] = [
  { doc: 'AADHAR', title: 'Aadhar Card' },
  { doc: 'PASSPORT', title: 'Passport' },
  { doc: 'DRIVING_LICENSE', title: 'Driving Licence' },
  { doc: 'VOTERID', title: 'Voter ID' },
];

interface Proof {
  /** The service says in another way for each document that it has read it. */
  isRead(reply: IdVerificationReply): boolean;
  notRead: string;
  check(card: CardInfo): IdVerificationRequest;
  refused: string;
  /** Where the result of a passed check waits for the preview. */
  result: 'driveingLicesObj' | 'VoterverifyObj' | 'PassportverifyObj';
}

/** The proofs that are photographed, read, and then checked with their issuer. */
export const PROOFS: Record<ProofKind, Proof> = {
  DRIVING_LICENSE: {
    isRead: (reply) => reply.response_code === 'OCR006',
    notRead: 'Failed to Detect the Image of Driving License.',
    check: licenceCheck,
    refused: 'Please Enter Proper Document !',
    result: 'driveingLicesObj',
  },
  VOTERID: {
    isRead: (reply) => reply.response_message === 'Data Extraction Successful.',
    notRead: 'Failed to Detect the Image of Voter Id.',
    check: voterCheck,
    refused: 'Please Capture Proper Image!',
    result: 'VoterverifyObj',
  },
  PASSPORT: {
    isRead: (reply) => reply.response_msg === 'Success',
    notRead: 'Failed to Detect the Image of Passport.',
    check: passportCheck,
    refused: 'Please Enter Proper PAN !',
    result: 'PassportverifyObj',
  },
};
