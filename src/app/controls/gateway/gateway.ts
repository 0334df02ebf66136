import { inject, Injectable } from '@angular/core';
import { clientIdentity } from '../../core/session/bank-identity';
import { Hold } from '../../core/hold';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { BankError, MAYBE_PAID, messageOf, nothingDone, sentences } from '../../core/server/bank-error';
import { listOf } from '../../core/server/lists';
import { refusal, requireSuccess } from '../../core/server/replies';
import { settings } from '../../core/settings';
import { textOf } from '../../core/format/texts';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { BrowserLook, paymentBrowser } from '../../device/payment-browser';
import { backgroundCaller, Ending, Plan, Settlement } from '../debit/settlement';

export interface GatewayCheck<Paid> {
  /** From `referenceNo`. */
  reference: string;
  /** For a page that takes the check's `msg` only in exactly this spelling. */
  successText?: string;
  /** Runs once the bank has confirmed that the gateway was paid. */
  plan: Plan<Paid>;
}

export interface GatewayPayment<Paid> extends GatewayCheck<Paid> {
  /** The gateway's page with its query. A path alone is taken to be at the bank's server. */
  address: string;
  colours?: BrowserLook['colours'];
}

export type GatewayOutcome<Paid = unknown> =
  | { ended: 'settled'; ending: Ending<Paid> }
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

/** Payment by card, on the pages of a payment gateway. */
@Injectable({ providedIn: 'root' })
export class Gateway {
  private readonly apiService = inject(ApiService);
  private readonly hold = inject(Hold);
  private readonly session = inject(UserLoginDataService);
  private readonly settlement = inject(Settlement);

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
    const uncover = page.loadingService.cover();
    return this.hold.until(this.watch(page, payment)).finally(uncover);
  }

  /** Asks about an earlier visit to the gateway. If it was paid, the plan runs: it must not have run before. */
  checkAgain<Paid>(page: CallingPage, payment: GatewayCheck<Paid>): Promise<GatewayOutcome<Paid>> {
    const uncover = page.loadingService.cover();
    return this.hold.until(this.check(page, payment)).finally(uncover);
  }

  private async watch<Paid>(page: CallingPage, payment: GatewayPayment<Paid>): Promise<GatewayOutcome<Paid>> {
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
    if (outcome.ended === 'unknown') this.hold.tell(outcome.text);
    return outcome;
  }

  private async check<Paid>(
    page: CallingPage,
    { reference, plan, successText }: GatewayCheck<Paid>,
  ): Promise<GatewayOutcome<Paid>> {
    try {
      const request = { Reference_No: reference, Method_Name: 'checkPGResponce' } as const;
      const reply = await this.apiService.ask('/api/axisbbps/checkPGResponce', request, backgroundCaller(page));
      if (successText && reply.msg !== successText) throw refusal(reply);
      const code = listOf(requireSuccess(reply).data).at(0)?.RESPONSE_CODE;
      if (!textOf(code)) throw new BankError('');
      if (code !== '00') return { ended: 'unpaid' };
    } catch (error) {
      return { ended: 'unknown', text: sentences(messageOf(error), MAYBE_PAID) };
    }
    return { ended: 'settled', ending: await this.settlement.run(page, plan) };
  }
}
