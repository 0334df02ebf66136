import type { OperationTable } from '../../core/operations.ts';
import { compositePayments } from './composite.ts';
import { mmids } from './mmids.ts';
import { quickTransfers } from './quick-transfers.ts';

export function imps(operations: OperationTable): void {
  mmids(operations);
  quickTransfers(operations);
  compositePayments(operations);
}
