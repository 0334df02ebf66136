import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { timeOutline } from 'ionicons/icons';
import type { ChargesSlabRequest } from '#contract';
import { Transfers } from '../../controls/transfer/transfers';
import { action } from '../../core/action';
import { Navigation } from '../../core/navigation/navigation';
import type { CallingPage } from '../../core/server/api.service';

/** Above a form: the ways to the last transactions and to the charges, each where the page names its key. */
@Component({
  selector: 'transfer-links',
  imports: [IonButton, IonIcon, TranslatePipe],
  host: { class: 'side-ways' },
  template: `
    @if (KEY(); as key) {
      <ion-button class="short" fill="outline" (click)="Viewtrans(key)">
        <ion-icon slot="start" [icon]="timeOutline" aria-hidden="true" />{{ label() | translate }}
      </ion-button>
    }
    @if (Charges_Flag(); as flag) {
      <ion-button class="short" fill="outline" (click)="getCharges(flag)">{{ 'Charges' | translate }}</ion-button>
    }
  `,
})
export class TransferLinksComponent {
  readonly page = input.required<CallingPage>();
  readonly KEY = input<string>();
  readonly label = input('Last Transactions');
  readonly Charges_Flag = input<ChargesSlabRequest['Charges_Flag']>();

  private readonly nav = inject(Navigation);
  private readonly transfers = inject(Transfers);
  protected readonly timeOutline = timeOutline;

  protected Viewtrans(KEY: string): void {
    void this.nav.push('TransactionDetailPage', { KEY });
  }

  protected readonly getCharges = action((flag: ChargesSlabRequest['Charges_Flag']) =>
    this.transfers.showCharges(this.page(), flag),
  );
}
