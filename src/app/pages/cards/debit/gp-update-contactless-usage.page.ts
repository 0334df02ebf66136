/*
 * Shows the contactless flag from the card's details and sends the opposite one. The flag lives in
 * `CustItems` alone: the page reads it there, the change derives its new value from it, and a
 * success writes that value back. The query to the switch only decides whether a message appears.
 */
import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { GreenPinCardDetails } from '#contract';
import { saving } from '../../../core/action';
import { cameWithList } from '../../../core/server/lists';
import { CardActionPage } from './card-action-page';
import { CardActionComponent } from './card-action.component';
import { CARD_ACTIONS } from './card-actions';

/** Shows whether the card pays without contact, and changes that to the opposite. */
@Component({
  selector: 'page-gp-update-contactless-usage',
  imports: [CardActionComponent, TranslatePipe],
  template: `
    <card-action [page]="this" (act)="UpdateUsageCard()">
      @if (CustItems(); as details) {
        <section class="card">
          <p role="status">
            {{ 'Contactless Usage is' | translate }}
            <b>{{ details.USAGE === 'Y' ? ('Unabled' | translate) : details.USAGE === 'N' ? 'Not Unabled' : '' }}</b>
          </p>
        </section>
      }
    </card-action>
  `,
})
export class GpUpdateContactlessUsagePage extends CardActionPage {
  readonly row = CARD_ACTIONS.contactless;

  /** Only shows that the switch knows the card: the state is in the details. */
  protected override async readSwitch(details: GreenPinCardDetails): Promise<void> {
    const reply = await this.cardSwitch.query('getctlsusage', this.card(), details);
    // Only a list that came and is empty brings the message; a reply without any list passes
    // silently.
    if (cameWithList(reply) && !reply.cursor1?.length) void this.alertCtrl.showToastBottom('No Record Found');
  }

  protected readonly UpdateUsageCard = saving(async () => {
    const details = this.knownCard();
    // Anything but 'Y' counts as off, a missing flag too, so the change then switches it on.
    const USAGE = details.USAGE === 'Y' ? 'N' : 'Y';
    const fields = { Field_2: details.EXPIRYDATE, Field_3: USAGE };
    // Stores a copy with the new flag, so the status line follows and the next tap goes the other
    // way. A signal compares objects by identity: altering the old one in place would not redraw
    // the page.
    if (await this.change(this.row, 'Do you want to update contactless usage ?', fields))
      this.CustItems.set({ ...details, USAGE });
  });
}
