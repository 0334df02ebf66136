import { Component, inject, input } from '@angular/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import type { ModalSelectionResult } from '../../../controls/pick/results';
import { Stacks } from '../../../core/navigation/navigation';
import { ModalPage } from '../../../core/page';
import { ChannelBankRecord, isOtherBank } from './channel-bank';

/** The banks at which an account can be added. */
@Component({
  selector: 'page-banklist-modal',
  imports: [PageFrameComponent],
  template: `
    <page-frame heading="Select Bank" band="N" [noBack]="approvalflag !== 'Y'">
      <div class="rows">
        @for (bank of BankList(); track $index) {
          <button type="button" (click)="oncheck(bank)">
            <img class="row-logo" [src]="bank.BANK_LOGO || 'assets/imgs/bank.png'" alt="" />
            <b>{{ bank.BANK_NAME }}</b>
          </button>
        }
      </div>
    </page-frame>
  `,
  styles: `
    .rows > button {
      display: flex;
      align-items: center;
      gap: 16px;
    }
  `,
})
export class BanklistModalPage extends ModalPage<ModalSelectionResult<ChannelBankRecord>> {
  readonly BankList = input.required<ChannelBankRecord[]>();
  /** "HomePage": the choice is not returned, it decides the application's new root. */
  readonly PageName = input<string>();

  private readonly application = inject(Stacks).root ?? this.nav;
  protected readonly approvalflag = this.userlogindata.loginInfo.approvalflag;

  protected oncheck(bank: ChannelBankRecord): void {
    if (this.PageName() !== 'HomePage' || !this.userlogindata.loginInfo.token) this.close({ ViewModalData: bank });
    else if (isOtherBank(bank)) void this.application.setRoot('TabPage');
    else void this.application.setRoot('SetBbpsAccountPage', { BankData: bank });
  }
}
