import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { TranslatePipe } from '@ngx-translate/core';
import { addDays } from 'date-fns';
import { calendarOutline, chevronBack, chevronForward } from 'ionicons/icons';
import type { CollectionStatementRequest, CollectionStatementRow, GatewayRow, SpendAnalyserRow } from '#contract';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { ExpandableHeaderComponent } from '../../controls/folding/expandable-header.component';
import { OneLineDirective } from '../../controls/one-line/one-line.directive';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { SlidesDirective } from '../../controls/slides/slides.directive';
import { action, latest } from '../../core/action';
import { readDate, sentDate } from '../../core/format/dates';
import { Language } from '../../core/format/language';
import { LoadingService } from '../../core/loading.service';
import { AmountPipe } from '../../core/format/money';
import { OUTSIDE_CBS, Page } from '../../core/page';
import { askCollected } from '../../core/requests/wallet';
import { listOf } from '../../core/server/lists';
import { ignoreNoSuccess, requireRecords, requireSuccess, rowsOrReason, saysNoRecord } from '../../core/server/replies';
import { spendAnalyserRequest } from './channels';
import { DonutComponent } from './donut.component';
import { ALL_AMOUNTS, type DurationFilterResult, todayOnly } from './filters';
import { StatementRowsComponent } from './statement-rows.component';
import { TABS } from './statement-tabs';

/** What a merchant has collected: first the donut of his channels, then the entries in five tabs. */
@Component({
  selector: 'page-statement',
  imports: [
    AmountPipe,
    DonutComponent,
    EmptyStateComponent,
    ExpandableHeaderComponent,
    IonButton,
    IonIcon,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    OneLineDirective,
    PageFrameComponent,
    SlidesDirective,
    StatementRowsComponent,
    TranslatePipe,
  ],
  providers: [LoadingService],
  templateUrl: './statement.page.html',
  styleUrl: './statement.page.scss',
})
export class StatementPage extends Page implements OnInit {
  /** Opens with this gateway's latest entries, and without the donut. 0 is all gateways. */
  readonly KEY = input<number | string>();
  /** Another client than the one who is logged in. */
  readonly CLIENT = input<number | string>();

  override readonly CBS = OUTSIDE_CBS;
  private readonly language = inject(Language);
  private readonly login = this.userlogindata.loginInfo;
  private readonly CLIENT_MST_ID = computed(() => this.CLIENT() ?? this.login.CLIENT_MST_ID);
  protected readonly TABS = TABS;
  protected readonly icons = { calendarOutline, chevronBack, chevronForward };
  protected readonly date = new Date().toLocaleDateString('en-GB', { month: 'long', year: 'numeric' });

  protected readonly balance = signal<string | undefined>(undefined);
  protected readonly analyserflag = signal<'Disp' | 'None'>('Disp');
  protected readonly fabButton = signal(false);
  protected readonly spenAnalyserData = signal<SpendAnalyserRow[] | undefined>(undefined);
  protected readonly tabs = signal(0);
  protected readonly Statementdata = signal<CollectionStatementRow[] | undefined>(undefined); // until the bank answers
  private readonly gateway = signal<GatewayRow[] | undefined>(undefined); // until the bank answers
  private readonly gatewayid = signal(0);
  /** The name that the filter has returned, in case the page's own list of gateways has not come. */
  private readonly chosenName = signal('');
  protected readonly gatewaytext = computed(() =>
    this.gatewayid()
      ? (this.gateway()?.findLast(({ KEY }) => Number(KEY) === this.gatewayid())?.DESCRIPTION ??
        (this.chosenName() || this.language.text('Payment Gateway')))
      : 'All',
  );
  private amounts = ALL_AMOUNTS;
  /** Both dates are empty for the latest ten entries. */
  protected readonly range = signal<DurationFilterResult | undefined>(undefined);

  ngOnInit(): void {
    void this.getpaymetlistdata();
    void this.getBalace();
    const key = this.KEY();
    if (key !== undefined) return this.getTop10TRAnsdata(Number(key) || 0);
    this.fabButton.set(true);
    void this.getspentAnalyserdata();
  }

  private readonly getpaymetlistdata = action(async () => void (await this.readGateways().catch(ignoreNoSuccess)));

  private async readGateways(): Promise<GatewayRow[]> {
    const request = {
      device_id: '',
      userid: this.login.LOGIN_USER_ID,
      keyword: 'GM' as const,
      ...this.ids(),
      CORPORATE_FLAG: this.login.CORPORATE_FLAG,
    };
    const gateways = rowsOrReason(await this.apiService.ask('/api/quandimore/HELPMAST', request, this));
    this.gateway.set(gateways);
    return gateways;
  }

  private readonly getBalace = action(async () => {
    const whose = { client_mst_id: this.CLIENT_MST_ID() };
    const balance = askCollected(this.apiService, 'GetBal', this, whose).then((collected) => collected ?? '0');
    this.balance.set(await balance.catch(ignoreNoSuccess));
  });

  private readonly getspentAnalyserdata = action(async () => {
    const request = spendAnalyserRequest(this.login, 'I', { Client_Mst_Id: this.CLIENT() });
    const answer = await this.apiService.ask('/api/quandimore/spentanalyser', request, this);
    this.spenAnalyserData.set(requireRecords(answer));
  });

  protected openAnalyser(): void {
    this.analyserflag.set('Disp');
    this.Statementdata.set(undefined);
    this.fabButton.set(false);
    if (!this.spenAnalyserData()) void this.getspentAnalyserdata(); // it was lost at first
  }

  /** Closes the donut, and lists the latest entries of one channel or of all. */
  protected readonly getPie = action(async (code?: string) => {
    // Without the list, which may have been lost at first, one channel would show the entries of all.
    const gateways = code ? (this.gateway() ?? (await this.readGateways())) : [];
    const row = gateways.findLast(({ GATEWAY_CODE }) => GATEWAY_CODE === code);
    if (this.balance() === undefined) void this.getBalace(); // it was lost at first
    this.fabButton.set(true);
    this.getTop10TRAnsdata(Number(row?.KEY) || 0);
  });

  /** The latest ten are always received entries, so they must not show under another tab. */
  private getTop10TRAnsdata(gatewayid: number): void {
    this.analyserflag.set('None');
    this.gatewayid.set(gatewayid);
    this.tabs.set(0);
    this.range.set({ frmdate: '', todate: '' });
    void this.GetStatementInfo('latest');
  }

  private getdata(): void {
    this.Statementdata.set(undefined); // the earlier entries must not outlast a lost answer to the new choice
    void this.GetStatementInfo('chosen');
  }

  protected changeWillSlide(position: number): void {
    if (position === this.tabs()) return;
    this.tabs.set(position);
    this.getdata();
  }

  // A filter that is closed without a choice returns to its default: that is how it is cleared.

  protected readonly openHintModal = action(async () => {
    const chosen = await this.nav.openModal('HintModalPage', { gatewaytext: this.gatewaytext() });
    const [key, ...name] = chosen?.gateway_id.split('-') ?? [];
    this.gatewayid.set(Number(key) || 0);
    this.chosenName.set(name.join('-'));
    this.getdata();
  });

  protected readonly AmountModel = action(async () => {
    this.amounts = (await this.nav.openModal('AmountModalPage')) ?? ALL_AMOUNTS;
    this.getdata();
  });

  protected readonly openDurationModal = action(async () => {
    this.range.set((await this.nav.openModal('DurationModalPage')) ?? todayOnly());
    this.getdata();
  });

  /** Shows the single day before or after the range. */
  protected step(from: string, days: -1 | 1): void {
    const day = sentDate(addDays(readDate(from)!, days));
    this.range.set({ frmdate: day, todate: day });
    this.getdata();
  }

  protected onStatementDetail(statement: CollectionStatementRow): void {
    void this.nav.push('StatementDetailsPage', { statement, tabindex: String(this.tabs()) });
  }

  private ids() {
    return { Client_Mst_Id: this.CLIENT_MST_ID(), Insti_Sub_Mst_Id: this.login.INSTI_SUB_MST_ID };
  }

  private request(): CollectionStatementRequest {
    const { frmdate, todate } = this.range() ?? todayOnly();
    const { flag, recpayflag } = TABS[this.tabs()];
    return {
      client_mst_id: this.CLIENT_MST_ID(),
      gateway_mst_id: this.gatewayid(),
      fromdate: frmdate,
      uptodate: todate,
      fromamt: this.amounts.frmamt,
      uptoamt: this.amounts.toamt,
      flag,
      recpayflag,
      login_user_id: this.login.LOGIN_USER_ID,
      CORPORATE_FLAG: this.login.CORPORATE_FLAG,
    };
  }

  private readonly GetStatementInfo = latest({
    ask: (entries: 'latest' | 'chosen') => {
      const request = { ...this.request(), ...(entries === 'chosen' && this.ids()) };
      return this.apiService.ask('/api/quandimore/GetStatement', request, this);
    },
    stillWanted: () => this.analyserflag() === 'None',
    take: (reply, entries) => {
      this.Statementdata.set(listOf(requireSuccess(reply).data));
      if (entries === 'latest' && reply.msg) void this.alertCtrl.showToastBottom(reply.msg);
    },
    fail: (message) => {
      const none = saysNoRecord(message);
      if (none) this.Statementdata.set([]);
      void this.alertCtrl.showToastBottom(none ? this.language.text('Record not Found') : message);
    },
  });
}
