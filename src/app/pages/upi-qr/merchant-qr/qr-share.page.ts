import { Component, inject, input, OnDestroy, OnInit } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PdfDelivery } from '../../../core/documents/pdf-delivery';
import { Overlays } from '../../../core/shell/ionic';
import { Language } from '../../../core/format/language';
import { Page } from '../../../core/page';
import { screenshot } from '../../../device/screenshot';
import { QrCodeComponent } from '../qr-code.component';

/** Milliseconds. The overlay has gone a second before the capture, so that it is never in the picture. */
const OVERLAY_TIME = 2000;
const CAPTURE_TIME = 3000;

/** Shows a QR code for a moment, shares or saves a screenshot of it, and leaves by itself. */
@Component({
  selector: 'qrshare',
  imports: [QrCodeComponent, TranslatePipe],
  template: `
    <main [class.framed]="showOldQr">
      @if (showOldQr) {
        <h1>{{ 'Scan QR Code' | translate }}</h1>
      }
      <qr-code [size]="showOldQr ? 170 : 210" [text]="MYQR()" />
      <p>
        {{ 'Merchant Name' | translate }} - <b>{{ MERCHANT() }}</b>
      </p>
      @if (!showOldQr) {
        <p>{{ VPA() }}</p>
      }
    </main>
  `,
  styleUrl: './qr-share.page.scss',
})
export class QrSharePage extends Page implements OnInit, OnDestroy {
  readonly MYQR = input.required<string>();
  readonly MERCHANT = input<string>();
  readonly VPA = input<string>();
  /** Openers say who they are; all are served alike. */
  readonly PAGENAME = input<string>();
  /** "Share" shares the picture; anything else saves it as a PDF. */
  readonly share = input<string>();

  private readonly overlays = inject(Overlays);
  private readonly delivery = inject(PdfDelivery);
  private readonly language = inject(Language);
  private readonly login = this.userlogindata.loginInfo;
  protected readonly showOldQr = !!this.login.VPA && this.login.VPA_MAINTAIN_BY_FLAG === 'V';
  /** Aborted as soon as the page starts to leave: a later screenshot would show the page beneath, balances included. */
  private readonly leaving = new AbortController();
  private timer?: ReturnType<typeof setTimeout>;
  private overlay?: HTMLIonLoadingElement;

  ngOnInit(): void {
    this.loadingService.toggleLoadingIndicator(true);
    void this.presentLoadingDefault();
  }

  ionViewWillLeave(): void {
    this.stop();
  }

  ngOnDestroy(): void {
    this.stop();
  }

  override onBack(): void {
    void this.leave();
  }

  /** The capture is timed from the overlay's appearance, which on a slow phone takes a while. */
  private async presentLoadingDefault(): Promise<void> {
    const loaders = await this.overlays.loaders();
    this.overlay = await loaders.create({ message: this.language.text('Please wait...'), duration: OVERLAY_TIME });
    if (this.leaving.signal.aborted) return this.overlay.remove();
    // The back key reaches the overlay first.
    void this.overlay.onWillDismiss().then(({ role }) => role === 'cancel' && this.onBack());
    this.timer = setTimeout(() => (this.share() === 'Share' ? this.shareQr() : this.DownloadQR()), CAPTURE_TIME);
    await this.overlay.present();
  }

  private async shareQr(): Promise<void> {
    await screenshot
      .share('QR.png', { subject: 'Kavu Merchant Payment System' }, this.leaving.signal)
      .catch((error: unknown) => this.tell('Share failed', error));
    if (this.stop()) await this.backFunction();
  }

  private async DownloadQR(): Promise<void> {
    const image = await screenshot
      .take()
      .catch((error: unknown) => this.tell('The document could not be made.', error));
    if (image && !this.leaving.signal.aborted) {
      const name = `QR_${Math.floor(Date.now() / 1000)}.pdf`;
      await this.delivery.deliver({ content: { image, width: 450, alignment: 'center' } }, name);
    }
    await this.leave();
  }

  private tell(message: string, error: unknown): undefined {
    console.error(message, error);
    void this.alertCtrl.showToastBottom(this.language.text(message));
  }

  private async leave(): Promise<void> {
    if (this.stop()) await ((await this.nav.canGoBack()) ? this.nav.pop() : this.backFunction());
  }

  private backFunction(): Promise<void> {
    return this.nav.setRoot('BankAccountDetailsPage');
  }

  /** Cancels whatever has not happened yet. False when the page was leaving already. */
  private stop(): boolean {
    if (this.leaving.signal.aborted) return false;
    this.leaving.abort();
    clearTimeout(this.timer);
    void this.overlay?.dismiss();
    this.loadingService.toggleLoadingIndicator(false);
    return true;
  }
}
