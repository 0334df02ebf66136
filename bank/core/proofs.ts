/*
 * Turns the picture and kind in a request into a stored proof, and a stored proof into the columns
 * of a reply. The proof type selects the list of kinds in both directions.
 */
import type { ClientProofColumns } from '#contract';
import type { Proof } from './client-accounts.ts';
import { toByteArray } from './identity.ts';
import { nameIn } from './master-data.ts';
import { malformed, refuse } from './refusals.ts';

/** Address, identity, business and bank account. */
export const proofTypes = ['A', 'I', 'C', 'B'] as const;
export type ProofType = (typeof proofTypes)[number];

/**
 * Takes a PNG or JPEG data URL and keeps what follows the comma. Anything else, even a missing
 * value, ends with HTTP status 400.
 */
export function bytesOf(picture: unknown): Buffer {
  const base64 = /^data:image\/(?:png|jpeg);base64,(.+)$/.exec(String(picture))?.[1];
  return Buffer.from(base64 ?? malformed('This is not a picture.'), 'base64');
}

/** The proof that a request carries; nothing when it has no picture. */
export function proofOf(type: ProofType, kind: unknown, picture: unknown): Proof | undefined {
  if (!picture) return undefined;
  // Checked before the picture is decoded. Type "A" looks in the list "DM~A".
  if (!nameIn(`DM~${type}`, kind)) refuse('The bank does not know this kind of proof.');
  return { kind: Number(kind), picture: bytesOf(picture) };
}

export const proofColumns = (type: ProofType, proof: Proof | undefined): ClientProofColumns => ({
  DOCUMENT_MST_ID: proof?.kind ?? null,
  DOCUMENT_NAME: nameIn(`DM~${type}`, proof?.kind),
  DOCUMENT_IMAGE: toByteArray(proof?.picture) ?? null,
});
