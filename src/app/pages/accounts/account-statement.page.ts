import { Component, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord, DetailsKeyword, SelectedBankRecord, StatementLineRecord } from '#contract';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { ExpandableHeaderComponent } from '../../controls/folding/expandable-header.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Pick } from '../../controls/pick/pick';
import { action } from '../../core/action';
import { DayPipe } from '../../core/format/dates';
import { AmountPipe } from '../../core/format/money';
import { Page } from '../../core/page';
import { isShown } from './statement-lines.component';
import { StatementPrinter } from './statement-printer';
import { problemWithDates } from './statement-range';
import { NO_DATA, partOf, statementOf, StatementPart, StatementRange, wholeStatement } from './statement-requests';

/** The statement of an account from the older account list for a range of days, on the screen and as a PDF. */
@Component({
  selector: 'page-account-statement',
  imports: [
    AmountPipe,
    DayPipe,
    ExpandableHeaderComponent,
    FieldButtonComponent,
    IonButton,
    PageFrameComponent,
    TranslatePipe,
  ],
  templateUrl: './account-statement.page.html',
  styleUrl: './statement.page.scss',
})
export class AccountStatementPage extends Page {
  private readonly pick = inject(Pick);
  private readonly printer = inject(StatementPrinter);

  readonly AccountDetails = input.required<AccountRecord>();
  readonly BankDataArray = input<SelectedBankRecord>();
  readonly opkeyword = input<DetailsKeyword>();

  /** As "05/Jan/2020". */
  protected readonly lblFDate = signal<string | undefined>(undefined);
  protected readonly lblTDate = signal<string | undefined>(undefined);
  protected readonly Items = signal<StatementLineRecord[] | undefined>(undefined);
  protected readonly isShown = isShown;

  protected async DateMatPicker(which: 'FD' | 'TD'): Promise<void> {
    const date = which === 'FD' ? this.lblFDate : this.lblTDate;
    const day = await this.pick.day({ value: date(), max: new Date() });
    if (day) date.set(day);
  }

  /** "Generate PDF" asks anew too, so that it never prints the entries of other days. */
  protected readonly dateValidate = action(async (what: 'Show' | 'Generate') => {
    const [fromDate, toDate] = [this.lblFDate(), this.lblTDate()];
    const problem = problemWithDates(fromDate, toDate);
    if (problem) return this.alertCtrl.showToastBottom(problem);
    await this.GetAccStatement({ fromDate: fromDate!, toDate: toDate! }, what);
  });

  private async GetAccStatement(range: StatementRange, what: 'Show' | 'Generate'): Promise<void> {
    this.Items.set(undefined);
    const { rows, said } = await this.partAfter(range);
    if (!rows.length) return this.alertCtrl.showToastBottom(NO_DATA);
    this.Items.set(rows);
    if (what === 'Show') return;
    const after = async (id: number) => (id ? (await this.partAfter(range, id, said)).rows : rows);
    await this.createPdf(await wholeStatement(after), range);
  }

  private partAfter(range: StatementRange, Last_rec_Id?: number, saidBefore?: string): Promise<StatementPart> {
    const account = statementOf(this.userlogindata, this.AccountDetails(), range, this.BankDataArray());
    const request = { ...account, Last_rec_Id };
    const answer = this.apiService.ask('/api/quandimore/Ac_Statement ', request, this, { judgesItself: true });
    return partOf(answer, request, saidBefore);
  }

  private createPdf(rows: StatementLineRecord[], range: StatementRange): Promise<void> {
    const bank = this.userlogindata.selectedBankData;
    const statement = {
      rows,
      account: this.AccountDetails(),
      period: ` Transaction Date From ${range.fromDate} - ${range.toDate}`,
      logo: this.userlogindata.pictureOf(bank?.BANK_FULL_LOGO),
      address: this.BankDataArray()?.BANK_ADDRESS,
      fill: '#049fc7',
    };
    return this.printer.print(statement, range);
  }

  /** No button of the page asks for help. */
  protected readonly Help = () => this.nav.push('TermsConditionsPage', { TYPE: 42 });
}
