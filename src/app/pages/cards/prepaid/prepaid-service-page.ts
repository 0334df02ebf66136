import { Directive, OnInit } from '@angular/core';
import { Page } from '../../../core/page';
import { PrepaidCards } from './prepaid-cards';

/** The pages that send one request about a prepaid card to its vendor. */
@Directive()
export abstract class PrepaidServicePage extends Page implements OnInit {
  protected readonly cards: PrepaidCards = new PrepaidCards(this, 'services');

  ngOnInit(): void {
    void this.cards.GetPDAccList();
    void this.cards.GetPDSettings();
  }
}
