import type { OperationTable } from './core/operations.ts';

// eslint-disable-next-line @typescript-eslint/no-unused-vars -- filled with the area
export function settings(operations: OperationTable): void {}
