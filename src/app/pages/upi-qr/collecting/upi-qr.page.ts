import { Component, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import {
  amountChecks,
  CollectionEntry,
  CollectionField,
  CollectionForm,
  isWrongGstNumber,
  isWrongName,
} from '../../../controls/collection/collection-form';
import { Check } from '../../../controls/field/form-checks';
import { OneLineDirective } from '../../../controls/one-line/one-line.directive';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StepHeadingDirective } from '../../../controls/transfer/step-heading.directive';
import { saving } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { AmountPipe } from '../../../core/format/money';
import { Page } from '../../../core/page';
import { nothingDone } from '../../../core/server/bank-error';
import { ChargedFieldsComponent } from './charged-fields.component';
import { CollectionChain } from './collection-chain';
import { CollectionCharges } from './collection-charges';
import { QrButtonsComponent } from '../qr-buttons.component';
import { QrCodeComponent } from '../qr-code.component';
import { dynamicPayUri, UpiPayUri } from '../upi-pay-uri';

const checksOf = (entry: CollectionEntry): Check<CollectionField>[] => [
  ...amountChecks(entry.AMOUNT),
  ['BILLNUMBER', !entry.BILLNUMBER, 'Enter Bill Number'],
  ['BILLNUMBER', entry.BILLNUMBER.length > 10, 'Bill Number not exceed more than 10 Charecter'],
  ['customer_name', isWrongName(entry.customer_name), 'Invalid Customer Name'],
  ['remark', entry.remark.length > 50, 'Remark not exceed more than 50 Charecter'],
  ['gst_number', isWrongGstNumber(entry.gst_number), 'Invalid GST number Format. ex:(11XXXXX1111X1Z1)'],
];

/** Makes a QR code for one amount, which the payer scans from the merchant's phone. */
@Component({
  selector: 'page-QR',
  imports: [
    OneLineDirective,
    AmountPipe,
    ChargedFieldsComponent,
    IonButton,
    PageFrameComponent,
    QrButtonsComponent,
    QrCodeComponent,
    StepHeadingDirective,
    TranslatePipe,
  ],
  templateUrl: './upi-qr.page.html',
  styles: `
    .code {
      gap: 12px;
      padding-top: 24px;
      text-align: center;
    }
    qr-code {
      margin-block: -12px;
    }
  `,
  providers: [CollectionForm, CollectionCharges],
})
export class UpiQrPage extends Page {
  private readonly form = inject(CollectionForm);
  private readonly charges = inject(CollectionCharges);
  private readonly language = inject(Language);
  private readonly frame = viewChild.required(PageFrameComponent);
  protected readonly loginInfo = this.userlogindata.loginInfo;

  /** The code on show. `amount` is what was typed; the code carries the total, which may include the charges. */
  protected readonly code = signal<{ data: UpiPayUri; amount: string } | undefined>(undefined);

  protected readonly getRequestID = saving(async () => {
    if (!this.loginInfo.VPA) return this.alertCtrl.showToastBottom(this.language.text('QR Code not available'));
    const entry = this.form.entry();
    if (!(await this.form.checks.pass(checksOf(entry)))) return;
    const TOT_TRAN_AMT = await this.charges.totalOf(entry.AMOUNT, this);
    const chain = new CollectionChain(this.apiService, this);
    const refId = await chain.qrCode({ ...entry, TOT_TRAN_AMT }).catch(nothingDone); // nobody can pay an unseen code
    this.code.set({ data: dynamicPayUri(this.loginInfo, refId, TOT_TRAN_AMT), amount: entry.AMOUNT });
    this.frame().toTop();
  });

  protected SHAREMYQR(MYQR: UpiPayUri): void {
    this.handOut(MYQR, 'Share');
  }

  protected DownloadMYQR(MYQR: UpiPayUri): void {
    this.handOut(MYQR, 'Download');
  }

  private handOut(MYQR: UpiPayUri, share: string): void {
    const { CLIENT_NAME, BUSINESS_DETAILS } = this.loginInfo;
    const MERCHANT = [CLIENT_NAME, BUSINESS_DETAILS].filter((name) => name != null).join('-');
    void this.nav.setRoot('QrSharePage', { MYQR, MERCHANT, PAGENAME: 'QR', share });
  }

  protected clearPage(): void {
    this.form.clear();
    this.charges.clear();
  }

  protected Close(): void {
    this.clearPage();
    this.code.set(undefined);
  }
}
