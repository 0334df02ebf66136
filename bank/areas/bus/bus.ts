import type { TravelPgEncryptRequest } from '#contract';
import { amountOf, lookUp, optionalText, textOf } from '../../core/fields.ts';
import { expectPayment } from '../../core/gateway.ts';
import type { OperationTable, Received } from '../../core/operations.ts';
import { malformed, refuse } from '../../core/refusals.ts';
import { travelHelp } from './lists.ts';
import { search } from './search.ts';
import { tickets } from './tickets.ts';

const methods = { ...search, ...tickets };
/** All that a phone may ask without the token of its device check. */
const OPEN_TO_ALL = ['GetAllSources', 'GetAllDestination'];
/** As in public/settings.json. */
const MERCHANT = { id: '11', loginCode: 'BUSTRAVEL', password: 'stand-in-1' };

export function bus(operations: OperationTable): void {
  operations.onBeforeLogin('/api/redBus/getRedBusData', (request, context) => {
    const name = optionalText(request, 'Method_Name');
    if (context.access === 'first' && !OPEN_TO_ALL.includes(name)) refuse('SE');
    const method = lookUp(methods, name) ?? malformed('There is no such method.');
    return method(request, context);
  });

  operations.onBeforeLogin('/apiMB/redBus/getRedBusHelp', travelHelp);

  operations.on('/api/axisbbps/GetPGMerchantMaster', (request) => {
    if (textOf(request, 'marchent_mst_id') !== MERCHANT.id) refuse('There is no such merchant.');
    return { code: 1, msg: 'SUCCESS', data: [{ MARCHENT_MST_ID: Number(MERCHANT.id) }] };
  });

  operations.on('/api/axisbbps/pgEncrypt', (request, context) => {
    const order: Received<TravelPgEncryptRequest['incrdata']> = request.incrdata ?? malformed('incrdata is missing.');
    if (order.USER_LOGIN_CODE !== MERCHANT.loginCode || order.USER_LOGIN_PASSWORD !== MERCHANT.password)
      refuse('The gateway does not know this merchant.');
    const reference = textOf(order, 'REQ_CLIENT_TRAN_REF_NO');
    expectPayment(context, reference, { payee: 'Bus tickets', amount: amountOf(order, 'TRANSACTION_AMOUNT') });
    return { code: 1, msg: 'SUCCESS', data: [MERCHANT.id, reference, textOf(order, 'TRANSACTION_DATE')] };
  });
}
