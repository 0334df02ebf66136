/*
 * Registers bank information, complaints, feedback and SMS alerts on the one operation table that
 * it is given.
 */
import type { OperationTable } from '../../core/operations.ts';
import { bankInformation } from './bank-information.ts';
import { complaints } from './complaints.ts';
import { feedback } from './feedback.ts';
import { smsAlerts } from './sms-alerts.ts';

export function support(operations: OperationTable): void {
  for (const part of [bankInformation, complaints, feedback, smsAlerts]) part(operations);
}
