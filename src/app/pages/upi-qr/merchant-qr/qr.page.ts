/*
 * Shows the merchant's code, prints it as a PDF and applies to the sponsor bank for a new one. An
 * application first fetches the merchant's details, then sends them with the chosen category. An
 * accepted reply replaces the code and address signals inherited from MerchantQrPage, so the
 * display and the PDF both follow it.
 */
import { Component, inject } from '@angular/core';
import type { AccountRecord, MccCodeRow } from '#contract';
import { PdfDelivery } from '../../../core/documents/pdf-delivery';
import { BankError, nothingDone, savingFailure } from '../../../core/server/bank-error';
import { refusal, requireRecord, requireSuccess } from '../../../core/server/replies';
import { dialogs } from '../../../device/dialogs';
import { MERCHANT_QR_PARTS, MerchantQrPage } from './merchant-qr-page';
import { merchantDetailsOf, sponsorApplicationOf } from './qr-applications';
import { printedQr } from '../qr-code.component';
import { qrFileName, qrPdf } from './qr-pdf';

/** "My QR": the merchant's code, to show and to print. A new one comes from the sponsor bank at once. */
@Component({
  selector: 'page-merchant-qr',
  imports: [MERCHANT_QR_PARTS],
  templateUrl: './merchant-qr.page.html',
  styleUrl: './merchant-qr.page.scss',
})
export class QRPage extends MerchantQrPage {
  private readonly delivery = inject(PdfDelivery);

  protected readonly look = {
    account: { label: 'From Account', placeholder: 'Select From Account' },
    category: { label: 'MCC Code', placeholder: 'Select MCC Code' },
    band: this.apiService.CBS,
    alwaysHelp: false,
    addressChoice: false,
  };

  /** The form gives way to the code, where there is one. */
  override onBack(): void {
    // With the form open over an existing code, the first call returns to the code and the next
    // one leaves the page.
    if (this.showQr() || !this.MYQR()) super.onBack();
    else this.showQr.set(true);
  }

  protected pickAccount(): Promise<AccountRecord | undefined> {
    return this.pick.account();
  }

  protected async apply(account: AccountRecord, category: MccCodeRow): Promise<void> {
    // Failures become text here, so one alert tells success and failure alike; an empty text is
    // not shown.
    const outcome = await this.askSponsor(account, category).catch(savingFailure);
    if (outcome) dialogs.alert(outcome);
  }

  /** Gives the sponsor's words. The new code lasts as long as the page; the next login brings it for good. */
  private async askSponsor(account: AccountRecord, category: MccCodeRow): Promise<string | null | undefined> {
    const details = merchantDetailsOf(this.loginInfo, account);
    // Nothing has been applied for yet, so a failure here goes through nothingDone and, unlike one
    // of the application itself, is told without the warning that it may have gone through.
    const known = await this.apiService.ask('/api/quandimore/UserDetailsYesb', details, this).catch(nothingDone);
    const merchant = requireRecord(known);
    if (!merchant) throw new BankError('Record not Found.');

    const application = sponsorApplicationOf(this.loginInfo, merchant, category);
    const reply = requireSuccess(await this.apiService.ask('/api/quandimore/GenerateQrCode', application, this));
    // Code "00" without a qrString is refused as well. This must precede the signals below, so
    // that a refusal keeps the old code and leaves the form open.
    if (reply.responseCode !== '00' || !reply.qrString) throw refusal({ msg: reply.responseMessage });
    this.MYQR.set(reply.qrString);
    this.VPA.set(reply.vpa ?? '');
    this.showQr.set(true);
    return reply.responseMessage;
  }

  protected handOut(share: boolean): Promise<void> {
    const logo = this.userlogindata.pictureOf(this.userlogindata.beforeLoginInfo.BANK_LOGO);
    // Drawn from the current signals, so after a successful application the sheet carries the new
    // code and address.
    const document = qrPdf(this.loginInfo, this.VPA(), printedQr(this.MYQR()), logo);
    const name = qrFileName(this.loginInfo.CLIENT_NAME);
    if (!share) return this.delivery.deliver(document, name);
    return this.delivery.share(document, name, { text: `Here is ${name} QR code PDF`, subject: 'QR Code PDF' });
  }
}
