/*
 * Reads the card's status from the switch, words it for the status line and offers the other codes
 * as a choice. `current` holds what the switch said and `selectCardStat` what is marked in the
 * list; a change is sent only when the two differ. The reading fills both, but leaves a choice
 * already made alone.
 */
import { Component, computed, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { TranslatePipe } from '@ngx-translate/core';
import type { GreenPinCardDetails } from '#contract';
import { BankError } from '../../../core/server/bank-error';
import { saving } from '../../../core/action';
import { CardActionPage } from './card-action-page';
import { CardActionComponent } from './card-action.component';
import { CARD_ACTIONS } from './card-actions';

/** The switch's codes, each with its words in the list and, where they differ, in the status line. */
const STATUSES: [code: string, choice: string, state?: string][] = [
  ['LO', 'Lost Card'],
  ['WM', 'Warm Card'],
  ['ST', 'Stolen Card'],
  ['NM', 'Normal Card'],
  ['LC', 'Lock Card', 'Locked Card'],
  ['UL', 'Unlock Card'],
];

/** Shows the card's status at the switch, and reports it lost or stolen, locks or unlocks it. */
@Component({
  selector: 'page-gp-change-status',
  imports: [CardActionComponent, FormsModule, IonRadio, IonRadioGroup, TranslatePipe],
  template: `
    <card-action [page]="this" (act)="SaveCardStatus()">
      <section class="card">
        <p role="status">
          Your Card status is <b>{{ cardStatus() }}</b>
        </p>
      </section>
      @if (CustItems()) {
        <section class="card">
          <h2>{{ 'Change your Card Status' | translate }}</h2>
          <ion-radio-group [attr.aria-label]="'Change Card Status' | translate" [(ngModel)]="selectCardStat">
            @for (status of statuses; track $index) {
              <ion-radio [value]="status[0]">{{ status[1] | translate }}</ion-radio>
            }
          </ion-radio-group>
        </section>
      }
    </card-action>
  `,
})
export class GpChangeStatusPage extends CardActionPage {
  readonly row = CARD_ACTIONS.status;

  protected readonly statuses = STATUSES;
  protected readonly selectCardStat = signal('');
  /** Empty while the switch has not said it. */
  private readonly current = signal('');
  /**
   * Looks up the code and lets each missing word fall back to the one before: 'LC' reads 'Locked
   * Card', 'LO' has no third entry and reads 'Lost Card'. A code outside the list reads 'Normal
   * Card'. With no code at all the result is the empty string, because `&&` returns it.
   */
  protected readonly cardStatus = computed(() => {
    const [, choice = 'Normal Card', state = choice] = STATUSES.find(([code]) => code === this.current()) ?? [];
    return this.current() && state;
  });

  /**
   * Without a card token nothing is asked, and the status stays empty.
   */
  protected override async readSwitch(details: GreenPinCardDetails): Promise<void> {
    if (!details.CARDTOKEN) return;
    const { result } = await this.cardSwitch.query('getcardstatus', this.card(), details);
    this.current.set(result?.status ?? '');
    // Marks the present status only when nothing is chosen, so a new reading doesn't undo the
    // customer's pick.
    this.selectCardStat.update((chosen) => chosen || this.current());
  }

  protected readonly SaveCardStatus = saving(async () => {
    const code = this.selectCardStat();
    // Called for its check alone; the result isn't used. It runs before the two checks of the
    // choice, so a problem with the card is told first.
    this.knownCard();
    if (!code) throw new BankError('Please select the change card status');
    // While the status is unknown `current` is empty and can't equal a chosen code, so any choice
    // passes.
    if (code === this.current()) throw new BankError('Please select the other change card status');
    // The choice is cleared only after a change that went through. Otherwise it stays marked for
    // another try.
    if (await this.change(this.row, 'Do you want to change status of card ?', { Field_2: code }))
      this.selectCardStat.set('');
  });

  protected override forget(): void {
    this.current.set('');
    super.forget();
  }
}
