/*
 * Sends the request for a replacement of the card that the base page holds, with the card's
 * present product as its one field.
 */
import { Component } from '@angular/core';
import { saving } from '../../../core/action';
import { CardActionPage } from './card-action-page';
import { CardActionComponent } from './card-action.component';
import { CARD_ACTIONS } from './card-actions';

/** Asks for a new card in place of this one. */
@Component({
  selector: 'page-gp-replace-card',
  imports: [CardActionComponent],
  template: `<card-action [page]="this" (act)="ReplaceCard()" />`,
})
export class GpReplaceCardPage extends CardActionPage {
  readonly row = CARD_ACTIONS.replace;

  protected readonly ReplaceCard = saving(async () => {
    // `knownCard()` is evaluated while the arguments are built, so if it throws, `change` is never
    // called.
    await this.change(this.row, 'Do you want to replace card ?', { Field_2: this.knownCard().CARD_PRODUCT });
  });
}
