import {
  afterNextRender,
  afterRenderEffect,
  computed,
  Directive,
  ElementRef,
  inject,
  OnInit,
  Signal,
  signal,
  viewChild,
} from '@angular/core';
import type { SelectedBankRecord, StatementLineRecord } from '#contract';
import { Pick } from '../../controls/pick/pick';
import { action } from '../../core/action';
import { selectedBankOf } from '../../core/session/bank-identity';
import { Page } from '../../core/page';
import { noneIfSaidSo, rowsOrReason } from '../../core/server/replies';
import { StatementPrinter } from './statement-printer';
import { problemWithRange } from './statement-range';
import {
  emailStatementOf,
  miniStatementOf,
  NO_DATA,
  partOf,
  recentEntries,
  StatementAccount,
  statementOf,
  StatementRange,
} from './statement-requests';

/** An account's recent transactions, and on a second tab the days for which the customer wants its statement. */
@Directive()
export abstract class StatementBase extends Page implements OnInit {
  private readonly pick = inject(Pick);
  private readonly printer = inject(StatementPrinter);

  protected abstract readonly account: Signal<StatementAccount>;
  protected abstract readonly heading: Signal<string | undefined>;
  /** On the dashboard's statement the balances stand above the tabs, and the recent transactions can be printed. */
  protected readonly ofDashboard: boolean = false;
  /** With which bank record the statement is asked for; without one, with that of the login. */
  protected readonly bank?: Signal<SelectedBankRecord | undefined>;

  /**
   * False in the first frame of the dashboard's statement: on a slow phone the tabs take a quarter of it. They come with
   * the bank's answer at the latest, so they never push its entries down.
   */
  protected readonly showsTabs = signal(false);
  protected readonly isTabSelected1 = signal(true);
  protected readonly isTabSelected2 = computed(() => !this.isTabSelected1());
  /** Unset while the bank is asked, and when there are none. */
  protected readonly Items = signal<StatementLineRecord[] | undefined>(undefined);
  /** The bank has answered. */
  protected readonly isStatement = signal(false);
  /** As "05/Jan/2021". */
  protected readonly fromDate = signal<string | undefined>(undefined);
  protected readonly toDate = signal<string | undefined>(undefined);

  private readonly range = viewChild<ElementRef<HTMLElement>>('range');

  constructor() {
    super();
    afterNextRender(() => requestAnimationFrame(() => setTimeout(() => this.showsTabs.set(true))));
    // On a small screen the dates lie below the balances, behind the footer.
    afterRenderEffect(() => this.range()?.nativeElement.scrollIntoView({ block: 'nearest' }));
  }

  ngOnInit(): void {
    this.userlogindata.selectedBankData = selectedBankOf(this.userlogindata.loginInfo);
    void this.GetMiniStatement();
  }

  protected readonly GetMiniStatement = action(async () => {
    this.Items.set(undefined);
    this.isStatement.set(false);
    const request = miniStatementOf(this.userlogindata, this.account(), this.bank?.());
    const answer = this.apiService.ask('/api/quandimore/Get_MiniStatement', request, this, { judgesItself: true });
    const entries = await answer.then(recentEntries).catch(noneIfSaidSo);
    if (entries.length) this.Items.set(entries);
    this.isStatement.set(true);
  });

  protected transition1(): void {
    this.isTabSelected1.set(true);
    if (!this.isStatement()) void this.GetMiniStatement(); // the answer was lost
  }

  protected transition2(): void {
    this.isTabSelected1.set(false);
  }

  protected async DateMatPicker(which: 'FD' | 'TD'): Promise<void> {
    const date = which === 'FD' ? this.fromDate : this.toDate;
    const day = await this.askDay(date());
    if (day) date.set(day);
  }

  protected askDay(value?: string): Promise<string | undefined> {
    return this.pick.day({ value, max: new Date() });
  }

  protected readonly Continue = action(() => this.withRange((range) => this.callStatementApi(range)));

  private async callStatementApi(range: StatementRange): Promise<void> {
    const request = { ...statementOf(this.userlogindata, this.account(), range, this.bank?.()), Last_rec_Id: 0 };
    const answer = this.apiService.ask('/api/quandimore/Ac_Statement ', request, this, { judgesItself: true });
    const { rows: allTrans, said } = await partOf(answer, request);
    if (!allTrans.length) return this.alertCtrl.presentAlert(said);
    await this.nav.push('AllTransactionsPage', { allTrans, said, accountData: { ...this.account(), ...range } });
  }

  protected readonly downloadAndEmail = action(() =>
    this.withRange(async (range) => {
      const request = emailStatementOf(this.userlogindata, this.account(), range);
      const reply = await this.apiService.ask('/api/quandimore/EmailAcStatement', request, this);
      const sent = 'Account statement has been sent to registered email address please check..!';
      await this.alertCtrl.presentAlert(rowsOrReason<object>(reply).length ? sent : NO_DATA);
    }),
  );

  private async withRange(ask: (range: StatementRange) => Promise<void>): Promise<void> {
    const [fromDate, toDate] = [this.fromDate(), this.toDate()];
    const problem = problemWithRange(fromDate, toDate);
    if (problem) return this.alertCtrl.presentAlert(problem);
    await ask({ fromDate: fromDate!, toDate: toDate! });
  }

  protected readonly downloadList = action(() =>
    this.printer.print(
      { rows: this.Items() ?? [], account: this.account(), period: ' Recent Transaction' },
      { fromDate: this.fromDate(), toDate: this.toDate() },
    ),
  );
}
