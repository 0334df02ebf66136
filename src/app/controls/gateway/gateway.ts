import { inject, Injectable } from '@angular/core';
import { clientIdentity } from '../../core/session/bank-identity';
import { Hold } from '../../core/hold';
import { ApiService, aside, CallingPage, coverWhileOut } from '../../core/server/api.service';
import {
  ApiErrorCode,
  BankError,
  isRefusal,
  MAYBE_PAID,
  messageOf,
  nothingDone,
  sentences,
} from '../../core/server/bank-error';
import { listOf } from '../../core/server/lists';
import { isApproved, isSuccess, refusal, requireSuccess } from '../../core/server/replies';
import { settings } from '../../core/settings';
import { textOf } from '../../core/format/texts';
import { OpenPayments } from '../../core/session/open-payments';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { BrowserLook, paymentBrowser } from '../../device/payment-browser';
import { Ending, Plan, Settlement } from '../debit/settlement';
import { saidOutcome } from '../debit/said-outcome';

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
  /** Nobody knows whether the gateway was paid. The page shows `text`. `refused`: the bank has answered, but not said. */
  | { ended: 'unknown'; text: string; refused?: boolean }
  /** The bank says that it was not paid. */
  | { ended: 'unpaid' }
  /** The gateway has sent the customer back without a result. */
  | { ended: 'returned' }
  /** The customer has closed it. */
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
  /** When "not paid" is the last word on it. Unknown where the application has ended with the gateway open. */
  finalFrom?: number;
  /** The customer has been told that it may have been paid. */
  warned?: true;
}

/** Milliseconds for which a charge may still be under way at a gateway that was closed too early. */
const CHARGE_LIMIT = 300_000;

/** Payment by card, on the pages of a payment gateway. */
@Injectable({ providedIn: 'root' })
export class Gateway {
  private readonly apiService = inject(ApiService);
  private readonly hold = inject(Hold);
  private readonly session = inject(UserLoginDataService);
  private readonly settlement = inject(Settlement);
  private readonly visits = new OpenPayments<Visit>('gatewayVisits');

  /** A new reference for one payment. */
  async referenceNo(page: CallingPage): Promise<string> {
    const request = { opKeyword: 'GETREFNO', ...gatewayIdentity(this.session) } as const;
    const { msg, result } = await this.apiService.ask('/api/quandimore/ReferenceNo', request, page).catch(nothingDone);
    // This operation writes its success in exactly this case.
    if (msg !== 'Success') throw refusal({ msg });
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
   * To be called before any way takes money for this purpose: asks about the earlier visits for it, and runs the plan of
   * one that was paid. Only without an outcome may the customer pay. After a gateway that was closed too early he is
   * warned once, because a charge may take a moment to be known.
   */
  async resume<Paid>(
    page: CallingPage,
    purpose: string,
    checkOf: CheckOf<Paid>,
  ): Promise<GatewayOutcome<Paid> | undefined> {
    const outcome = await this.askAgain(page, purpose, checkOf);
    if (outcome) return outcome;
    const unwarned = this.visitsFor(purpose).filter(([, { warned }]) => !warned);
    for (const [reference, visit] of unwarned) this.visits.keep(reference, { ...visit, warned: true });
    return unwarned.length ? this.told({ ended: 'unknown', text: sentences(MAYBE_PAID) }) : undefined;
  }

  /** The same without the warning, for a look just after the gateway has closed. */
  async askAgain<Paid>(
    page: CallingPage,
    purpose: string,
    checkOf: CheckOf<Paid>,
  ): Promise<GatewayOutcome<Paid> | undefined> {
    for (const [reference, visit] of this.visitsFor(purpose)) {
      const uncover = coverWhileOut(page);
      const outcome = await this.hold.until(this.check(page, checkOf(reference))).finally(uncover);
      if (outcome.ended === 'settled') return outcome;
      if (outcome.ended === 'unknown' && !outcome.refused) {
        // Only once: to keep it anew also makes it last another day, and some gateways call a payment pending for ever.
        if (!visit.warned) this.visits.keep(reference, { ...visit, warned: true });
        return this.told(outcome);
      }
      const { finalFrom = Date.now() + CHARGE_LIMIT } = visit;
      if (Date.now() < finalFrom) this.visits.keep(reference, { ...visit, finalFrom });
      else this.visits.drop(reference);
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
    await browser.closed.catch((error) => {
      this.visits.drop(reference); // it has not opened, so nothing was paid
      throw error;
    });
    const outcome = (await checked) ?? { ended: returned ? 'returned' : 'closed' };
    if (outcome.ended === 'unpaid') this.visits.drop(reference);
    else if (outcome.ended !== 'settled')
      this.visits.keep(reference, { purpose, finalFrom: Date.now() + (outcome.ended === 'closed' ? CHARGE_LIMIT : 0) });
    return this.told(outcome);
  }

  /** Unread until the page has shown it: the tap that closed the gateway has marked what was told before as read. */
  private told<Paid>(outcome: GatewayOutcome<Paid>): GatewayOutcome<Paid> {
    if (outcome.ended === 'settled') this.hold.tell(outcome.ending.text);
    if (outcome.ended === 'unknown') this.hold.tell(outcome.text);
    return outcome;
  }

  private async check<Paid>(page: CallingPage, payment: GatewayCheck<Paid>): Promise<GatewayOutcome<Paid>> {
    const { reference, plan } = payment;
    try {
      if (!(await this.isPaid(page, payment))) return { ended: 'unpaid' };
    } catch (error) {
      const reason = messageOf(error);
      // An expired session says nothing about the payment: the bank has not even looked.
      const refused = isRefusal(error) && reason !== ApiErrorCode['SE'] && saidOutcome(reason) !== 'underWay';
      return { ended: 'unknown', text: sentences(reason, MAYBE_PAID), refused };
    }
    const ending = this.settlement.run(page, plan);
    this.visits.drop(reference); // the plan keeps what is known from now on
    return { ended: 'settled', ending: await ending, reference };
  }

  /** Throws when the bank does not say, or says that the payment is pending. */
  private async isPaid(page: CallingPage, { reference, successText }: GatewayCheck<unknown>): Promise<boolean> {
    const request = { Reference_No: reference, Method_Name: 'checkPGResponce' } as const;
    const reply = await this.apiService.ask('/api/axisbbps/checkPGResponce', request, aside(page, { life: undefined }));
    const row = listOf(reply.data).at(0);
    const paid = isApproved(row);
    const isAccepted = successText ? reply.msg === successText : isSuccess(reply);
    // Together with a "00", a refusal does not say that nothing was paid.
    if (!isAccepted) throw new BankError(refusal(reply).message, !paid);
    requireSuccess(reply); // its row may refuse
    const said = textOf(row?.RESPONSE_MESSAGE);
    if (!paid && saidOutcome(said) === 'underWay') throw new BankError(said, false);
    return paid;
  }
}
