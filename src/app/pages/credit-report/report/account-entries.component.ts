/*
 * Lists account entries and lets those with a history unfold. Such an entry gets a button as its
 * summary, and the others show the same summary template in a plain box. A tap goes to toggle,
 * which updates two signals: the position that is open now, and the positions that have been
 * opened so far.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, input, signal } from '@angular/core';
import { AccountEntry } from './account-entries';
import { ReportBlocksComponent } from './report-blocks.component';

/** The accounts of a section. At most one shows its history. */
@Component({
  selector: 'account-entries',
  imports: [NgTemplateOutlet, ReportBlocksComponent],
  template: `
    @for (entry of entries(); track $index) {
      <ng-template #summary>
        <span class="title">
          <b>{{ entry.title }}</b>
          @if (entry.subtitle) {
            <small>{{ entry.subtitle }}</small>
          }
        </span>
        <span class="halves">
          @for (pair of entry.pairs; track $index) {
            <span
              ><small>{{ pair[0] }}</small> <b>{{ pair[1] }}</b></span
            >
          }
        </span>
        @if (entry.link) {
          <span class="link">{{ entry.link }}</span>
        }
      </ng-template>
      <article>
        @if (entry.history; as history) {
          <button type="button" class="summary" [attr.aria-expanded]="open() === $index" (click)="toggle($index)">
            <ng-container [ngTemplateOutlet]="summary" />
          </button>
          <div class="history" [class.show]="open() === $index">
            <div>
              @if (drawn().includes($index)) {
                <report-blocks [blocks]="history" />
              }
            </div>
          </div>
        } @else {
          <div class="summary"><ng-container [ngTemplateOutlet]="summary" /></div>
        }
      </article>
    }
  `,
  styleUrl: './account-entries.component.scss',
})
export class AccountEntriesComponent {
  /**
   * Both signals below hold positions in this list and not accounts, so they rely on its order
   * staying the same.
   */
  readonly entries = input.required<AccountEntry[]>();

  /**
   * Undefined means that none is open. Position 0 is valid, so compare with === and don't test for
   * truth.
   */
  protected readonly open = signal<number | undefined>(undefined);
  /** A history has hundreds of lines, so it is drawn when it is first opened. */
  protected readonly drawn = signal<number[]>([]);

  /**
   * Tapping 2 and then 0 leaves 0 open and [2, 0] drawn; tapping 0 again closes it but keeps it
   * drawn. The list is copied because a signal ignores an update that returns the same array.
   */
  protected toggle(at: number): void {
    this.open.update((open) => (open === at ? undefined : at));
    this.drawn.update((drawn) => (drawn.includes(at) ? drawn : [...drawn, at]));
  }
}
