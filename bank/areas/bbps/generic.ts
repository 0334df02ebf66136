// The generic bill service. A refusal is a reply that says "SUCCESS", with its reason in `errorMessages`.
import { format } from 'date-fns';
import type { BbpsMethod, BbpsMethodReply } from '#contract';
import type { Context } from '../../core/context.ts';
import { isoDay, readDate } from '../../core/dates.ts';
import { lookUp, optionalText, textOf } from '../../core/fields.ts';
import { balanceText, readAmount } from '../../core/money.ts';
import type { OperationTable } from '../../core/operations.ts';
import { done } from '../../core/operations.ts';
import { outcomeOf } from '../../core/outcomes.ts';
import { malformed } from '../../core/refusals.ts';
import { AGENT_ID, bookOf, NO_BILL, NO_CONSUMER, payBill, STATUS } from './book.ts';
import { billerOf, billersIn, billOf, type Consumer, consumerOf, hasBills, isSame, subBillersOf } from './catalogue.ts';
import { GENERIC, genericForm, genericRow, sentForm } from './forms.ts';
import { byMethod, type Method, type MethodRequest } from './methods.ts';

const answer = <Fields>(fields: Fields) => ({ ...done, errorMessages: [], ...fields });
const refused = (errorDtl: string) => ({ ...done, errorMessages: [{ errorDtl }] });
/** A request that the service does not even look at. Its list of errors is empty all the same. */
const invalid = (...ValidationSummary: string[]) => answer({ ValidationSummary, message: 'The request is invalid.' });

const operand = (request: MethodRequest, position: number) => optionalText(request, `VARCHAR_${position}`);
const named = (...names: string[]) => names.map((name) => ({ name }));

const SERVICE_REASONS = {
  Agent: named('Agent not willing to print receipt', 'Agent misbehaved', 'Agent overcharging'),
  Biller: named('Biller available. Unable to transact', 'Incorrect bill details displayed'),
};

const methods: { [M in BbpsMethod]: Method<BbpsMethodReply<M>> } = {
  GetBillerList: (request) => answer({ billers: billersIn(operand(request, 1)).map(genericRow) }),
  GetSubBillerList: (request) => answer({ billers: subBillersOf(operand(request, 1)).map(genericRow) }),

  GetBillerCustomerParameters(request) {
    const biller = billerOf(operand(request, 1));
    return biller
      ? answer({ customParams: sentForm(biller, genericForm(biller)) })
      : refused('There is no such biller.');
  },

  FetchBill(request, context) {
    const book = bookOf(context);
    const consumer = consumerOf(operand(request, 6), operand(request, 12));
    if (!consumer) return refused(NO_CONSUMER);
    const bill = book.billDue(consumer, context.now());
    if (!bill) return refused(NO_BILL);
    const { terms } = bill;
    const amounts = {
      'Bill Amount': bill.amount,
      ...(terms && { 'Early Payment Amount': terms.early, 'Late Payment Amount': terms.late }),
    };
    return answer({
      refId: book.referenceFor(consumer),
      Bbps_Req_Det_Id: book.nextId(),
      billerResponse: {
        billNumber: bill.number,
        billDate: isoDay(bill.date),
        dueDate: isoDay(bill.due),
        billPeriod: 'MONTHLY',
        customerName: context.customer.name,
        tags: Object.entries(amounts).map(([name, amount]) => ({ value: `${name} (Rs.)=${balanceText(amount)}` })),
      },
      additionalInfo: terms ? { tags: [{ name: 'Early Payment Date', value: isoDay(terms.earlyDate) }, { name: 'Tariff', value: 'Domestic' }] } : null, // prettier-ignore
      reason: { approvalRefNum: `AB${book.nextId()}` },
    });
  },

  GetTaxAmount(request) {
    if (!readAmount(operand(request, 1))) return { ...done, errors: [{ errorDtl: 'The amount is not valid.' }] };
    return {
      ...done,
      errors: [],
      ccf: { amount: '0.00', cgst: { value: 0 }, igst: null, sutgst: { value: '0' } },
      couccf: { amount: 0 },
    };
  },

  ValidatePaymentAmount: (request) =>
    readAmount(operand(request, 1))
      ? answer({ isValid: 1 })
      : { ...refused('Enter an amount above zero.'), isValid: 0 },

  ValidateCustomerParameters(request, context) {
    const book = bookOf(context);
    const consumer = consumerOf(operand(request, 3), operand(request, 5));
    if (!consumer || outcomeOf(consumer.number) === 'stopsEarly') return refused(NO_CONSUMER);
    return answer({ refId: book.referenceFor(consumer), Bbps_Req_Det_Id: book.nextId() });
  },

  /** It names no consumer, so the one that was last fetched decides. */
  GenerateTxnReferenceId(_request, context) {
    const book = bookOf(context);
    const stops = outcomeOf([...book.references.values()].at(-1)?.number ?? '') === 'stopsEarly';
    return stops ? { code: 1, msg: 'No reference can be given at present.' } : { ...done, id: book.nextReference() };
  },

  PayBill: (request, context) =>
    pay(request, context, consumerOf(operand(request, 6), operand(request, 22)), { refId: 1, paise: 11, id: 16 }),

  PayBillPayOnly(request, context) {
    const consumer = consumerOf(operand(request, 5), operand(request, 18));
    if (consumer && hasBills(consumer.biller)) return refused('This bill has to be fetched first.');
    return pay(request, context, consumer, { refId: 16, paise: 9, id: 14 });
  },

  GetTxnComplaintDispositions: () => ({
    ...done,
    dispositions: named(
      'Transaction Successful, account not updated',
      'Amount deducted multiple times',
      'Erroneously paid in wrong account',
    ),
  }),
  GetServiceReasons: (request) => ({ ...done, serviceReasons: lookUp(SERVICE_REASONS, operand(request, 1)) ?? [] }),

  RaiseComplaint(request, context) {
    const book = bookOf(context);
    if (!Array.isArray(request['VARCHAR_3'])) malformed('VARCHAR_3 is no list of reasons.');
    if (operand(request, 1) === 'TRANSACTION' && !book.payment(operand(request, 4)))
      return refused('No payment has this reference.');
    return answer({ complaintId: book.raiseComplaint(context.now()), complaintStatus: 'ASSIGNED' });
  },

  GetComplaintStatus(request, context) {
    const complaintId = operand(request, 1);
    const complaintStatus = bookOf(context).complaintStatus(complaintId, context.now());
    return complaintStatus ? answer({ complaintId, complaintStatus }) : refused('There is no such complaint.');
  },

  GetCustomerTransactions(request, context) {
    const book = bookOf(context);
    const sought = textOf(request, 'VARCHAR_1');
    const found =
      sought === context.client.loginId
        ? book.paymentsBetween(readDate(operand(request, 2)), readDate(operand(request, 3)))
        : book.payments.filter(({ reference }) => reference === sought);
    const txnDetails = found.map(({ amount, biller, at, reference, flag }) => ({
      agentId: AGENT_ID,
      amount: String(amount),
      billerId: biller.id,
      txnDate: format(at, 'dd-MM-yyyy'),
      txnReferenceId: reference,
      txnStatus: STATUS[flag],
    }));
    return { ...done, txnDetails };
  },
};

/** `positions` tells where this method has the reference of the fetch or validation, the amount and its own reference. */
function pay(
  request: MethodRequest,
  context: Context,
  consumer: Consumer | undefined,
  positions: Record<'refId' | 'paise' | 'id', number>,
): BbpsMethodReply<'PayBill'> {
  const book = bookOf(context);
  const amount = request[`VARCHAR_${positions.paise}`];
  if (typeof amount !== 'number' || !Number.isSafeInteger(amount)) return malformed('The amount is not in paise.');
  if (!consumer || !isSame(consumer, book.references.get(operand(request, positions.refId))))
    return refused('The reference belongs to another consumer.');
  if (consumer.number.endsWith('99')) return invalid('The consumer number has a wrong check digit.');
  const payment = payBill(context, GENERIC, consumer, amount);
  if (typeof payment === 'string') return refused(payment);
  if (payment.flag === 'H') return { code: 1, msg: 'PENDING', message: 'The biller has not confirmed the payment.' };
  const bill = billOf(consumer, payment.at);
  return answer({
    amount,
    billerId: consumer.biller.id,
    billerName: consumer.biller.name,
    customerName: context.customer.name,
    customerMobile: context.client.loginId,
    transactionRefId: payment.reference,
    transactionDateTime: format(payment.at, 'dd-MM-yyyy HH:mm:ss'),
    paymentMode: 'Internet Banking',
    ...(bill && { billNumber: bill.number, billDate: isoDay(bill.date), dueDate: isoDay(bill.due) }),
    ccf: 0,
    couCcf: '0',
    clientRefId: operand(request, positions.id),
    approvalRefNum: `AB${book.nextId()}`,
    status: 'SUCCESS',
    Bbps_Req_Det_Id: book.nextId(),
  });
}

export function generic(operations: OperationTable): void {
  operations.on('/api/quandimore/GetBBPSRequest', byMethod('Method_Name', methods));
}
