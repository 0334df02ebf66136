// The screens that YES shares with the other flows, under their own names.
import { Component } from '@angular/core';
import type { BbpsCustomerTxnRow } from '#contract';
import type { Navigation } from '../../../core/navigation/navigation';
import { BankListComponent } from '../shared/bank-list.component';
import { HISTORY, HISTORY_PARTS, HistoryPage } from '../shared/history-page';
import { PayOptionsPage } from '../shared/pay-options-page';
import { PayOptionsComponent } from '../shared/pay-options.component';
import { SearchForm } from '../shared/search-form';
import { SPONSOR_BANKS, SponsorBankModal } from '../sponsor/sponsor-bank-modal';
import { foundAtSponsor, SEARCH, SEARCH_PARTS, SponsorSearchPage } from '../sponsor/sponsor-search-page';
import { TranAccountListComponent, TranAccountModal } from '../shared/tran-account-modal';
import { TRANSACTION_LIST, TransactionListComponent, TransactionListPage } from '../shared/transaction-list.component';

@Component({
  selector: 'page-YESBBPS-TranAccount-modal',
  imports: [TranAccountListComponent],
  template: `<tran-account-list numberLabel="A/C NUmber" [accounts]="Accountlist()" (chosen)="oncheck($event)" />`,
})
export class YesBbpsTranAccountModalPage extends TranAccountModal {}

@Component({ selector: 'page-YESBBPSbankmodal', imports: [BankListComponent], template: SPONSOR_BANKS })
export class YesBbpsBankModalPage extends SponsorBankModal {}

@Component({ selector: 'page-YESTransactionHistory', imports: [HISTORY_PARTS], template: HISTORY })
export class YesTransactionHistoryPage extends HistoryPage {}

@Component({ selector: 'page-YESbbpstransearch', imports: [SEARCH_PARTS], template: SEARCH, providers: [SearchForm] })
export class YesTransactionSearchPage extends SponsorSearchPage {
  protected readonly pages = { complaint: 'YesRegisterComplaintPage', list: 'YesTransactionDataModalPage' } as const;
}

@Component({ selector: 'YESTRN_DATA_MODEL', imports: [TransactionListComponent], template: TRANSACTION_LIST })
export class YesTransactionDataModalPage extends TransactionListPage<BbpsCustomerTxnRow> {
  protected readonly shownAs = foundAtSponsor;

  protected openComplaint(application: Navigation, data: BbpsCustomerTxnRow): Promise<void> {
    return application.push('YesRegisterComplaintPage', { data });
  }
}

@Component({
  selector: 'YESpage-master-modalfor-all',
  imports: [PayOptionsComponent],
  template: `<pay-options [band]="CBS" [banks]="BankList()" [logo]="banklogo" (chosen)="oncheck($event)" />`,
})
export class YesMasterModalForAllPage extends PayOptionsPage {}
