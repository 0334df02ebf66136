// The screens that Dore shares with the other sponsor bank, under their own names.
import { Component } from '@angular/core';
import type { BbpsCustomerTxnRow } from '#contract';
import type { Navigation } from '../../../core/navigation/navigation';
import { BankListComponent } from '../shared/bank-list.component';
import { HISTORY, HISTORY_PARTS, HistoryPage } from '../shared/history-page';
import { SearchForm } from '../shared/search-form';
import { SPONSOR_BANKS, SponsorBankModal } from '../sponsor/sponsor-bank-modal';
import { foundAtSponsor, SEARCH, SEARCH_PARTS, SponsorSearchPage } from '../sponsor/sponsor-search-page';
import { TranAccountListComponent, TranAccountModal } from '../shared/tran-account-modal';
import { TRANSACTION_LIST, TransactionListComponent, TransactionListPage } from '../shared/transaction-list.component';

@Component({
  selector: 'page-BBPS-TranAccount-modal',
  imports: [TranAccountListComponent],
  template: `<tran-account-list [accounts]="Accountlist()" (chosen)="oncheck($event)" />`,
})
export class DoreBbpsTranAccountModalPage extends TranAccountModal {}

@Component({ selector: 'page-DoreBBPSbankmodal', imports: [BankListComponent], template: SPONSOR_BANKS })
export class DoreBbpsBankModalPage extends SponsorBankModal {}

@Component({ selector: 'page-DoreTransactionHistory', imports: [HISTORY_PARTS], template: HISTORY })
export class DoreTransactionHistoryPage extends HistoryPage {}

@Component({ selector: 'page-bbpstransearch', imports: [SEARCH_PARTS], template: SEARCH, providers: [SearchForm] })
export class DoreTransactionSearchPage extends SponsorSearchPage {
  protected readonly pages = { complaint: 'DoreRegisterComplaintPage', list: 'DoreTransactionDataModalPage' } as const;
}

@Component({ selector: 'TRN_DATA_MODEL', imports: [TransactionListComponent], template: TRANSACTION_LIST })
export class DoreTransactionDataModalPage extends TransactionListPage<BbpsCustomerTxnRow> {
  protected readonly shownAs = foundAtSponsor;

  protected openComplaint(application: Navigation, data: BbpsCustomerTxnRow): Promise<void> {
    return application.push('DoreRegisterComplaintPage', { data });
  }
}
