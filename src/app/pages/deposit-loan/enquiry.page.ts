import { afterNextRender, Component, ElementRef, inject, Injector, OnInit, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import type { DepositSchemeQuote, LoanEmiRow, SchemeRecord } from '#contract';
import { AmountFieldComponent } from '../../controls/field/amount-field.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { delayedFocus } from '../../controls/field/focus-soon';
import { formChecks } from '../../controls/field/form-checks';
import { ProblemDirective } from '../../controls/field/problem.directive';
import { NumberControlDirective } from '../../controls/input-filters/input-filters';
import { FocusNextDirective } from '../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Pick } from '../../controls/pick/pick';
import { action } from '../../core/action';
import { bankClient } from '../../core/session/bank-identity';
import { DayPipe } from '../../core/format/dates';
import { translated } from '../../core/format/language';
import { AmountPipe } from '../../core/format/money';
import { textOf } from '../../core/format/texts';
import { Page } from '../../core/page';
import { requireRecords, requireSome } from '../../core/server/replies';
import { EmiTableComponent } from './loans/emi-table.component';
import { QuotedAmountPipe, RatePipe } from './figures';
import {
  depositEnquiryRequest,
  DepositKind,
  loanEnquiryRequest,
  periodList,
  PeriodUnit,
  quoteChecks,
  QuoteWish,
} from './quotes';

type Half = 'deposit' | 'loan';

/** The quotes. That no scheme fits this amount and period is thrown. */
const quoted = <Row>(rows: Row[]) => requireSome(rows, translated('No Record Available'));

/** What a deposit would bring, or a loan would cost. Nothing is opened. */
@Component({
  selector: 'page-enquiry',
  imports: [
    AmountFieldComponent,
    AmountPipe,
    DayPipe,
    EmiTableComponent,
    FieldButtonComponent,
    FocusNextDirective,
    FormsModule,
    IonButton,
    IonInput,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    IonSelect,
    IonSelectOption,
    NumberControlDirective,
    PageFrameComponent,
    ProblemDirective,
    QuotedAmountPipe,
    RatePipe,
    TranslatePipe,
  ],
  templateUrl: './enquiry.page.html',
})
export class EnquiryPage extends Page implements OnInit {
  private readonly pick = inject(Pick);

  protected readonly whichPage = signal<Half>('deposit');
  protected readonly acType = signal<DepositKind>('FD');
  protected readonly amount = signal('');
  protected readonly duration = signal('');
  protected readonly periodCaption = signal('Months');
  private selectPeriod: PeriodUnit = 'MM';
  protected readonly scheme = signal<SchemeRecord | undefined>(undefined);
  protected readonly checks = formChecks<'scheme' | 'amount' | 'duration'>();

  /** The deposit quotes, with the amount and period for which they were given. */
  protected readonly RateDetail = signal<(QuoteWish & { quotes: DepositSchemeQuote[] }) | undefined>(undefined);
  /** The instalments, with the scheme, amount and months for which they were worked out. */
  protected readonly loanQuote = signal<(QuoteWish & { scheme: string; rows: LoanEmiRow[] }) | undefined>(undefined);
  /** How often the form has been emptied: a reply to an earlier form is dropped. */
  private timesEmptied = 0;

  private readonly inputAmount = viewChild<AmountFieldComponent>('inputAmount');
  private readonly focusSoon = delayedFocus();
  private readonly focusAmount = () => this.focusSoon(() => this.inputAmount()?.setFocus());
  private readonly result = viewChild<ElementRef<HTMLElement>>('result');
  private readonly injector = inject(Injector);

  ngOnInit(): void {
    this.focusAmount();
  }

  protected openSegeent(half: Half): void {
    this.whichPage.set(half);
    this.selectPeriod = 'MM';
    this.periodCaption.set('Months');
    if (half === 'loan') this.acType.set('FD'); // the deposit half then starts anew
    this.empty();
    this.focusAmount();
  }

  protected AccountType(kind: DepositKind): void {
    this.acType.set(kind);
    this.empty();
  }

  private empty(): void {
    this.timesEmptied++;
    this.amount.set('');
    this.duration.set('');
    this.scheme.set(undefined);
    this.RateDetail.set(undefined);
    this.loanQuote.set(undefined);
    this.checks.clear();
  }

  protected readonly SearchPeriodlist = action(async () => {
    const unit = await this.pick.option('enquiry', periodList);
    if (!unit) return;
    this.selectPeriod = unit.value;
    this.periodCaption.set(unit.name);
    this.checks.clear();
  });

  protected readonly GetScheme = action(async () => {
    const request = { ...bankClient(this.userlogindata), Flag: 'LN', RRN_Number: '' } as const;
    const schemes = requireRecords(await this.apiService.ask('/api/quandimore/Get_Scheme_Details', request, this));
    const scheme = await this.pick.scheme('Loan scheme', schemes);
    if (!scheme) return;
    this.scheme.set(scheme);
    this.checks.clear();
  });

  protected readonly getDepositEnquiry = action(async () => {
    const wish = { amount: this.amount(), duration: this.duration(), periodCaption: this.periodCaption() };
    const scheme = this.scheme();
    const forLoan = this.whichPage() === 'loan';
    if (!(await this.checks.pass([['scheme', forLoan && !scheme, 'please select scheme'], ...quoteChecks(wish)])))
      return;
    await (forLoan && scheme ? this.GoLoan(scheme, wish) : this.quoteDeposit(wish));
    // The answer begins below the form, on a small phone out of sight.
    afterNextRender(() => this.result()?.nativeElement.scrollIntoView({ behavior: 'smooth', block: 'nearest' }), {
      injector: this.injector,
    });
  });

  private async quoteDeposit(wish: QuoteWish): Promise<void> {
    const { timesEmptied } = this;
    const request = depositEnquiryRequest(this.userlogindata, this.acType(), wish, this.selectPeriod);
    this.RateDetail.set(undefined);
    const quotes = requireRecords(await this.apiService.ask('/api/quandimore/Get_Deposit_EnquiryNew', request, this));
    if (timesEmptied === this.timesEmptied) this.RateDetail.set({ ...wish, quotes: quoted(quotes) });
  }

  private async GoLoan({ SCHEME_ID, SCHEME_NAME }: SchemeRecord, wish: QuoteWish): Promise<void> {
    const { timesEmptied } = this;
    const request = loanEnquiryRequest(this.userlogindata, SCHEME_ID, wish);
    const rows = requireRecords(await this.apiService.ask('/api/quandimore/Get_Loan_Enquiry', request, this));
    if (timesEmptied !== this.timesEmptied) return;
    this.loanQuote.set(undefined);
    this.loanQuote.set({ ...wish, scheme: textOf(SCHEME_NAME), rows: quoted(rows) });
  }
}
