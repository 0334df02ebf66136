import type { OperationTable } from '../../core/operations.ts';

export function cards(_operations: OperationTable): void {}
