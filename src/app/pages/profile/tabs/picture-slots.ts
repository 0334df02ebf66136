import type { Proof } from '../pictures';

/** The profile's four proofs by their `DOC_TYPE`. No control changes the bank proof: it is sent as it was loaded. */
export const SLOTS = {
  A: {
    sentAs: ['address_id', 'address_proof'],
    kindFirst: 'Select Address Proof First',
    required: 'Address Proof is Required',
  },
  I: {
    sentAs: ['identity_id', 'identity_proof'],
    kindFirst: 'Select ID Proof First',
    required: 'Identity Proof is Required',
  },
  C: {
    sentAs: ['business_id', 'Business_proof'],
    kindFirst: 'Select Business Proof First',
    required: 'Business Proof is Required',
  },
  B: {
    sentAs: ['Bank_ProofID', 'Bank_Proof'],
    kindFirst: 'Select Bank Proof First',
    required: 'Bank Proof is Required',
  },
} as const;

export type Slot = keyof typeof SLOTS;
export type Proofs = Record<Slot, Proof>;

export const isSlot = (letter: string): letter is Slot => Object.hasOwn(SLOTS, letter);
