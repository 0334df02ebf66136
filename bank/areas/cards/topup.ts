// The steps of a top-up. The application reads every reply with `code` 1 as a success, so these refuse and never
// decline; only the reversal answers with a row.
import type { PdRequest, PdRow } from '#contract';
import type { Context } from '../../core/context.ts';
import { amountOf, textOf } from '../../core/fields.ts';
import { type Paise, toRupees } from '../../core/money.ts';
import { approved, done, type OperationTable, type Received } from '../../core/operations.ts';
import { type Outcome, outcomeOf, payProvider } from '../../core/outcomes.ts';
import { refuse } from '../../core/refusals.ts';
import { perCustomer } from '../../core/state.ts';
import { type PrepaidCard, prepaidCardOf, requireMerchant, vendor } from './prepaid-cards.ts';

/** A top-up that the customer has asked for with his transaction PIN. */
interface Topup {
  reference: string;
  card: PrepaidCard;
  amount: Paise;
  outcome: Outcome | undefined;
}

const topupsOf = perCustomer(() => new Map<string, Topup>());

const topupOf = ({ customer }: Context, reference: string): Topup =>
  topupsOf(customer).get(reference) ?? refuse('The bank does not know this top-up.');

function requireVendorLogin(name: unknown, password: unknown): void {
  if (name !== vendor.USERNAME || password !== vendor.PASSWORD) refuse('The card vendor has refused the bank’s login.');
}

export function topup(operations: OperationTable): void {
  operations.on('/api/topupcard/PD_Request_Process', (request, context) => {
    const card = prepaidCardOf(context, textOf(request, 'New_Ac_Number'), textOf(request, 'Card_Number'));
    const [reference, amount] = [textOf(request, 'RRN'), amountOf(request, 'TranAmount')];
    context.checkTransactionPin(request.TPIN);
    const topups = topupsOf(context.customer);
    if (topups.has(reference)) refuse('This reference has been used already.');
    topups.set(reference, { reference, card, amount, outcome: outcomeOf(String(Math.floor(toRupees(amount)))) });
    return { ...done, Po_Pd_Req_Det_Id: topups.size };
  });

  operations.on('/api/topupcard/InstaPayment', (request, context) => {
    requireVendorLogin(request.Username, request.Password);
    const { reference, card, amount } = topupOf(context, textOf(request, 'RRN_Number'));
    const { forwarded } = context.bank;
    if (amountOf(request, 'transactionAmount') !== amount) refuse('The amount is not that of the top-up.');
    if (!forwarded.find(context, reference)) {
      if (card.account.balance < amount) refuse('There is not enough money in this account.');
      forwarded.open(context, { from: card.account, amount, reference, narration: textOf(request, 'debitNarration') });
    }
    return { ...done, bankReferenceNumber: `S${reference}` };
  });

  operations.on('/api/topupcard/PD_Response_Process', (request, context) => {
    topupOf(context, textOf(request, 'RRN'));
    return done;
  });

  operations.on('/api/topupcard/Load_Card', (request, context) => {
    requireMerchant(request);
    const item = context.bank.forwarded.find(context, textOf(request, 'RRN')) ?? refuse('Nothing has been debited.');
    const { card, amount, outcome } = topupOf(context, item.reference);
    if (request.CardNumber !== card.number) refuse('This card does not belong to the account.');
    if (request.TranAmt !== amount) refuse('The amount is not that of the top-up.');
    if (card.blocked) refuse('This card is blocked.');
    const wasOpen = item.state === 'open';
    try {
      if (item.state !== 'paid' && !payProvider(context, item, outcome))
        refuse('The card vendor has refused the top-up.');
    } finally {
      if (wasOpen && item.state === 'paid') card.balance += amount; // also when the answer is lost
    }
    return { ...done, RRN: item.reference.slice(-12), RespData: toRupees(amount) };
  });
}

/** The steps that share one path, by their keyword. */
export const topupSteps = {
  PDINSTAPAY(request, context) {
    const { card } = topupOf(context, textOf(request, 'Request_RRN'));
    const narration = `CARD TOPUP-${card.number.slice(-4)}-${textOf(request, 'Narration')}`;
    return [{ DEBIT_NARRATION: narration, CREADIT_NARRATION: `TOPUP FROM ${card.account.number}` }];
  },
  INSTAPAYRESP(request, context) {
    topupOf(context, textOf(request, 'Request_RRN'));
    return [];
  },
  CARDTOPUP(request, context) {
    requireVendorLogin(request.User_Name, request.Password);
    const { outcome } = topupOf(context, textOf(request, 'Request_RRN'));
    return outcome === 'stopsEarly' ? refuse('The card vendor takes no top-ups just now.') : [approved('Success')];
  },
  CARDTOPUPRESP(request, context) {
    const { outcome } = topupOf(context, textOf(request, 'Request_RRN'));
    return outcome === 'recordsFail' ? refuse('The top-up could not be recorded.') : [];
  },
  INSTAREVERSAL(request, context) {
    context.bank.forwarded.reverse(context, textOf(request, 'Request_RRN'));
    return [approved('The amount has been returned.')];
  },
} satisfies Record<string, (request: Received<PdRequest>, context: Context) => PdRow[]>;
