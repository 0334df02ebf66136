import type { OperationTable } from '../../core/operations.ts';
import { certificates } from './certificates.ts';
import { chequeBooks } from './cheque-books.ts';
import { standingOrders } from './standing-orders.ts';

export function cheque(operations: OperationTable): void {
  for (const part of [certificates, chequeBooks, standingOrders]) part(operations);
}
