import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import type { SpendAnalyserRow } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { Language } from '../../core/format/language';
import { Page } from '../../core/page';
import { rowsOrReason } from '../../core/server/replies';
import { CHANNELS, rowOf, spendAnalyserRequest, TOTAL } from './channels';
import { SummaryComponent } from './summary.component';

/** A client's collections by channel. Despite its name it shows tiles, not a chart. */
@Component({
  selector: 'page-state-chart',
  imports: [PageFrameComponent, SummaryComponent],
  template: `
    <page-frame heading="Statement" help="26">
      <collection-summary
        totalOpens
        [total]="total()"
        [tiles]="tiles()"
        (open)="OpenStatement($event)"
        (openTotal)="OpenStatement(total())"
      />
    </page-frame>
  `,
})
export class StateChartPage extends Page implements OnInit {
  /** Another client than the one who is logged in. */
  readonly CLIENT = input<number | string>();

  private readonly language = inject(Language);
  private readonly spenAnalyserData = signal<SpendAnalyserRow[]>([]);
  protected readonly total = computed(() => rowOf(this.spenAnalyserData(), TOTAL));
  protected readonly tiles = computed(() =>
    CHANNELS.map(({ code, heading, icon }) => ({
      heading: this.language.text(heading),
      icon,
      row: rowOf(this.spenAnalyserData(), code),
    })),
  );

  ngOnInit(): void {
    void this.getspentAnalyserdata();
  }

  private readonly getspentAnalyserdata = action(async () => {
    const request = spendAnalyserRequest(this.userlogindata.loginInfo, 'I', { Client_Mst_Id: this.CLIENT() });
    this.spenAnalyserData.set(rowsOrReason(await this.apiService.ask('/api/quandimore/spentanalyser', request, this)));
  });

  protected OpenStatement(row: SpendAnalyserRow | undefined): void {
    const CLIENT = this.CLIENT() ?? this.userlogindata.loginInfo.CLIENT_MST_ID;
    void this.nav.push('StatementPage', { KEY: row?.GATEWAY_MST_ID ?? undefined, CLIENT });
  }
}
