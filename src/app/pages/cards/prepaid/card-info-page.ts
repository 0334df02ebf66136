import { Directive, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { PrepaidCardInfoRow } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { PrepaidAccountComponent } from './prepaid-account.component';
import { PrepaidServicePage } from './prepaid-service-page';

/** What `card-info.page.html` needs. */
export const cardInfoParts = [IonButton, PageFrameComponent, PrepaidAccountComponent, TranslatePipe] as const;

/** Enquiry and statement: both show what the vendor says about the chosen card. */
@Directive()
export abstract class CardInfoPage extends PrepaidServicePage {
  protected abstract readonly heading: string;
  /** The heading of the answer stays English. */
  protected readonly detailsAsWritten: boolean = false;
  protected abstract ask(): Promise<PrepaidCardInfoRow | undefined>;

  protected readonly lines = [
    ['Ledger Balance', 'LedgerBalAmt'],
    ['Avail Balance', 'AvailableBalAmt'],
    ['Aadhaar Name', 'AadhaarName'],
    ['Hold Amount', 'HoldAmount'],
    ['PAN', 'CustomerPANNO'],
    ['KYC Status', 'KYCStatus'],
  ] as const;

  /** Goes when another account is chosen. */
  protected readonly CardinfoData = linkedSignal<unknown, PrepaidCardInfoRow | undefined>({
    source: this.cards.chosen,
    computation: () => undefined,
  });

  protected readonly Submit = action(async () => {
    const account = this.cards.chosen();
    const row = await this.ask();
    if (account === this.cards.chosen()) this.CardinfoData.set(row);
  });
}
