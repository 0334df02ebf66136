import { Component } from '@angular/core';
import { PayOptionsPage } from '../shared/pay-options-page';
import { PayOptionsComponent } from '../shared/pay-options.component';

/** The ways to pay a bill. No page opens it. */
@Component({
  selector: 'page-master-modalfor-all',
  imports: [PayOptionsComponent],
  template: `<pay-options band="Y" [banks]="BankList()" [logo]="banklogo" (chosen)="oncheck($event)" />`,
})
export class MasterModalForAllPage extends PayOptionsPage {}

/** The same under the bank's logo. It also knows the code "C", for cash. */
@Component({
  selector: 'BBPS_PaymentModel',
  imports: [PayOptionsComponent],
  template: `<pay-options
    band="N"
    others="Other Options to Pay"
    [banks]="BankList()"
    [logo]="banklogo"
    (chosen)="oncheck($event)"
  />`,
})
export class BbpsPaymentModelPage extends PayOptionsPage {
  protected override async OpenPaymentPage(code: string): Promise<void> {
    if (code !== 'C') return super.OpenPaymentPage(code);
    for (const params of this.payments('Cash')) await this.nav.push('BbpsTransactionPage', params);
  }
}
