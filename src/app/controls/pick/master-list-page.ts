import { Directive, input, signal } from '@angular/core';
import type { SearchRow } from '#contract';
import { action } from '../../core/action';
import { ModalPage } from '../../core/page';
import { requireRecords } from '../../core/server/replies';
import type { Line } from './pick-list.component';

/** A modal that searches one of the server's master lists. The modals differ in what they close with. */
@Directive()
export abstract class MasterListPage<Result> extends ModalPage<Result> {
  /** The list's name, and within what it is searched: "BANKSTATE~Bharat Vikas Bank". */
  readonly input = input.required<string>();

  protected readonly lines: readonly Line<SearchRow>[] = [['', 'DESCRIPTION']];
  protected readonly ItemsAll = signal<readonly SearchRow[]>([]);
  protected readonly typed = signal('');

  protected readonly Search = action(async () => {
    const request = { userid: 1, keyword: this.input() };
    this.ItemsAll.set(requireRecords(await this.apiService.ask('/auth/local/Search', request, this)));
  });

  /** An emptied search box asks the server anew. */
  protected getItems(typed: string): void {
    this.typed.set(typed);
    if (!typed.trim()) void this.Search();
  }
}
