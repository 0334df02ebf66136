import { Component, inject } from '@angular/core';
import type { DorePaymentRecord } from '#contract';
import { Language } from '../../../core/format/language';
import { RECEIPT, ReceiptPage } from '../sponsor/receipt-page';
import type { BillStatus } from '../shared/receipt-params';
import { ReceiptOutcome, SponsorReceiptComponent } from '../sponsor/sponsor-receipt.component';

/** The receipt of a bill paid through Dore, and of a recharge. */
@Component({ selector: 'page-Axisbbps-transaction', imports: [SponsorReceiptComponent], template: RECEIPT })
export class DoreBbpsTransactionPage extends ReceiptPage<DorePaymentRecord> {
  private readonly language = inject(Language);

  protected outcomeOf({ errorId, errorDesc, string2 }: DorePaymentRecord, { unknown }: BillStatus): ReceiptOutcome {
    return {
      ok: errorId === 'ERR999' && !unknown,
      failure: errorDesc,
      reference: string2,
      amountLabel: this.language.text('Amount'),
      statusLine: this.language.text('Status:In process'),
    };
  }
}
