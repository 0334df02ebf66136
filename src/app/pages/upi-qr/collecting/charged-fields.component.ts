import { booleanAttribute, Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { MdrSlabRow } from '#contract';
import { CollectionFieldsComponent } from '../../../controls/collection/collection-fields.component';
import { action } from '../../../core/action';
import { Overlays } from '../../../core/shell/ionic';
import { Language } from '../../../core/format/language';
import { AmountPipe } from '../../../core/format/money';
import type { CallingPage } from '../../../core/server/api.service';
import { CollectionCharges } from './collection-charges';

/** The collection form with the charges panel below its amount, and the button for the merchant's rates. */
@Component({
  selector: 'charged-fields',
  imports: [AmountPipe, CollectionFieldsComponent, TranslatePipe],
  template: `
    <collection-fields [explainGst]="explainGst()" (amountChanged)="charges.showMDR(page())">
      <button besideAmount type="button" [attr.aria-label]="'Charges Slab' | translate" (click)="getCharges()">
        <img src="assets/imgs/charges.png" width="40" height="40" alt="" />
      </button>
      <div class="detail" aria-live="polite">
        <dl class="pairs">
          <div>
            <dt>{{ 'MDR' | translate }}</dt>
            <dd>{{ charges.shown().CRMDR }}</dd>
          </div>
          <div>
            <dt>{{ 'GST' | translate }}</dt>
            <dd>{{ charges.shown().CRGST }}</dd>
          </div>
          <div>
            <dt>{{ 'TOTAL' | translate }}</dt>
            <dd>{{ charges.shown().totalCharges }}</dd>
          </div>
        </dl>
        <dl class="values">
          <div class="total">
            <dt>{{ charges.CR_AMT_CAPTION }}</dt>
            <dd>{{ charges.shown().CREDIT_AMT | amount }}</dd>
          </div>
        </dl>
      </div>
    </collection-fields>
  `,
  styles: `
    :host {
      display: contents;
    }
    button {
      display: block;
      padding: 4px;
      margin-inline-end: 6px;
    }
    .pairs {
      display: flex;
      flex-wrap: wrap;
      gap: 4px 12px;
      margin-bottom: 10px;
    }
    .pairs > div {
      flex: 1 1 0;
      min-width: max-content;
    }
    .pairs > :last-child {
      text-align: end;
    }
    .pairs > :nth-child(2) {
      text-align: center;
    }
  `,
})
export class ChargedFieldsComponent {
  readonly page = input.required<CallingPage>();
  readonly explainGst = input(false, { transform: booleanAttribute });

  protected readonly charges = inject(CollectionCharges);
  private readonly overlays = inject(Overlays);
  private readonly language = inject(Language);

  protected readonly getCharges = action(async () => {
    const slabs = await this.charges.slabs(this.page());
    if (!slabs.length) return;
    const sheets = await this.overlays.actionSheets();
    const sheet = await sheets.create({ header: this.language.text('Charges Slab'), buttons: createButtons(slabs) });
    await sheet.present();
  });
}

/** The lines are only to be read: a tap closes the sheet. */
const createButtons = (slabs: MdrSlabRow[]) =>
  slabs.map(({ FROM_AMOUNT, UPTO_AMOUNT, MDR_RATE }) => ({
    text: ` Rs.   ${FROM_AMOUNT ?? ''} To  Rs.${UPTO_AMOUNT ?? ''}| Rate   ${MDR_RATE ?? ''}%`,
    cssClass: 'chargesshow',
  }));
