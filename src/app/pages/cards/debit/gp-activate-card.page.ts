/*
 * Sends the activation of the card that the base page holds. One tap takes expiry and birth date
 * from the known details and hands them to `change` with the question.
 */
import { Component } from '@angular/core';
import { sentDate } from '../../../core/format/dates';
import { saving } from '../../../core/action';
import { CardActionPage } from './card-action-page';
import { CardActionComponent } from './card-action.component';
import { CARD_ACTIONS } from './card-actions';

/** Takes a new card into use. */
@Component({
  selector: 'page-gp-activate-card',
  imports: [CardActionComponent],
  template: `<card-action [page]="this" (act)="ActivateCard()" />`,
})
export class GpActivateCardPage extends CardActionPage {
  readonly row = CARD_ACTIONS.activate;

  protected readonly ActivateCard = saving(async () => {
    // Read before `change` is called, since both of its fields come from these details.
    const { EXPIRYDATE, DATEOFBIRTH } = this.knownCard();
    await this.change(this.row, 'Do you want to activate card ?', {
      Field_2: EXPIRYDATE,
      Date_1: sentDate(DATEOFBIRTH),
    });
  });
}
