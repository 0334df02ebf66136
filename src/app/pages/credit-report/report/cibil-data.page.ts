/*
 * Shows the score gauge, a button for each section of the report and one that generates the PDF.
 * The report comes in as an input, and everything is derived from it: the gauge's value, the data
 * handed to the section modal and the document given to the delivery service. The page itself
 * changes nothing in the report.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { CreditReportData } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { PdfDelivery } from '../../../core/documents/pdf-delivery';
import { Page } from '../../../core/page';
import { settings } from '../../../core/settings';
import { scoreTextOf } from '../bureau-report';
import { HeaderMarkComponent } from '../header-mark.component';
import { creditReportPdf, fileNameOf } from '../pdf/credit-report-pdf';
import { scoreOf } from './score';
import { ScoreGaugeComponent } from './score-gauge.component';

/** The credit score, with the ways to the report's sections and to its PDF. */
@Component({
  selector: 'page-cibil-data',
  imports: [HeaderMarkComponent, IonButton, PageFrameComponent, ScoreGaugeComponent, TranslatePipe],
  template: `
    <page-frame heading="Dashboard">
      <header-mark pageBarEnd />
      <section class="card"><score-gauge [score]="scoreValue()" /></section>
      <section class="card">
        <h2>{{ 'Credit Assessment' | translate }}</h2>
        <div class="actions">
          @for (name of sections; track name) {
            <button type="button" (click)="presentModalDisplay(name)">{{ name | translate }}</button>
          }
        </div>
      </section>
      <ion-button (click)="createPDF()">{{ 'Generate PDF' | translate }}</ion-button>
      <small class="centered">{{ 'Use Pan number as password or ' | translate }}{{ password }}</small>
      <p class="small soft centered powered">
        {{ 'Credit score powered by' | translate }} <b>{{ 'Credit Bureau' | translate }}</b>
      </p>
    </page-frame>
  `,
  styles: `
    .card > .actions {
      margin-top: -18px;
      border-top: 0;

      > button {
        min-height: 64px;
        font-weight: 550;
        color: var(--ink);
      }
    }
    .powered {
      margin-block: 12px;

      b {
        color: var(--ink);
      }
    }
  `,
})
export class CibilDataPage extends Page {
  /**
   * A required input throws when it is read before it is set, so it is read inside the computed
   * value and the actions, not in field initializers.
   */
  readonly cibilData = input.required<CreditReportData>();

  private readonly delivery = inject(PdfDelivery);

  /**
   * Each name is the translation key of its button and also the pageName that the modal receives.
   * Changing one here means changing the same text in entriesOf, or the section shows no entries.
   */
  protected readonly sections = [
    'Your Borrowings',
    'Portfolio Age',
    'Payment History',
    'Card Utilization',
    'Mix of Borrowings',
    'Enquiries',
  ];
  /**
   * The template shows this same value that createPDF uses, so the hint on the screen agrees with
   * the file. If it is empty, the document takes the owner password instead.
   */
  protected readonly password = settings.creditReportPassword;
  protected readonly scoreValue = computed(() => scoreOf(scoreTextOf(this.cibilData())));

  /**
   * The keys are the names of the inputs of CibilModalPage, and both of those are required.
   */
  protected readonly presentModalDisplay = action(async (pageName: string) => {
    await this.nav.openModal('CibilModalPage', { cibilData: this.cibilData(), pageName });
  });

  protected readonly createPDF = action(async () => {
    // One moment serves both calls. Two separate ones could fall on either side of a second, and
    // the file name would differ from the time printed inside.
    const now = new Date();
    await this.delivery.deliver(
      creditReportPdf(this.cibilData(), now, this.password),
      fileNameOf(this.cibilData(), now),
    );
  });
}
