import { Component, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { BbpsStatusHistoryRow } from '#contract';
import { formChecks } from '../../../controls/field/form-checks';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { Page } from '../../../core/page';
import { noneIfSaidSo, requireTransactions } from '../../../core/server/replies';
import { DateRangeComponent } from '../shared/date-range.component';
import { Fact, FactCardComponent } from '../shared/fact-card.component';
import { inOrder } from '../shared/search-form';

/** The bills paid through YES between two days. The request has no place for the reference, so that narrows nothing. */
@Component({
  selector: 'page-YESUserHistory',
  imports: [
    DateRangeComponent,
    EnterNextInputDirective,
    FactCardComponent,
    IonButton,
    IonInput,
    PageFrameComponent,
    TranslatePipe,
  ],
  template: `
    <page-frame heading="BBPS Transaction Status History" arrow="pop" help="69">
      <section class="card">
        <date-range uptoLabel="Upto Date" [(from)]="lblFDate" [(upto)]="lblTDate" />
        <p class="centered soft">{{ 'OR' | translate }}</p>
        <ion-input maxlength="30" tabindex="0" [label]="'Transaction Ref. Number' | translate" />
        <ion-button (click)="Get_TransactionHistory()">{{ 'Show' | translate }}</ion-button>
      </section>
      @for (row of TransactionArray(); track $index) {
        <fact-card separator=":" [facts]="factsOf(row)" />
      }
    </page-frame>
  `,
})
export class YesUserHistoryPage extends Page implements OnInit {
  private readonly checks = formChecks<'from'>();
  protected readonly lblFDate = signal('01/Jan/2021');
  protected readonly lblTDate = signal('01/Jan/2022');
  protected readonly TransactionArray = signal<BbpsStatusHistoryRow[]>([]);

  ngOnInit(): void {
    void this.Get_TransactionHistory();
  }

  protected factsOf(row: BbpsStatusHistoryRow): Fact[] {
    return [
      ['Biller', row.BILLER_NAME],
      ['Bill Type', row.CATEGORY_NAME],
      ['Bill Amount', row.BILL_AMOUNT],
      ['Transaction Date', row.TRANDATE],
      ['Transaction Status', row.STATUS],
    ];
  }

  protected readonly Get_TransactionHistory = action(async () => {
    const [From_Date, To_Date] = [this.lblFDate(), this.lblTDate()];
    if (!(await this.checks.pass([inOrder(From_Date, To_Date)]))) return;
    const request = {
      Client_mst_Id: this.userlogindata.loginInfo.CLIENT_MST_ID,
      Bank_Reg_mst_Id: '13',
      From_Date,
      To_Date,
    };
    const asked = this.apiService.ask('/api/yesbankbbps/BBPSTransHistory', request, this, { judgesItself: true });
    this.TransactionArray.set(await asked.then((reply) => requireTransactions(reply, 'TRANDATE')).catch(noneIfSaidSo));
  });

  override onBack(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }
}
