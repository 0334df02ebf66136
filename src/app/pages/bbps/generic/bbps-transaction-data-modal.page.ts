import { Component, input } from '@angular/core';
import type { BbpsCustomerTranRow } from '#contract';
import type { Navigation } from '../../../core/navigation/navigation';
import { rupeesOfPaise } from '../shared/paise';
import {
  FoundPayment,
  TRANSACTION_LIST,
  TransactionListComponent,
  TransactionListPage,
} from '../shared/transaction-list.component';

/** The payments that the generic search has found. */
@Component({ selector: 'TRN_DATA_MODEL', imports: [TransactionListComponent], template: TRANSACTION_LIST })
export class BbpsTransactionDataModalPage extends TransactionListPage<BbpsCustomerTranRow> {
  /** The first day of the search, handed on to the complaint. */
  readonly FROM = input<string>();

  protected override readonly band = 'N';
  protected readonly shownAs = (row: BbpsCustomerTranRow): FoundPayment => ({
    agent: row.agentId,
    amount: `₹ ${rupeesOfPaise(row.amount).replace(/\.00$|(?<=\.\d)0$/, '')}`,
    biller: row.billerId,
    date: row.txnDate,
    reference: row.txnReferenceId,
    status: row.txnStatus,
  });

  protected openComplaint(application: Navigation, data: BbpsCustomerTranRow): Promise<void> {
    return application.push('BbpsRegisterComplaintPage', { data, Bankdata: this.bankdata(), FROM: this.FROM() });
  }
}
