/*
 * Shows whether use abroad is active and sends the opposite. `cardActive` is the one shared state:
 * the reading fills it, first from the bank's details and then from the switch, and the change
 * picks its target from it. After a successful change the page is left.
 */
import { Component, signal } from '@angular/core';
import type { GreenPinCardDetails } from '#contract';
import { saving } from '../../../core/action';
import { CardActionPage } from './card-action-page';
import { CardActionComponent } from './card-action.component';
import { CARD_ACTIONS } from './card-actions';

/** Shows whether the card may be used abroad, and changes that to the opposite. */
@Component({
  selector: 'page-gp-update-int-usg',
  imports: [CardActionComponent],
  template: `
    <card-action [page]="this" (act)="updateIntUsg()">
      @if (cardActive(); as state) {
        <section class="card">
          <p role="status">
            Your International Card Usage is <b>{{ state }}</b>
          </p>
        </section>
      }
    </card-action>
  `,
})
export class GpUpdateIntUsgPage extends CardActionPage {
  readonly row = CARD_ACTIONS.international;

  /**
   * While this is unset the status section isn't drawn.
   */
  protected readonly cardActive = signal<'Active' | 'Inactive' | undefined>(undefined);

  /** Shows the usage that the bank has on record, then replaces it with the card switch's answer. */
  protected override async readSwitch(details: GreenPinCardDetails): Promise<void> {
    // Shown first, so it remains when there is no token to ask with, or when the switch answers
    // neither 'Y' nor 'N'.
    this.show(details.USAGE);
    if (!details.CARDTOKEN) return;
    const status = (await this.cardSwitch.query('getintlusage', this.card(), details)).result?.status;
    if (status === 'Y' || status === 'N') this.show(status);
    else void this.alertCtrl.showToastBottom('International Usage status not found');
  }

  protected override forget(): void {
    this.cardActive.set(undefined);
    super.forget();
  }

  /**
   * Only 'Y' is active; a missing flag reads 'Inactive'.
   */
  private show(flag: unknown): void {
    this.cardActive.set(flag === 'Y' ? 'Active' : 'Inactive');
  }

  protected readonly updateIntUsg = saving(async () => {
    // The state picks wording and flag together: 'Active' gives 'Inactive' with 'N'. Both
    // 'Inactive' and unset give 'Active' with 'Y'.
    const [target, Field_3] = this.cardActive() === 'Active' ? ['Inactive', 'N'] : ['Active', 'Y'];
    const question = `Do you want to  ${target} International Usage card?`;
    if (await this.change(this.row, question, { Field_2: this.knownCard().EXPIRYDATE, Field_3 })) await this.leave();
  });
}
