import type { OperationTable } from '../../core/operations.ts';

export function upiQr(_operations: OperationTable): void {}
