import { Component, inject, input, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type {
  IssuedChequeQuery,
  IssuedChequeRecord,
  PositivePayReportRecord,
  PositivePayReportRequest,
} from '#contract';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Pick } from '../../controls/pick/pick';
import { action } from '../../core/action';
import { bankIdentity } from '../../core/session/bank-identity';
import { DayPipe, readDate, sentDate } from '../../core/format/dates';
import { AmountPipe } from '../../core/format/money';
import { ModalPage } from '../../core/page';
import { BankError } from '../../core/server/bank-error';
import { noneIfSaidSo, requireRecords } from '../../core/server/replies';

export interface ChequePickResult {
  data: IssuedChequeRecord;
}

/** An account's cheques to pick one from or, as "chequehistory", what has been intimated between two dates. */
@Component({
  selector: 'page-ChequeListPage',
  imports: [
    AmountPipe,
    DayPipe,
    EmptyStateComponent,
    FieldButtonComponent,
    IonButton,
    PageFrameComponent,
    TranslatePipe,
  ],
  templateUrl: './cheque-list.page.html',
  styles: `
    .dates {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(17ch, 100%), 1fr));
      gap: 12px;
    }
    .pairs {
      padding-bottom: 16px;
      border-bottom: 1px solid var(--rule);
    }
  `,
})
export class ChequeListPage extends ModalPage<ChequePickResult> implements OnInit {
  readonly account_no = input<string>();
  readonly page = input<string>();

  private readonly pick = inject(Pick);
  protected readonly fromDate = signal(sentDate(new Date()));
  protected readonly toDate = signal(this.fromDate());
  protected readonly chequeArray = signal<IssuedChequeRecord[]>([]);
  protected readonly hasNone = signal(false);
  protected readonly historyList = signal<PositivePayReportRecord[]>([]);

  ngOnInit(): void {
    if (this.page() !== 'chequehistory') void this.Get_ChequeDetails();
  }

  private readonly Get_ChequeDetails = action(async () => {
    const issued = await this.rows({ ...this.whose(), Keyword: 'ACNOCHQISSUE' }).catch(noneIfSaidSo);
    if (!issued.length) return this.hasNone.set(true);
    this.chequeArray.set(await this.rows({ ...this.whose(), Keyword: 'FETCHCHQISSUEFRAC' }));
    if (!this.chequeArray().length) throw new BankError('Somthing Went Wrong.');
  });

  protected readonly DPicker = action(async (which: 'F' | 'T') => {
    const day = await this.pick.day();
    if (day) (which === 'F' ? this.fromDate : this.toDate).set(day);
  });

  protected readonly submit = action(async () => {
    const [From_Date, To_Date] = [this.fromDate(), this.toDate()];
    if (Number(readDate(From_Date)) > Number(readDate(To_Date)))
      throw new BankError('FROM Date should not be greater than TO Date.');
    this.historyList.set([]); // the cheques of other days must not stand under these
    this.historyList.set(await this.rows({ ...this.whose(), From_Date, To_Date, Keyword: 'POSITIVEPAYREPORT' }));
  });

  /** Here the ids come from the member bank's record, whatever the mode. */
  private whose() {
    return { ...bankIdentity(this.userlogindata, 'N'), Account_Number: this.account_no() };
  }

  /** The keyword decides what kind of rows come. */
  private async rows<Row>(request: IssuedChequeQuery | PositivePayReportRequest): Promise<Row[]> {
    return requireRecords(
      await this.apiService.ask('/api/quandimore/GetBankChqbookIntimation', request, this),
    ) as Row[];
  }
}
