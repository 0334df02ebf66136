// The three steps of a collection or a status check. The bank plays the sponsor bank and the payer too.
import { addMinutes } from 'date-fns';
import type { UpiRequestFlag, UpiServiceReply } from '#contract';
import { type Collection, collectionsOf } from '../../core/collections.ts';
import type { Context } from '../../core/context.ts';
import { dateText, timeText } from '../../core/dates.ts';
import { amountOf, optionalText, textOf } from '../../core/fields.ts';
import { chargesOn, chargesWithin, merchantOf } from '../../core/merchants.ts';
import type { Paise } from '../../core/money.ts';
import type { OperationTable } from '../../core/operations.ts';
import { outcomeOf } from '../../core/outcomes.ts';
import type { Client } from '../../core/people.ts';
import { malformed, refuse } from '../../core/refusals.ts';
import { regularPayers } from '../../core/seed/collections.ts';
import { perClient } from '../../core/state.ts';

export const statusWords = {
  open: { status: 'PENDING', message: 'Waiting for the payer' },
  paid: { status: 'SUCCESS', message: 'Transaction successful' },
  failed: { status: 'FAILURE', message: 'Declined by the payer' },
};

/** A request between its first and its last step. */
interface Registered {
  flag: UpiRequestFlag;
  /** The new collection, or the one whose status is asked for. */
  collection: Collection;
  /** What the sponsor has said. */
  answer?: { accepted: boolean; message: string; status: string };
}

const registeredOf = perClient(() => new Map<string, Registered>());

const idsOf = (client: Client) => ({ merchantId: `M${client.id}`, subMerchantId: `S${client.id}`, terminalId: `T${client.id}` }); // prettier-ignore

export function chain(operations: OperationTable): void {
  operations.on('/api/quandimore/tranreq', (request, context) => {
    const { client, customer } = context;
    const flag = textOf(request, 'request_flag');
    if (flag !== 'Q' && flag !== 'C' && flag !== 'S') return malformed('request_flag is not known.');
    const amount = amountOf(request, 'amount');
    const collection =
      flag === 'S'
        ? earlierCollection(context, textOf(request, 'merchant_tran_id'))
        : newCollection(context, flag, amount, textOf(request, 'bill_number'), optionalText(request, 'payer_va'));

    const registered = registeredOf(client);
    const UPI_REQ_ID = client.id * 10_000 + registered.size + 1;
    registered.set(String(UPI_REQ_ID), { flag, collection });
    const { merchantId, subMerchantId, terminalId } = idsOf(client);
    const ids = {
      MERCHANT_ID: merchantId,
      MERCHANT_NAME: customer.name,
      SUB_MERCHANT_ID: subMerchantId,
      SUB_MERCHANT_NAME: client.kind === 'C' ? client.name : null,
      TERMINAL_ID: terminalId,
      MERCHANT_TRAN_ID: flag === 'S' ? `ST${UPI_REQ_ID}` : collection.id,
      UPI_REQ_ID,
    };
    return { code: 1, msg: 'SUCCESS', data: [ids] };
  });

  operations.on('/api/quandimore/qrcodetoService', (request, context) => {
    const registered = find(context, textOf(request, 'UPI_REQ_ID'), 'Q');
    const { merchantId, terminalId } = idsOf(context.client);
    const answer = askSponsor(context, registered, amountOf(request, 'AMOUNT'));
    const refId = registered.answer?.accepted ? `QR${registered.collection.rrn}` : '';
    return { code: 1, msg: 'SUCCESS', merchantId, terminalId, ...answer, refId };
  });

  operations.on('/api/quandimore/tranreqtoService', (request, context) => {
    const registered = find(context, textOf(request, 'UPI_REQ_ID'), 'C');
    const answer = askSponsor(context, registered, amountOf(request, 'AMOUNT'));
    return { code: 1, msg: 'SUCCESS', ...idsOf(context.client), ...answer, BankRRN: registered.collection.rrn };
  });

  operations.on('/api/quandimore/TransactionStatus', (request, context) => {
    const registered = find(context, textOf(request, 'NEWUPI_REQ_ID'), 'S');
    const { state, rrn } = earlierCollection(context, textOf(request, 'MERCHANT_TRAN_ID'));
    registered.answer = { accepted: state === 'paid', ...statusWords[state] };
    const answer: UpiServiceReply = { OriginalBankRRN: rrn, success: 'true', response: '0', ...statusWords[state] };
    return { code: 1, msg: 'SUCCESS', d: JSON.stringify(answer) };
  });

  operations.on('/api/quandimore/tranresponse', (request, context) => {
    const { flag, collection, answer } = find(context, textOf(request, 'upi_req_id'), textOf(request, 'request_flag'));
    if (!answer) return refuse('The request has not been sent.');
    if (flag !== 'S' && outcomeOf(collection.billNumber) === 'recordsFail') refuse('The answer could not be stored.');
    const { client, customer } = context;
    const text = [client.name, customer.name, optionalText(request, 'message'), answer.status, answer.message].join(
      '-',
    );
    const date = `${dateText(collection.at)} ${timeText(collection.at)}`;
    const po_res_desc = [text, optionalText(request, 'orig_bank_rrn'), date, answer.accepted ? 'Y' : 'N'].join('|');
    return { code: 1, msg: 'SUCCESS', po_res_desc };
  });
}

function newCollection(context: Context, channel: 'Q' | 'C', amount: Paise, billNumber: string, vpa: string) {
  const { addresses, payerBears } = merchantOf(context.client);
  const address = addresses[0]?.vpa ?? refuse('You have no UPI address yet. Please apply for a QR code.');
  if (channel === 'C' && !/^[\w.-]+@[a-z]+$/i.test(vpa)) refuse('This is not a UPI address.');
  const payer = channel === 'C' ? (regularPayers.find((known) => known.vpa === vpa) ?? { vpa, name: null }) : undefined;
  const charges = payerBears ? chargesWithin(amount) : chargesOn(amount);
  return collectionsOf(context).add({ channel, address, payer, billNumber, amount, ...charges, at: context.now() });
}

const earlierCollection = (context: Context, id: string): Collection =>
  collectionsOf(context).all.find((collection) => collection.id === id) ?? refuse('There is no such collection.');

function find({ client }: Context, id: string, flag: string): Registered {
  const registered = registeredOf(client).get(id);
  return registered?.flag === flag ? registered : refuse('This request is not known.');
}

/** The end of the bill number decides what sponsor and payer do. A repetition gets the first answer. */
function askSponsor(context: Context, registered: Registered, amount: Paise): UpiServiceReply {
  const { collection } = registered;
  if (amount !== collection.amount) refuse('The amount differs from the one that was registered.');
  if (!registered.answer) {
    const outcome = outcomeOf(collection.billNumber);
    if (outcome === 'stopsEarly') {
      collection.state = 'failed';
      registered.answer = {
        accepted: false,
        message: 'The sponsor bank has refused this collection',
        status: 'FAILURE',
      };
    } else {
      const payer = collection.payer ?? regularPayers[0]!;
      if (outcome !== 'pending')
        collection.answer = { at: addMinutes(context.now(), 1), pays: outcome !== 'refused', payer };
      registered.answer = { accepted: true, message: 'Request sent to the payer', status: '' };
    }
  }
  const { accepted, message } = registered.answer;
  return { merchantTranId: collection.id, success: String(accepted), response: accepted ? '92' : '5', message };
}
