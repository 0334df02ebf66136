import { Component, computed, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { SearchFieldComponent } from '../../../controls/field/search-field.component';
import { Branch, searchBranches } from './branches';
import { InfoCardsComponent, InfoLines } from './info-cards.component';

/** The bank's branches, with a search and the way to the map. */
@Component({
  selector: 'branch-list',
  imports: [EmptyStateComponent, InfoCardsComponent, SearchFieldComponent, TranslatePipe],
  template: `
    <button type="button" class="link" (click)="viewOnMap.emit(shown())">
      <img src="assets/icon/gmapicon.svg" alt="" width="24" height="24" />{{ 'View On Map' | translate }}
    </button>
    <search-field placeholder="Search Branch" [(typed)]="typed" />
    <info-cards [rows]="shown()" [lines]="lines" />
    @if (rows().length && !shown().length) {
      <empty-state text="No Record Available" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    .link {
      align-self: flex-end;
      gap: 6px;
      margin-block: -8px;
    }
  `,
})
export class BranchListComponent {
  readonly rows = input.required<readonly Branch[]>();
  /** With the branches that the search has left. */
  readonly viewOnMap = output<readonly Branch[]>();

  protected readonly typed = signal('');
  protected readonly shown = computed(() => searchBranches(this.rows(), this.typed()));
  protected readonly lines: InfoLines = [
    ['Branch', 'BRANCH_NAME'],
    ['SOL ID', 'BRANCH_CODE'],
    ['IFSC', 'IFSC_CODE', 'optional'],
    ['Address', 'BRANCH_ADDRESS'],
  ];
}
