import { computed, Directive, ElementRef, inject, input } from '@angular/core';
import { action } from '../../../core/action';
import { Page } from '../../../core/page';
import { pause } from '../../../core/timing/pause';
import { share } from '../../../device/share';
import { receiptPicture } from './receipt-picture';
import type { ReceiptOutcome } from './sponsor-receipt.component';
import type { BillStatus } from '../shared/receipt-params';

export const RECEIPT = `<sponsor-receipt [outcome]="outcome()" [status]="status()" [logo]="Banklogo()" (closed)="GotoHome()" (shared)="Share()" />`;

/** Milliseconds between the tap on "Share" and the picture. */
const SHARE_WAIT = 3000;

/** How a payment through a sponsor bank has ended. It is the root: every way out leads to the dashboard. */
@Directive()
export abstract class ReceiptPage<Result> extends Page {
  /** Without it there is no card. */
  readonly BillPaymentResp = input<Result>();
  readonly billstatus = input.required<BillStatus>();
  readonly Banklogo = input<string>();
  /** The recharge page marks its receipts; they look the same. */
  readonly prepaid = input<string>();

  protected abstract outcomeOf(result: Result, status: BillStatus): ReceiptOutcome;

  protected readonly outcome = computed(() => {
    const result = this.BillPaymentResp();
    return result ? this.outcomeOf(result, this.billstatus()) : undefined;
  });
  /** A fresh payment has today's date and the bank's working time; a reprint its own. */
  protected readonly status = computed(() => {
    const status = this.billstatus();
    return status.tranDate == null
      ? { ...status, tranDate: new Date(), tranTime: this.userlogindata.loginInfo.WORKING_TIME }
      : status;
  });

  private readonly host: HTMLElement = inject(ElementRef).nativeElement;
  private left = false;

  ionViewWillLeave(): void {
    this.left = true;
  }

  protected GotoHome(): Promise<void> {
    this.left = true;
    return this.nav.setRoot('BankAccountDetailsPage');
  }

  override onBack(): void {
    void this.GotoHome();
  }

  /** Nothing is captured once the receipt has been left: the picture would show the dashboard's balances. */
  protected readonly Share = action(async () => {
    await pause(SHARE_WAIT);
    if (this.left) return;
    const picture = await receiptPicture(this.host).catch(() => undefined);
    if (this.left) return;
    if (!picture) return this.shareFailed();
    await share
      .file('Receipt.png', 'image/png', picture, { subject: 'Kavu Merchant Payment System' })
      .catch(() => this.shareFailed());
    if (!this.left) await this.GotoHome();
  });

  private shareFailed(): void {
    void this.alertCtrl.showToastBottom('Share failed');
  }
}
