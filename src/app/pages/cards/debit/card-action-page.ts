import { computed, Directive, input, OnInit, signal } from '@angular/core';
import type { CardAccountRecord, CardActionFields, CardReference, GreenPinCardDetails } from '#contract';
import { action } from '../../../core/action';
import { BankError, isRefusal, savingFailure } from '../../../core/server/bank-error';
import { opening } from '../../../core/opening';
import { Page } from '../../../core/page';
import { dialogs } from '../../../device/dialogs';
import { NO_CARD_DETAILS } from '../card-texts';
import type { CardActionRow, CardChangeRow } from './card-actions';
import { CardSwitch } from './card-switch';
import { cardAtSwitch } from './switch-requests';

/** The pages that the hub opens for one card: each reads the card's details, asks a question, and acts. */
@Directive()
export abstract class CardActionPage extends Page implements OnInit {
  readonly itemData = input.required<CardAccountRecord>();

  abstract readonly row: CardActionRow;
  readonly CustItems = signal<GreenPinCardDetails | undefined>(undefined);

  protected readonly cardSwitch: CardSwitch = new CardSwitch(this);
  protected readonly card = computed<CardReference>(() => ({
    New_Ac_Number: this.itemData().ACCOUNT_NUMBER,
    Card_Det_Id: this.itemData().CARD_DET_ID,
    Sub_Ac_Number: 1,
  }));

  ngOnInit(): void {
    void this.GetAccDetails();
  }

  /** What the page asks the switch once it has the details. */
  protected readSwitch?(details: GreenPinCardDetails): Promise<void>;

  protected readonly GetAccDetails = action(() =>
    opening(this, async () => {
      const details = await this.cardSwitch.details(this.row, this.card());
      if (!details) return this.cardSwitch.tellNoDetails(this.row);
      this.CustItems.set(details);
      await this.readSwitch?.(details);
    }),
  );

  /** The details, when they name a card at the switch. */
  protected knownCard(): GreenPinCardDetails {
    const details = this.CustItems();
    if (!details?.CARDTOKEN) throw new BankError(NO_CARD_DETAILS);
    return details;
  }

  /**
   * Asks the question, has the change made and tells so. A refusal is thrown. False when the customer cancels, or when
   * the answer is lost: a page that shows the card's state then reads it again, for it may have changed.
   */
  protected async change(row: CardChangeRow, question: string, fields: CardActionFields): Promise<boolean> {
    const card = cardAtSwitch(row.form, this.knownCard());
    if (!dialogs.confirm(question)) return false;
    try {
      await this.cardSwitch.change(row, this.card(), { ...card, ...fields });
      if (row.showsNewState) this.readAfter(row.done);
      else void this.alertCtrl.showToastBottom(row.done);
      return true;
    } catch (error) {
      if (isRefusal(error) || !this.readSwitch) throw error;
      this.readAfter(savingFailure(error));
      return false;
    }
  }

  /**
   * Reads the card again once the customer has closed this message about a change. Not before: a failing look-up would
   * cover the message, and a slow one would count as part of the change and keep him on the page.
   */
  protected readAfter(message: string): void {
    this.forget();
    void this.alertCtrl.showToastBottom(message).then(() => {
      if (!this.life.destroyed) void this.GetAccDetails();
    });
  }

  /** Drops what may no longer be true, whether or not the new state can be read. */
  protected forget(): void {
    this.CustItems.set(undefined);
  }

  protected async leave(): Promise<void> {
    if (!this.life.destroyed) await this.nav.pop();
  }
}
