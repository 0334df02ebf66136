/*
 * Shows one section of the report, chosen by pageName. The inputs feed computed values for account
 * entries, figures, enquiries and plain listings, and each is worked out only when it is read.
 * Entries and figures share one list of accounts and one moment.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { CreditReportData } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Language } from '../../../core/format/language';
import { ModalPage } from '../../../core/page';
import { accountsOf, asText, reportOf } from '../bureau-report';
import { hasIconHeader, HeaderMarkComponent } from '../header-mark.component';
import { entriesOf } from './account-entries';
import { AccountEntriesComponent } from './account-entries.component';
import { blocksOf } from './blocks';
import { figuresOf } from './figures';
import { LISTINGS } from './listings';
import { ReportBlocksComponent } from './report-blocks.component';

/** One section of the credit report: six are explained, the others list a group of it as it came. */
@Component({
  selector: 'page-cibil-modal',
  imports: [
    AccountEntriesComponent,
    HeaderMarkComponent,
    IonButton,
    PageFrameComponent,
    ReportBlocksComponent,
    TranslatePipe,
  ],
  templateUrl: './cibil-modal.page.html',
  styleUrl: './cibil-modal.page.scss',
})
export class CibilModalPage extends ModalPage {
  readonly cibilData = input.required<CreditReportData>();
  readonly pageName = input.required<string>();

  private readonly language = inject(Language);
  /**
   * Taken once when the page is created, so ages don't shift while the modal is open.
   */
  private readonly now = new Date();
  private readonly accounts = computed(() => accountsOf(this.cibilData()));

  protected readonly iconHeader = hasIconHeader();
  protected readonly newAccountDetails = computed(() => figuresOf(this.accounts(), this.now));
  /**
   * The arrow function keeps text bound to its Language object.
   */
  protected readonly entries = computed(() =>
    entriesOf(this.pageName(), this.accounts(), this.now, (text) => this.language.text(text)),
  );

  /**
   * Only a total that reads as zero removes the list. A missing total is an empty text, which
   * parses to NaN and not 0, so the enquiries are still shown.
   */
  protected readonly enquiries = computed(() => {
    const { EnquirySummary, Enquiries } = reportOf(this.cibilData());
    const total = asText(EnquirySummary?.Total);
    // The left side is the label on the screen and the right side the field of the record, so
    // "Seq" and "seq" differ on purpose of display only.
    const made = blocksOf(Enquiries, {
      Seq: 'seq',
      Date: 'Date',
      Institution: 'Institution',
      RequestPurpose: 'RequestPurpose',
      Time: 'Time',
    });
    return { total, made: parseFloat(total) === 0 ? undefined : made };
  });

  /**
   * A listing is a pair of heading and function, and the function runs on the current report. A
   * name that LISTINGS lacks gives undefined instead of an empty listing.
   */
  protected readonly listing = computed(() => {
    const listing = LISTINGS.get(this.pageName());
    return listing && { heading: listing[0], blocks: listing[1](this.cibilData()) };
  });
}
