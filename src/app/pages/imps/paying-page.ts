import { Directive, inject } from '@angular/core';
import type { CompositePayReply } from '#contract';
import { Debits } from '../../controls/debit/debits';
import type { Ending } from '../../controls/debit/settlement';
import type { ParamsOf } from '../../core/navigation/page-map';
import { Page } from '../../core/page';
import { resultOf } from './composite-exchange';

type ReceiptParams = ParamsOf<'TranViewDetailPage'>;

export const TRANSFERRED = 'Amount Transfer successfully.';

/** A page of this area that pays, and ends on the transfer receipt. */
@Directive()
export abstract class PayingPage extends Page {
  protected readonly debits = inject(Debits);

  constructor() {
    super();
    void this.nav.prepare('TranViewDetailPage'); // it must open even if the network goes after the debit
  }

  /** A composite payment that never reached the sponsor bank has no receipt: an alert says where the money is. */
  protected async presentTransactionModal(
    how: 'push' | 'openModal',
    transferData: ReceiptParams['transferData'] & { ending?: Ending },
    previousPageData: ReceiptParams['previousPageData'],
  ): Promise<void> {
    const ending = transferData.ending as Ending<CompositePayReply> | undefined;
    const compoResponse = ending && resultOf(ending);
    if (ending && compoResponse === undefined) return this.alertCtrl.showToastBottom(ending.text);
    const notPaid = ending?.ended === 'paid' ? undefined : ending;
    const params = { transferData, previousPageData: { ...previousPageData, compoResponse, notPaid } };
    await (how === 'push'
      ? this.nav.push('TranViewDetailPage', params)
      : this.nav.openModal('TranViewDetailPage', params));
  }
}
