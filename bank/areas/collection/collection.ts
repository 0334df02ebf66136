import type { OperationTable } from '../../core/operations.ts';
import { balanceTransfer } from './balance-transfer.ts';
import { gatewayCollections } from './gateway-collections.ts';
import { reports } from './reports.ts';

export function collection(operations: OperationTable): void {
  for (const part of [balanceTransfer, gatewayCollections, reports]) part(operations);
}
