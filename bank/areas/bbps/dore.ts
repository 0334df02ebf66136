// The sponsor bank Dore. It registers a consumer before it shows or takes his bill, and answers in `message`.
import type { DoreComplaintMethods, DoreMethods, DoreReply, Listed } from '#contract';
import type { Context } from '../../core/context.ts';
import { isoDay, readDate } from '../../core/dates.ts';
import { amountOf, optionalText, textOf } from '../../core/fields.ts';
import { balanceText } from '../../core/money.ts';
import type { OperationTable } from '../../core/operations.ts';
import { outcomeOf } from '../../core/outcomes.ts';
import { AGENT_ID, bookOf, NO_BILL, NO_CONSUMER, payBill, STATUS } from './book.ts';
import { billerOf, billersIn, consumerOf, isSame, subBillersOf } from './catalogue.ts';
import { DORE, doreForm, doreRow, YES, yesRow } from './forms.ts';
import { byMethod, type Method, type MethodRequest } from './methods.ts';

const answer = <Row>(context: Context, data: Listed<Row>): DoreReply<Row> => ({
  code: 1,
  msg: 'SUCCESS',
  message: 'Success',
  data,
  Bbps_Req_Det_Id: bookOf(context).nextId(),
});
const refused = (context: Context, reason: string): DoreReply<never> => ({
  code: 1,
  msg: reason,
  message: reason,
  Bbps_Req_Det_Id: bookOf(context).nextId(),
});

const NOT_REGISTERED = 'This consumer is not registered.';

/** A registration is pending at the first enquiry. */
const statusOf = ({ number, enquiries }: { number: string; enquiries: number }) => {
  const outcome = outcomeOf(number);
  return enquiries < 2 || outcome === 'pending' ? '507' : outcome === 'stopsEarly' ? '502' : 2;
};

function registered(context: Context, uniqueNumber: string) {
  const registration = bookOf(context).registrations.get(uniqueNumber);
  return registration && statusOf(registration) === 2 ? registration : undefined;
}

const methods: { [M in keyof DoreMethods]: Method<DoreReply<DoreMethods[M]>> } = {
  getbillernm: (request, context) => answer(context, billersIn(textOf(request, 'VARCHAR_1')).map(doreRow)),

  getbillerlocation: (request, context) =>
    billerOf(textOf(request, 'VARCHAR_2'))
      ? answer(context, { locationId: 'MH' })
      : refused(context, 'There is no such biller.'),

  getregistrationform(request, context) {
    const biller = billerOf(textOf(request, 'VARCHAR_2'));
    return biller && request['VARCHAR_3'] === 'MH'
      ? answer(context, doreForm(biller))
      : refused(context, 'There is no such biller.');
  },

  biller(request, context) {
    const book = bookOf(context);
    const consumer = consumerOf(textOf(request, 'VARCHAR_1'), optionalText(request, 'VARCHAR_10'));
    if (!consumer) return refused(context, NO_CONSUMER);
    book.registrations.set(textOf(request, 'VARCHAR_4'), { ...consumer, enquiries: 0 });
    return answer(context, { extRefNum: `REG${book.nextId()}` });
  },

  billerregenquiry(request, context) {
    const registration = bookOf(context).registrations.get(textOf(request, 'VARCHAR_1'));
    if (!registration) return refused(context, NOT_REGISTERED);
    registration.enquiries++;
    return answer(context, [
      {
        status: statusOf(registration),
        billerCode: registration.biller.id,
        billerName: registration.biller.name,
        rsrvdStr3: null,
      },
    ]);
  },

  billdueenquiry(request, context) {
    const consumer = registered(context, textOf(request, 'VARCHAR_2'));
    if (consumer?.biller.id !== textOf(request, 'VARCHAR_1')) return refused(context, NOT_REGISTERED);
    const bill = bookOf(context).billDue(consumer, context.now());
    if (!bill) return refused(context, NO_BILL);
    const { terms } = bill;
    const tags = (values: Record<string, string>) => ({
      tag: Object.entries(values).map(([name, value]) => ({ name, value })),
    });
    return answer(context, [
      {
        nm: consumer.biller.name,
        corpCode: consumer.biller.id,
        invoiceNo: bill.number,
        validFrom: bill.date.toISOString(),
        expiryDate: bill.due.toISOString(),
        billPeriod: 'MONTHLY',
        custName: terms ? context.customer.name : 'NA',
        atm: balanceText(bill.amount),
        bankRef: `BR${bill.number}`,
        amount: terms
          ? tags({ 'Late Payment Amount': balanceText(terms.late), 'Early Payment Amount': balanceText(terms.early) })
          : '',
        addnlInfo: terms ? tags({ 'Early Payment Date': isoDay(terms.earlyDate), Tariff: 'Domestic' }) : '',
      },
    ]);
  },

  chargecalc: (request, context) => answer(context, { charge: amountOf(request, 'VARCHAR_3') && '0.00' }),

  billprocessci(request, context) {
    const consumer = consumerOf(textOf(request, 'VARCHAR_2'), textOf(request, 'VARCHAR_15'));
    if (!consumer || !isSame(consumer, registered(context, textOf(request, 'VARCHAR_3'))))
      return refused(context, NOT_REGISTERED);
    textOf(request, 'VARCHAR_12'); // the account in which the sponsor collects
    const payment = payBill(context, DORE, consumer, amountOf(request, 'VARCHAR_8'));
    if (typeof payment === 'string') return answer(context, { errorId: 'ERR001', errorDesc: payment });
    return answer(context, {
      errorId: 'ERR999',
      errorDesc: 'Payment accepted',
      string1: null,
      string2: payment.reference,
    });
  },

  /** On this path it is a search: no complaint comes of it. */
  ctsreq(request, context) {
    const book = bookOf(context);
    const found =
      optionalText(request, 'VARCHAR_9') === context.client.loginId
        ? book.paymentsBetween(readDate(request['VARCHAR_7']), readDate(request['VARCHAR_8']))
        : book.payments.filter(({ reference }) => reference === optionalText(request, 'VARCHAR_6'));
    if (!found.length) return refused(context, 'No payment was found.');
    const extRefNum = `CTS${book.nextId()}`;
    book.searches.set(extRefNum, found);
    return answer(context, { extRefNum });
  },

  ctsenquiry(request, context) {
    const found = bookOf(context).searches.get(textOf(request, 'VARCHAR_4'));
    if (!found) return refused(context, 'There is no such search.');
    const rows = found.map(({ amount, biller, at, reference, flag }) => ({
      agentID: AGENT_ID,
      amount: String(amount),
      billerID: biller.id,
      txnDate: at.toISOString(),
      txnRefID: reference,
      txnStatus: STATUS[flag],
    }));
    return answer(context, rows);
  },
};

const complaints: { [M in keyof DoreComplaintMethods]: Method<DoreReply<DoreComplaintMethods[M]>> } = {
  ctsreq(request, context) {
    const book = bookOf(context);
    if (textOf(request, 'VARCHAR_4') === '401' && !book.payment(textOf(request, 'VARCHAR_6')))
      return refused(context, 'No payment has this reference.');
    return answer(context, {
      extRefNum: book.raiseComplaint(context.now()),
      response: 'Your complaint has been received.',
    });
  },

  ctsenquiry(request, context) {
    const id = textOf(request, 'VARCHAR_4');
    const responseReason = bookOf(context).complaintStatus(id, context.now());
    if (!responseReason) return refused(context, 'There is no such complaint.');
    return answer(context, {
      seqID: id,
      responseReason,
      timeStamp: context.now().toISOString(),
      refID: textOf(request, 'VARCHAR_3'),
    });
  },
};

export function dore(operations: OperationTable): void {
  operations.on('/api/axisbbps/GetBBPSRequest', byMethod('Method_Name', methods));
  operations.on('/api/axisbbps/GETBBPS', byMethod('Method_Name', complaints));

  operations.on('/api/quandimore/GETBBPS ', (request) => {
    const billers = subBillersOf(textOf(request as MethodRequest, 'VARCHAR_1'));
    const data = Number(request.Bbps_Set_Mst_Id) === YES ? billers.map(yesRow) : billers.map(doreRow);
    return {
      code: 1,
      msg: 'SUCCESS',
      data,
      errorMessages: data.length ? [] : [{ errorDtl: 'This biller has no sub-billers.' }],
    };
  });
}
