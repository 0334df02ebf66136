import { Component, computed, inject, input, linkedSignal, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { StatementLineRecord } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { Page } from '../../core/page';
import { BankError } from '../../core/server/bank-error';
import { StatementLinesComponent } from './statement-lines.component';
import { StatementPrinter } from './statement-printer';
import {
  lastOf,
  partOf,
  StatementAccount,
  statementOf,
  StatementPart,
  StatementRange,
  wholeStatement,
} from './statement-requests';

/** The statement of a range of days: on the screen a page of the bank's entries at a time, in the PDF all of them. */
@Component({
  selector: 'allTransactions',
  imports: [IonButton, PageFrameComponent, StatementLinesComponent, TranslatePipe],
  template: `
    <page-frame>
      <ng-container pageHeading>Transactions</ng-container>
      @if (Items().length) {
        <statement-lines heading="ALL TRANSACTION" [lines]="Items()" (download)="downloadList()" />
      }
      @if (starts().length > 1) {
        <ion-button pageFooter fill="outline" (click)="getNextData('P')">{{ 'Previous' | translate }}</ion-button>
      }
      @if (last_record() !== end()) {
        <ion-button pageFooter fill="outline" (click)="getNextData('N')">{{ 'Next' | translate }}</ion-button>
      }
    </page-frame>
  `,
})
export class AllTransactionsPage extends Page {
  private readonly printer = inject(StatementPrinter);
  private readonly frame = viewChild.required(PageFrameComponent);

  readonly allTrans = input.required<StatementLineRecord[]>();
  readonly accountData = input.required<StatementAccount & StatementRange>();
  /** What the bank has said beside these entries. */
  readonly said = input<string>();

  /** The page on show. */
  protected readonly Items = linkedSignal(() => this.allTrans());
  protected readonly last_record = computed(() => lastOf(this.Items()));
  /** After which entry each page begins, from the first one to that on show. */
  protected readonly starts = signal([0]);
  /** The last entry of all, once the bank has said that none follows. */
  protected readonly end = signal<number | undefined>(undefined);

  /** "N" for the next page, anything else for the one before. */
  protected readonly getNextData = action(async (flag: string) => {
    const starts = flag === 'N' ? [...this.starts(), this.last_record()] : this.starts().slice(0, -1);
    const { rows, said } = await this.pageAfter(starts.at(-1)!);
    if (!rows.length) return this.alertCtrl.presentAlert(said);
    this.Items.set(rows);
    this.starts.set(starts);
    this.frame().toTop();
  });

  protected readonly downloadList = action(async () => {
    const { fromDate, toDate } = this.accountData();
    const period = ` Transaction Date From ${fromDate} - ${toDate}`;
    this.userlogindata.showloader();
    try {
      const onShow = this.starts().at(-1);
      const rows = await wholeStatement(async (id) => (id === onShow ? this.Items() : this.entriesAfter(id)));
      await this.printer.print({ rows, account: this.accountData(), period }, { fromDate, toDate });
    } finally {
      this.userlogindata.HideLoader();
    }
  });

  private async entriesAfter(id: number): Promise<StatementLineRecord[]> {
    return id === this.end() ? [] : (await this.pageAfter(id)).rows;
  }

  private async pageAfter(Last_rec_Id: number): Promise<StatementPart> {
    const account = this.accountData();
    const request = { ...statementOf(this.userlogindata, account, account), Last_rec_Id };
    const answer = this.apiService.ask('/api/quandimore/Ac_Statement ', request, this, { judgesItself: true });
    const part = await partOf(answer, request, this.said());
    if (part.rows.length) return part;
    if (!Last_rec_Id) throw new BankError(part.said); // the first page had entries before
    this.end.set(Last_rec_Id);
    return part;
  }
}
