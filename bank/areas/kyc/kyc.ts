import type { OperationTable } from '../../core/operations.ts';

export function kyc(_operations: OperationTable): void {}
