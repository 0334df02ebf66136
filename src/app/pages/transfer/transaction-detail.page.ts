import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  OnInit,
  signal,
  viewChild,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { InetTransactionRecord } from '#contract';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Pick } from '../../controls/pick/pick';
import { lastTransactionsRequest } from '../../controls/transfer/requests';
import { action } from '../../core/action';
import { DayPipe, readDate } from '../../core/format/dates';
import { AmountPipe } from '../../core/format/money';
import { Page } from '../../core/page';
import { requireTransactions } from '../../core/server/replies';

/** The bank sends this many at once: behind a full page there may be another. */
const FULL_PAGE = 50;

const STATUS: Record<string, [words: string, look: string]> = {
  Y: ['Transaction successfully done.', 'credit'],
  N: ['Transaction under process.', 'pending'],
  P: ['Transaction under process.', 'pending'],
  R: ['Transaction rejected.', 'debit'],
};

interface DateRange {
  From_Date: string;
  Upto_Date: string;
}

/** What the customer has sent over one channel: the latest transfers, or those between two dates. */
@Component({
  selector: 'TransactionDetail',
  imports: [
    AmountPipe,
    DayPipe,
    EmptyStateComponent,
    FieldButtonComponent,
    FormsModule,
    IonButton,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    PageFrameComponent,
    TranslatePipe,
  ],
  templateUrl: './transaction-detail.page.html',
  styles: `
    .halves {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, 9rem), 1fr));
      gap: 12px;
    }
    nav {
      display: flex;
      justify-content: space-between;
    }
    .next {
      margin-inline-start: auto;
    }
  `,
})
export class TransactionDetailPage extends Page implements OnInit {
  /** The code of the transfers: "FUND_NEFT", "P2A". */
  readonly KEY = input.required<string>();

  private readonly pick = inject(Pick);
  private readonly injector = inject(Injector);
  private readonly frame = viewChild.required(PageFrameComponent);
  private readonly answer = viewChild<unknown, ElementRef<HTMLElement>>('answer', { read: ElementRef });

  protected readonly whichPage = signal<'lasttran' | 'trans'>('lasttran');
  protected readonly title = computed(() => this.KEY().split('_')[1]);
  // Undefined until the bank has answered.
  private readonly ArraylastTranaction = signal<InetTransactionRecord[] | undefined>(undefined);
  private readonly TransactionArray = signal<InetTransactionRecord[] | undefined>(undefined);
  protected readonly lblFDate = signal('');
  protected readonly lblTDate = signal('');
  /** Which page of which days is shown. */
  protected readonly page = signal(1);
  private shownDays: DateRange = { From_Date: '', Upto_Date: '' };

  protected readonly rows = computed(() =>
    (this.whichPage() === 'lasttran' ? this.ArraylastTranaction() : this.TransactionArray())?.map((row) => ({
      row,
      look: STATUS[row.TRAN_CONFIRM_FLAG]?.[1] ?? 'debit',
    })),
  );
  protected readonly hasNext = computed(() => this.TransactionArray()?.length === FULL_PAGE);

  ngOnInit(): void {
    void this.lastTranaction();
  }

  protected readonly lastTranaction = action(async () => {
    this.ArraylastTranaction.set(await this.ask({ From_Date: '', Upto_Date: '' }, 1));
  });

  protected readonly DateMatPicker = action(async (which: 'FD' | 'TD') => {
    const day = await this.pick.day({ max: new Date() });
    if (day) (which === 'FD' ? this.lblFDate : this.lblTDate).set(day);
  });

  /** "show Transaction": the first page of the chosen days. */
  protected readonly dateValidate = action(async () => {
    const [From_Date, Upto_Date] = [this.lblFDate(), this.lblTDate()];
    const problem = problemOf(From_Date, Upto_Date);
    if (problem) return this.alertCtrl.showToastBottom(problem);
    this.shownDays = { From_Date, Upto_Date };
    this.page.set(1);
    this.TransactionArray.set(undefined); // whatever the bank answers, the transfers of other days must not stand under these
    this.TransactionArray.set(await this.ask(this.shownDays, 1));
    // It begins below the dates, on a small phone with enlarged text out of sight.
    afterNextRender(() => this.answer()?.nativeElement.scrollIntoView({ behavior: 'smooth', block: 'nearest' }), {
      injector: this.injector,
    });
  });

  /** Another page of the days whose transfers are shown, whatever has been chosen since. */
  protected readonly turn = action(async (by: 1 | -1) => {
    const page = this.page() + by;
    const rows = await this.ask(this.shownDays, page);
    if (rows.length) this.TransactionArray.set(rows);
    this.page.set(page);
    this.frame().toTop(); // "Next" stands at the end of the list
  });

  protected presentTransactionModal(row: InetTransactionRecord): void {
    void this.nav.push('TranViewDetailPage', {
      transferData: row,
      previousPageData: { pageName: 'tranDetails', KEY: this.title() },
    });
  }

  private async ask(days: DateRange, Count: number): Promise<InetTransactionRecord[]> {
    const request = { ...lastTransactionsRequest(this.userlogindata, this.CBS, this.KEY()), ...days, Count };
    const past = this.apiService.ask('/api/quandimore/Get_InetTransaction', request, this, { judgesItself: true });
    return requireTransactions(await past, 'TRANSACTION_DATE').map((row) => ({
      ...row,
      TRAN_CONFIRM_STATUS: STATUS[row.TRAN_CONFIRM_FLAG]?.[0] ?? row.TRAN_CONFIRM_STATUS,
    }));
  }
}

function problemOf(from: string, upto: string): string | undefined {
  if (!from) return 'Select From Date';
  if (!upto) return 'Select To Date';
  return readDate(from)! > readDate(upto)! ? 'From Date should not be less than or same as upto Date.' : undefined;
}
