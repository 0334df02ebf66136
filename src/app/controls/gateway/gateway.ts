import { inject, Injectable } from '@angular/core';
import { clientIdentity } from '../../core/session/bank-identity';
import { Hold } from '../../core/hold';
import { ApiService, aside, CallingPage, coverWhileOut } from '../../core/server/api.service';
import { BankError, MAYBE_PAID, messageOf, nothingDone, sentences } from '../../core/server/bank-error';
import { listOf } from '../../core/server/lists';
import { refusal, requireSuccess } from '../../core/server/replies';
import { settings } from '../../core/settings';
import { textOf } from '../../core/format/texts';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { BrowserLook, paymentBrowser } from '../../device/payment-browser';
import { Ending, Plan, Settlement } from '../debit/settlement';
import { OpenPayments } from './open-payments';

interface GatewayCheck<Paid> {
  /** From `referenceNo`. */
  reference: string;
  /** For a page that takes the check's `msg` only in exactly this spelling. */
  successText?: string;
  /** Runs once the bank has confirmed that the gateway was paid. */
  plan: Plan<Paid>;
}

export interface GatewayPayment<Paid> extends GatewayCheck<Paid> {
  /** What is paid for. `resume` finds the payment by it, also after a restart. */
  purpose: string;
  /** The gateway's page with its query. A path alone is taken to be at the bank's server. */
  address: string;
  colours?: BrowserLook['colours'];
}

export type GatewayOutcome<Paid = unknown> =
  | { ended: 'settled'; ending: Ending<Paid>; reference: string }
  /** The bank could not be asked whether the gateway was paid. The page shows `text`. */
  | { ended: 'unknown'; text: string }
  /** The bank says that it was not paid. */
  | { ended: 'unpaid' }
  /** The gateway has sent the customer back without a result. */
  | { ended: 'returned' }
  /** The customer has closed it. */
  | { ended: 'closed' };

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

/** A visit that may have been paid. */
interface Visit {
  purpose: string;
  /** The gateway had shown its result, so the charge is over. */
  wasOver?: boolean;
}

/** Milliseconds after which no charge can be under way any more at a gateway that was closed too early. */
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
    const { login_user_id, Client_Mst_Id, Insti_Sub_Mst_Id, CORPORATE_FLAG } = clientIdentity(this.session);
    const request = { opKeyword: 'GETREFNO', login_user_id, Client_Mst_Id, Insti_Sub_Mst_Id, CORPORATE_FLAG } as const;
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
    return this.visits.all().some(([, visit]) => visit.purpose === purpose);
  }

  /**
   * Asks about the earlier visits for this purpose, before any way takes money for it again. If one was paid, its plan
   * runs. Only without an outcome may the customer pay anew.
   */
  async resume<Paid>(
    page: CallingPage,
    purpose: string,
    checkOf: (reference: string) => GatewayCheck<Paid>,
  ): Promise<GatewayOutcome<Paid> | undefined> {
    for (const [reference, visit, at] of this.visits.all().reverse()) {
      if (visit.purpose !== purpose) continue;
      const uncover = coverWhileOut(page);
      const outcome = await this.hold.until(this.check(page, checkOf(reference))).finally(uncover);
      if (outcome.ended === 'unknown') this.hold.tell(outcome.text);
      if (outcome.ended !== 'unpaid') return outcome;
      if (visit.wasOver || Date.now() - at >= CHARGE_LIMIT) this.visits.drop(reference);
    }
    return undefined;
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
    await browser.closed;
    const outcome = (await checked) ?? { ended: returned ? 'returned' : 'closed' };
    // Told again here, because the tap that closed the gateway has marked it as read.
    if (outcome.ended === 'settled') this.hold.tell(outcome.ending.text);
    if (outcome.ended === 'unknown') {
      this.hold.tell(outcome.text);
      this.visits.keep(reference, { purpose, wasOver: true });
    }
    if (outcome.ended === 'unpaid') this.visits.drop(reference);
    return outcome;
  }

  private async check<Paid>(
    page: CallingPage,
    { reference, plan, successText }: GatewayCheck<Paid>,
  ): Promise<GatewayOutcome<Paid>> {
    try {
      const request = { Reference_No: reference, Method_Name: 'checkPGResponce' } as const;
      const reply = await this.apiService.ask(
        '/api/axisbbps/checkPGResponce',
        request,
        aside(page, { life: undefined }),
      );
      if (successText && reply.msg !== successText) throw refusal(reply);
      const code = listOf(requireSuccess(reply).data).at(0)?.RESPONSE_CODE;
      if (!textOf(code)) throw new BankError('');
      if (code !== '00') return { ended: 'unpaid' };
    } catch (error) {
      return { ended: 'unknown', text: sentences(messageOf(error), MAYBE_PAID) };
    }
    const ending = this.settlement.run(page, plan);
    this.visits.drop(reference); // the plan keeps what is known from now on
    return { ended: 'settled', ending: await ending, reference };
  }
}
