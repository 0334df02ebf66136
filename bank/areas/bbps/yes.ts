// The sponsor bank YES. Its replies say "SUCCESS" whatever has happened; the outcome stands in `response`.
import type { YesMethod, YesMethodReply } from '#contract';
import { dateText, isoDay, readDate } from '../../core/dates.ts';
import { amountOf, optionalText, textOf } from '../../core/fields.ts';
import { toRupees } from '../../core/money.ts';
import { done, type OperationTable, rows } from '../../core/operations.ts';
import { outcomeOf } from '../../core/outcomes.ts';
import { bookOf, NO_BILL, NO_CONSUMER, payBill, STATUS } from './book.ts';
import { billerOf, billersIn, consumerOf, hasBills, isSame, MINIMUM } from './catalogue.ts';
import { sentForm, YES, yesForm, yesRow } from './forms.ts';
import { byMethod, type Method, type MethodRequest } from './methods.ts';

/**
 * Fetch and Complain_register refuse with this shape. The fields of done stay in it, so a client
 * has to look at status and response to see the failure.
 */
const refused = (errorDtl: string) => ({
  ...done,
  status: 'FAILURE',
  respCode: 0,
  response: { errorList: [{ errorDtl }] },
});

/**
 * An unknown consumer comes back empty instead of ending the request, so Fetch and Pay can each
 * answer in their own form.
 */
const consumerIn = (request: MethodRequest) =>
  consumerOf(textOf(request, 'billerId'), optionalText(request, 'Paramvalue1'));

/** This biller calls a paid bill "N000". */
const OTHER_CODE = 'Deccan Grid';

/**
 * The mapped type demands an entry for every YesMethod and ties each one to its own reply type, so
 * a method added to the contract fails to compile until it is handled here.
 */
const methods: { [M in YesMethod]: Method<YesMethodReply<M>> } = {
  billerList: (request) => ({ ...done, data: billersIn(textOf(request, 'reqval')).map(yesRow) }),

  billerParams(request) {
    const biller = billerOf(textOf(request, 'reqval'));
    return biller
      ? { ...done, data: [{ customerParams: sentForm(biller, yesForm(biller)) }] }
      : { code: 1, msg: 'FAILED', message: 'There is no such biller.' };
  },

  Fetch(request, context) {
    const book = bookOf(context);
    const consumer = consumerIn(request);
    textOf(request, 'mobileNo');
    // A consumer number whose outcome is 'stopsEarly' gets the same answer as an unknown consumer,
    // before any bill is looked up.
    if (!consumer || outcomeOf(consumer.number) === 'stopsEarly') return refused(NO_CONSUMER);
    const bill = book.billDue(consumer, context.now());
    if (!bill) return refused(NO_BILL);
    const { terms } = bill;
    const toll = consumer.biller.kind === 'toll';
    // Turns an object into the list of names and texts that the reply uses: { Tariff: 'Domestic' }
    // becomes [{ name: 'Tariff', value: 'Domestic' }]. Numbers become text too.
    const tags = (values: Record<string, string | number>) =>
      Object.entries(values).map(([name, value]) => ({ name, value: String(value) }));
    // A toll consumer has no billing period and gets a fixed due date. Additional entries appear
    // only where they apply, because spreading false or undefined adds nothing; without terms,
    // billTags is null. The refId is what Pay later looks up in the book.
    return {
      ...done,
      status: 'SUCCESS',
      Bbps_Req_Det_Id: book.nextId(),
      response: {
        refId: book.referenceFor(consumer),
        billDetails: tags({ [consumer.biller.parameters[0]!.name]: consumer.number }),
        billerResponse: {
          customerName: context.customer.name,
          billDate: isoDay(bill.date),
          billNumber: bill.number,
          billPeriod: toll ? null : 'MONTHLY',
          custConvFee: '',
          dueDate: toll ? '1900-01-01' : isoDay(bill.due),
          amount: toRupees(bill.amount),
          billTags: terms ? tags({ 'Early Payment Amount': terms.early, 'Late Payment Amount': terms.late }) : null,
        },
        additionalInfo: tags({
          ...(terms && { 'Early Payment Date': isoDay(terms.earlyDate) }),
          ...(toll && { 'Minimum Amount for top-up': toRupees(MINIMUM) }),
          ...(consumer.biller.kind === 'above' && { Tariff: 'Domestic' }),
        }),
      },
    };
  },

  Pay(request, context) {
    const book = bookOf(context);
    const consumer = consumerIn(request);
    const refId = optionalText(request, 'refId');
    // The id is drawn before any check, so a rejected payment carries one as well.
    const Bbps_Req_Det_Id = book.nextId();
    const rejected = (reason: string) => ({
      ...done,
      Bbps_Req_Det_Id,
      respCode: 0,
      response: {
        responseCode: '200',
        responseReason: 'Failure',
        complianceReason: reason,
        errorList: [{ errorDtl: reason }],
      },
    });
    if (!consumer) return rejected(NO_CONSUMER);
    // The reference is checked if one was sent or if the biller has bills. Only a payment without
    // a reference to a biller without bills skips this.
    if ((refId || hasBills(consumer.biller)) && !isSame(consumer, book.references.get(refId)))
      return rejected('The reference belongs to another consumer.');
    const payment = payBill(context, YES, consumer, amountOf(request, 'amount'));
    // payBill returns either the payment or, as plain text, the reason why there is none.
    if (typeof payment === 'string') return rejected(payment);
    // Flag 'H' is tested first, so a waiting payment to Deccan Grid still gets '009'. Note the
    // types: respCode is a number in the first two cases and the text '1' in the last.
    const [respCode, responseCode, responseReason] =
      payment.flag === 'H'
        ? [1, '009', 'Awaited from the biller']
        : consumer.biller.name === OTHER_CODE
          ? [0, 'N000', 'Successful']
          : ['1', '000', 'Successful'];
    // Here respCode and response stand inside data, whereas a rejected payment has them at the top
    // level.
    return {
      ...done,
      Bbps_Req_Det_Id,
      data: { respCode, response: { txnReferenceId: payment.reference, responseCode, responseReason } },
    };
  },

  Complain_register(request, context) {
    const book = bookOf(context);
    // A complaint needs a payment in the book, so this check comes before raiseComplaint draws an
    // id.
    if (!book.payment(textOf(request, 'txnReferenceId'))) return refused('No payment has this reference.');
    return {
      ...done,
      respCode: '1',
      response: {
        txnStatusComplainResp: { complaintId: book.raiseComplaint(context.now()), complaintStatus: 'ASSIGNED' },
      },
    };
  },

  TxnStatusCheck(request, context) {
    const payment = bookOf(context).payment(optionalText(request, 'txnReferenceId'));
    // An unknown reference is no failure here: the reply is then done alone, without a response.
    return payment
      ? { ...done, response: { complianceReason: `The payment's status is ${STATUS[payment.flag]}.` } }
      : done;
  },
};

export function yes(operations: OperationTable): void {
  operations.on('/api/yesbankbbps/GetBBPSRequest', byMethod('Method', methods));

  // The request names a fixed bank, so it is answered for whoever is logged in.
  operations.on('/api/yesbankbbps/BBPSTransHistory', (request, context) => {
    // The range covers payments of every set in the book; the filter below leaves those made
    // through YES, the set that Pay hands to payBill.
    const payments = bookOf(context).paymentsBetween(readDate(request.From_Date), readDate(request.To_Date));
    return rows(
      payments
        .filter(({ set }) => set === YES)
        .map(({ biller, amount, at, flag }) => ({
          BILLER_NAME: biller.name,
          CATEGORY_NAME: biller.category,
          BILL_AMOUNT: toRupees(amount),
          TRANDATE: dateText(at),
          STATUS: STATUS[flag],
        })),
    );
  });
}
