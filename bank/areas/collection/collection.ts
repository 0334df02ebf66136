import type { OperationTable } from '../../core/operations.ts';

export function collection(_operations: OperationTable): void {}
