import { Component } from '@angular/core';
import type { AcKeyword } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { selectedBankOf } from '../../core/session/bank-identity';
import { Page } from '../../core/page';

/** The kinds of accounts; each leads to the list of its accounts. */
@Component({
  selector: 'page-newaccountshow',
  imports: [PageFrameComponent],
  template: `
    <page-frame>
      <ng-container pageHeading>Account Detail</ng-container>
      @for (kind of kinds; track kind.keyword) {
        <button class="card" type="button" (click)="viewItem(kind.keyword)">
          <img src="assets/imgs/icon.png" alt="" />
          <b>{{ kind.caption }}</b>
          <img src="assets/parnik/chevron-right.svg" alt="" />
        </button>
      }
    </page-frame>
  `,
  styles: `
    button {
      grid-template-columns: 40px 1fr 24px;
      align-items: center;
      gap: 16px;

      &:active {
        background: var(--accent-soft);
      }
    }
  `,
})
export class NewaccountshowPage extends Page {
  protected readonly kinds: { caption: string; keyword: AcKeyword }[] = [
    { caption: 'Saving A/C', keyword: 'OPAC' },
    { caption: 'Deposit A/C', keyword: 'FDAC' },
    { caption: 'Loan A/C', keyword: 'LMAC' },
  ];

  constructor() {
    super();
    this.userlogindata.selectedBankData = selectedBankOf(this.userlogindata.loginInfo);
  }

  protected viewItem(accountkeyword: AcKeyword): void {
    void this.nav.push('NewaccountlistshowPage', { accountkeyword });
  }
}
