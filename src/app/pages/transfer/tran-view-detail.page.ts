/*
 * Shows one receipt and makes a PDF of it on request. Everything derives from two inputs, the
 * transfer and the data of the page before it: receiptOf turns them into the receipt for the
 * screen, and createPDF passes that same receipt on to receiptPdf, so both agree on amount, date
 * and time.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../controls/status-mark/status-mark.component';
import { action } from '../../core/action';
import { PdfDelivery } from '../../core/documents/pdf-delivery';
import { LoadingService } from '../../core/loading.service';
import { AmountPipe } from '../../core/format/money';
import { Page } from '../../core/page';
import { FreshTransfer, isHistory, PreviousPageData, receiptOf, TransferData } from './receipt';
import { receiptPdf } from './receipt-pdf';

/** The receipt of a transfer: of one just made, or of a row of the last transactions. */
@Component({
  selector: 'page-TRANVIEWDETAIL',
  imports: [AmountPipe, IonButton, PageFrameComponent, StatusMarkComponent, TranslatePipe],
  templateUrl: './tran-view-detail.page.html',
  providers: [LoadingService],
})
export class TranViewDetailPage extends Page {
  readonly transferData = input.required<TransferData>();
  /**
   * Must fit transferData: the page name 'tranDetails' alone makes the transfer count as a past
   * row, and its shape is not checked.
   */
  readonly previousPageData = input.required<PreviousPageData>();

  private readonly delivery = inject(PdfDelivery);

  protected readonly receipt = computed(() =>
    receiptOf(this.transferData(), this.previousPageData(), this.userlogindata.loginInfo),
  );
  /**
   * Undefined for a fresh transfer, so fields that only a past row has can be read from here
   * without a cast.
   */
  protected readonly history = computed(() => {
    const data = this.transferData();
    return isHistory(data, this.previousPageData()) ? data : undefined;
  });
  /** The bank's answer to the transfer that was just made. */
  protected readonly RESP = computed(() => (this.transferData() as FreshTransfer).RESP);
  protected readonly showGenpdfBtn = computed(() => this.previousPageData().pageName !== 'Quick_comPay');

  protected readonly createPDF = action(() => {
    const logo = this.userlogindata.pictureOf(this.userlogindata.loginInfo.BANK_LOGO);
    const document = receiptPdf(this.receipt(), this.transferData(), this.previousPageData(), logo);
    // Gives five digits: a random 0 makes 10000, 0.5 makes 55000, and the highest is 99999. Two
    // receipts may still draw the same number.
    const number = 10_000 + Math.floor(Math.random() * 90_000);
    return this.delivery.deliver(document, `TransactionRecipt-${number}.pdf`);
  });

  /**
   * Goes back one page, whichever opened the receipt.
   */
  protected Home(): void {
    void this.nav.pop();
  }
}
