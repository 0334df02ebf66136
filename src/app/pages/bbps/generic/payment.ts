import type {
  BbpsCustomerParam,
  BbpsDebitRequest,
  BbpsId,
  BbpsPaymentReply,
  BbpsPaymentRequest,
  LoginInfoRecord,
} from '#contract';
import { NoReversal, Plan } from '../../../controls/debit/settlement';
import { translated } from '../../../core/format/language';
import type { CallingPage } from '../../../core/server/api.service';
import { BankError, CONTACT } from '../../../core/server/bank-error';
import { isRefused, isSuccess, reasonAmong } from '../../../core/server/replies';
import { REVERSED } from '../shared/bill-entry';
import { Ask } from '../shared/requests';
import { isInvalid, isListed, operands, postMethod, reasonsOf } from './methods';
import { PaymentRecords } from './records';

/** A payment that is ready to go to the biller. With both requests, the one without a fetch counts. */
export interface BbpsTransactionParams {
  PayBill?: BbpsPaymentRequest;
  PayBillPayOnly?: BbpsPaymentRequest;
  /** The bank's debit, when the bill is paid from an account. */
  CBSBillPaymentData?: BbpsDebitRequest;
  Category_ID?: BbpsId;
  input_obj?: readonly BbpsCustomerParam[];
  BBPS_LINK_ID?: BbpsId;
  subagentmstid?: BbpsId;
  /** The record of the fetched bill. */
  Bbps_Tran_Req_Id?: BbpsId;
}

/** The biller has refused the payment, with these lines for the customer. Without a reason it stays open whether he was paid. */
export class PaymentRefusal extends BankError {
  readonly lines: string[];

  constructor(reasons: string[]) {
    super(reasons[0] || CONTACT, !!reasons[0]);
    this.lines = [this.message, ...reasons.slice(1)];
  }
}

/** Posts the payment, and then confirms or reverses its debit. Each step reads `payment` anew: a step before may complete it. */
export function paymentPlan(
  askAs: (caller: CallingPage) => Ask,
  login: LoginInfoRecord,
  payment: () => BbpsTransactionParams,
): Plan<BbpsPaymentReply> {
  const debit = payment().CBSBillPaymentData;
  const records = (caller: CallingPage) => new PaymentRecords(askAs(caller), login, payment());
  return {
    reference: debit?.CBS_TranID || debit?.RRN_Number || '',
    ask: (caller) => pay(askAs(caller), payment()),
    reverse: debit && ((caller, { reason }) => records(caller).Send_Reversal_Request(debit, reason)),
    record: async (caller, ending) => {
      if (ending.ended === 'paid') await records(caller).paid(ending.paid);
    },
    paidText: translated('Transaction Successfull'),
    reversedText: translated(REVERSED),
  };
}

async function pay(ask: Ask, payment: BbpsTransactionParams): Promise<BbpsPaymentReply> {
  const reply = await postMethod(ask, postedRequest(payment));
  const isAnswer = isSuccess(reply) || (!isRefused(reply) && isListed(reply.errorMessages));
  if (!isAnswer && !isInvalid(reply)) {
    // The request has left, and nothing says that it has failed at the biller.
    const reason = `${reasonAmong(reply.msg)} ${reasonAmong(reply.message)}`.trim();
    throw new NoReversal(reason || CONTACT, !!reason);
  }
  const reasons = reasonsOf(reply, isListed(reply.errorMessages));
  if (reasons) throw new PaymentRefusal(reasons);
  return reply;
}

/** The operands that the payment methods take. The text of `Actual_String` stays that of the request as it was built. */
function postedRequest({ PayBill, PayBillPayOnly, Category_ID }: BbpsTransactionParams): BbpsPaymentRequest {
  const built = (PayBillPayOnly ?? PayBill)!;
  const copied = (from: number, count: number, missing?: '') =>
    operands(
      from,
      Array.from({ length: count }, (_, at) => built[`VARCHAR_${from + at}`] ?? missing),
    );
  const { Sub_Ag_Mst_Id, Bank_Reg_Mst_Id, Client_Mst_Id, Method_Name, Actual_String } = built;
  return {
    KEYWORD: PayBillPayOnly ? built.KEYWORD : 'PayBill',
    ...copied(1, PayBillPayOnly ? 16 : 18),
    ...copied(PayBillPayOnly ? 17 : 21, 10, ''),
    ...{ Sub_Ag_Mst_Id, Bank_Reg_Mst_Id, Client_Mst_Id, Cat_Mst_Id: Category_ID, Method_Name, Actual_String },
  };
}
