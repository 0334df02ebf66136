import { inject, Injectable } from '@angular/core';
import type { CardLoadReply, InstaPaymentReply, PdRequest, PdRow } from '#contract';
import { Ending, NoReversal, Settlement } from '../../../controls/debit/settlement';
import { translated } from '../../../core/format/language';
import { textOf } from '../../../core/format/texts';
import { ApiService, aside, CallingPage } from '../../../core/server/api.service';
import { BankError, messageOf, nothingDone } from '../../../core/server/bank-error';
import { isRefused, refusal, requireSuccess, saysNoRecord } from '../../../core/server/replies';
import { Topup, topupRequests } from './topup-requests';

export interface TopupResultParams {
  dataSuccess: CardLoadReply;
  customerReferenceNumber: number;
  bankReferenceNumber: InstaPaymentReply['bankReferenceNumber'];
}

/** What a refused reversal says: "Unable to reverse", but not "Reversed. Notification sent." or "No failure". */
const REFUSED =
  /(not|unable|n't)\b|un-?success|declin|reject|refus|denied|invalid|wrong|expired|(?<!\bno )(fail|error)/i;

/** The money is back, whatever else the sentence tells: "Failed transaction has been reversed". */
const REVERSED =
  /^(?!.*(not|unable|n't|failed to)\b.*revers).*\b(reversed|refunded|reversal (is |was )?(successful|done))\b/i;

/**
 * Moves money from an account to its prepaid card. The registration, the narrations and the announcement tell their
 * success in `msg`. The requests that move money word theirs as they like.
 */
@Injectable({ providedIn: 'root' })
export class Topups {
  private readonly apiService = inject(ApiService);
  private readonly settlement = inject(Settlement);

  /** What fails before the debit is thrown. From the debit on, every failed request leads to one reversal. */
  async run(page: CallingPage, topup: Topup, tpin: string): Promise<Ending<TopupResultParams>> {
    const api = this.apiService;
    const requests = topupRequests(topup);
    const registered = await api
      .ask('/api/topupcard/PD_Request_Process', requests.registration(tpin), page)
      .catch(nothingDone);
    const id = requireSuccess(registered).Po_Pd_Req_Det_Id;
    const narrations = await this.requireRow(requests.narrations(), page).catch(nothingDone);

    let payment: InstaPaymentReply;
    let loaded: CardLoadReply | undefined;
    const recordPayment = (outcome: object | string, caller: CallingPage) =>
      api.ask('/api/topupcard/PD_Response_Process', requests.paymentRecord(id, outcome), caller);

    return this.settlement.run<TopupResultParams>(page, {
      reference: String(topup.REQ_RRN),
      debit: async (caller) => {
        try {
          payment = await api.ask('/api/topupcard/InstaPayment', requests.payment(narrations), caller);
          // The load names the debit by its reference. With a sentence in its place nobody knows whether money was
          // taken: a reversal could return a good payment, and a load could give what was never paid.
          if (!payment.bankReferenceNumber && isRefused(payment)) throw new NoReversal(refusal(payment).message, false);
        } catch (error) {
          // The customer reads why the payment has failed, whatever becomes of its record.
          await recordPayment(messageOf(error), aside(caller)).catch(() => undefined);
          throw error;
        }
      },
      prepare: async (caller) => {
        await recordPayment(payment, caller);
        await this.pd(requests.paymentConfirmation(), caller);
        await this.requireRow(requests.announcement(), caller);
      },
      ask: async (caller) => {
        loaded = await api.ask('/api/topupcard/Load_Card', requests.load(payment.bankReferenceNumber), caller);
        // The receipt shows these two. With a sentence in their place nobody knows whether the card was loaded.
        if (!loaded.RRN && !loaded.RespData && isRefused(loaded)) throw new NoReversal(refusal(loaded).message, false);
        return {
          dataSuccess: loaded,
          customerReferenceNumber: topup.REQ_RRN,
          bankReferenceNumber: payment.bankReferenceNumber,
        };
      },
      reverse: async (caller) => {
        const reply = await this.pd(requests.reversal(), caller);
        const said = textOf(reply.msg);
        if (saysNoRecord(said) || (REFUSED.test(said) && !REVERSED.test(said))) throw refusal(reply);
      },
      record: async (caller) => loaded && this.pd(requests.loadRecord(id, loaded), caller),
      paidText: translated('Your card has been topped up.'),
    });
  }

  private pd(request: PdRequest, caller: CallingPage) {
    return this.apiService.ask('/api/topupcard/PD_REQUEST', request, caller);
  }

  private async requireRow(request: PdRequest, caller: CallingPage): Promise<PdRow> {
    const [row] = requireSuccess(await this.pd(request, caller)).cursor1;
    if (!row) throw new BankError('Insta Pay details not found.');
    return row;
  }
}
