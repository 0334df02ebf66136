import { Component, computed, Directive, inject, input, output, signal } from '@angular/core';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { SearchFieldComponent } from '../../../controls/field/search-field.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import type { ModalSelectionResult } from '../../../controls/pick/results';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { action } from '../../../core/action';
import { withPaise } from '../../../core/format/money';
import { Navigation, Stacks } from '../../../core/navigation/navigation';
import { ModalPage } from '../../../core/page';
import { Fact, FactCardComponent } from './fact-card.component';
import type { BbpsClientBankRecord } from './linked-banks';

/** A payment that a search has found, as its card shows it. */
export interface FoundPayment {
  agent: string;
  amount: string;
  biller: string;
  date: string;
  reference: string;
  status: string;
}

/** The payments that a search has found ("ser"), or the id of a complaint that has just been registered ("reg"). */
@Component({
  selector: 'transaction-list',
  imports: [EmptyStateComponent, FactCardComponent, PageFrameComponent, SearchFieldComponent, StatusMarkComponent],
  template: `
    <page-frame heading="All Transactions" [band]="band()">
      @if (page() === 'ser') {
        <search-field pageTop class="strip" placeholder="Search by Amount" inputmode="decimal" [(typed)]="typed" />
      }
      @if (page() === 'ser') {
        @for (item of Items(); track item.row) {
          <fact-card link="Raise Complaint" [facts]="item.facts" (followed)="chosen.emit(item.row)" />
        }
        @if (typed() && !Items().length) {
          <empty-state text="No Record Available" />
        }
      } @else if (page() === 'reg') {
        <section class="card receipt">
          <status-mark />
          <h2>Complaint Registered successfully.</h2>
          <p>Complaint Id : .{{ data() }}</p>
        </section>
      }
    </page-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class TransactionListComponent<Row> {
  readonly page = input<string>();
  /** The payments, or the complaint's id. */
  readonly data = input<readonly Row[] | string>();
  readonly shownAs = input.required<(row: Row) => FoundPayment>();
  readonly band = input.required<string>();
  readonly chosen = output<Row>();

  protected readonly typed = signal('');

  private readonly ItemsAll = computed(() => {
    const data = this.data();
    return (typeof data === 'string' ? [] : (data ?? [])).map((row) => {
      const payment = this.shownAs()(row);
      return { row, rupees: withPaise(figuresOf(payment.amount)), facts: factsOf(payment) };
    });
  });
  protected readonly Items = computed(() =>
    this.ItemsAll().filter(({ rupees }) => rupees.includes(figuresOf(this.typed()))),
  );
}

const figuresOf = (amount: string) => amount.replace(/[₹,\s]/g, '');

const factsOf = ({ agent, amount, biller, date, reference, status }: FoundPayment): Fact[] => [
  ['Agent', agent],
  ['Amount', amount, 'strong'],
  ['Biller', biller],
  ['Date', date],
  ['Ref.Code', reference],
  ['Status', status, status === 'SUCCESS' ? 'credit' : 'debit'],
];

export const TRANSACTION_LIST = `<transaction-list [band]="band" [page]="page()" [data]="data()" [shownAs]="shownAs" (chosen)="dismiss1($event)" />`;

/** The modal around that list. "Raise Complaint" opens a page on the application's stack, where it outlives the modal. */
@Directive()
export abstract class TransactionListPage<Row> extends ModalPage<ModalSelectionResult<Row>> {
  readonly data = input<readonly Row[] | string>();
  readonly page = input<string>();
  readonly bankdata = input<readonly BbpsClientBankRecord[]>();

  private readonly stacks = inject(Stacks);
  protected readonly band: string = this.CBS;
  protected abstract readonly shownAs: (row: Row) => FoundPayment;
  protected abstract openComplaint(application: Navigation, row: Row): Promise<void>;

  protected readonly dismiss1 = action(async (row: Row) => {
    await this.openComplaint(this.stacks.root ?? this.nav, row);
    this.close({ ViewModalData: row });
  });
}
