import { AfterViewInit, Component, computed, ElementRef, inject, input, signal } from '@angular/core';
import type { SearchRow } from '#contract';
import { Line, PickListComponent } from '../../controls/pick/pick-list.component';
import { BankSearchResult } from '../../controls/pick/results';
import { action } from '../../core/action';
import { LoadingService } from '../../core/loading.service';
import { ModalPage } from '../../core/page';
import { requireRows } from '../../core/server/replies';

const TITLES: Record<string, string> = {
  BANK: 'Search Bank',
  BANKSTATE: 'Search State',
  BANKCITY: 'Search City',
  BRANCH: 'Search Branch',
};

/** One of the server's master lists: banks, the states, cities and branches of one, or kinds of documents. */
@Component({
  selector: 'page-bank-search-modal',
  imports: [PickListComponent],
  template: `
    <pick-list
      [rows]="ItemsAll()"
      [lines]="lines"
      [search]="title()"
      [typed]="typed()"
      (typedChange)="getItems($event)"
      (chosen)="dismiss1($event)"
    />
  `,
  providers: [LoadingService],
})
export class BankSearchModalPage extends ModalPage<BankSearchResult> implements AfterViewInit {
  /** The list's name, and within what it is searched: "BANKSTATE~Bharat Vikas Bank". */
  readonly input = input.required<string>();

  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  protected readonly lines: readonly Line<SearchRow>[] = [['', 'DESCRIPTION']];
  protected readonly ItemsAll = signal<readonly SearchRow[]>([]);
  protected readonly typed = signal('');
  protected readonly title = computed(() => {
    const [list] = this.input().split('~');
    return TITLES[list] ?? list;
  });

  protected readonly Search = action(async () => {
    const request = { userid: 1, keyword: this.input() };
    this.ItemsAll.set(requireRows(await this.apiService.ask('/auth/local/Search', request, this)));
  });

  ngAfterViewInit(): void {
    void this.Search();
    setTimeout(() => void this.element.querySelector('ion-input')?.setFocus(), 400);
  }

  /** An emptied search box asks the server anew. */
  protected getItems(typed: string): void {
    this.typed.set(typed);
    if (!typed.trim()) void this.Search();
  }

  protected dismiss1({ DESCRIPTION, IFSC_CODE, KEY }: SearchRow): void {
    this.close({ name: DESCRIPTION, IFSCCode: IFSC_CODE ?? '', key: KEY });
  }
}
