/*
 * Fills in the steps that MerchantQrPage leaves open, for a merchant who applies to his own bank.
 * An accepted application ends on the first page, and the code is handed out by a separate page
 * that takes a screenshot.
 */
import { Component } from '@angular/core';
import type { AccountRecord, MccCodeRow } from '#contract';
import { requireSuccess } from '../../../core/server/replies';
import { MERCHANT_QR_PARTS, MerchantQrPage } from './merchant-qr-page';
import { bankApplicationOf } from './qr-applications';

/** The merchant's code for each of his addresses. It leaves the phone as a screenshot; a new one needs a new login. */
@Component({
  selector: 'page-fixed-qr',
  imports: [MERCHANT_QR_PARTS],
  templateUrl: './merchant-qr.page.html',
  styleUrl: './merchant-qr.page.scss',
})
export class FixedQrPage extends MerchantQrPage {
  protected readonly look = {
    account: { label: 'Select From Account', placeholder: '' },
    category: { label: 'Select MCC Code', placeholder: '' },
    band: 'N',
    alwaysHelp: true,
    addressChoice: true,
  };

  protected pickAccount(): Promise<AccountRecord | undefined> {
    return this.pick.qrAccount();
  }

  protected async apply(account: AccountRecord, category: MccCodeRow): Promise<void> {
    const application = bankApplicationOf(this.userlogindata, account, category);
    // Throws when the bank refuses, so the message of success and the way to the login are reached
    // only after an accepted application.
    requireSuccess(await this.apiService.ask('/api/quandimore/Generate_qr_code', application, this));
    const done = this.language.text('Your QR Code is generated Successfully.Your Redirecting to login page.');
    void this.alertCtrl.showToastBottom(done);
    await this.nav.setRoot('FirstPage');
  }

  /**
   * QrSharePage compares the word exactly: "Share" shares the picture, and "Download" takes the
   * other branch, which makes a PDF. Only the download passes the address along.
   */
  protected handOut(share: boolean): Promise<void> {
    const code = { MYQR: this.MYQR(), MERCHANT: this.BUSINESS_DETAILS, PAGENAME: 'FixedQrPage' };
    return this.nav.push(
      'QrSharePage',
      share ? { ...code, share: 'Share' } : { ...code, VPA: this.VPA(), share: 'Download' },
    );
  }
}
