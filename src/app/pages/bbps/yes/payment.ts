import type { BbpsId, YesBillPayReply } from '#contract';
import { NoReversal } from '../../../controls/debit/settlement';
import { CONTACT } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { isRefused, isSuccess, reasonAmong } from '../../../core/server/replies';
import { SponsorRefusal } from '../sponsor/dore-methods';
import { Ask, BillScope, firstError } from '../shared/requests';
import { askYes, Order, payRequest, reasonOfYes } from './requests';
import type { BbpsReceiptParams } from '../shared/receipt-params';

/** What the sponsor has answered to a payment, ready for the receipt and the records. */
export interface YesReceipt extends BbpsReceiptParams<YesBillPayReply> {
  Bbps_Req_Det_Id?: BbpsId;
}

/** The sponsor has rejected the payment. Once the debit is reversed, the customer gets this receipt. */
export class Rejection extends SponsorRefusal {
  constructor(
    reason: string,
    readonly receipt: YesReceipt,
  ) {
    super(reason, receipt.Bbps_Req_Det_Id);
  }
}

/** The sponsor has taken the payment without calling it paid: it is recorded, and the debit stays. */
export class TakenButUnclear extends NoReversal {
  constructor(readonly receipt: YesReceipt) {
    super(reasonAmong(receipt.billstatus.resp) || CONTACT, false);
  }
}

/** Gives the receipt of a bill that is paid; every other answer is thrown. */
export async function PayBill(
  ask: Ask,
  scope: BillScope,
  order: Order,
  biller: string,
  uniquenumber: number,
): Promise<YesReceipt> {
  const reply = await askYes(ask, payRequest(scope, order, uniquenumber));
  const { Bbps_Req_Det_Id } = reply;
  if (isRefused(reply)) {
    const said = `${reasonAmong(reply.response?.complianceReason)} ${reasonAmong(reply.message)}`;
    throw new SponsorRefusal(reasonAmong(said, reply.msg), Bbps_Req_Det_Id);
  }
  const result = listOf(reply.data).at(0) ?? reply;
  const { response } = result;
  const receipt = (status: 'Y' | 'N', resp: string | null | undefined): YesReceipt => ({
    BillPaymentResp: result,
    billstatus: { resp, status, consumer: order.mobileNo, biller, amount: order.Amount },
    Bbps_Req_Det_Id,
  });
  const taken = Number(result.respCode) === 1;
  const code = response?.responseCode;
  if (code === 'N000' || (taken && code === '000')) return receipt('Y', response?.responseReason);
  if (taken) throw new TakenButUnclear(receipt('N', reasonAmong(response?.responseReason)));
  const resp = result.responseCode ? result.complianceReason : firstError(response?.errorList);
  // Beside "SUCCESS" the reply's own `message` is about the request. Without a `msg` it may be the only reason.
  const said = isSuccess(reply) ? undefined : reply.message;
  throw new Rejection(
    reasonAmong(reasonOfYes(response), resp, response?.responseReason, said),
    receipt('N', reasonAmong(resp)),
  );
}
