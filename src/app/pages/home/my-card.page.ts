import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { BankLogoComponent } from '../../controls/bank-logo/bank-logo.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Page } from '../../core/page';

/** The way to the card services: the prepaid card, and the block of a debit card. */
@Component({
  selector: 'page-MyCard',
  imports: [BankLogoComponent, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="ATM Dashboard">
      <bank-logo />
      <div class="pictures">
        <button type="button" (click)="TopupCard()">
          <img src="assets/imgs/topup.jpg" alt="" />{{ 'Topup card' | translate }}
        </button>
        <button type="button" (click)="Mycardinfo()">
          <img src="assets/imgs/temp.png" alt="" />{{ 'Temporary Blocked' | translate }}
        </button>
      </div>
    </page-frame>
  `,
})
export class MyCardPage extends Page {
  protected TopupCard(): void {
    void this.nav.push('CardDashboardPage');
  }

  protected Mycardinfo(): void {
    void this.nav.push('AtmcardPage');
  }
}
