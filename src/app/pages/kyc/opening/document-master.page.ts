import { Component, input, OnInit, signal } from '@angular/core';
import type { DocumentMasterRow } from '#contract';
import { Line, PickListComponent } from '../../../controls/pick/pick-list.component';
import { LoadingService } from '../../../core/loading.service';
import { ModalPage } from '../../../core/page';
import { messageOf } from '../../../core/server/bank-error';
import { requireRecords } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { storage } from '../../../device/storage';

export interface DocumentMasterResult {
  /** The row's key and description: "86~PAN Card". */
  ID: string;
  NUMBER_1: DocumentMasterRow['NUMBER_1'];
}

/** One of the server's master lists, to choose a row from. */
@Component({
  selector: 'page-document-master',
  imports: [PickListComponent],
  providers: [LoadingService],
  template: `<pick-list
    search="Search"
    [rows]="ItemsAll()"
    [lines]="lines"
    (typedChange)="getItems($event)"
    (chosen)="dismiss1($event)"
  />`,
})
export class DocumentMasterPage extends ModalPage<DocumentMasterResult> implements OnInit {
  /** The keyword of the list. */
  readonly paramID = input<string>();

  protected readonly lines: readonly Line<DocumentMasterRow>[] = [['', 'DESCRIPTION']];
  protected readonly ItemsAll = signal<DocumentMasterRow[]>([]);
  private readonly user = storedUser();

  ngOnInit(): void {
    if (this.paramID()) void this.search(this.paramID());
  }

  /** The list filters by itself; an emptied search bar fetches it anew. */
  getItems(typed: string): void {
    if (!textOf(typed).trim()) void this.search(this.paramID());
  }

  private async search(Keyword: string | undefined): Promise<void> {
    if (!this.user) return;
    try {
      const request = { Keyword, Tab_User_Id: this.user.TAB_APP_USER_ID, Device_Id: '' };
      const rows = requireRecords(await this.apiService.ask('/api/post/search', request, this));
      this.ItemsAll.set(Keyword === 'DOCHELP~9' ? rows.filter(({ KEY }) => KEY === 86) : rows);
    } catch (error) {
      void this.alertCtrl.presentShortToast(messageOf(error));
    }
  }

  dismiss1({ KEY, DESCRIPTION, NUMBER_1 }: DocumentMasterRow): void {
    this.close({ ID: `${textOf(KEY)}~${textOf(DESCRIPTION)}`, NUMBER_1 });
  }
}

/** The user of the stored login record. One that cannot be read counts as absent. */
function storedUser(): { TAB_APP_USER_ID?: number | string } | undefined {
  try {
    return JSON.parse(storage.get('loginUserInfo') ?? '').cursor2[0];
  } catch {
    return undefined;
  }
}
