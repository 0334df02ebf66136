import { Component, computed, input } from '@angular/core';
import type { CodeMasterRecord, GlCodeRecord, SchemeRecord } from '#contract';
import { ModalPage } from '../../core/page';
import { Line, PickListComponent } from './pick-list.component';
import { ModalSelectionResult } from './results';

interface Entry {
  id: number | string;
  name: string;
  row: SchemeRecord | CodeMasterRecord | GlCodeRecord;
}

/** A list of schemes, codes or deposit products that the page has fetched. */
@Component({
  selector: 'page-DropdownSchemePage',
  imports: [PickListComponent],
  template: `
    <pick-list complete [heading]="scheme()" [rows]="entries()" [lines]="lines" (chosen)="dismiss1($event.row)" />
  `,
})
export class DropdownSchemePage extends ModalPage<ModalSelectionResult & { title: string }> {
  /** The title, which goes back with the chosen row. */
  readonly scheme = input('');
  readonly cursor1 = input<readonly SchemeRecord[] | undefined>([]);
  readonly Code_Master_cursor1 = input<readonly CodeMasterRecord[] | undefined>([]);
  readonly gl_code_cursor1 = input<readonly GlCodeRecord[] | undefined>([]);

  protected readonly lines: readonly Line<Entry>[] = [
    ['', 'id'],
    ['', 'name'],
  ];
  protected readonly entries = computed<Entry[]>(() => [
    ...(this.cursor1() ?? []).map((row) => ({ id: row.SCHEME_ID, name: row.SCHEME_NAME, row })),
    ...(this.Code_Master_cursor1() ?? []).map((row) => ({ id: row.CODE_ID, name: row.CODE_DESC, row })),
    ...(this.gl_code_cursor1() ?? []).map((row) => ({ id: row.GL_CODE, name: row.GL_NAME, row })),
  ]);

  dismiss1(row?: object): void {
    this.close(row && { ViewModalData: row, title: this.scheme() });
  }
}
