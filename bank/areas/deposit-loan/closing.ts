/*
 * Quotes and starts the early closing of a fixed or recurring deposit. With flag 'C' it returns
 * the figures and stops. Otherwise it checks the PIN, finds the account to pay to and requests an
 * approval, whose OTP details form the reply. The closing itself is handed over as `execute` and
 * is not run by the request. The quote and the approval both take their amount from `payoutOf`.
 */
import { addMonths, differenceInDays } from 'date-fns';
import type { DepositPayoutRecord } from '#contract';
import { dateText } from '../../core/dates.ts';
import { closeDeposit, earningsOf, payoutOf } from '../../core/deposits.ts';
import type { Account } from '../../core/ledger.ts';
import { amountText, toRupees } from '../../core/money.ts';
import { textOf } from '../../core/fields.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { decline } from '../../core/refusals.ts';
import { depositOtpReply } from './otp-reply.ts';

export function closing(operations: OperationTable): void {
  operations.on('/api/quandimore/DepositPrematurity', (request, context) => {
    const number = textOf(request, 'Debit_Ac_Number');
    // Searches the customer's own accounts only. A foreign number and an own account of another
    // product, such as savings, are declined alike.
    const deposit =
      context.accounts.find((own) => own.number === number && ['fixed', 'recurring'].includes(own.product)) ??
      decline('This deposit can not be closed.', '14');
    // This has to stay above the PIN check: a quote needs neither a PIN nor an account to pay to.
    if (textOf(request, 'OPFlag') === 'C') return rows([payoutRow(deposit, context.now())]);

    context.checkTransactionPin(request.TranPswd);
    const to = context.debitAccount(textOf(request, 'Credit_Ac_Number'));
    const value = amountText(payoutOf(deposit, context.now()).payable);
    const otp = context.bank.approvals.request(context, {
      code: 'DEPOMATU',
      title: `Closing of the deposit ${deposit.number}`,
      value,
      details: { 'Account Number': deposit.number, 'Credit Account Number': to.number },
      noun: 'request',
      done: 'The deposit has been closed.',
      execute: (by, reference) => closeDeposit(by, deposit, to, reference),
    });
    return depositOtpReply({ ...otp, RESPONSE_CODE: '0' }); // nobody reads this code
  });
}

/**
 * Needs an account with terms, which is why the caller lets through deposits only.
 */
function payoutRow(deposit: Account, now: Date): DepositPayoutRecord {
  const { balance, number, openedOn, terms } = deposit;
  const { amount, instalment, months, endsOn, paysTo } = terms!;
  // These are the earnings of the full term; `payoutOf` below gives what closing at `now` would
  // pay.
  const earnings = earningsOf(terms!, openedOn);
  const { interest, penalty, payable } = payoutOf(deposit, now);
  // A fixed deposit, with an instalment of zero, shows its amount as DEPOSIT_AMOUNT. The period is
  // split into whole months and the days beyond them: 12 months from 10 January, ending on 25
  // January, give 12 and 15. Years stay 0, so two years are 24 months.
  return {
    BALANCE: toRupees(balance),
    BROKEN_INTEREST: toRupees(interest),
    CURRENT_INTEREST: toRupees(interest),
    DEPOSIT_AMOUNT: toRupees(instalment || amount),
    DEPOSIT_DATE: dateText(openedOn),
    INSTALLMENT_AMOUNT: toRupees(instalment),
    INTEREST_PAID: 0,
    INTEREST_PAYABLE: toRupees(interest),
    INTEREST_TRANSFER_TOAC: paysTo,
    INTEREST_TRF_SUBACC: '1',
    LAST_RENEW_DATE: dateText(openedOn),
    MATURITY_AMOUNT: toRupees(earnings.maturity),
    MATURITY_INTT: toRupees(earnings.interest),
    PENALTY_AMOUNT: toRupees(penalty),
    PERIOD_DAYS: differenceInDays(endsOn, addMonths(openedOn, months)),
    PERIOD_MONTHS: months,
    PERIOD_YEARS: 0,
    RECEIPT_NUMBER: number.slice(-7),
    TOTAL_CHARGES: 0,
    TOTAL_GST: 0,
    TOTAL_IGST: 0,
    TOTAL_INTEREST: toRupees(interest),
    TOTAL_PAYABLE: toRupees(payable),
    TOTAL_SBC_TAX: 0,
    TOTAL_TDS: 0,
  };
}
