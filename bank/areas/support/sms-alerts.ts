import type { Account, Entry } from '../../core/ledger.ts';
import { amountText } from '../../core/money.ts';
import { type OperationTable, rows } from '../../core/operations.ts';

const KEPT = 20;

const textFor = ({ number }: Account, { amount, narration }: Entry): string =>
  `Your A/c XX${number.slice(-4)} is ${amount < 0 ? 'debited' : 'credited'} with ${amountText(Math.abs(amount))}: ${narration}`;

export function smsAlerts(operations: OperationTable): void {
  // Made from the ledger, not from the texts that the phone got: those hold OTPs.
  operations.on('/api/quandimore/SMSNotificationList', (_request, { client, accounts }) => {
    if (!client.transactionPin.isSet) return rows([]); // alerts begin with the first transaction PIN
    const latest = accounts
      .flatMap((account) => account.entries.slice(-KEPT).map((entry) => ({ account, entry })))
      .sort((one, other) => +other.entry.at - +one.entry.at || other.entry.id - one.entry.id)
      .slice(0, KEPT);
    return rows(
      latest.map(({ account, entry }, index) => ({
        SMS_SENT_DATE: entry.at.toISOString(),
        SMS_DESCRIPTION: index === KEPT - 1 ? null : textFor(account, entry), // the oldest text is archived
      })),
    );
  });
}
