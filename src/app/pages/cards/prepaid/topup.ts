import { inject, Injectable } from '@angular/core';
import type { CardLoadReply, InstaPaymentReply, PdRequest, PdRow } from '#contract';
import { Ending, NoReversal, Settlement } from '../../../controls/debit/settlement';
import { translated } from '../../../core/format/language';
import { ApiService, aside, CallingPage } from '../../../core/server/api.service';
import { BankError, messageOf, nothingDone } from '../../../core/server/bank-error';
import { isSuccess, refusal, requireSuccess } from '../../../core/server/replies';
import { Topup, topupRequests } from './topup-requests';

export interface TopupResultParams {
  dataSuccess: CardLoadReply;
  customerReferenceNumber: number;
  bankReferenceNumber: InstaPaymentReply['bankReferenceNumber'];
}

/**
 * Moves money from an account to its prepaid card. The registration, the narrations and the announcement tell their
 * success in `msg`. The requests that move money word theirs as they like: whatever `ask` returns was done.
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
          if (!payment.bankReferenceNumber && payment.msg && !isSuccess(payment))
            throw new NoReversal(refusal(payment).message, false);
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
        return {
          dataSuccess: loaded,
          customerReferenceNumber: topup.REQ_RRN,
          bankReferenceNumber: payment.bankReferenceNumber,
        };
      },
      reverse: (caller) => this.pd(requests.reversal(), caller),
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
