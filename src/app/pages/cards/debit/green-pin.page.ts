/*
 * Lists the customer's cards and leads to the page for each action. `CardList` loads and holds the
 * cards, again at every entry; a tap on a card's button turns its record into a menu through
 * `optionsOf`, and the chosen entry names the page to open. The record travels along, so the next
 * page knows its card. Applying for a new card needs none.
 */
import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { CardAccountRecord } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { Page } from '../../../core/page';
import { lastFour } from '../card-texts';
import { CardFaceComponent } from './card-face.component';
import { CardList } from './card-list';

/** What can be done with a card, and the page for it. */
export function optionsOf({ CARD_STATUS, SET_PIN_FLAG }: CardAccountRecord) {
  // The status decides the whole menu: any value but 'I' leaves activation as the only entry. With
  // 'I' there are six, and the last reads 'RE-SET PIN' when `SET_PIN_FLAG` is 'Y', else 'SET PIN';
  // both open the same page. `as const` keeps the page names as literal types, so they aren't
  // widened to plain strings.
  if (CARD_STATUS !== 'I') return [['ACTIVATE CARD', 'GpActivateCardPage']] as const;
  return [
    ['CHANGE CARD STATUS', 'GpChangeStatusPage'],
    ['REPLACE CARD', 'GpReplaceCardPage'],
    ['UPDATE INTERNATIONAL USAGE', 'GpUpdateIntUsgPage'],
    ['UPDATE LIMIT', 'GpUpdateLimitPage'],
    ['UPDATE CONTACTLESS USAGE', 'GpUpdateContactlessUsagePage'],
    [SET_PIN_FLAG === 'Y' ? 'RE-SET PIN' : 'SET PIN', 'GpSetPinPage'],
  ] as const;
}

/** The card hub: the customer's debit cards, each with a menu of what can be done with it. */
@Component({
  selector: 'page-green-pin',
  imports: [CardFaceComponent, IonButton, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame [heading]="pageName()">
      @for (card of cards.Items(); track $index) {
        <card-face [card]="card">
          <button type="button" aria-haspopup="dialog" [attr.aria-label]="titleOf(card)" (click)="onChangeCard(card)">
            <svg viewBox="0 0 48 48" aria-hidden="true"><path d="M24 17h0m0 7h0m0 7h0" /></svg>
          </button>
        </card-face>
      }
      <ion-button pageFooter (click)="apply()">{{ 'APPLY NEW CARD' | translate }}</ion-button>
    </page-frame>
  `,
  styles: `
    button {
      display: block;
      border-radius: 6px;

      &:focus-visible {
        outline-color: currentColor;
        outline-offset: -4px;
      }
    }
    svg {
      display: block;
      width: 48px;
      stroke: currentColor;
      stroke-width: 4.5;
      stroke-linecap: round;
    }
  `,
})
export class GreenPinPage extends Page {
  readonly pageName = input<string>();

  private readonly language = inject(Language);
  /**
   * The list gets its way of showing a message from here, as a function that looks up `alertCtrl`
   * only when called.
   */
  protected readonly cards: CardList = new CardList(this, (text) => this.alertCtrl.showToastBottom(text));

  /** Also on the way back from an action, which may have changed a card. */
  ionViewWillEnter(): void {
    void this.cards.GetCardDet();
  }

  /**
   * Serves both as the button's label for screen readers and as the menu's heading, so the two
   * name the card alike: 'XXXX' and the last four digits.
   */
  protected titleOf(card: CardAccountRecord): string {
    return `${this.language.text('Card Number')} XXXX ${lastFour(card.CARD_NO)}`;
  }

  protected readonly onChangeCard = action(async (itemData: CardAccountRecord) => {
    // Only the shown text is translated; the value stays the page's name, which `push` needs.
    const choices = optionsOf(itemData).map(([text, value]) => ({ text: this.language.text(text), value }));
    const page = await this.alertCtrl.choose(this.titleOf(itemData), choices);
    // Without a choice nothing opens. The key `itemData` is the name under which the page receives
    // the card.
    if (page) await this.nav.push(page, { itemData });
  });

  /**
   * No card goes along: that page starts from the customer's accounts.
   */
  protected apply(): void {
    void this.nav.push('GpApplyCardPage');
  }
}
