import { amountOf, textOf } from '../../core/fields.ts';
import { expectPayment, newGatewayReference, ownPayment } from '../../core/gateway.ts';
import type { OperationTable } from '../../core/operations.ts';
import { outcomeOf } from '../../core/outcomes.ts';
import { malformed, refuse } from '../../core/refusals.ts';

export function gateway(operations: OperationTable): void {
  operations.on('/api/quandimore/ReferenceNo', (request, context) => {
    if (request.opKeyword !== 'GETREFNO') malformed('opKeyword is unknown.');
    return { code: 1, msg: 'Success', result: newGatewayReference(context) };
  });

  operations.on('/api/axisbbps/EncryptRequest', (request, context) => {
    for (const field of ['ENCRYPTEDKEY', 'MERCHANT_ID', 'USER_LOGIN_CODE', 'USER_LOGIN_PASSWORD'] as const)
      textOf(request, field);
    const reference = textOf(request, 'REQ_CLIENT_TRAN_REF_NO');
    const payee = textOf(request, 'ORDER_DETAILS').split('~').slice(1).reverse().join(' ');
    expectPayment(context, reference, { payee, amount: amountOf(request, 'TRANSACTION_AMOUNT') });
    return { code: 1, msg: 'SUCCESS', eURL: `request=${reference}` };
  });

  operations.on('/api/axisbbps/checkPGResponce', (request, context) => {
    const { state, order } = ownPayment(context, textOf(request, 'Reference_No'));
    // Some gateways note a payment only when the customer has sent their card page.
    if (state === 'open' && order && outcomeOf(order.payee) === 'noBill') refuse('No Record Found');
    return { code: 1, msg: 'Success', data: [{ RESPONSE_CODE: state === 'paid' ? '00' : '01' }] };
  });
}
