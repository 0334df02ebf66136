/*
 * Asks the switch for a token, turns it into a page that posts itself to the switch, and opens
 * that in a separate browser. The promise of `inappBrowser` ties the two together: this page waits
 * for the browser to close and leaves only after a success.
 */
import { Component, inject } from '@angular/core';
import { action } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { BankError } from '../../../core/server/bank-error';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { paymentBrowser } from '../../../device/payment-browser';
import { CardActionPage } from './card-action-page';
import { CardActionComponent } from './card-action.component';
import { CARD_ACTIONS } from './card-actions';
import { handOffAddress } from './pin-hand-off';

/** Opens the card switch's own pages, on which the customer sets the card's PIN. The application never sees it. */
@Component({
  selector: 'page-gp-set-pin',
  imports: [CardActionComponent],
  template: `<card-action [page]="this" (act)="GetCardStatusfrmApi()" />`,
})
export class GpSetPinPage extends CardActionPage {
  readonly row = CARD_ACTIONS.pin;
  private readonly language = inject(Language);

  protected readonly GetCardStatusfrmApi = action(async () => {
    const details = this.knownCard();
    // Asked before the query, so a refusal requests no token.
    if (!dialogs.confirm('Do you want to set PIN ?')) return;
    const { result } = await this.cardSwitch.query('getauthtoken', this.card(), details);
    const address = handOffAddress(result ?? {});
    // There is no address when the token is missing or the redirection isn't an http or https one.
    if (!address) throw new BankError('No Record Found');
    if (await this.inappBrowser(address)) await this.leave();
  });

  /** Resolves when the browser has closed: true when the switch has set the PIN. */
  private async inappBrowser(address: string): Promise<boolean> {
    const title = this.language.text(this.row.heading);
    const browser = paymentBrowser.open(address, { title, locationBar: false, fresh: true });
    // Closes the browser if this page is destroyed while it is open.
    const forget = this.life.onDestroy(() => browser.close());
    // The address of success makes the application close the browser itself, and `closed` then
    // gives 'app'. Any other ending counts as not set.
    browser.reached.subscribe((reached) => reached.includes('PinSetSuccess') && browser.close());
    try {
      // The `await` is needed: a bare `return` of the promise would let its rejection pass the
      // `catch`, and `finally` would run while the browser is still open.
      return (await browser.closed) === 'app';
    } catch (error) {
      throw new BankError(
        `InAppBrowser Loadstop Event Error: ${textOf((error as Error | undefined)?.message ?? error)}`,
      );
    } finally {
      forget();
    }
  }
}
