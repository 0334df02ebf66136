import { inject, Injectable } from '@angular/core';
import type { PgResponseCheckReply } from '#contract';
import { clientIdentity } from '../../core/session/bank-identity';
import { Hold } from '../../core/hold';
import { ApiService, CallingPage, coverWhileOut, outliving } from '../../core/server/api.service';
import { isRefusal, MAYBE_PAID, messageOf, nothingDone, sentences } from '../../core/server/bank-error';
import { listOf } from '../../core/server/lists';
import { isApproved, isRefusing, isSuccess, reasonAmong, refusal, saysNoRecord } from '../../core/server/replies';
import { settings } from '../../core/settings';
import { OpenPayments } from '../../core/session/open-payments';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { BrowserLook, paymentBrowser } from '../../device/payment-browser';
import { Ending, Plan, Settlement } from '../debit/settlement';
import { callsPaymentPending } from '../debit/under-way';

interface GatewayCheck<Paid> {
  /** From `referenceNo`. */
  reference: string;
  /** For a page that takes the check's `msg` only in exactly this spelling. */
  successText?: string;
  /** Runs once the bank has confirmed that the gateway was paid. */
  plan: Plan<Paid>;
}

export interface GatewayPayment<Paid> extends GatewayCheck<Paid> {
  /** What is paid for, and for which user. `resume` finds the payment by it, also after a restart. */
  purpose: string;
  /** The gateway's page with its query. A path alone is taken to be at the bank's server. */
  address: string;
  colours?: BrowserLook['colours'];
}

export type GatewayOutcome<Paid = unknown> =
  | { ended: 'settled'; ending: Ending<Paid>; reference: string }
  /** Nobody knows whether the gateway was paid. The page shows `text`. */
  | { ended: 'unknown'; text: string; because?: 'pending' | 'unanswered' }
  /** The bank says that it was not paid. */
  | { ended: 'unpaid' }
  /** The gateway has sent the customer back without a result. */
  | { ended: 'returned' }
  /** The customer has closed it, and the bank does not know of a payment. */
  | { ended: 'closed' };

/** How to check the visit with this reference. */
type CheckOf<Paid> = (reference: string) => GatewayCheck<Paid>;

/**
 * Words in the gateway's addresses; the first that matches counts. They count on any host, because we don't know where
 * gateways return to. So an address never means "paid": only the bank's check does.
 */
const MARKERS: [word: string, action?: 'check' | 'return', closeAfter?: number][] = [
  ['transactionPgResponse', 'check', 3000],
  ['ReadRunTimeReturnURL', 'return', 1000],
  ['Reply'],
  ['failure', 'return', 0],
];

/** The full address of a gateway setting, which may be a path at the bank's server. */
export const gatewayAddress = (address: string): string =>
  address.startsWith('/') ? settings.serviceUrl + address : address;

/** Who pays or collects, as the gateway's requests name him. */
export function gatewayIdentity(session: UserLoginDataService) {
  const { login_user_id, Client_Mst_Id, Insti_Sub_Mst_Id, CORPORATE_FLAG } = clientIdentity(session);
  return { login_user_id, Client_Mst_Id, Insti_Sub_Mst_Id, CORPORATE_FLAG };
}

/** A visit that may have been paid. */
interface Visit {
  purpose: string;
  /** When "not paid" is the bank's last word. Unknown where the application has ended with the gateway open. */
  finalFrom?: number;
  /** The customer has read that it may have been paid, when he was about to pay again. */
  warned?: true;
}

/** Milliseconds for which a charge may still be under way at a gateway that was closed too early. */
const CHARGE_LIMIT = 300_000;

/** Milliseconds for which the customer waits for the last check, when the gateway has closed. */
const LAST_CHECK_LIMIT = 5000;

/** What else is pending while a card payment is open: "Bank confirmation awaited". */
const CONFIRMATION =
  /(confirmation|authori[sz]ation|approval|response)( from [\w ]+)?( is| was)? (pending|awaited|not received)/i;

/** Payment by card, on the pages of a payment gateway. */
@Injectable({ providedIn: 'root' })
export class Gateway {
  private readonly apiService = inject(ApiService);
  private readonly hold = inject(Hold);
  private readonly session = inject(UserLoginDataService);
  private readonly settlement = inject(Settlement);
  private readonly visits = new OpenPayments<Visit>('gatewayVisits');
  /** Any gateway that was open when the application last ended has closed by now. */
  private readonly started = Date.now();

  /** A new reference for one payment. */
  async referenceNo(page: CallingPage): Promise<string> {
    const request = { opKeyword: 'GETREFNO', ...gatewayIdentity(this.session) } as const;
    const { msg, result } = await this.apiService.ask('/api/quandimore/ReferenceNo', request, page).catch(nothingDone);
    // This operation writes its success in exactly this case.
    if (msg && msg !== 'Success') throw refusal({ msg });
    if (!result) throw refusal({ msg: 'PE' });
    return String(result);
  }

  /**
   * Opens the gateway and returns the outcome once it has closed and the plan has ended. The page is held meanwhile:
   * touches in the gateway don't count as input, so the session would time out in the middle of the payment.
   */
  pay<Paid>(page: CallingPage, payment: GatewayPayment<Paid>): Promise<GatewayOutcome<Paid>> {
    const uncover = coverWhileOut(page);
    return this.hold.until(this.watch(page, payment)).finally(uncover);
  }

  mayBePaid(purpose: string): boolean {
    return this.visitsFor(purpose).length > 0;
  }

  /**
   * To be called before any way takes money for this purpose; only without an outcome may the customer pay. If an earlier
   * visit was paid, its plan runs. If one may have been paid, he is warned once, and then decides himself.
   */
  async resume<Paid>(
    page: CallingPage,
    purpose: string,
    checkOf: CheckOf<Paid>,
  ): Promise<GatewayOutcome<Paid> | undefined> {
    const paid = await this.askAgain(page, purpose, checkOf);
    if (paid) return paid;
    const unwarned = this.visitsFor(purpose).filter(([, { warned }]) => !warned);
    if (!unwarned.length) return undefined;
    for (const [reference, visit] of unwarned) this.visits.keep(reference, { ...visit, warned: true });
    return this.told({ ended: 'unknown', text: sentences(MAYBE_PAID) });
  }

  /** Asks the bank about the visits for this purpose. Runs the plan of one that was paid. */
  private async askAgain<Paid>(
    page: CallingPage,
    purpose: string,
    checkOf: CheckOf<Paid>,
  ): Promise<GatewayOutcome<Paid> | undefined> {
    for (const [reference, { finalFrom = this.started + CHARGE_LIMIT }] of this.visitsFor(purpose)) {
      const uncover = coverWhileOut(page);
      const outcome = await this.hold.until(this.check(page, checkOf(reference))).finally(uncover);
      if (outcome.ended === 'settled') return outcome;
      if (outcome.ended === 'unpaid' && Date.now() >= finalFrom) this.visits.drop(reference);
    }
    return undefined;
  }

  /** The latest first. */
  private visitsFor(purpose: string) {
    const visits = this.visits.all().filter(([, visit]) => visit.purpose === purpose);
    return visits.reverse();
  }

  private async watch<Paid>(page: CallingPage, payment: GatewayPayment<Paid>): Promise<GatewayOutcome<Paid>> {
    const { purpose, reference } = payment;
    this.visits.keep(reference, { purpose });
    const browser = paymentBrowser.open(gatewayAddress(payment.address), {
      title: 'Kavu Business',
      colours: payment.colours,
    });
    let checked: Promise<GatewayOutcome<Paid>> | undefined;
    let returned = false;
    browser.reached.subscribe((address) => {
      const [, action, closeAfter] = MARKERS.find(([word]) => address.includes(word)) ?? [];
      if (action === 'check') checked ??= this.check(page, payment);
      if (action === 'return') returned = true;
      if (action) setTimeout(() => browser.close(), closeAfter);
    });
    const closedBy = await browser.closed.catch((error) => {
      this.visits.drop(reference); // it has not opened, so nothing was paid
      throw error;
    });
    const first = await checked;
    if (first?.ended === 'settled') return this.told(first);
    // He may have paid and closed it too early, or the bank may have noted the payment only now.
    const last = await this.check(page, payment, LAST_CHECK_LIMIT);
    if (last.ended === 'settled') return this.told(last);

    // Until "not paid" is its last word, the bank is asked again before the next payment: it may still note this one.
    const isLastWord = first ? first.ended === 'unpaid' && closedBy === 'app' : returned;
    if (last.ended === 'unpaid' && isLastWord) this.visits.drop(reference);
    else this.visits.keep(reference, { purpose, finalFrom: Date.now() + (first || returned ? 0 : CHARGE_LIMIT) });

    const saysNothing = last.ended === 'unknown' && last.because !== 'pending';
    if (first) return this.told(saysNothing ? first : last);
    if (returned) return { ended: 'returned' };
    // Without a note of any payment, closing the gateway means that he has not paid.
    return last.ended === 'unknown' && last.because ? this.told(last) : { ended: 'closed' };
  }

  /** Unread until the page has shown it: the tap that closed the gateway has marked what was told before as read. */
  private told<Paid>(outcome: GatewayOutcome<Paid>): GatewayOutcome<Paid> {
    if (outcome.ended === 'settled') this.hold.tell(outcome.ending.text);
    if (outcome.ended === 'unknown') this.hold.tell(outcome.text);
    return outcome;
  }

  /**
   * Only a row with an error code says that nothing was paid. The bank may note a payment a moment after the gateway has
   * shown its result: until then there is no row, or one that says so.
   */
  private async check<Paid>(
    page: CallingPage,
    payment: GatewayCheck<Paid>,
    timeout?: number,
  ): Promise<GatewayOutcome<Paid>> {
    const { reference, successText, plan } = payment;
    const request = { Reference_No: reference, Method_Name: 'checkPGResponce' } as const;
    let answered = true;
    const reply = await this.apiService
      .ask('/api/axisbbps/checkPGResponce', request, outliving(page), { timeout })
      .catch((error): PgResponseCheckReply => {
        answered = isRefusal(error);
        return { code: 0, msg: messageOf(error) };
      });
    const isAnswer = !reply.msg || (successText ? reply.msg === successText : isSuccess(reply));
    const row = isAnswer ? listOf(reply.data).at(0) : undefined;
    const said = reasonAmong(row?.RESPONSE_MESSAGE, reply.msg);
    const isPending = callsPaymentPending(said) || CONFIRMATION.test(said);
    const because = !answered ? 'unanswered' : isPending ? 'pending' : undefined;
    if (isRefusing(row) && !saysNoRecord(said) && !because) return { ended: 'unpaid' };
    if (!isApproved(row)) return { ended: 'unknown', text: sentences(said, MAYBE_PAID), because };

    const ending = this.settlement.run(page, plan);
    this.visits.drop(reference); // the plan keeps what is known from now on
    return { ended: 'settled', ending: await ending, reference };
  }
}
