import { inject, Injectable } from '@angular/core';
import type { AuthorizeRow, CompositePayerParams, CompositePayReply, CompPayResponseRecord } from '#contract';
import type { Ending, Plan } from '../../controls/debit/settlement';
import { isGiven, isZero } from './sponsor-codes';
import { AlertService } from '../../core/alert.service';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { BankError, CONTACT, messageOf } from '../../core/server/bank-error';
import { isApproved, reasonAmong, refusalAmong, requireRecords, requireSuccess } from '../../core/server/replies';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import type { CompositeOrder } from './composite-orders';
import { quickPayer } from './requests';

/** The order could not be registered, so the sponsor bank was never asked. */
class NotRegistered extends BankError {}

/** A reply of the sponsor bank that does not say "paid". */
class Unpaid extends BankError {
  readonly reply: CompositePayReply;

  constructor(reply: CompositePayReply, reason: string, refused: boolean) {
    super(reason, refused);
    this.reply = reply;
  }
}

/** The sponsor bank's reply, or the text of the failed request; nothing when it was never asked. */
export function resultOf(ending: Ending<CompositePayReply>): CompositePayReply | string | undefined {
  if (ending.ended === 'paid') return ending.paid;
  if (ending.error instanceof NotRegistered) return undefined;
  return ending.error instanceof Unpaid ? ending.error.reply : ending.reason;
}

/** Takes an authorised debit on to the sponsor bank. It is never reversed from here. */
@Injectable({ providedIn: 'root' })
export class CompositePayExchange {
  private readonly alertCtrl = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly session = inject(UserLoginDataService);

  /** `Keyword` is the debit's `Tran_Mode`. */
  plan(Keyword: string, { CBSTRNREFNO, RRN_NUMBER }: AuthorizeRow, order: CompositeOrder): Plan<CompositePayReply> {
    const who = quickPayer(this.session, this.apiService.CBS);
    const payer = { ...who, Client_Mst_ID: who.Client_Mst_Id };
    let Request_Id: number | string | undefined;
    return {
      reference: CBSTRNREFNO || RRN_NUMBER,
      prepare: async (caller) => (Request_Id = await this.comPayRequest(caller, { ...payer, Keyword }, order)),
      ask: (caller) => this.CompositePay(caller, payer, order),
      record: async (caller, ending) => {
        const result = resultOf(ending);
        if (result === undefined) return;
        const record = { ...payer, Keyword, Request_Id, Transaction_Id: CBSTRNREFNO, ...reportOf(result, order) };
        await this.comPayResponse(caller, record);
      },
    };
  }

  /** Registers the order and gives its id. */
  private async comPayRequest(
    caller: CallingPage,
    payer: CompositePayerParams & { Keyword: string },
    { order }: CompositeOrder,
  ) {
    const request = { ...payer, Actual_Request: JSON.stringify(order) };
    try {
      const [row] = requireRecords(await this.apiService.ask('/api/quandimore/CompPayRequest', request, caller));
      if (isApproved(row)) return row.COMPOSITE_PAY_REQ_ID;
      throw refusalAmong(row?.RESPONSE_MESSAGE);
    } catch (error) {
      throw new NotRegistered(messageOf(error));
    }
  }

  private async CompositePay(
    caller: CallingPage,
    payer: CompositePayerParams,
    { payment, code, text }: CompositeOrder,
  ) {
    const reply = await this.apiService.ask('/api/quandimore/CompositePay', payment(payer), caller);
    const complaint = reasonAmong(reply.msg);
    if (complaint) void this.alertCtrl.showToastBottom(complaint);
    if (isZero(reply[code])) return reply;
    const refused = isGiven(reply[code]) || isGiven(reply.errorCode) || reply.success === 'fail' || !!complaint;
    const reason = reasonAmong(reply[text], reply.description, reply.Message, complaint) || CONTACT;
    throw new Unpaid(reply, reason, refused);
  }

  private async comPayResponse(caller: CallingPage, record: CompPayResponseRecord): Promise<void> {
    requireSuccess(await this.apiService.ask('/api/quandimore/CompPayResponse', record, caller));
  }
}

/** The result as the server records it. */
function reportOf(result: CompositePayReply | string, { code, text }: CompositeOrder) {
  const reply = typeof result === 'string' ? undefined : result;
  return {
    Response_String: JSON.stringify(result),
    Response_Code: reply?.[code] ?? '1111',
    RRN: reply?.BankRRN ?? undefined,
    Response_Desc: reply?.[text] ?? (reply?.success === 'fail' ? reply.Message : result),
  };
}
