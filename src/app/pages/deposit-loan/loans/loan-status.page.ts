import { Component, inject, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { LoanStatusRow } from '#contract';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { OneLineDirective } from '../../../controls/one-line/one-line.directive';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { DayPipe } from '../../../core/format/dates';
import { paiseOf } from '../../../core/format/money';
import { opening } from '../../../core/opening';
import { Page } from '../../../core/page';
import { requireRecords } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { statusBar } from '../../../device/status-bar';
import { MEDIUM_DATE } from '../figures';
import { LoanRequests, noneIfRefused } from './loan-requests';

/** The customer's loan applications, and the details of one. */
@Component({
  selector: 'page-loanStatus',
  imports: [DayPipe, EmptyStateComponent, IonButton, OneLineDirective, PageFrameComponent, TranslatePipe],
  templateUrl: './loan-status.page.html',
  styleUrl: './loan-status.page.scss',
})
export class LoanStatusPage extends Page implements OnInit {
  private readonly requests = inject(LoanRequests);

  protected readonly MEDIUM_DATE = MEDIUM_DATE;
  protected readonly loginInfo = this.userlogindata.loginInfo;
  /** Unset as long as the bank has not said whether there are any. */
  protected readonly loanList = signal<LoanStatusRow[] | undefined>(undefined);
  protected readonly loanDetails = signal<LoanStatusRow | undefined>(undefined);

  ngOnInit(): void {
    if (this.CBS === 'Y') void this.getApplicationStatus();
  }

  ionViewDidEnter(): void {
    statusBar.setColor('#000000');
  }

  private readonly getApplicationStatus = action(async () => {
    const Customer_Id = textOf(this.loginInfo.CBS_CUSTOMER_ID);
    const ask = () =>
      this.requests.ask(this, 'LNSTATUSVIEW', { Customer_Id }).then(requireRecords).catch(noneIfRefused);
    this.loanList.set(await opening(this, ask));
  });

  /** Nothing where the bank has sent no flag. */
  protected statusOf({ LOAN_SANCTION_FLA }: LoanStatusRow): 'in-process' | 'approved' | undefined {
    const flag = textOf(LOAN_SANCTION_FLA).trim();
    if (!flag) return undefined;
    return flag === 'N' ? 'in-process' : 'approved';
  }

  protected sanctioned({ SANCTION_AMOUNT }: LoanStatusRow): string {
    return paiseOf(SANCTION_AMOUNT) === 0n ? '0' : textOf(SANCTION_AMOUNT) || '0';
  }

  protected openDetails(row: LoanStatusRow): void {
    this.loanDetails.set(row);
  }

  protected getBack(): void {
    this.loanDetails.set(undefined);
  }

  protected applyaLoan(): void {
    void this.nav.pop();
  }

  override onBack(): void {
    if (this.loanDetails()) this.getBack();
    else super.onBack();
  }
}
