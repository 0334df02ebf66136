import { Component } from '@angular/core';
import { writeDate } from '../../../core/format/dates';
import { CardInfoPage, cardInfoParts } from './card-info-page';

/** The head of this month's statement of a prepaid card. */
@Component({ selector: 'page-card-statement', imports: [cardInfoParts], templateUrl: './card-info.page.html' })
export class CardStatementPage extends CardInfoPage {
  protected readonly heading = 'Card Statement';
  protected override readonly detailsAsWritten = true;

  protected ask() {
    // The blank belongs to the vendor's keyword.
    return this.cards.request('AcStatement ', 'AcStatement ', writeDate(new Date(), 'MMyyyy'));
  }
}
