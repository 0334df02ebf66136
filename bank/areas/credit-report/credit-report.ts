/*
 * Registers the bureau, the identity proof and the mobile prefill on the one operation table it is
 * given.
 */
import type { OperationTable } from '../../core/operations.ts';
import { bureau } from './bureau.ts';
import { identityProof } from './identity-proof.ts';
import { mobilePrefill } from './mobile-prefill.ts';

export function creditReport(operations: OperationTable): void {
  bureau(operations);
  identityProof(operations);
  mobilePrefill(operations);
}
