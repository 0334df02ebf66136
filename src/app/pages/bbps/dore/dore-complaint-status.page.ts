import { Component, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { dateAsRead } from '../../../core/format/dates';
import { Page } from '../../../core/page';
import { listOf } from '../../../core/server/lists';
import { settings } from '../../../core/settings';
import { BbpsHeadingComponent } from '../shared/bbps-heading.component';
import { storedComplaints } from '../shared/complaints';
import { askDoreComplaints } from '../sponsor/dore-methods';
import { Fact, FactCardComponent } from '../shared/fact-card.component';
import type { Ask } from '../shared/requests';

/** How a complaint stands that was raised at Dore from this phone. */
@Component({
  selector: 'page-REGCOMPLAINTSTATUS',
  imports: [
    BbpsHeadingComponent,
    EmptyStateComponent,
    FactCardComponent,
    FormsModule,
    IonButton,
    IonSelect,
    IonSelectOption,
    PageFrameComponent,
    TranslatePipe,
  ],
  template: `
    <page-frame band="Y" arrow="pop" help="32">
      <bbps-heading pageHeading>{{ 'Complaint Status' | translate }}</bbps-heading>
      @if (complaintsEnquiry?.length) {
        <section class="card">
          <ion-select [label]="'Transaction Id' | translate" [(ngModel)]="extrefno">
            @for (entry of complaintsEnquiry; track $index) {
              <ion-select-option [value]="entry.ref">{{ entry.ref }}</ion-select-option>
            }
          </ion-select>
          <ion-button (click)="submit()">{{ 'View' | translate }}</ion-button>
        </section>
      } @else {
        <empty-state text="No Record Available" />
      }
      @if (enqData(); as facts) {
        <fact-card [facts]="facts" />
      }
    </page-frame>
  `,
})
export class DoreComplaintStatusPage extends Page {
  private readonly ask: Ask = (path, request) => this.apiService.ask(path, request, this);
  protected readonly complaintsEnquiry = storedComplaints.read(this.alertCtrl);
  protected readonly extrefno = signal('');
  protected readonly enqData = signal<Fact[] | undefined>(undefined);

  protected readonly submit = action(async () => {
    if (!this.extrefno()) return this.alertCtrl.showToastBottom('Select Reference number');
    const { enquiryCode, statusDate } = settings.bills.dore;
    const operands = {
      VARCHAR_1: enquiryCode,
      VARCHAR_2: statusDate,
      VARCHAR_3: Date.now(),
      VARCHAR_4: this.extrefno(),
    };
    const { data } = await askDoreComplaints(this.ask, { ...operands, Method_Name: 'ctsenquiry' });
    const found = listOf(data).at(0);
    this.enqData.set([
      ['Complaint ID', found?.seqID],
      ['Status', found?.responseReason],
      ['Date', dateAsRead(found?.timeStamp, 'MMM d, yyyy, h:mm:ss a')],
      ['Ref ID', found?.refID],
    ]);
  });

  override onBack(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }
}
