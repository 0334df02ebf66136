import { computed, Directive, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { UpiResultDescription } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { AmountPipe } from '../../../core/format/money';
import { Page } from '../../../core/page';
import { COLOURS, readDescription } from './result-description';

/** What `result.page.html` shows. */
export const RESULT_PARTS = [AmountPipe, IonButton, PageFrameComponent, StatusMarkComponent, TranslatePipe] as const;

/** In what the two result pages differ. */
interface Look {
  heading: string;
  /** Behind the labels, but for "Merchant" and "Amount". */
  separator: string;
  hidesEmptyBusiness: boolean;
  /** Two messages that differ only in case are shown once. */
  ignoreCase: boolean;
}

/** The card with the server's description of a collection. */
@Directive()
export abstract class ResultPage extends Page {
  readonly RESDESC = input<UpiResultDescription>();
  /** The payer's address. */
  readonly VPANAME = input<string>();
  readonly AMOUNT = input<number | string>();
  readonly CUST_NAME = input<string>();

  protected abstract readonly look: Look;
  protected readonly result = computed(() => readDescription(this.RESDESC(), this.look));
  protected readonly colours = COLOURS;

  protected Back(): void {
    void this.nav.pop();
  }

  protected Home(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }
}
