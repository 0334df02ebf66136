import type { OperationTable } from '../../core/operations.ts';

export function cheque(_operations: OperationTable): void {}
