import { Directive, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { BbpsCustomerTxnRow } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { dateAsRead } from '../../../core/format/dates';
import { translated } from '../../../core/format/language';
import { shownAmount } from '../../../core/format/money';
import { Page } from '../../../core/page';
import { listOf } from '../../../core/server/lists';
import { settings } from '../../../core/settings';
import { BbpsHeadingComponent } from '../shared/bbps-heading.component';
import { askDore } from './dore-methods';
import { FactCardComponent } from '../shared/fact-card.component';
import { rupeesOfPaise } from '../shared/paise';
import type { Ask } from '../shared/requests';
import { SearchFieldsComponent } from '../shared/search-fields.component';
import { SearchForm } from '../shared/search-form';
import type { FoundPayment } from '../shared/transaction-list.component';

export const SEARCH = `
  <page-frame help="31">
    <bbps-heading pageHeading>{{ 'Transaction Search' | translate }}</bbps-heading>
    <search-fields />
    <div class="buttons">
      <ion-button fill="outline" (click)="clearPage()">{{ 'Clear' | translate }}</ion-button>
      <ion-button (click)="Submit()">{{ 'Submit' | translate }}</ion-button>
    </div>
    <fact-card link="Raise Complaint" (followed)="registerComplaint()" />
  </page-frame>
`;
export const SEARCH_PARTS = [
  BbpsHeadingComponent,
  FactCardComponent,
  IonButton,
  PageFrameComponent,
  SearchFieldsComponent,
  TranslatePipe,
];

/** Asks about a payment at a sponsor bank. Both send the search as a complaint to Dore's path, and then ask how it stands. */
@Directive()
export abstract class SponsorSearchPage extends Page {
  private readonly form = inject(SearchForm);
  private readonly ask: Ask = (path, request) => this.apiService.ask(path, request, this);
  /** The payments that the last search has found. */
  protected Items: BbpsCustomerTxnRow[] = [];

  protected abstract readonly pages: {
    complaint: 'DoreRegisterComplaintPage' | 'YesRegisterComplaintPage';
    list: 'DoreTransactionDataModalPage' | 'YesTransactionDataModalPage';
  };

  protected registerComplaint(): Promise<void> {
    return this.nav.push(this.pages.complaint, { data: '' });
  }

  /** Lists what the last search has found. */
  protected async getTransactionSearchData(): Promise<void> {
    await this.nav.openModal(this.pages.list, { data: this.Items, page: 'ser' });
  }

  protected readonly Submit = action(async () => {
    const search = await this.form.checked();
    if (!search) return;
    const { enquiryCode, searchDate, searchEnquiryDate } = settings.bills.dore;
    const common = {
      VARCHAR_1: enquiryCode,
      VARCHAR_3: Date.now(),
      Client_Mst_Id: this.userlogindata.loginInfo.CLIENT_MST_ID,
    };
    const { reference, from, upto, mobile } = search;
    const sought = { VARCHAR_6: reference, VARCHAR_7: from, VARCHAR_8: upto, VARCHAR_9: mobile };
    const request = { ...common, VARCHAR_2: searchDate, VARCHAR_4: '401', VARCHAR_5: '1', ...sought };
    const taken = await askDore(this.ask, { ...request, Method_Name: 'ctsreq' }, 'msg');
    const enquiry = { ...common, VARCHAR_2: searchEnquiryDate, VARCHAR_4: listOf(taken.data).at(0)?.extRefNum };
    const found = await askDore(this.ask, { ...enquiry, Method_Name: 'ctsenquiry' }, 'msg');
    this.Items = listOf(found.data);
    if (this.Items.length) await this.getTransactionSearchData();
    else void this.alertCtrl.showToastBottom(translated('No Data Found'));
  });

  protected clearPage(): void {
    this.form.clearPage();
    this.Items = [];
  }
}

/** A payment that a sponsor bank has found, for its card. */
export const foundAtSponsor = (row: BbpsCustomerTxnRow): FoundPayment => ({
  agent: row.agentID,
  amount: shownAmount(rupeesOfPaise(row.amount)),
  biller: row.billerID,
  date: dateAsRead(row.txnDate, 'MMM d, yyyy'),
  reference: row.txnRefID,
  status: row.txnStatus,
});
