import { Component, computed, OnInit, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import type { DepositProductListRequest, GlCodeRecord } from '#contract';
import { AmountFieldComponent } from '../../../controls/field/amount-field.component';
import { delayedFocus } from '../../../controls/field/focus-soon';
import { formChecks } from '../../../controls/field/form-checks';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { NumberControlDirective } from '../../../controls/input-filters/input-filters';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { bankClient } from '../../../core/session/bank-identity';
import { withPaise } from '../../../core/format/money';
import { Page } from '../../../core/page';
import { requireRecords } from '../../../core/server/replies';
import { depositEnquiryRequest, DepositKind, periodList, PeriodUnit, quoteChecks, UNITS } from '../quotes';

/** The first step of opening a deposit: its kind, amount and period. */
@Component({
  selector: 'page-FDRDAccount',
  imports: [
    AmountFieldComponent,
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
    TranslatePipe,
  ],
  templateUrl: './fdrd-account.page.html',
})
export class FDRDAccountPage extends Page implements OnInit {
  protected readonly acType = signal<DepositKind>('FD');
  protected readonly amount = signal('');
  protected readonly selectPeriod = signal<PeriodUnit>('MM');
  protected readonly periodCaption = computed(() => UNITS[this.selectPeriod()].caption);
  protected readonly duration = signal('');
  protected readonly periodList = periodList;
  protected readonly checks = formChecks<'amount' | 'duration'>();
  protected gl_code_cursor1?: GlCodeRecord[];

  private readonly inputDepomoney = viewChild<AmountFieldComponent>('inputDepomoney');
  private readonly focusSoon = delayedFocus();
  private readonly focusAmount = () => this.focusSoon(() => this.inputDepomoney()?.setFocus());

  ngOnInit(): void {
    void this.GetGlListForAcPpen();
    void this.nav.prepare('FDRDAccountSchemeModelPage', 'FDRDAcSavePage', 'CommonModelPage');
  }

  private readonly GetGlListForAcPpen = action(async () => {
    const request: DepositProductListRequest = {
      Request_From: 'MB',
      ...bankClient(this.userlogindata),
      Keyword: `${this.acType()}GL`,
    };
    this.gl_code_cursor1 = requireRecords(
      await this.apiService.ask('/api/quandimore/GetGlListForAcPpen', request, this),
    );
  });

  protected AccountType(kind: DepositKind): void {
    this.onChangePeriod('MM');
    if (kind === this.acType()) return;
    this.acType.set(kind);
    this.clear();
    void this.GetGlListForAcPpen();
    this.focusAmount();
  }

  protected onChangePeriod(unit: PeriodUnit): void {
    if (unit === this.selectPeriod()) return;
    this.selectPeriod.set(unit);
    this.duration.set('');
    this.checks.clear();
  }

  protected ConverToDecimal(): void {
    this.amount.update(withPaise);
  }

  private clear(): void {
    this.amount.set('');
    this.duration.set('');
    this.checks.clear();
  }

  protected readonly getDepositEnquiry = action(async () => {
    const [kind, selectPeriod] = [this.acType(), this.selectPeriod()];
    const wish = { amount: this.amount(), duration: this.duration(), periodCaption: this.periodCaption() };
    if (!(await this.checks.pass(quoteChecks(wish)))) return;

    const request = depositEnquiryRequest(this.userlogindata, kind, wish, selectPeriod);
    const schemeData = requireRecords(
      await this.apiService.ask('/api/quandimore/Get_Deposit_EnquiryNew', request, this),
    );
    const { amount, duration: period, periodCaption } = wish;
    const chosen = await this.nav.openModal('FDRDAccountSchemeModelPage', {
      schemeData,
      amount,
      period,
      periodCaption,
    });
    if (!chosen) return;
    const ended = await this.nav.openModal('FDRDAcSavePage', { ...wish, selectPeriod, Data: chosen.ViewModalData });
    if (ended === 'opened') await this.nav.popTo('BankAccountDetailsPage');
  });

  protected close(): void {
    void this.nav.pop();
  }
}
