import { Component, computed, input, OnInit, signal } from '@angular/core';
import type { AccountRecord, AcKeyword } from '#contract';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { OneLineDirective } from '../../controls/one-line/one-line.directive';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { Page } from '../../core/page';
import { noneIfSaidSo, requireRecords } from '../../core/server/replies';
import { bankIdentity, selectedBankOf } from '../../core/session/bank-identity';
import { detailsKeyword } from './account-records';
import { BalancesCardComponent } from './balances-card.component';

/** The customer's accounts of one kind, with their balances. */
@Component({
  selector: 'page-newaccountlistshow',
  imports: [BalancesCardComponent, EmptyStateComponent, OneLineDirective, PageFrameComponent],
  template: `
    <page-frame>
      <ng-container pageHeading>Account Holder</ng-container>
      @if (isList()) {
        <empty-state><h2>No Account found.</h2></empty-state>
      } @else {
        @for (account of accountlist(); track account) {
          <balances-card [account]="account">
            <div>
              <b>{{ account.ACCOUNT_NAME }}</b>
              <p class="soft">(A/c Type: {{ account.GL_NAME }})</p>
            </div>
            <p class="account-number">
              <span [oneLine]="account.ACCOUNT_NUMBER">{{ account.ACCOUNT_NUMBER }}</span>&ngsp;<small>(a/c)</small>
            </p>
            <div cardFoot class="actions">
              <button type="button" (click)="goToAccountDetails(account)">Details</button>
              <button type="button" (click)="goToAccountAndMiniStatement(account)">Statement</button>
            </div>
          </balances-card>
        }
      }
    </page-frame>
  `,
  styles: `
    .account-number {
      margin-block: -6px;
      font-size: 20px;
      font-weight: 550;

      span {
        display: inline-block;
        max-width: 100%;
        font-size: calc(20px * var(--fit, 1)); /* torn apart, the number would read as two */
      }
    }
  `,
})
export class NewaccountlistshowPage extends Page implements OnInit {
  readonly accountkeyword = input<AcKeyword>();

  /** Unset until the bank has answered. */
  protected readonly accountlist = signal<AccountRecord[] | undefined>(undefined);
  /** The bank has answered that there are none. */
  protected readonly isList = computed(() => this.accountlist()?.length === 0);
  /** For the pages of an account: the bank record as this page found it. */
  private readonly BankArrayDetails = this.userlogindata.selectedBankData;

  private readonly forAccount = computed(() => ({
    opkeyword: detailsKeyword(this.accountkeyword()),
    BankDataArray: this.BankArrayDetails,
  }));

  ngOnInit(): void {
    this.userlogindata.selectedBankData = selectedBankOf(this.userlogindata.loginInfo);
    void this.Get_AccountList(this.accountkeyword());
  }

  private readonly Get_AccountList = action(async (AcKeyword: AcKeyword | undefined) => {
    const request = { request_from: 'MB', ...bankIdentity(this.userlogindata, this.CBS), AcKeyword };
    const answer = this.apiService.ask('/api/quandimore/Get_Account', request, this);
    this.accountlist.set(await answer.then(requireRecords).catch(noneIfSaidSo));
  });

  protected goToAccountDetails(AccountDetails: AccountRecord): void {
    void this.nav.push('NewAccountDetailsPage', { AccountDetails, ...this.forAccount() });
  }

  protected goToAccountAndMiniStatement(AccountDetails: AccountRecord): void {
    void this.nav.push('NewministatementPage', { AccountDetails, ...this.forAccount() });
  }
}
