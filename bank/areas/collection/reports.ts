/*
 * Registers the read-only operations behind the collection statements and summaries. The handlers
 * that show money first narrow the request to a book or a client list through bookOf, clientsOf or
 * officesOf, so what the user may see is settled before a figure is computed. GetStatement takes
 * entries from one book, filters and sorts them, and has rowOf shape them; spentanalyser groups
 * collections by channel, office or client and hands the groups to figuresOf and totalOf. Amounts
 * are added up in Paise and converted only for the reply.
 */
import { endOfDay } from 'date-fns';
import type { CollectionStatementRow } from '#contract';
import { type Collection, type CollectionBook, collectionsOf, inWallet, type Payout } from '../../core/collections.ts';
import { dayOf, lookUp, optionalText, textOf } from '../../core/fields.ts';
import { balanceText, type Paise, readAmount, toRupees } from '../../core/money.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import type { Client } from '../../core/people.ts';
import { malformed, refuse } from '../../core/refusals.ts';
import { bookOf, clientsOf, officesOf } from './institution.ts';

/**
 * The letters are the channel values of a collection, and rowOf indexes the table with them
 * directly, so a new channel needs a row here. No KEY may be 0, because a gateway number of 0
 * switches the filter off in GetStatement.
 */
const gateways = {
  A: { KEY: 1, DESCRIPTION: 'Aadhaar Pay', GATEWAY_CODE: 'AADHARPS' },
  C: { KEY: 2, DESCRIPTION: 'UPI Collect', GATEWAY_CODE: 'UPIVPA' },
  F: { KEY: 3, DESCRIPTION: 'UPI Fix QR', GATEWAY_CODE: 'UPIFIXQR' },
  Q: { KEY: 4, DESCRIPTION: 'UPI Amount QR', GATEWAY_CODE: 'UPIAMTQR' },
  P: { KEY: 5, DESCRIPTION: 'E-Payment Gateway', GATEWAY_CODE: 'PAYG' },
  B: { KEY: 6, DESCRIPTION: 'Bill Payments', GATEWAY_CODE: 'BBPS' },
};

/**
 * The two are told apart by the presence of a channel property alone, so a Payout must not gain
 * one.
 */
type Entry = Collection | Payout;
const inState =
  (wanted: Collection['state']) =>
  ({ all }: CollectionBook) =>
    all.filter(({ state }) => state === wanted);

/** By a request's two flags. */
const tabs: Record<string, (book: CollectionBook) => Entry[]> = {
  'S|R': inState('paid'),
  'S|P': ({ payouts }) => payouts,
  'x |P': inState('open'),
  'F|F': inState('failed'),
  'PAY|PAY': ({ all }) => all.filter(({ channel }) => channel === 'P'),
};

export function reports(operations: OperationTable): void {
  // Without a client_mst_id the user's own client is meant. The id becomes text because bookOf
  // compares ids as text, and bookOf checks this default like any other id.
  operations.on('/api/quandimore/GetBal', (request, context) => {
    const { wallet } = bookOf(context, optionalText(request, 'client_mst_id') || String(context.client.id));
    // Null marks a wallet without any entries, as opposed to one whose balance has come down to 0.
    return { code: 1, msg: 'SUCCESS', result: wallet.entries.length ? toRupees(wallet.balance) : null };
  });

  operations.on('/api/quandimore/GetTotBalance', (_request, context) => {
    const total = sum(clientsOf(context), (client) => collectionsOf({ bank: context.bank, client }).wallet.balance);
    return { code: 1, msg: 'SUCCESS', result: toRupees(total) };
  });

  operations.on('/api/quandimore/HELPMAST', (request) =>
    request.keyword === 'GM' ? rows(Object.values(gateways)) : malformed('There is no such list.'),
  );

  operations.on('/api/quandimore/GetStatement', (request, context) => {
    // The joined flags must match a key letter for letter, including the space in 'x |P'. A
    // missing flag turns into the text 'undefined' and so ends in the refusal.
    const tab =
      lookUp(tabs, `${String(request.flag)}|${String(request.recpayflag)}`) ?? refuse('These flags name no statement.');
    // A missing number gives NaN and an empty one 0; both are falsy and leave the gateway filter
    // open.
    const gateway = Number(request.gateway_mst_id);
    const [least = 0, most = Infinity] = [request.fromamt, request.uptoamt].map(readAmount);
    const latest = !optionalText(request, 'fromdate');
    // The last day counts in full: an entry at 18:30 on uptodate is before the end of that day and
    // stays in. The plus signs turn dates into milliseconds, so that they compare with 0 and
    // Infinity.
    const [from, to] = latest ? [0, Infinity] : [+dayOf(request, 'fromdate'), +endOfDay(dayOf(request, 'uptodate'))];
    // A payout has no channel and drops out as soon as a gateway is chosen. The newest entries
    // must come first, since the cut to ten below keeps the head of the list.
    const found = tab(bookOf(context, textOf(request, 'client_mst_id')))
      .filter((entry) => !gateway || ('channel' in entry && gateways[entry.channel].KEY === gateway))
      .filter(({ amount, at }) => amount >= least && amount <= most && +at >= from && +at <= to)
      .toSorted((one, other) => +other.at - +one.at);
    if (!found.length) refuse('Record not Found.');
    // Without a start date only the ten latest go out; slice with an undefined end keeps the whole
    // list.
    return { code: 1, msg: 'SUCCESS', data: found.slice(0, latest ? 10 : undefined).map(rowOf) };
  });

  operations.on('/api/quandimore/spentanalyser', (request, context) => {
    const flag = textOf(request, 'User_Flag');
    const collected = (clients: Client[]) =>
      clients.flatMap((client) => collectionsOf({ bank: context.bank, client }).all);
    // This branch stands before the check for offices, so a user who is no administrator can still
    // see his own channels.
    if (flag === 'I') {
      const { all } = bookOf(context, textOf(request, 'Client_Mst_Id'));
      const channels = Object.entries(gateways).map(([letter, { KEY, GATEWAY_CODE }]) => ({
        GATEWAY_CODE,
        GATEWAY_MST_ID: KEY,
        ...figuresOf(all.filter(({ channel }) => channel === letter)),
      }));
      return rows([...channels, { GATEWAY_CODE: 'TOTAL', GATEWAY_MST_ID: 0, ...totalOf(all) }]);
    }
    const offices = officesOf(context);
    if (!offices.length) refuse('Only an administrator sees this summary.');
    if (flag === 'A')
      return rows([
        ...offices.map(({ id, name, clients }) => ({
          SUB_INSTI_NAME: name,
          INSTI_SUB_MST_ID: id,
          ...figuresOf(collected(clients)),
        })),
        { SUB_INSTI_NAME: 'TOTAL', ...totalOf(collected(clientsOf(context))) },
      ]);
    if (flag !== 'S') malformed(`There is no flag ${flag}.`);
    const office = optionalText(request, 'Insti_Sub_Mst_Id');
    // Without an office the clients of all offices are listed. An id that matches none leaves just
    // the TOTAL row.
    const clients = offices.filter(({ id }) => !office || String(id) === office).flatMap((one) => one.clients);
    return rows([
      ...clients.map((client) => ({
        CLIENT_NAME: client.name,
        CLIENT_MST_ID: client.id,
        ...figuresOf(collected([client])),
      })),
      { CLIENT_NAME: 'TOTAL', ...totalOf(collected(clients)) },
    ]);
  });
}

const sum = <T>(items: T[], amount: (item: T) => Paise): Paise =>
  items.reduce((total, item) => total + amount(item), 0);

/** Of what is still in the wallet, so that the payable amounts add up to its balance. */
function figuresOf(collections: Collection[]) {
  // inWallet serves as test and as amount: a collection with nothing left in the wallet yields 0
  // and is dropped, so its charges do not count either.
  const held = collections.filter(inWallet);
  const [payable, charges] = [sum(held, inWallet), sum(held, ({ mdr, gst }) => mdr + gst)];
  // With 98,000 paise payable and 2,000 paise in charges, BAL is 1000 rupees and PAYABLE_AMT 980.
  return { BAL: toRupees(payable + charges), MDR: balanceText(charges), PAYABLE_AMT: toRupees(payable) };
}

/**
 * This BAL is net of charges, so it equals the sum of the rows' PAYABLE_AMT and not of their BAL.
 */
const totalOf = (collections: Collection[]) => ({ BAL: balanceText(sum(collections, inWallet)) });

function rowOf(entry: Entry): CollectionStatementRow {
  const common = { TRAN_REF_NO: entry.rrn, TRAN_DATE: entry.at.toISOString(), TRANSAMT: toRupees(entry.amount) };
  // Payouts leave here, which lets the code below read channel, payer and state without further
  // checks.
  if (!('channel' in entry))
    return {
      ...common,
      GATEWAY_TYPE: null,
      PARTICULARS: 'Transfer to bank account',
      CUSTOMER_NAME: null,
      RTGS_RESPONCE: 'Credited',
      RESPONSE: 'Success',
    };
  return {
    ...common,
    GATEWAY_TYPE: entry.channel,
    PARTICULARS: gateways[entry.channel].DESCRIPTION,
    CUSTOMER_NAME: entry.payer?.name ?? null,
    BILL_NUMBER: entry.billNumber || null,
    RESPONSE: { paid: 'Success', open: 'Pending', failed: 'Declined' }[entry.state],
  };
}
