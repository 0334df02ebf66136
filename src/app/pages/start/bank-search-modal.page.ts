import { AfterViewInit, Component, computed } from '@angular/core';
import type { SearchRow } from '#contract';
import { MasterListPage } from '../../controls/pick/master-list-page';
import { PickListComponent } from '../../controls/pick/pick-list.component';
import { BankSearchResult } from '../../controls/pick/results';
import { LoadingService } from '../../core/loading.service';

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
export class BankSearchModalPage extends MasterListPage<BankSearchResult> implements AfterViewInit {
  protected readonly title = computed(() => {
    const [list] = this.input().split('~');
    return TITLES[list] ?? list;
  });

  ngAfterViewInit(): void {
    void this.Search();
    setTimeout(() => void this.pageElement.querySelector('ion-input')?.setFocus(), 400);
  }

  protected dismiss1({ DESCRIPTION, IFSC_CODE, KEY }: SearchRow): void {
    this.close({ name: DESCRIPTION, IFSCCode: IFSC_CODE ?? '', key: KEY });
  }
}
