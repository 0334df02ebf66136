import type { OperationTable } from '../../core/operations.ts';

export function bus(_operations: OperationTable): void {}
