/*
 * Answers questions about limits, charges and past transfers, and takes new orders. An order
 * arrives at one operation, which passes it to the handler registered for its mode; the handlers
 * added here turn the request into a `TransferOrder`, check the transaction PIN and hand the order
 * to `context.bank.transfers`. The history joins the transfers kept there with rents read from the
 * ledger, and both become rows in `transactionRow`.
 */
import { addDays } from 'date-fns';
import type { InetTransactionRecord, TranMode } from '#contract';
import { type ChannelName, channelOfCharges, channels } from '../../core/channels.ts';
import type { Context } from '../../core/context.ts';
import { dateText, readDate, timeText } from '../../core/dates.ts';
import { homeBranch } from '../../core/directory.ts';
import type { Forwarded } from '../../core/forwarded.ts';
import { identity } from '../../core/identity.ts';
import { toRupees } from '../../core/money.ts';
import { amountOf, lookUp, optionalText, textOf } from '../../core/fields.ts';
import { type OperationTable, type Received, rows } from '../../core/operations.ts';
import type { Product } from '../../core/products.ts';
import { decline, malformed } from '../../core/refusals.ts';
import type { Transfer, TransferOrder } from '../../core/transfers.ts';

export function transfer(operations: OperationTable): void {
  operations.on('/api/quandimore/Get_Tran_Limit', (request, context) => {
    const letter = textOf(request, 'Tran_Flag');
    const names = Object.keys(channels) as ChannelName[];
    const channel = names.find((name) => channels[name].letter === letter) ?? malformed('Tran_Flag is unknown.');
    // What is left is counted in hundredths, so the amount is turned into rupees for the answer.
    const { transfers, amount } = context.bank.transfers.left(context, channel);
    return rows([{ MAX_NO_OF_TRANSACTION: transfers, TOTAL_OF_TRANSACTION_AMOUNT: toRupees(amount) }]);
  });

  operations.on('/api/quandimore/GetCharges_Slab', (request) => {
    const word = textOf(request, 'Charges_Flag');
    // A slab knows only its upper end, so its start is the previous end plus 1, and the first
    // starts at 1. Ends of 10,000 and 100,000 would give 1 to 10,000 and 10,001 to 100,000.
    const { slabs } = channels[lookUp(channelOfCharges, word) ?? malformed('Charges_Flag is unknown.')];
    return rows(
      slabs.map(([upTo, kind, charge], index) => ({
        FROM_AMOUNT: (slabs[index - 1]?.[0] ?? 0) + 1,
        TO_AMOUNT: upTo,
        COMMISSION_FLAG: kind,
        COMMISSION_AMOUNT: charge,
        START_TIME: '12:00 AM',
        END_TIME: '11:59 PM',
      })),
    );
  });

  operations.on('/api/quandimore/Get_InetTransaction', (request, context) => {
    const code = textOf(request, 'Tran_Code');
    const [from, upto] = [readDate(request.From_Date), readDate(request.Upto_Date)];
    // A missing, unreadable, zero or negative Count gives the first page.
    const page = Math.max(1, Number(request.Count) || 1);
    const all = [...context.bank.transfers.of(context.customer), ...rentPaid(context)];
    // `listedAs` takes precedence over the code that the transfer was made with. A date left out
    // sets no bound. The last day counts in full: an Upto_Date of 7 September takes everything
    // before midnight on the 8th.
    const found = all.filter(
      (made) =>
        (made.listedAs ?? made.code) === code && (!from || made.at >= from) && (!upto || made.at < addDays(upto, 1)),
    );
    // Page 2 takes the rows at index 50 to 99; a page past the end is empty.
    return rows(found.slice((page - 1) * pageSize, page * pageSize).map((made) => transactionRow(made, context.now())));
  });

  operations.on('/api/quandimore/GetTranOTPRequest', (request, context) => {
    // Finds a handler among all modes registered on this table, so a mode added elsewhere works
    // here too.
    const handler = operations.tranMode(textOf(request, 'Tran_Mode')) ?? malformed('Tran_Mode is unknown.');
    return rows([handler(request, context)]);
  });

  // `channelOfMode` is a constant further down, so `transfer` must not be called before this
  // module has finished loading.
  for (const [mode, channel] of Object.entries(channelOfMode))
    operations.onTranMode(mode, (request, context) => {
      // The order is read before the PIN is checked, so a bad account, payee or amount is reported
      // first.
      const order = orderOf(request, context, channel);
      context.checkTransactionPin(request.TPIN);
      return context.bank.transfers.request(context, order);
    });
}

/** How many transfers are sent at once. */
const pageSize = 50;

/** The rents in a new customer's statements, paid to one of his payees: so there is something to look at. */
function rentPaid({ accounts, bank, customer }: Context): Transfer[] {
  // Without a payee at another bank there is nobody to name as the landlord, so no rents are
  // listed.
  const landlord = customer.payees.find(({ type }) => type === 'O');
  if (!landlord) return [];
  // Rents are recognised by their exact narration, in any of the customer's accounts. The ledger
  // holds debits as negative amounts while a `Transfer` is positive, hence the changed sign.
  return accounts
    .flatMap((from) => from.entries.map((entry) => ({ from, ...entry })))
    .filter(({ narration }) => /^NEFT-(HOUSE|SHOP) RENT$/.test(narration))
    .sort((one, other) => other.at.getTime() - one.at.getTime())
    .map(({ from, amount, at, reference }) => ({
      code: 'FUND_NEFT',
      channel: 'NEFT',
      from,
      to: bank.ledger.own.clearing,
      payee: landlord,
      amount: -amount,
      remark: 'Rent',
      customer,
      at,
      reference,
    }));
}

function transactionRow(made: Transfer, now: Date): InetTransactionRecord {
  const { from, payee, amount, at, reference, remark, channel } = made;
  // `takes` is in minutes. With 30, a transfer made at 10:00 has arrived from 10:30 on; with 0 it
  // arrives at once.
  const arrived = now.getTime() >= at.getTime() + channels[channel].takes * 60_000;
  // UTR_NO appears only after arrival and only on a channel that takes time. Otherwise false or 0
  // is spread, which adds no field. For a transfer with a forwarded item the flag follows that
  // item and not the clock.
  return {
    TRANSACTION_DATE: dateText(at),
    TRANSACTION_TIME: timeText(at),
    TRANSAMT: toRupees(amount),
    BENEFICIARY_NAME: payee.name,
    BENEFICIARY_AC_NUMBER: payee.accountNumber,
    BENE_IFSC: payee.ifsc,
    AC_NAME: from.customer!.name,
    DEBIT_AC_NUMBER: from.number,
    TRAN_REFERANCE_NO: `S${reference}`,
    RRN_NO: reference,
    ...(arrived && channels[channel].takes && { UTR_NO: `${identity.ifscPrefix.slice(0, 4)}N${reference}` }),
    REMARKS: remark,
    TRAN_CONFIRM_FLAG: made.item ? flagOf(made.item) : arrived ? 'Y' : 'P',
  };
}

function flagOf({ state, outcome }: Forwarded): string {
  if (state === 'paid') return 'Y';
  // 'R' covers money that came back and also the outcomes 'refused' and 'notReversed'. Whatever
  // else is not paid still counts as pending.
  return state === 'reversed' || outcome === 'refused' || outcome === 'notReversed' ? 'R' : 'P';
}

/**
 * Several modes may share a channel, and with it the limits and charges: P2A and IMPSR count as
 * IMPS. A mode missing here gets no handler from this file.
 */
const channelOfMode: Partial<Record<TranMode, ChannelName>> = {
  FUND_OWN: 'OWN',
  FUND_OTHER: 'OTHER',
  FUND_NEFT: 'NEFT',
  FUND_RTGS: 'RTGS',
  FUND_IMPS: 'IMPS',
  P2A: 'IMPS',
  IMPSR: 'IMPS',
};

/** Own accounts into which money can be paid. */
const payable: Product[] = ['savings', 'current', 'recurring', 'loan'];

/** Reads a transfer: own accounts are the customer's, all others his saved payees'. */
function orderOf(
  request: Received<Record<'Tran_Mode' | 'Account_No' | 'Bene_Account' | 'Tran_Amount' | 'Tran_Remark', string>>,
  context: Context,
  channel: ChannelName,
): TransferOrder {
  const code = textOf(request, 'Tran_Mode');
  const from = context.debitAccount(textOf(request, 'Account_No'));
  const order = { code, channel, from, amount: amountOf(request, 'Tran_Amount'), remark: optionalText(request, 'Tran_Remark') }; // prettier-ignore

  const number = textOf(request, 'Bene_Account');
  // An own account needs no saved payee. It must be the customer's and of a payable product; any
  // other of his accounts is declined in the same words. The payee is then made up from the
  // customer's name and the home branch.
  if (channel === 'OWN') {
    const to = context.accounts.find((own) => own.number === number && payable.includes(own.product));
    if (!to) return decline('This is none of your accounts.', '14');
    return { ...order, to, payee: { name: context.customer.name, accountNumber: number, ifsc: homeBranch.ifsc } };
  }
  // Payees of type 'S' serve transfers within the bank, type 'O' all other channels. A number
  // saved under the wrong type counts as not saved.
  const here = channel === 'OTHER';
  const payee = context.customer.payees.find(
    ({ accountNumber, type }) => accountNumber === number && type === (here ? 'S' : 'O'),
  );
  if (!payee) return decline('This is none of your saved payees.', '14');
  // Within the bank the money goes to the payee's real account, which must exist even if the payee
  // is saved. For other banks it goes to one of the bank's own accounts: transit for IMPSR,
  // clearing for the rest.
  const to = here
    ? (context.bank.account(number) ?? decline('The bank does not know this account.', '14'))
    : context.bank.ledger.own[code === 'IMPSR' ? 'transit' : 'clearing'];
  return { ...order, to, payee };
}
