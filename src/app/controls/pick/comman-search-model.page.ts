import { Component, computed, input } from '@angular/core';
import { ModalPage } from '../../core/page';
import { Line, PickListComponent } from './pick-list.component';
import { ModalSelectionResult } from './results';

interface Option {
  name: string;
}

/** A short list of options that the page itself holds. */
@Component({
  selector: 'page-CommanSearchModelPage',
  imports: [PickListComponent],
  template: ` <pick-list heading="Select Option" [rows]="options()" [lines]="lines" (chosen)="dismiss1($event)" /> `,
})
export class CommanSearchModelPage extends ModalPage<ModalSelectionResult<Option>> {
  readonly bankData = input<readonly Option[] | undefined>([]);
  /** "bene" and "enquiry" show the list, anything else shows none. */
  readonly page = input<string>();

  protected readonly lines: readonly Line<Option>[] = [['', 'name']];
  protected readonly options = computed(() =>
    this.page() === 'bene' || this.page() === 'enquiry' ? (this.bankData() ?? []) : [],
  );

  dismiss1(row?: Option): void {
    this.close(row && { ViewModalData: row });
  }
}
