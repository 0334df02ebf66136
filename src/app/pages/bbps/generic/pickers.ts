import { Component, computed, input } from '@angular/core';
import type { ClientBankRow, TranAccountRow } from '#contract';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { BankListComponent } from '../shared/bank-list.component';
import { bankRecordOf, BbpsClientBankRecord } from '../shared/linked-banks';
import { PickerPage } from '../shared/picker-page';
import { TranAccountListComponent, TranAccountModal } from '../shared/tran-account-modal';

const BANKS = `<bank-list [banks]="BankList()" (chosen)="oncheck($event)" (left)="oncheck('Back')" />`;

/** The bank from which a bill is paid. The arrow answers "Back", the back key nothing. */
@Component({ selector: 'page-BBPS-bank-modal', imports: [BankListComponent], template: BANKS })
export class BbpsBankModalPage extends PickerPage<BbpsClientBankRecord | 'Back'> {
  readonly Banklist = input<readonly ClientBankRow[]>();
  protected readonly BankList = computed(() => this.Banklist()?.map((row) => bankRecordOf(row, this.userlogindata)));
}

/** The bank through which a payment or a complaint is asked about. Arrow and back key both answer "Back". */
@Component({ selector: 'page-BBPSbankmodal', imports: [BankListComponent], template: BANKS })
export class BbpsComplaintBankModalPage extends PickerPage<BbpsClientBankRecord | 'Back'> {
  readonly BankList = input<readonly BbpsClientBankRecord[]>();

  override onBack(): void {
    this.oncheck('Back');
  }
}

/** The account that pays a bill, under its bank's logo. */
@Component({
  selector: 'page-BBPS-TranAccount-modal',
  imports: [TranAccountListComponent],
  template: `<tran-account-list [accounts]="Accountlist()" [logo]="Banklogo()" (chosen)="oncheck($event)" />`,
})
export class BbpsTranAccountModalPage extends TranAccountModal {}

/** Any list of accounts to pay from, under the opener's title. No page opens it. */
@Component({
  selector: 'page-DropdownPayAccountList',
  imports: [EmptyStateComponent, PageFrameComponent],
  template: `
    <page-frame band="Y">
      <span pageHeading>{{ title() }}</span>
      @if (payaccountList()?.length) {
        <div class="rows">
          @for (account of payaccountList(); track $index) {
            <button type="button" (click)="oncheck(account)">
              <b>{{ account.ACCOUNT_NUMBER }}</b>
              <small>{{ account.ACCOUNT_NAME }}</small>
            </button>
          }
        </div>
      } @else {
        <empty-state text="Account Not Found" />
      }
    </page-frame>
  `,
})
export class DropdownPayAccountListPage extends PickerPage<TranAccountRow> {
  readonly title = input<string>();
  readonly payaccountList = input<readonly TranAccountRow[]>();
}
