import { Component, inject } from '@angular/core';
import type { DorePaymentRecord, YesBillPayReply } from '#contract';
import { Language } from '../../../core/format/language';
import { textOf } from '../../../core/format/texts';
import { reasonAmong } from '../../../core/server/replies';
import { RECEIPT, ReceiptPage } from '../sponsor/receipt-page';
import { ReceiptOutcome, SponsorReceiptComponent } from '../sponsor/sponsor-receipt.component';
import type { BillStatus } from '../shared/receipt-params';

/** The sponsor's answer to a payment. A reprint comes in Dore's form, without `response`. */
type Result = YesBillPayReply & DorePaymentRecord;

/** The receipt of a bill paid through YES. */
@Component({ selector: 'page-YESbbps-transaction', imports: [SponsorReceiptComponent], template: RECEIPT })
export class YesBbpsTransactionPage extends ReceiptPage<Result> {
  private readonly language = inject(Language);

  protected outcomeOf(
    { response, errorId, errorDesc, string2 }: Result,
    { resp, status, unknown }: BillStatus,
  ): ReceiptOutcome {
    // A payment that has been reversed is not paid, whatever its code.
    const isPaid = response
      ? status !== 'N' && ['000', 'N000'].includes(textOf(response.responseCode))
      : errorId === 'ERR999';
    const ok = isPaid && !unknown;
    const notPaid = unknown ? 'Status:In process' : 'Status: Not Paid';
    const said = textOf(errorDesc ?? resp).trim();
    return {
      ok,
      failure: reasonAmong(response?.responseReason, errorDesc),
      reference: response?.txnReferenceId ?? string2,
      lead: said && `Status:${said}`,
      amountLabel: 'Amount',
      statusLine: this.language.text(ok ? 'Status: Bill Proccess Success' : notPaid),
    };
  }
}
