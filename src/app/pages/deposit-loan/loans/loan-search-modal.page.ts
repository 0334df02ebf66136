import { Component, inject, input, OnInit, signal } from '@angular/core';
import type { GlCodeRecord, LoanDirectorRow, SchemeRecord } from '#contract';
import { Line, PickListComponent } from '../../../controls/pick/pick-list.component';
import type { ModalSelectionResult } from '../../../controls/pick/results';
import { action } from '../../../core/action';
import { LoadingService } from '../../../core/loading.service';
import { opening } from '../../../core/opening';
import { ModalPage } from '../../../core/page';
import { requireRecords } from '../../../core/server/replies';
import { LoanRequests, noneIfRefused } from './loan-requests';

type Row = GlCodeRecord | SchemeRecord | LoanDirectorRow;

interface Entry {
  name: string;
  row: Row;
}

/** The loan types, the schemes of one of them, or the directors who may recommend a loan. */
@Component({
  selector: 'page-searchModal',
  imports: [PickListComponent],
  template: `<pick-list heading="Select Option" [rows]="entries()" [lines]="lines" (chosen)="dismiss1($event.row)" />`,
  providers: [LoadingService],
})
export class LoanSearchModalPage extends ModalPage<ModalSelectionResult<Row>> implements OnInit {
  readonly Type = input.required<'glList' | 'scheme' | 'recom'>();
  /** The loan type whose schemes are listed. */
  readonly glCode = input<number | string>();

  private readonly requests = inject(LoanRequests);
  protected readonly lines: readonly Line<Entry>[] = [['', 'name']];
  protected readonly entries = signal<Entry[]>([]);

  ngOnInit(): void {
    if (this.CBS === 'Y') void this.load();
  }

  private readonly load = action(async () => {
    this.entries.set(await opening(this, () => this.fetch().catch(noneIfRefused)));
  });

  private async fetch(): Promise<Entry[]> {
    switch (this.Type()) {
      case 'glList':
        return (await this.requests.loanTypes(this)).map((row) => ({ name: row.GL_NAME, row }));
      case 'scheme':
        return (await this.requests.schemes(this, this.glCode() ?? '')).map((row) => ({ name: row.SCHEME_NAME, row }));
      case 'recom':
        return requireRecords(await this.requests.ask(this, 'GETDCTLIST', {})).map((row) => ({
          name: row.DIRECTOR_NAME,
          row,
        }));
      default:
        return [];
    }
  }

  protected dismiss1(row: Row): void {
    this.close({ ViewModalData: row });
  }
}
