import { Component, computed, input, OnInit, signal } from '@angular/core';
import type { AccountCaptionRow, AccountRecord, DetailsKeyword, SelectedBankRecord } from '#contract';
import { OneLineDirective } from '../../controls/one-line/one-line.directive';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { textOf } from '../../core/format/texts';
import { Page } from '../../core/page';
import { rowsOrReason } from '../../core/server/replies';
import { accountDetailsOf, captionData, isCaption } from './account-records';

/**
 * The details of one account in the bank's words. The bank keeps to an order: the channel, the branch and the IFSC code
 * come first, the balance ninth.
 */
@Component({
  selector: 'page-new-account-details',
  imports: [OneLineDirective, PageFrameComponent],
  templateUrl: './new-account-details.page.html',
  styleUrl: './new-account-details.page.scss',
})
export class NewAccountDetailsPage extends Page implements OnInit {
  readonly AccountDetails = input.required<AccountRecord>();
  readonly opkeyword = input<DetailsKeyword>();
  readonly BankDataArray = input<SelectedBankRecord>();

  /** Stays empty when the bank answers otherwise than in captions. */
  private readonly rows = signal<AccountCaptionRow[]>([]);
  /** What stands at the head of the card. */
  protected readonly Items = computed(() => this.rows().slice(0, 4));
  /** The list below it. A short answer is listed whole. */
  protected readonly newArray = computed(() => this.rows().slice(this.rows().length > 4 ? 4 : 0));
  /** Empty when the bank sends none. */
  protected readonly balance = computed(() => textOf(this.newArray()[4]?.CAPTION_DATA).trim());
  protected readonly ActiveStatus = computed(() => captionData(this.rows(), 'Account Status'));
  protected readonly currencyType = computed(() => captionData(this.rows(), 'Currency Type'));

  protected readonly GetAccDet = action(async () => {
    const request = accountDetailsOf(this.userlogindata, this.AccountDetails(), this.BankDataArray());
    const reply = await this.apiService.ask('/api/quandimore/Get_AccountDetails', request, this);
    rowsOrReason<object>(reply);
    if (isCaption(reply.cursor1)) this.rows.set(reply.cursor1);
  });

  ngOnInit(): void {
    void this.GetAccDet();
  }
}
