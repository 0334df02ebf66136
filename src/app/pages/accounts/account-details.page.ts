import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord, DetailsKeyword, SelectedBankRecord } from '#contract';
import { BankLogoComponent } from '../../controls/bank-logo/bank-logo.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { PdfDelivery } from '../../core/documents/pdf-delivery';
import { Page } from '../../core/page';
import { rowsOrReason } from '../../core/server/replies';
import { share } from '../../device/share';
import { panelOf } from './account-panels';
import { accountDetailsOf, captionData, isCaption, type AccountDetails } from './account-records';
import { depositAdvice } from './deposit-advice';
import { sharedText } from './shared-account';

/** All that the bank tells about one account, and the advice of a deposit that was opened in this application. */
@Component({
  selector: 'page-account-details',
  imports: [BankLogoComponent, IonButton, PageFrameComponent, TranslatePipe],
  templateUrl: './account-details.page.html',
  styles: `
    .fields dt {
      color: var(--accent-text);
    }
  `,
})
export class AccountDetailsPage extends Page implements OnInit {
  readonly AccountDetails = input.required<AccountRecord>();
  readonly opkeyword = input<DetailsKeyword>();
  readonly BankDataArray = input<SelectedBankRecord>();
  /** The menu's key of the list from which the account was opened. */
  readonly prewPageName = input<string>();

  private readonly delivery = inject(PdfDelivery);
  private readonly Items = signal<AccountDetails>([]);
  protected readonly captions = computed(() => {
    const rows = this.Items();
    return isCaption(rows) ? rows : undefined;
  });
  protected readonly cards = computed(() => {
    const rows = this.Items();
    return isCaption(rows) ? [] : rows.map((row) => ({ name: row.ACNAME, lines: panelOf(row) }));
  });
  protected readonly showGenerate = computed(
    () => captionData(this.captions() ?? [], 'Account Open From') === 'MOBILE',
  );

  protected readonly GetAccDet = action(async () => {
    const request = accountDetailsOf(this.userlogindata, this.AccountDetails(), this.BankDataArray());
    const reply = await this.apiService.ask('/api/quandimore/Get_AccountDetails', request, this);
    rowsOrReason<object>(reply);
    this.Items.set(reply.cursor1);
  });

  ngOnInit(): void {
    void this.GetAccDet();
  }

  protected readonly createPDF = action(() => {
    const logo = this.userlogindata.pictureOf(this.userlogindata.beforeLoginInfo.BANK_LOGO);
    return this.delivery.deliver(depositAdvice(this.captions() ?? [], logo), 'Transaction_receipt.pdf');
  });

  /** "W" shares by WhatsApp, anything else as the customer chooses. */
  shareDetails(mode: string): void {
    const rows = this.captions() ?? [];
    const text = sharedText({
      bank: this.BankDataArray()?.BANK_NAME,
      number: captionData(rows, 'New Ac Number'),
      name: captionData(rows, 'Account Name'),
      branch: captionData(rows, 'Branch Name'),
      ifsc: rows.find(({ CAPTION }) => CAPTION?.includes('IFSC'))?.CAPTION_DATA,
    });
    if (mode === 'W') share.whatsApp(text);
    else void share.text(text).catch(() => undefined);
  }

  /** No button of the page asks for help. */
  protected readonly Help = () => this.nav.push('TermsConditionsPage', { TYPE: 41 });
}
