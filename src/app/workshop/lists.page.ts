import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { ChargeSlabRow, DepositPayoutRecord } from '#contract';
import { AccordionListComponent } from '../controls/folding/accordion-list.component';
import { ExpandableHeaderComponent } from '../controls/folding/expandable-header.component';
import { PageFrameComponent } from '../controls/page-frame/page-frame.component';
import { Pick } from '../controls/pick/pick';
import { action } from '../core/action';
import { Page } from '../core/page';

const SLABS = [
  {
    FROM_AMOUNT: 1,
    TO_AMOUNT: 10000,
    COMMISSION_AMOUNT: 2.5,
    COMMISSION_FLAG: 'A',
    START_TIME: '08:00',
    END_TIME: '18:00',
  },
  { FROM_AMOUNT: 10001, TO_AMOUNT: 100000, COMMISSION_AMOUNT: 0.5, COMMISSION_FLAG: 'P' },
] as ChargeSlabRow[];
const PAYOUT = { BALANCE: 50000, DEPOSIT_DATE: '2025-03-05', TOTAL_PAYABLE: 52310.5 } as DepositPayoutRecord;

/** Every list to choose from, and what folds. */
@Component({
  selector: 'page-lists-bench',
  imports: [AccordionListComponent, ExpandableHeaderComponent, IonButton, PageFrameComponent],
  template: `
    <page-frame heading="Workshop" noBack>
      <p pageTop id="dt" class="strip" hidden>01/Feb/2026 To: 28/Feb/2026</p>
      <expandable-header headerHeight="115">
        <p>01/Feb/2026</p>
        <p>28/Feb/2026</p>
      </expandable-header>
      @for (list of lists; track list[0]) {
        <ion-button fill="outline" (click)="choose(list[1])">{{ list[0] }}</ion-button>
      }
      <p role="log">{{ chosen() }}</p>
      <accordion-list expanded><p>Meter 4417, ₹1,250.00</p></accordion-list>
      <accordion-list><p>Meter 9902, ₹310.00</p></accordion-list>
    </page-frame>
  `,
})
export class ListsBench extends Page {
  private readonly pick = inject(Pick);
  protected readonly chosen = signal('');
  protected readonly lists: [name: string, choose: () => Promise<unknown>][] = [
    ['Account', () => this.pick.account()],
    ['Own account', () => this.pick.ownAccount('003011001011')],
    ['MMID account', () => this.pick.mmidAccount()],
    ['Loan account', () => this.pick.account('LoanAc')],
    ['Payee here', () => this.pick.payee('S')],
    ['Payee elsewhere', () => this.pick.payee('O')],
    ['Merchant code', () => this.pick.merchantCode()],
    ['VPA transactions', () => this.pick.vpaTransactions('9800000112@solvane')],
    ['Charges', () => this.pick.charges(SLABS, 'Neft')],
    ['Close deposit', () => this.pick.closeDeposit(PAYOUT)],
    ['Scheme', () => this.pick.scheme('Loan scheme', [{ SCHEME_ID: 7, SCHEME_NAME: 'Housing' }])],
    ['Option', () => this.pick.option('enquiry', [{ name: 'In Days' }, { name: 'In Months' }])],
    ['Branch', () => this.pick.branch()],
    ['UPI answer', () => this.nav.openModal('UpiPaymentModalPage', { upiStatus: 'success', upiTxnId: 'AXI77123' })],
    ['Help', () => this.nav.push('TermsConditionsPage', { TYPE: 11 })],
  ];

  protected readonly choose = action(async (list: () => Promise<unknown>) => {
    this.chosen.set(JSON.stringify((await list()) ?? 'nothing'));
  });
}
