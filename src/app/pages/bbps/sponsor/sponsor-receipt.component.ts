import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { BbpsId } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { DayPipe } from '../../../core/format/dates';
import { AmountPipe } from '../../../core/format/money';
import { BankBannerComponent } from '../shared/bank-banner.component';
import { IdleHelpComponent } from './idle-help.component';
import type { BillStatus } from '../shared/receipt-params';

/** What a sponsor's result record means. */
export interface ReceiptOutcome {
  ok: boolean;
  /** Shown when it is not ok. */
  failure?: string | null;
  reference?: BbpsId | null;
  /** These three are shown as they are given. */
  lead?: string;
  amountLabel: string;
  statusLine: string;
}

/** The receipt of both sponsor banks. */
@Component({
  selector: 'sponsor-receipt',
  imports: [
    AmountPipe,
    BankBannerComponent,
    DayPipe,
    IdleHelpComponent,
    IonButton,
    PageFrameComponent,
    StatusMarkComponent,
    TranslatePipe,
  ],
  templateUrl: './sponsor-receipt.component.html',
  styles: `
    :host {
      display: contents;
    }
    .assured {
      justify-self: center;
    }
    p:empty {
      display: none;
    }
  `,
})
export class SponsorReceiptComponent {
  readonly outcome = input<ReceiptOutcome>();
  readonly status = input.required<BillStatus>();
  readonly logo = input<string>();

  readonly closed = output();
  readonly shared = output();
}
