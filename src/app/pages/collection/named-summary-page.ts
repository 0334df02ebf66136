import { computed, Directive, OnInit, signal } from '@angular/core';
import type { SpendAnalyserRequest, SpendAnalyserRow } from '#contract';
import { action } from '../../core/action';
import { opening } from '../../core/opening';
import { Page } from '../../core/page';
import { rowsOrReason } from '../../core/server/replies';
import { TOTAL } from './channels';

/** A summary with one tile for each row that the bank names. */
@Directive()
export abstract class NamedSummaryPage extends Page implements OnInit {
  protected abstract readonly nameField: 'CLIENT_NAME' | 'SUB_INSTI_NAME';
  protected abstract request(): SpendAnalyserRequest;

  private readonly spenAnalyserData = signal<SpendAnalyserRow[]>([]);
  private readonly named = computed(() =>
    this.spenAnalyserData().map((row) => ({ heading: row[this.nameField], row })),
  );
  protected readonly total = computed(() => this.named().findLast(({ heading }) => heading === TOTAL)?.row);
  protected readonly tiles = computed(() => this.named().filter(({ heading }) => heading !== TOTAL));

  ngOnInit(): void {
    void this.getspentAnalyserdata();
  }

  private readonly getspentAnalyserdata = action(async () => {
    const ask = () => this.apiService.ask('/api/quandimore/spentanalyser', this.request(), this).then(rowsOrReason);
    this.spenAnalyserData.set(await opening(this, ask));
  });
}
