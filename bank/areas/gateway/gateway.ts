import type { OperationTable } from '../../core/operations.ts';

export function gateway(_operations: OperationTable): void {}
