import { Component, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { PendingApprovalRow } from '#contract';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { bankIdentityId } from '../../core/session/bank-identity';
import { DayPipe } from '../../core/format/dates';
import { Page } from '../../core/page';
import { noneIfSaidSo, rowsOrReason } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';
import { dayPart } from './approval-day';

/** What others in the company have entered and the user is to approve. */
@Component({
  selector: 'page-approval',
  imports: [DayPipe, EmptyStateComponent, IonButton, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="PENDING TRANSACTION APPROVAL">
      @for (row of items(); track $index) {
        <section class="card">
          <div>
            <b>{{ row.REMARK }}</b>
            <p class="soft">{{ row.AUTH_VALUE }}</p>
          </div>
          <div class="entered">
            <dl class="lines">
              <dt>{{ 'Date' | translate }}:</dt>
              <dd>{{ dayPart(row.TRANSACTION_DATE) | day: 'dd/MMM/yyyy' }}</dd>
              <dt>{{ 'Time' | translate }}:</dt>
              <dd>{{ textOf(row.TRANSACTION_TIME).slice(0, 14) }}</dd>
            </dl>
            <ion-button (click)="viewItem(row)">{{ 'Process' | translate }}</ion-button>
          </div>
        </section>
      }
      @if (items()?.length === 0) {
        <empty-state />
      }
    </page-frame>
  `,
  styles: `
    .entered {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 12px;
    }
  `,
})
export class ApprovalPage extends Page implements OnInit {
  protected readonly items = signal<readonly PendingApprovalRow[] | undefined>(undefined); // until the bank answers
  protected readonly dayPart = dayPart;
  protected readonly textOf = textOf;

  ngOnInit(): void {
    void this.Get_PendingApproval();
  }

  protected readonly Get_PendingApproval = action(async () => {
    this.items.set(undefined); // what has just been approved must not stay listed when the reading fails
    const request = {
      ...bankIdentityId(this.userlogindata, this.CBS),
      login_user_id: this.userlogindata.loginInfo.LOGIN_USER_ID,
      CORPORATE_FLAG: 'I',
      Corporate_Flag: 'I',
      Session_Id: '',
      Source: '',
      Device_Id: '',
      Tran_Mode: 'ALL',
      Insti_Sub_Mst_Id: '',
    } as const;
    const answer = this.apiService.ask('/api/quandimore/Get_PendingApproval', request, this);
    const rows = await answer.then(rowsOrReason).catch(noneIfSaidSo);
    this.items.set(rows);
    if (!rows.length) await this.alertCtrl.showToastBottom('No pending records found.');
  });

  protected readonly viewItem = action(async (item: PendingApprovalRow) => {
    const { debitCount } = this.userlogindata;
    const closed = await this.nav.openModal('ApprovalDetailModelPage', { item });
    // A decision whose answer was lost counts as a debit: the request may no longer be waiting.
    if (closed?.dataV === 'back' || debitCount !== this.userlogindata.debitCount) await this.Get_PendingApproval();
  });
}
