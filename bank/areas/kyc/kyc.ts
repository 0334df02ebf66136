import type { OperationTable } from '../../core/operations.ts';
import { accountOpening } from './account-opening.ts';
import { idVerification } from './id-verification.ts';
import { kycReading } from './kyc-reading.ts';
import { kycUpdate } from './kyc-update.ts';

export function kyc(operations: OperationTable): void {
  for (const part of [kycUpdate, kycReading, idVerification, accountOpening]) part(operations);
}
