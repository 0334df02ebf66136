import type { RechargeStepReply, RechargeStepRequest } from '#contract';
import type { Context } from '../../core/context.ts';
import { amountOf, lookUp, optionalText, textOf } from '../../core/fields.ts';
import { type Paise, readAmount } from '../../core/money.ts';
import type { OperationTable, Received } from '../../core/operations.ts';
import { done } from '../../core/operations.ts';
import { outcomeOf, payProvider } from '../../core/outcomes.ts';
import { malformed, refuse } from '../../core/refusals.ts';
import { perClient } from '../../core/state.ts';
import { operatorByDigit, operators, plansOf, urlsOf } from './operators.ts';

const categories = [
  { PRE_CAT_MST_ID: 1, PRE_CAT_NAME: 'Prepaid Mobile', PRE_CAT_CODE: 'MOB' },
  { PRE_CAT_MST_ID: 2, PRE_CAT_NAME: 'Prepaid DTH', PRE_CAT_CODE: 'DTH' },
];
const rechargeOf = (number: string): string => `the recharge of ${number}`;
const accepted = { ...done, ERROR: '0', RESULT: 0 };

interface UpiPayment {
  number: string;
  amount: Paise;
  reported?: 'paid' | 'unpaid';
  /** Lets a recharge go on that has overtaken the report. */
  wake?: () => void;
}

const stateOf = perClient(() => ({
  /** The validations that no payment has used yet. */
  validated: new Set<string>(),
  records: [] as string[],
  upiPayments: [] as UpiPayment[],
}));

export function recharge(operations: OperationTable): void {
  operations.on('/api/cyberplat/GetMobOperatorFromService', (request) => {
    const operator = lookUp(operatorByDigit, textOf(request, 'MobileNo').charAt(0));
    return operator === undefined ? { ...done, status: 'error' } : { ...done, status: 'success', operator };
  });

  operations.on('/api/cyberplat/getPostData', (request, { client }) => {
    const method = textOf(request, 'Method_Name');
    switch (method) {
      case 'GETCAT':
        return { ...done, data: categories };
      case 'GETSET':
        return {
          ...done,
          cursor2: operators.map(({ id, name }) => ({ PRE_OPERATOR_MST_ID: id, PRE_OPERATOR_NAME: name })),
        };
      case 'GETOPURL': {
        const operator = operators.find(({ id }) => String(id) === textOf(request, 'Pre_Operator_Mst_Id'));
        if (!operator?.circles.length) return { ...done, cursor1: [] };
        return {
          ...done,
          cursor1: [urlsOf(operator)],
          cursor2: operator.circles.map((CIRCLE_NAME) => ({ CIRCLE_NAME })),
        };
      }
      case 'PRETRN':
        if (outcomeOf(textOf(request, 'Consumer_Number')) === 'recordsFail')
          refuse('The recharge could not be recorded.');
        stateOf(client).records.push(textOf(request, 'Request_String'));
        return accepted;
      default:
        return malformed(`There is no method ${method}.`);
    }
  });

  operations.on('/api/cyberplat/GetCyberPlatRequest', (request, context) => {
    const method = textOf(request, 'Method_Name');
    if (method === 'Validation') return validate(request, context);
    if (method === 'Payment') return pay(request, context);
    if (method !== 'getPlanList') malformed(`There is no method ${method}.`);
    const circle = textOf(request, 'circle');
    const operator = operators.find(({ name }) => name === textOf(request, 'operator'));
    return { ...done, data: operator?.circles.includes(circle) ? plansOf(operator, circle) : [] };
  });

  operations.on('/api/cyberplat/StatusCheck', (request) => {
    textOf(request, 'SessionNo');
    return accepted;
  });

  operations.on('/api/axisbbps/GetPGMerchant', (request) => {
    if (request.Pg_Keyword !== 'CYBERPLAT') refuse('There is no such merchant.');
    return {
      ...done,
      data: [{ MARCHENT_MST_ID: 12, USER_CODE: 'RECHARGE', USER_PWD: 'stand-in-2', PG_KEYWORD: 'CYBERPLAT' }],
    };
  });

  operations.on('/api/quandimore/tranUpireq', (request, { client }) => {
    const payment = { number: textOf(request, 'Consumer_Number'), amount: amountOf(request, 'Bill_Amount') };
    return { ...done, po_Upi_Pay_Gate_Req_Id: stateOf(client).upiPayments.push(payment) };
  });

  operations.on('/api/quandimore/tranUpiResponse', (request, context) => {
    const { bank, client } = context;
    const id = Number(textOf(request, 'Upi_Pay_Gate_Req_Id'));
    const payment = stateOf(client).upiPayments[id - 1] ?? refuse('There is no such UPI payment.');
    if (payment.reported) return done;
    const paid = optionalText(request, 'Response_Status_Desc') === 'success' && request.Response_Status === '00';
    payment.reported = paid ? 'paid' : 'unpaid';
    // We have only the phone's word for this payment. So its money can buy this recharge, and is never returned to an account.
    if (paid)
      bank.forwarded.open(context, {
        from: bank.ledger.own.clearing,
        amount: payment.amount,
        narration: 'Recharge by UPI',
        reference: `UPI${client.id}-${id}`,
        registeredFor: rechargeOf(payment.number),
      });
    payment.wake?.();
    return done;
  });
}

/** What a validation and its payment must have in common. The operator is known by the address. */
function stepOf(request: Received<RechargeStepRequest>, url: 'VERIFICATION_URL' | 'PAYMENT_URL') {
  for (const field of ['SDCode', 'APCode', 'OPCode'] as const) textOf(request, field);
  const operator = operators.find((one) => urlsOf(one)[url] === request.url) ?? refuse('Unknown operator.');
  const [number, amount] = [textOf(request, 'mobno'), amountOf(request, 'amount')];
  return { operator, number, amount, key: [textOf(request, 'SessionNo'), operator.id, number, amount].join() };
}

function validate(request: Received<RechargeStepRequest>, { client }: Context): RechargeStepReply {
  const { operator, number, amount, key } = stepOf(request, 'VERIFICATION_URL');
  if (!plansOf(operator, '').some((plan) => readAmount(plan.Cost_of_Pack_Rs) === amount))
    refuse('No plan has this price.');
  if (outcomeOf(number) === 'stopsEarly')
    return { code: 1, msg: 'The operator does not know this number.', ERROR: 21, RESULT: 1 };
  stateOf(client).validated.add(key);
  return accepted;
}

async function pay(request: Received<RechargeStepRequest>, context: Context): Promise<RechargeStepReply> {
  const { number, amount, key } = stepOf(request, 'PAYMENT_URL');
  const { validated, upiPayments, records } = stateOf(context.client);
  if (!validated.delete(key)) refuse('This recharge has not been validated.');

  const openItem = () => context.bank.forwarded.latestOpen(context, amount, rechargeOf(number));
  const unreported = upiPayments.findLast((upi) => !upi.reported && upi.number === number && upi.amount === amount);
  if (unreported && !openItem())
    await new Promise<void>((wake) => setTimeout((unreported.wake = wake), 10_000).unref());

  const item = openItem() ?? refuse('No money has been received for this recharge.');
  if (!payProvider(context, item, outcomeOf(number))) return { ...done, ERROR: 23, RESULT: 1 };
  return { ...accepted, PRE_REQ_DET_ID: 5001 + records.length };
}
