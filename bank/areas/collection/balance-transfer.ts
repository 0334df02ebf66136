import type { BalanceTransferSummary } from '#contract';
import { primaryAccountOf } from '../../core/client-accounts.ts';
import { type Collection, collectionsOf, inWallet, netOf } from '../../core/collections.ts';
import type { Context } from '../../core/context.ts';
import { sameDay } from '../../core/dates.ts';
import { textOf } from '../../core/fields.ts';
import { amountText, balanceText, type Paise, rupees, toRupees } from '../../core/money.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { otpPurposes } from '../../core/otp-purposes.ts';
import { malformed, refuse } from '../../core/refusals.ts';

/** Of today's collections; the rest waits for the night's reconciliation. */
const PERCENT = 80;
const MINIMUM = rupees(100);
const ATTEMPTS_A_DAY = 3;
const CHARGE = rupees(5.9);

export function balanceTransfer(operations: OperationTable): void {
  for (const [path, kind] of [
    ['/api/quandimore/BalanceTransfer', 'I'],
    ['/api/quandimore/InstBalanceTransfer', 'C'],
  ] as const)
    operations.on(path, (request, context) => {
      if (context.client.kind !== kind) refuse('This transfer is not for your kind of client.');
      if (context.user.role === 'maker') refuse('Only the administrator can transfer the balance.');
      const flag = textOf(request, 'OpFlag');
      if (flag === 'S') return rows([summaryOf(context)]);
      if (flag !== 'T') malformed(`There is no flag ${flag}.`);
      transfer(context);
      return rows([]);
    });
}

function stateOf(context: Context) {
  const book = collectionsOf(context);
  const isToday = ({ at }: { at: Date }) => sameDay(at, context.now());
  const releasable = (collection: Collection): Paise => {
    const keptBack = isToday(collection) ? Math.ceil((netOf(collection) * (100 - PERCENT)) / 100) : 0;
    return Math.max(0, inWallet(collection) - keptBack);
  };
  const amount = book.all.reduce((sum, collection) => sum + releasable(collection), 0);
  const today = book.payouts.filter((payout) => isToday(payout) && payout.byMerchant);
  return { book, isToday, releasable, amount, today, attempts: ATTEMPTS_A_DAY - today.length };
}

function summaryOf(context: Context): BalanceTransferSummary {
  const { book, isToday, amount, today, attempts } = stateOf(context);
  const { holder, ifsc, number } = primaryAccountOf(context);
  const collected = book.all.filter((collection) => collection.state === 'paid' && isToday(collection));
  return {
    TOTAL_BALANCE: toRupees(book.wallet.balance),
    TODAY_COLLECTION: toRupees(collected.reduce((sum, collection) => sum + netOf(collection), 0)),
    TOTAL_TRANFER_AMOUNT: balanceText(amount),
    TODAY_TRF_AMOUNT: today.length ? toRupees(today.reduce((sum, payout) => sum + payout.amount, 0)) : null,
    BALANCE_TRF_PERCENT: PERCENT,
    TRANFER_REMAINING_ATTEMPT: String(attempts),
    MINIMUM_AMOUNT_TRANSFER: toRupees(MINIMUM),
    BALANCE_AFTER_TRANSFER: toRupees(book.wallet.balance - amount),
    CHARGES_AMOUNT: toRupees(CHARGE),
    ACTUAL_TRANSFER_AMT: toRupees(Math.max(0, amount - CHARGE)),
    BANK_AC_NAME: holder,
    BANK_IFSC: ifsc,
    BANK_AC_NUMBER: number,
  };
}

function transfer(context: Context): void {
  const { ledger, otps } = context.bank;
  otps.spend(context, otpPurposes.BT);
  const { book, releasable, amount, attempts } = stateOf(context);
  if (attempts <= 0) refuse('No transfer is left for today.');
  if (amount < MINIMUM) refuse(`The least that can be transferred is ${amountText(MINIMUM)}.`);

  for (const collection of book.all) collection.paidOut = (collection.paidOut ?? 0) + releasable(collection);
  const { rrn } = book.addPayout({ amount: amount - CHARGE, at: context.now(), byMerchant: true });
  const to = primaryAccountOf(context).here ?? ledger.own.clearing;
  ledger.post({
    narration: 'Collections transferred',
    reference: rrn,
    legs: [[book.wallet, -amount], [to, amount - CHARGE], [ledger.own.income, CHARGE]], // prettier-ignore
  });
}
