import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { BankLogoComponent } from '../../controls/bank-logo/bank-logo.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { LoadingService } from '../../core/loading.service';
import { Page } from '../../core/page';

/** The way to the cheque services: a new cheque book, and the stop of a cheque. */
@Component({
  selector: 'page-requestPage',
  imports: [BankLogoComponent, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Request">
      <bank-logo />
      <div class="pictures">
        <button type="button" (click)="ChequeBookReq()">
          <img src="assets/imgs/topup.jpg" alt="" />{{ 'ChequeBook Request' | translate }}
        </button>
        <button type="button" (click)="StopPayReq()">
          <img src="assets/imgs/BankAccImages/stoppayment.png" alt="" />{{ 'Stop Payment Request' | translate }}
        </button>
      </div>
    </page-frame>
  `,
  providers: [LoadingService],
})
export class RequestPage extends Page {
  protected ChequeBookReq(): void {
    void this.nav.push('ChqBookReqPage');
  }

  protected StopPayReq(): void {
    void this.nav.push('StopPayReqPage');
  }
}
