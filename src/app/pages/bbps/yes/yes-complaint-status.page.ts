import { Component, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import type { BbpsComplaintListRow } from '#contract';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { selectedBankOf } from '../../../core/session/bank-identity';
import { sentDate } from '../../../core/format/dates';
import { Page } from '../../../core/page';
import { isRefused } from '../../../core/server/replies';
import { listComplaints, storedComplaints } from '../shared/complaints';
import { DateRangeComponent } from '../shared/date-range.component';
import { Fact, FactCardComponent } from '../shared/fact-card.component';
import { agentOf, Ask, complainantOf } from '../shared/requests';
import { askYes, reasonOfYes } from './requests';

/** The customer's complaints between two days, and how the payment behind each stands at YES. */
@Component({
  selector: 'page-YESREGCOMPLAINTSTATUS',
  imports: [
    DateRangeComponent,
    FactCardComponent,
    IonButton,
    IonSelect,
    IonSelectOption,
    PageFrameComponent,
    TranslatePipe,
  ],
  template: `
    <page-frame heading="Complaint Status" band="Y" arrow="pop">
      <section class="card">
        @if (complaintsEnquiry) {
          <ion-select [label]="'Transaction ID' | translate">
            @for (entry of complaintsEnquiry; track $index) {
              <ion-select-option [value]="entry.ref">{{ entry.ref }}</ion-select-option>
            }
          </ion-select>
        }
        <date-range uptoLabel="Upto Date" [(from)]="lblFDate" [(upto)]="lblTDate" />
        <ion-button (click)="View()">{{ 'View' | translate }}</ion-button>
      </section>
      @for (row of Items(); track $index) {
        <fact-card
          separator=":"
          link="Check recent status"
          [facts]="factsOf(row)"
          (followed)="CheckStatus(row.TRANSACTION_ID)"
        />
      }
    </page-frame>
  `,
})
export class YesComplaintStatusPage extends Page {
  private readonly ask: Ask = (path, request) => this.apiService.ask(path, request, this);
  private readonly login = this.userlogindata.loginInfo;
  /** They can be picked, but narrow nothing. */
  protected readonly complaintsEnquiry = storedComplaints.read(this.alertCtrl);
  protected readonly lblFDate = signal(sentDate(new Date()));
  protected readonly lblTDate = signal(sentDate(new Date()));
  protected readonly Items = signal<BbpsComplaintListRow[]>([]);

  protected factsOf(row: BbpsComplaintListRow): Fact[] {
    return [
      ['Complaint Code', row.COMPLENT_ID],
      ['Biller Code', row.BILLER_ID],
      ['Description', row.COMPLENT_DESC],
      ['Status', row.COMPLENT_STATUS, 'strong'],
    ];
  }

  protected readonly View = action(async () => {
    this.Items.set(await listComplaints(this.ask, this.login, this.lblFDate(), this.lblTDate()));
  });

  protected readonly CheckStatus = action(async (txnReferenceId: string) => {
    const { login } = this;
    const reply = await askYes<'TxnStatusCheck'>(this.ask, {
      ...complainantOf(login),
      ...agentOf({ login, bank: this.userlogindata.selectedBankData ?? selectedBankOf(login) }),
      txnReferenceId,
      complaintType: 'Transaction',
      Method: 'TxnStatusCheck',
      Actual_String: '',
      xchangeId: '501',
    });
    const said = reply.response ? reasonOfYes(reply.response) : 'Bill not found.';
    await this.alertCtrl.showToastBottom((!isRefused(reply) && said) || 'No data available');
  });

  override onBack(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }
}
