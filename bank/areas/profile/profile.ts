import type { OperationTable } from '../../core/operations.ts';

export function profile(_operations: OperationTable): void {}
