import type { OperationTable } from '../../core/operations.ts';

export function creditReport(_operations: OperationTable): void {}
