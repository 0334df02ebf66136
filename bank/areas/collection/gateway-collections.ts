import { collectionsOf } from '../../core/collections.ts';
import type { Context } from '../../core/context.ts';
import { amountOf, optionalText, textOf } from '../../core/fields.ts';
import { expectPayment, ownPayment } from '../../core/gateway.ts';
import { chargesOn } from '../../core/merchants.ts';
import type { OperationTable } from '../../core/operations.ts';
import { refuse } from '../../core/refusals.ts';

const keyOf = ({ client }: Context): string => `stand-in-key-${client.id}`;
const encrypted = (text: string): string => Buffer.from(text).toString('base64url');
const plainRequest = (reference: string, paise: number): string => `reference=${reference}&paise=${paise}`;

/** A merchant collects on the card gateway's pages. */
export function gatewayCollections(operations: OperationTable): void {
  operations.on('/api/quandimore/PaymentSettings', (_request, context) => {
    const { client, origin } = context;
    const settings = {
      ENCRY_KEY: keyOf(context),
      MERCHANT_ID: 100_200,
      SUB_MERCHANT_ID: client.id,
      RETURN_URL: `${origin}/gateway/CallBackResponse`,
    };
    return { code: 1, msg: 'Success', cursor1: client.merchant ? [settings] : [] };
  });

  operations.on('/api/quandimore/RequestResponse', (request, context) => {
    if (request.ENCRYPTEDKEY !== keyOf(context)) refuse('The payment gateway is not set up for you.');
    const { reference } = ownPayment(context, textOf(request, 'REFERENCE_NO'));
    const oURl = plainRequest(reference, amountOf(request, 'TRANSACTION_AMOUNT'));
    return { code: 1, msg: 'Success', d: JSON.stringify({ oURl, Encryurl: encrypted(oURl) }) };
  });

  operations.on('/api/quandimore/SaveRequest', (request, context) => {
    const [reference, amount] = [textOf(request, 'reference_no'), amountOf(request, 'tran_amount')];
    if (request.after_encry !== encrypted(plainRequest(reference, amount)))
      refuse('This is not the request that was encrypted.');
    if (ownPayment(context, reference).order) refuse('This request has been saved already.');
    const book = collectionsOf(context);
    const collection = book.add({
      channel: 'P',
      address: '',
      payer: { vpa: '', name: optionalText(request, 'customer_name') || null },
      billNumber: optionalText(request, 'bill_number'),
      amount,
      at: context.now(),
      ...chargesOn(amount),
    });
    expectPayment(context, reference, {
      payee: context.customer.name,
      amount,
      callback: true,
      onPaid: () => book.pay(collection),
      onFailed: () => (collection.state = 'failed'),
    });
    return { code: 1, msg: 'Success' };
  });
}
