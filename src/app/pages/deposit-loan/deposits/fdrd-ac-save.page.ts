import { TitleCasePipe } from '@angular/common';
import { Component, computed, inject, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord, AuthorizeRow, DepositOpeningRequest, DepositSchemeQuote } from '#contract';
import { Debits } from '../../../controls/debit/debits';
import { RowRefusal } from '../../../controls/debit/verification';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import { formChecks } from '../../../controls/field/form-checks';
import { TpinFieldComponent } from '../../../controls/field/tpin-field.component';
import { OtpControlComponent } from '../../../controls/overlays/otp-control.component';
import type { DebitResult } from '../../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Pick } from '../../../controls/pick/pick';
import { Transfers } from '../../../controls/transfer/transfers';
import { action } from '../../../core/action';
import { renewAfterDebits } from '../../../core/session/balances';
import { bankClient } from '../../../core/session/bank-identity';
import { DayPipe } from '../../../core/format/dates';
import { LoadingService } from '../../../core/loading.service';
import { AmountPipe, isAboveZero } from '../../../core/format/money';
import { ModalPage } from '../../../core/page';
import { aside } from '../../../core/server/api.service';
import { NoSuccess } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { MEDIUM_DATE, QuotedAmountPipe, RatePipe } from '../figures';
import { type DepositOpening, openingInWords } from './opening-advice';
import { PeriodUnit, UNITS } from '../quotes';

/** Confirms the chosen scheme with a debit account, the TPIN and an OTP, and opens the deposit. */
@Component({
  selector: 'page-FDRDAcSave',
  imports: [
    AmountPipe,
    DayPipe,
    FieldButtonComponent,
    FormsModule,
    IonButton,
    IonToggle,
    OtpControlComponent,
    PageFrameComponent,
    QuotedAmountPipe,
    RatePipe,
    TitleCasePipe,
    TpinFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './fdrd-ac-save.page.html',
  styles: `
    .note {
      color: var(--bad);
    }
  `,
  providers: [LoadingService],
})
export class FDRDAcSavePage extends ModalPage<'opened'> {
  readonly Data = input.required<DepositSchemeQuote>();
  readonly amount = input.required<string>();
  readonly duration = input.required<string>();
  readonly selectPeriod = input.required<PeriodUnit>();
  readonly periodCaption = input.required<string>();

  private readonly debits = inject(Debits);
  private readonly pick = inject(Pick);
  private readonly transfers = inject(Transfers);

  protected readonly MEDIUM_DATE = MEDIUM_DATE;
  protected readonly textOf = textOf;
  protected readonly FromAccDetails = signal<AccountRecord | undefined>(undefined);
  protected readonly OnOff = signal(false);
  protected readonly tpin = signal('');
  protected readonly checks = formChecks<'account' | 'amount' | 'tpin'>();
  private readonly autoRenewalFlag = computed(() => (this.OnOff() ? 'Y' : 'N'));
  /** What has been confirmed. */
  private opening?: DepositOpening;
  private opened = false;

  constructor() {
    super();
    renewAfterDebits({ chosen: this.FromAccDetails }, () => this.transfers.debitAccounts(aside(this)));
  }

  protected readonly fromAccountDetail = action(async () => {
    const account = await this.pick.account();
    if (!account) return;
    this.FromAccDetails.set(account);
    this.checks.clear();
  });

  protected readonly submitAcc = action(async () => {
    const [quote, account, tpin] = [this.Data(), this.FromAccDetails(), this.tpin()];
    const amount = this.opened ? '' : this.amount(); // one quote opens one deposit
    const ready = await this.checks.pass([
      ['account', !account?.ACCOUNT_NUMBER, 'Please select Debit Account Number.'],
      ['amount', !amount, 'Please Enter Deposit Amount.'],
      ['amount', !isAboveZero(amount), 'Deposit Amount Must Be Greater Than Zero.'],
      ['tpin', !tpin, 'Please  Enter Your TPIN'],
      ['tpin', tpin.length !== 6, 'Enter Valid 6 digit TPIN .'],
    ]);
    if (!ready || !account) return;

    const request: DepositOpeningRequest = {
      ...bankClient(this.userlogindata),
      Request_From: 'MB',
      Debit_Ac_Number: account.ACCOUNT_NUMBER,
      Depo_Glcode: quote.GL_CODE,
      Scheme_Mst_Id: quote.SCHEME_ID,
      Deposit_Amt: amount,
      Depo_Period: this.duration(),
      Depo_Freq: UNITS[this.selectPeriod()].flag,
      Auto_Renewal_Flag: quote.AUTO_RENEW_FLAG === 'P' ? this.autoRenewalFlag() : quote.AUTO_RENEW_FLAG,
      TPIN: tpin,
      RRN_Number: '',
      OTP_ExpireDur: '',
      Accept_Reject: 'Y',
    };
    this.opening = {
      rateDetail: quote,
      periodCaption: this.periodCaption(),
      Deposit_Amt: amount,
      Depo_Period: this.duration(),
      FromAccDetailsData: account,
    };
    this.tpin.set('');
    try {
      await this.debits.start(this, '/api/quandimore/OpenBankAccRequest', request, {
        marks: {},
        inWords: openingInWords,
      });
    } catch (error) {
      // After such a refusal the customer may only have to choose another account.
      if (error instanceof RowRefusal || error instanceof NoSuccess) this.tpin.set(tpin);
      throw error;
    }
  });

  async Callback_Clear(result: DebitResult<DepositOpeningRequest>): Promise<void> {
    if (result.close) return;
    this.opened = true;
    await this.accRespModal(result.RESP);
  }

  private async accRespModal(cursor1: AuthorizeRow): Promise<void> {
    await this.nav.openModal('CommonModelPage', { title: 'Account Opening', cursor1, pageData: this.opening! });
    this.close('opened');
  }
}
