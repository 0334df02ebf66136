// The bank's own records of bills: saved consumers, payments and complaints. All three services share them.
import type { BbpsAccountLinkRecord, BbpsLinkedRows, BbpsLinkedTranRow } from '#contract';
import type { Context } from '../../core/context.ts';
import { readDate, timeText } from '../../core/dates.ts';
import { optionalText, textOf } from '../../core/fields.ts';
import { toRupees } from '../../core/money.ts';
import { approved, done, type OperationTable, type Received, rows } from '../../core/operations.ts';
import { decline, malformed, refuse } from '../../core/refusals.ts';
import { type Book, bookOf, isWithin, NO_CONSUMER, type Payment, STATUS } from './book.ts';
import { categoryOf, consumerOf, isSame } from './catalogue.ts';

/**
 * The handlers share one book for the customer's bills. Request records, links, payments and
 * complaints are read from it and written back to it, while debits are looked up at the bank
 * through debitOf.
 */
export function records(operations: OperationTable): void {
  // Flag picks the list and decides how Data is read: as a biller id for 'C', a consumer number
  // for 'T' and a category number for 'B'. An empty list is answered with code 1 instead of empty
  // data.
  operations.on('/api/axisbbps/GETBBPSTRAN', (request, context) => {
    const data = savedList(
      bookOf(context),
      Number(textOf(request, 'Bbps_Set_Mst_Id')),
      textOf(request, 'Flag'),
      textOf(request, 'Data'),
    );
    return data.length ? { ...done, data } : { code: 1, msg: 'Record not Found.' };
  });
  operations.on('/api/axisbbps/BBPSACLINK', link);
  operations.on('/api/yesbankbbps/BBPSACLINK', link);

  operations.on('/api/axisbbps/GetBBPSTRANREQ', (request, context) => {
    // The three values are read and dropped; the request record keeps nothing but its id.
    for (const field of ['Biller_Id', 'Tran_Flag', 'Input_Object'] as const) textOf(request, field);
    const book = bookOf(context);
    const id = book.nextId();
    // The id is stored as text because later calls send it as text, and a Set would not match the
    // number 7 with '7'.
    book.requestRecords.add(String(id));
    return { ...done, Po_Bbps_Tran_Req_Id: id };
  });

  // This changes nothing; it only confirms that GetBBPSTRANREQ gave out the id.
  operations.on('/api/axisbbps/GetBBPSTRANUPD', (request, context) =>
    bookOf(context).requestRecords.has(textOf(request, 'Bbps_Tran_Req_Id')) ? done : refuse('There is no such record.'),
  );

  operations.on('/api/quandimore/BbpsTransaction', (request, context) => {
    const book = bookOf(context);
    // The request record is checked before the debit, so an unknown record is reported first even
    // if the debit is unknown too.
    if (!book.requestRecords.has(textOf(request, 'Bbps_Tran_Req_Id'))) refuse('There is no such record.');
    if (debitOf(context, textOf(request, 'Rrn_Number')).outcome === 'recordsFail')
      refuse('The payment could not be recorded.');
    return { ...done, Po_Bbps_Tran_Id: book.nextId() };
  });

  operations.on('/api/quandimore/TranReqResponse', (request, context) => {
    // An unknown reference already ends in debitOf. A debit that is known but in any state other
    // than 'paid' is declined with code 12.
    if (debitOf(context, textOf(request, 'RRN_Number')).state !== 'paid') decline('This debit has paid no bill.', '12');
    return rows([approved('The debit has been confirmed.')]);
  });

  operations.on('/api/quandimore/BBPS_TRAN_PROCESS', (request, context) => {
    // The debit is not used further; the call is there to refuse a reference the bank does not
    // know.
    debitOf(context, textOf(request, 'RRN_Number'));
    textOf(request, 'CBS_TranID');
    return done;
  });

  operations.on('/api/quandimore/BbpsComplentDetails', (request, context) => {
    const book = bookOf(context);
    // Both values can change later, so they are read before it is clear whether the complaint is
    // new or known.
    const [COMPLENT_ID, COMPLENT_STATUS] = [
      optionalText(request, 'Complent_ID'),
      optionalText(request, 'Complent_Status'),
    ];
    const known = optionalText(request, 'Bbps_Comp_Det_Id');
    if (known) {
      const entry =
        book.register.find(({ row }) => String(row.BBPS_COMP_DET_ID) === known) ??
        refuse('There is no such complaint.');
      // Only the id and the status are overwritten; description, type, biller and transaction stay
      // as first recorded.
      Object.assign(entry.row, { COMPLENT_ID, COMPLENT_STATUS });
      return done;
    }
    const row = {
      BBPS_COMP_DET_ID: book.nextId(),
      COMPLENT_ID,
      COMPLENT_STATUS,
      COMPLENT_DESC: textOf(request, 'Complent_Desc'),
      TYPE_OF_COMPLENT: textOf(request, 'Type_Of_Complent'),
      BILLER_ID: optionalText(request, 'Biller_Id'),
      TRANSACTION_ID: optionalText(request, 'Transaction_Id'),
    };
    // New complaints go to the front, so the list of complaints comes newest first without
    // sorting.
    book.register.unshift({ at: context.now(), row });
    return done;
  });

  operations.on('/api/quandimore/Get_BBPS_Complaint_Data', (request, context) => {
    const [from, upto] = [readDate(request.FromDate), readDate(request.UpToDate)];
    // Each entry becomes a list of one row or of none, which filters by date and drops the time
    // stamp in one pass.
    return rows(bookOf(context).register.flatMap(({ at, row }) => (isWithin(at, from, upto) ? [row] : [])));
  });
}

/**
 * Since an unknown reference ends the request here, callers can read the debit's state and outcome
 * without a check of their own.
 */
const debitOf = (context: Context, reference: string) =>
  context.bank.forwarded.find(context, reference) ?? refuse('The bank does not know this debit.');

function savedList(book: Book, set: number, flag: string, key: string): BbpsLinkedRows[keyof BbpsLinkedRows][] {
  // A set id that is no number becomes NaN, which equals nothing, so no link and no payment is
  // found for it.
  const links = book.links.filter((link) => link.set === set);
  if (flag === 'C') return links.filter(({ biller }) => biller.id === key).map(({ row }) => row);
  if (flag === 'T')
    return book.payments
      .filter((payment) => payment.set === set && payment.number === key)
      .map((payment) => paymentRow(book, payment));
  if (flag !== 'B') return malformed('Flag names no list.');
  const billers = links
    .filter(({ biller }) => biller.category === categoryOf(Number(key)))
    .map(
      ({ biller, adhocFlag }) =>
        [biller.id, { BILLER_ID: biller.id, BILLER_NAME: biller.name, ADHOC_FLAG: adhocFlag }] as const,
    );
  // A biller appears once however many of its consumers are saved. With two consumers of one
  // biller, the Map keeps the place of the first and the values, such as ADHOC_FLAG, of the last.
  return [...new Map(billers).values()];
}

/**
 * The link name is not part of the payment but is looked up at each reading. A renamed consumer
 * therefore shows the new name on old payments, and one no longer saved shows null.
 */
const paymentRow = (book: Book, payment: Payment): BbpsLinkedTranRow => ({
  BILLER_NAME: payment.biller.name,
  BILLER_ID: payment.biller.id,
  CONSUMER_NUMBER: payment.number,
  AC_LINK_NAME: book.links.find((link) => link.set === payment.set && isSame(link, payment))?.row.AC_LINK_NAME ?? null,
  TRANDATE: payment.at.toISOString(),
  TRANTIME: timeText(payment.at),
  TRAN_FLAG: payment.flag,
  TRAN_STATUS: STATUS[payment.flag],
  TRAN_REF_NUMBER: payment.reference,
  RRN_NUMBER: payment.rrn,
  BILLER_REF_NUMBER: payment.reference,
  BILL_AMOUNT: toRupees(payment.amount),
});

/** A consumer who is saved again keeps his id and gets the new values. */
function link(request: Received<BbpsAccountLinkRecord>, context: Context) {
  const book = bookOf(context);
  const set = Number(textOf(request, 'Bbps_Set_Mst_Id'));
  const consumer = consumerOf(textOf(request, 'Biller_Id'), textOf(request, 'Consumer_Number')) ?? refuse(NO_CONSUMER);
  // For a consumer not yet saved the index is -1; links[-1] is undefined, so id is undefined as
  // well and a new one is drawn below.
  const at = book.links.findIndex((saved) => saved.set === set && isSame(saved, consumer));
  const id = book.links[at]?.row.BBPS_AC_LINK_ID;
  if (request.OpFlag === 'D') {
    // The entry is found by set and consumer, and the id sent must then be the one it carries.
    if (String(id) !== textOf(request, 'Bbps_Ac_Link_Id')) refuse('This consumer is not saved.');
    book.links.splice(at, 1);
    return done;
  }
  const saved = (field: keyof BbpsAccountLinkRecord) => optionalText(request, field) || null;
  // The row is built anew rather than merged, so an optional field missing from a repeated save
  // becomes null and does not keep its old value.
  const row = {
    BBPS_AC_LINK_ID: id ?? book.nextId(),
    CONSUMER_NUMBER: consumer.number,
    INPUT_OBJECT: textOf(request, 'Input_Object'),
    AC_LINK_NAME: saved('Ac_Link_Name'),
    REG_UNIQUE_ID: saved('Reg_unique_id'),
    FETCH_REQUIREMENT: saved('Fetch_Requirement'),
    BILLER_ACCEPTS_ADHOC: saved('Biller_Accepts_Adhoc'),
    PAYMENT_AMT_EXACT: saved('Payment_Amt_Exact'),
    SUPPORT_BILL_VALIDATION: saved('Support_Bill_Validation'),
  };
  // A known consumer is replaced in place. A new one is written at the index equal to the length,
  // which appends it: with three links it lands at index 3.
  book.links[at < 0 ? book.links.length : at] = { ...consumer, set, adhocFlag: textOf(request, 'Adhoc_Flag'), row };
  return { ...done, Pio_Bbps_Ac_Link_Id: row.BBPS_AC_LINK_ID };
}
