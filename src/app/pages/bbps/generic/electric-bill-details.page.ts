import { Component, computed, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { ElectricBillRequest } from '#contract';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { ModalPage } from '../../../core/page';

/** A small card with the values of an electricity bill that has been paid. A tap beside it does not close it. */
@Component({
  selector: 'page-electric-bill-details',
  imports: [IonButton, StatusMarkComponent],
  template: `
    <div class="overlay-layer">
      <section class="message-box receipt" role="dialog" aria-modal="true" aria-label="Electric Bill Details">
        <h2>Electric Bill Details</h2>
        <status-mark />
        <dl class="values">
          @for (line of lines(); track line[0]) {
            <div [class.total]="$last">
              <dt>{{ line[0] }}</dt>
              <dd>{{ line[1] }}</dd>
            </div>
          }
        </dl>
        <ion-button (click)="close()">OK</ion-button>
      </section>
    </div>
  `,
  styles: `
    .message-box {
      padding-top: 24px;
    }
  `,
})
export class ElectricBillDetailsPage extends ModalPage {
  static override readonly overPage = true;

  readonly FromAcountName = input.required<string>();
  /** As it was sent. */
  readonly request = input.required<ElectricBillRequest>();

  protected readonly lines = computed(() => [
    ['Account Name:', this.FromAcountName()],
    ['Consumer Number:', this.request().Bill_Number],
    ['Account Number:', this.request().Account_Number],
    ['Billing Unit:', this.request().Billing_Unit],
    ['Amount:', this.request().Amount],
  ]);
}
