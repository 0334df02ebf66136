import { Component, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { RechargePlanRow } from '#contract';
import { AmountPipe } from '../../core/format/money';

/** One recharge plan. A tap opens its description. */
@Component({
  selector: 'page-ex-accordion',
  imports: [AmountPipe, IonButton, TranslatePipe],
  template: `
    @let row = plan();
    <div class="facts">
      <p class="kind">
        <b>{{ row.Category }}</b>
        <small>{{ row.GSMCDMAFixed }}</small>
        <small>{{ row.TType0 }}</small>
      </p>
      <p>
        <small
          >{{ 'Data' | translate }} : <b>{{ row.Total_Data }}</b></small
        >
        <small
          >{{ 'Validity' | translate }} -<b>{{ row.Validity }} {{ 'Days' | translate }}</b></small
        >
        <small>{{ row.Normal_Talktime_Rs }}</small>
      </p>
    </div>
    <div class="price">
      <strong>{{ row.Cost_of_Pack_Rs | amount }}</strong>
      <div class="choice">
        <ion-button fill="outline" (click)="broadcastName($event)">{{ 'Select' | translate }}</ion-button>
        <button type="button" [attr.aria-label]="'Description' | translate" [attr.aria-expanded]="isMenuOpen()">
          {{ isMenuOpen() ? '▲' : '▼' }}
        </button>
      </div>
    </div>
    @if (isMenuOpen() && row.Plan_Desc) {
      <p class="detail">{{ row.Plan_Desc }}</p>
    }
  `,
  styleUrl: './ex-accordion.component.scss',
  host: { '(click)': 'toggleAccordion()' },
})
export class ExAccordionComponent {
  readonly plan = input.required<RechargePlanRow>();
  /** The customer has chosen this plan. */
  readonly chosen = output();
  protected readonly isMenuOpen = signal(false);

  protected toggleAccordion(): void {
    this.isMenuOpen.update((open) => !open);
  }

  protected broadcastName(event: Event): void {
    event.stopPropagation();
    this.chosen.emit();
  }
}
