import { computed, Directive, inject, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord, MccCodeRow } from '#contract';
import { AccountFieldComponent } from '../../../controls/field/account-field.component';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import { formChecks } from '../../../controls/field/form-checks';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Pick } from '../../../controls/pick/pick';
import { action, saving } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { Page } from '../../../core/page';
import { AddressChoiceComponent } from './address-choice.component';
import { QrButtonsComponent } from '../qr-buttons.component';
import { QrCodeComponent } from '../qr-code.component';
import { firstAddressOf, staticPayUri } from '../upi-pay-uri';

/** What `merchant-qr.page.html` shows. */
export const MERCHANT_QR_PARTS = [
  AccountFieldComponent,
  AddressChoiceComponent,
  FieldButtonComponent,
  IonButton,
  PageFrameComponent,
  QrButtonsComponent,
  QrCodeComponent,
  TranslatePipe,
] as const;

/** In what the two pages look different. */
interface Look {
  account: { label: string; placeholder: string };
  category: { label: string; placeholder: string };
  /** "N" puts the bank's logo across the header. */
  band: string;
  /** Help stands beside the form too, not only beside the code. */
  alwaysHelp: boolean;
  addressChoice: boolean;
}

/** The merchant's standing QR code, and the form that applies for a new one. */
@Directive()
export abstract class MerchantQrPage extends Page implements OnInit {
  protected readonly pick = inject(Pick);
  protected readonly language = inject(Language);
  protected readonly loginInfo = this.userlogindata.loginInfo;

  protected abstract readonly look: Look;
  protected abstract pickAccount(): Promise<AccountRecord | undefined>;
  protected abstract apply(account: AccountRecord, category: MccCodeRow): Promise<void>;
  protected abstract handOut(share: boolean): Promise<void>;

  protected readonly BUSINESS_DETAILS = this.loginInfo.BUSINESS_DETAILS ?? this.loginInfo.CLIENT_NAME;
  protected readonly VPA = signal(firstAddressOf(this.loginInfo));
  protected readonly MYQR = signal(staticPayUri(this.loginInfo));
  /**
   * Off, a "B" merchant applies for a new code. One whose addresses the bank has not named (`logTriData`) sees the code of
   * the address that came with his login: he must not get another because an answer was missing.
   */
  protected readonly showQr = signal(!!this.loginInfo.showQr || (!!this.loginInfo.VPA && !this.loginInfo.logTriData));
  /** "V": the merchant has one address, kept for him. "B": he can apply for more. */
  protected readonly view = computed(() => {
    const flag = this.loginInfo.VPA_MAINTAIN_BY_FLAG;
    if (flag === 'B') return this.showQr() && this.MYQR() ? 'plain' : 'form';
    return flag === 'V' && this.MYQR() ? 'framed' : undefined;
  });
  protected readonly hasCode = computed(() => this.view() === 'plain' || this.view() === 'framed');

  protected readonly FromAccountDetails = signal<AccountRecord | undefined>(undefined);
  protected readonly mccCodeData = signal<MccCodeRow | undefined>(undefined);
  protected readonly checks = formChecks<'account' | 'category'>();

  ngOnInit(): void {
    if (this.loginInfo.VPA_MAINTAIN_BY_FLAG !== 'V' || this.MYQR()) return;
    void this.alertCtrl.showToastBottom(this.language.text('QR Code not available'));
    void this.nav.pop();
  }

  protected onQRChange(address: string): void {
    this.VPA.set(address);
    this.MYQR.set(staticPayUri(this.loginInfo, address));
  }

  protected GenerateNewQR(): void {
    this.showQr.set(false);
  }

  protected async fromAccounChange(isMcc?: 'mcc'): Promise<void> {
    if (isMcc) this.mccCodeData.set((await this.pick.merchantCode()) ?? this.mccCodeData());
    else this.FromAccountDetails.set((await this.pickAccount()) ?? this.FromAccountDetails());
    this.checks.clear();
  }

  protected readonly generateQR = saving(async () => {
    const [account, category] = [this.FromAccountDetails(), this.mccCodeData()];
    const complete = await this.checks.pass([
      ['account', !account?.ACCOUNT_NUMBER, 'Please Select From Account Number.'],
      ['category', !category, 'Please Select MCC Code.'],
    ]);
    if (complete) await this.apply(account!, category!);
  });

  protected readonly DownloadQR = action((share: boolean) => this.handOut(share));
}
