import { AfterViewInit, Component } from '@angular/core';
import type { SearchRow } from '#contract';
import { MasterListPage } from '../../../controls/pick/master-list-page';
import { PickListComponent } from '../../../controls/pick/pick-list.component';
import { LoadingService } from '../../../core/loading.service';
import { textOf } from '../../../core/format/texts';

/** Business lines and types, kinds of proofs, or places. Closes with the chosen row as "KEY~DESCRIPTION". */
@Component({
  selector: 'page-master-search-modal',
  imports: [PickListComponent],
  template: `
    <pick-list
      search="Search"
      [rows]="ItemsAll()"
      [lines]="lines"
      [typed]="typed()"
      (typedChange)="getItems($event)"
      (chosen)="dismiss1($event)"
    />
  `,
  providers: [LoadingService],
})
export class MasterSearchModalPage extends MasterListPage<{ ID: string }> implements AfterViewInit {
  ngAfterViewInit(): void {
    if (this.userlogindata.loginInfo.token) void this.Search();
  }

  protected dismiss1({ KEY, DESCRIPTION }: SearchRow): void {
    this.close({ ID: `${textOf(KEY)}~${textOf(DESCRIPTION)}` });
  }
}
