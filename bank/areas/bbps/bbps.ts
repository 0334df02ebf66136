import type { OperationTable } from '../../core/operations.ts';

export function bbps(_operations: OperationTable): void {}
