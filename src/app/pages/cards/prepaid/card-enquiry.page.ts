import { Component } from '@angular/core';
import { CardInfoPage, cardInfoParts } from './card-info-page';

/** The balances and the holder of a prepaid card. */
@Component({ selector: 'page-card-enquiry', imports: [cardInfoParts], templateUrl: './card-info.page.html' })
export class CardEnquiryPage extends CardInfoPage {
  protected readonly heading = 'Card Enquiry';

  protected ask() {
    return this.cards.request('CardInfoEnquiry', 'CardInfoEnquiry');
  }
}
