import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Page } from '../../../core/page';

/** The three ways of collecting by UPI. */
@Component({
  selector: 'page-upi-collection-menu',
  imports: [PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="UPI Collection" arrow="pop">
      <div class="pictures">
        <button type="button" (click)="openUPI_TRAN()">
          <img src="assets/imgs/upi.png" alt="" />{{ 'Request' | translate }}
        </button>
        <button type="button" (click)="openUPI_TRAN_STATUS()">
          <img src="assets/imgs/upi.png" alt="" />{{ 'Status' | translate }}
        </button>
        <button type="button" (click)="openQRPage()">
          <img src="assets/imgs/QRCODE.png" alt="" />{{ 'QR' | translate }}
        </button>
      </div>
    </page-frame>
  `,
})
export class UpiCollectionMenuPage extends Page {
  override onBack(): void {
    this.closeApp();
  }

  protected closeApp(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }

  protected openUPI_TRAN(): void {
    void this.nav.push('UpiTranPage');
  }

  protected openUPI_TRAN_STATUS(): void {
    void this.nav.push('UpiStatusPage');
  }

  protected openQRPage(): void {
    void this.nav.push('UpiQrPage');
  }
}
