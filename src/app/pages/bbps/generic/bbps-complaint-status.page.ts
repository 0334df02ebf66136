import { Component, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { BbpsComplaintListRow } from '#contract';
import { formChecks } from '../../../controls/field/form-checks';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action, saving } from '../../../core/action';
import { sentDate } from '../../../core/format/dates';
import { BankError, nothingDone } from '../../../core/server/bank-error';
import { isRefused, requireSuccess } from '../../../core/server/replies';
import { BankBannerComponent } from '../shared/bank-banner.component';
import { BbpsHeadingComponent } from '../shared/bbps-heading.component';
import { listComplaints } from '../shared/complaints';
import { DateRangeComponent } from '../shared/date-range.component';
import { Fact, FactCardComponent } from '../shared/fact-card.component';
import { agentOf, complainantOf } from '../shared/requests';
import { inOrder } from '../shared/search-form';
import { EnquiryPage } from './enquiry-page';
import { postMethod, reasonsOf } from './methods';

/** The customer's complaints between two days, and how each stands at the bill service. */
@Component({
  selector: 'page-bbps-complaint-status',
  imports: [
    BankBannerComponent,
    BbpsHeadingComponent,
    DateRangeComponent,
    FactCardComponent,
    IonButton,
    PageFrameComponent,
    TranslatePipe,
  ],
  template: `
    <page-frame help="32">
      <bbps-heading pageHeading>{{ 'Complaint Status' | translate }}</bbps-heading>
      @if (banklistData()?.[0]; as bank) {
        <button type="button" [attr.aria-label]="'Select Bank' | translate" (click)="showBankModal()">
          <bank-banner [logo]="bank.BANK_LOGO || 'assets/imgs/bank.png'" />
        </button>
        <section class="card">
          <date-range [(from)]="lblFDate" [(upto)]="lblTDate" />
          <div class="buttons">
            <ion-button fill="outline" (click)="clearPage()">{{ 'Clear' | translate }}</ion-button>
            <ion-button (click)="View()">{{ 'View' | translate }}</ion-button>
          </div>
        </section>
      }
      @for (row of Items(); track $index) {
        <fact-card link="Check Status" [facts]="factsOf(row)" (followed)="GetComplaintStatus(row)" />
      }
    </page-frame>
  `,
})
export class BbpsComplaintStatusPage extends EnquiryPage {
  private readonly checks = formChecks<'from'>();
  protected readonly lblFDate = signal(sentDate(new Date()));
  protected readonly lblTDate = signal(sentDate(new Date()));
  protected readonly Items = signal<BbpsComplaintListRow[]>([]);

  protected factsOf(row: BbpsComplaintListRow): Fact[] {
    return [
      ['Complaint ID', row.COMPLENT_ID],
      ['Description', row.COMPLENT_DESC],
      ['Complaint Type', row.TYPE_OF_COMPLENT],
      ['Status', row.COMPLENT_STATUS, 'strong'],
    ];
  }

  protected clearPage(): void {
    this.lblFDate.set(sentDate(new Date()));
    this.lblTDate.set(sentDate(new Date()));
  }

  protected readonly View = action(async () => {
    const [from, upto] = [this.lblFDate(), this.lblTDate()];
    if (await this.checks.pass([inOrder(from, upto)]))
      this.Items.set(await listComplaints(this.ask, this.login, from, upto));
  });

  protected readonly GetComplaintStatus = saving(async (row: BbpsComplaintListRow) => {
    const { login, bank } = this;
    const who = { ...complainantOf(login), ...agentOf({ login, bank }) };
    const Method_Name = 'GetComplaintStatus';
    const place = [who.client_mst_id, this.lblFDate(), this.lblTDate(), who.Sub_Ag_Mst_Id, who.Bank_Reg_Mst_Id];
    const reply = await postMethod(this.ask, {
      ...who,
      bbps_comp_det_id: row.BBPS_COMP_DET_ID,
      VARCHAR_1: row.COMPLENT_ID,
      VARCHAR_2: row.TYPE_OF_COMPLENT,
      Method_Name,
      Actual_String: [...place, who.login_user_id, who.Insti_Sub_Mst_Id, who.CORPORATE_FLAG, Method_Name].join('~'),
    }).catch(nothingDone);
    if (isRefused(reply)) throw new BankError('No data available');
    const { complaintId, complaintStatus, errorMessages } = reply;
    // Recorded, an answer without a status would blank the complaint in the register.
    if (!complaintStatus) throw new BankError(reasonsOf(reply, complaintStatus)?.[0] || 'No data available');
    const record = {
      ...who,
      Complent_ID: complaintId || row.COMPLENT_ID,
      Bbps_Comp_Det_Id: row.BBPS_COMP_DET_ID,
      Complent_Status: complaintStatus,
      Error_Message: errorMessages ?? undefined,
    };
    // He has only asked how it stands, and may ask again whatever has become of this record.
    requireSuccess(await this.ask('/api/quandimore/BbpsComplentDetails', record).catch(nothingDone));
    void this.alertCtrl.showToastBottom(`Your complaint Status is ${complaintStatus}`);
  });
}
