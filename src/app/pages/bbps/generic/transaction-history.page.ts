import { Component } from '@angular/core';
import { HISTORY, HISTORY_PARTS, HistoryPage } from '../shared/history-page';

/** The header of the generic flow's history, under the bank's logo. */
@Component({ selector: 'page-TransactionHistoryPage', imports: [HISTORY_PARTS], template: HISTORY })
export class TransactionHistoryPage extends HistoryPage {
  protected override readonly band = 'N';
}
