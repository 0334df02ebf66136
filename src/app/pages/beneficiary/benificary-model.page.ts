import { Component, input } from '@angular/core';
import type { OwnBankAccountRow } from '#contract';
import { Line, PickListComponent } from '../../controls/pick/pick-list.component';
import { ModalPage } from '../../core/page';

/** The accounts that belong to a mobile number, to choose the payee's. */
@Component({
  selector: 'page-benificary-model',
  imports: [PickListComponent],
  template: `
    <pick-list complete heading="User List" [rows]="userId() ?? []" [lines]="lines" (chosen)="DetailInsert($event)" />
  `,
})
export class BenificaryModelPage extends ModalPage<OwnBankAccountRow> {
  readonly userId = input<readonly OwnBankAccountRow[]>();
  readonly updatePage = input<string>();

  protected readonly lines: readonly Line<OwnBankAccountRow>[] = [
    ['A/C Name', 'ACCOUNT_NAME'],
    ['A/C No', 'ACCOUNT_NO'],
    ['A/c Type', 'GLNAME'],
    ['BRANCH NAME', 'BRANCHNAME'],
  ];

  DetailInsert(row: OwnBankAccountRow): void {
    this.close(row);
  }
}
