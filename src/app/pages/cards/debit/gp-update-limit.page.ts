/*
 * Reads all limits of the card, lets the customer edit six of them and sends the whole set back.
 * `limits` is the one store: the reading fills it, each input writes its own entry, and saving
 * turns it into numbers. The monthly limits have no input and go back as they were read, which is
 * why nothing can be edited or sent before a complete reading.
 */
import { Component, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { GreenPinCardDetails } from '#contract';
import { FilterAsDirective } from '../../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { translated } from '../../../core/format/language';
import { paiseOf, withPaise } from '../../../core/format/money';
import { BankError } from '../../../core/server/bank-error';
import { NO_CARD_DETAILS } from '../card-texts';
import { saving } from '../../../core/action';
import { CardActionPage } from './card-action-page';
import { CardActionComponent } from './card-action.component';
import { CARD_ACTIONS } from './card-actions';
import { LimitFields, limitFields, limitNumbers } from './limits';

/**
 * `count` separates numbers of uses from amounts of money. It decides the input filter, the
 * keyboard and the rupee sign, whether `ConverToDecimal` runs, and which fields `COUNTS` requires.
 * The names are tied to `LimitFields`, so a misspelt one doesn't compile.
 */
const PANELS: { heading: string; fields: { name: keyof LimitFields; label: string; count?: true }[] }[] = [
  {
    heading: 'Per Transaction Limit',
    fields: [
      { name: 'ptlCashWithdrawalAmount', label: 'Cash Withdrawal Amount' },
      { name: 'ptlPOSPurchaseAmount', label: 'POS Purchase Amount' },
    ],
  },
  {
    heading: 'Per Day Limit',
    fields: [
      { name: 'pdlNumberofCashWithdrawal', label: 'Number of Cash Withdrawal', count: true },
      { name: 'pdlCashWithdrawalAmount', label: 'Cash Withdrawal Amount' },
      { name: 'pdlNumberofPOSPurchase', label: 'Number of POS Purchase', count: true },
      { name: 'pdlPOSPurchaseAmount', label: 'POS Purchase Amount' },
    ],
  },
];

/**
 * Taken from the panels, so a new field marked `count` is required without a second list to keep.
 */
const COUNTS = PANELS.flatMap(({ fields }) => fields.filter(({ count }) => count));

/** Shows and changes how much may be withdrawn and bought with the card. */
@Component({
  selector: 'page-gp-update-limit',
  imports: [CardActionComponent, EnterNextInputDirective, FormsModule, IonInput, FilterAsDirective, TranslatePipe],
  template: `
    <card-action buttonAtOnce [page]="this" (act)="UpdateUsageCard()">
      @for (panel of panels; track $index) {
        <section class="card">
          <h2>{{ panel.heading | translate }}</h2>
          <div class="paired">
            @for (field of panel.fields; track field.name) {
              <ion-input
                [filterAs]="field.count ? 'count' : 'decimal'"
                tabindex="0"
                maxlength="10"
                [inputmode]="field.count ? 'numeric' : 'decimal'"
                [label]="field.label | translate"
                [ngModel]="limits()?.[field.name] ?? '0'"
                (ngModelChange)="set(field.name, $event)"
                (ionChange)="field.count || ConverToDecimal(field.name)"
              >
                @if (!field.count) {
                  <span slot="start" class="soft">₹</span>
                }
              </ion-input>
            }
          </div>
        </section>
      }
    </card-action>
  `,
  styles: `
    .paired {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, max(40%, 12ch)), 1fr));
      gap: 18px 12px;
      align-items: end;

      > ion-input:not(#_) {
        font-weight: 650;
      }
    }
    .soft {
      font-weight: 400;
    }
  `,
})
export class GpUpdateLimitPage extends CardActionPage {
  readonly row = CARD_ACTIONS.limits;

  protected readonly panels = PANELS;
  /** Unset until the switch has told all of them: a change overwrites every limit. */
  protected readonly limits = signal<LimitFields | undefined>(undefined);

  protected override async readSwitch(details: GreenPinCardDetails): Promise<void> {
    const { result } = await this.cardSwitch.query('getlimit', this.card(), details);
    // `limitFields` returns nothing when a group or a count is missing. The inputs then show '0',
    // but `limits` stays unset and a save is refused.
    this.limits.set(limitFields(result?.limit ?? {}));
    if (!this.limits()) void this.alertCtrl.showToastBottom('No Record Found');
  }

  /**
   * Without limits a save is refused until the next complete reading, so figures that were dropped
   * can't be sent.
   */
  protected override forget(): void {
    this.limits.set(undefined);
    super.forget();
  }

  protected set(name: keyof LimitFields, text: string): void {
    // Stays unset when no limits are there: a single typed value must not pass for a full set.
    // Otherwise a copy is stored, since the signal notices a new object only.
    this.limits.update((limits) => limits && { ...limits, [name]: text });
  }

  /**
   * Runs on `ionChange`, when the input is committed and not at each key, so the text isn't
   * rewritten under the customer's fingers. What `paiseOf` can't read empties the field.
   */
  protected ConverToDecimal(name: keyof LimitFields): void {
    const typed = this.limits()?.[name] ?? '';
    this.set(name, paiseOf(typed) === undefined ? '' : withPaise(typed));
  }

  /**
   * The limits are checked first, then the counts, and only then is the card read and the question
   * put.
   */
  protected readonly UpdateUsageCard = saving(async () => {
    const limits = this.limits();
    if (!limits) throw new BankError(NO_CARD_DETAILS);
    // An odd one such as "2.5" has emptied its field, and the card would allow no use at all.
    const empty = COUNTS.find(({ name }) => !limits[name]);
    // The empty text has to be caught here because `Number('')` is 0 and would pass as a count. A
    // typed '0' is no empty string and is sent. The label is translated by itself before it goes
    // into the sentence.
    if (empty) throw new BankError(translated('Please enter proper {{name}}', { name: translated(empty.label) }));
    // Adds the eleven numbers, totals included: amounts of 1000 and 500 per transaction go out as
    // 1000, 500 and 1500 in `Number_1` to `Number_3`.
    const fields = { Field_2: this.knownCard().EXPIRYDATE, ...limitNumbers(limits) };
    await this.change(this.row, 'Do you want to update Limit ?', fields);
  });
}
