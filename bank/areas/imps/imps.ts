import type { OperationTable } from '../../core/operations.ts';

export function imps(_operations: OperationTable): void {}
