import { Component, inject, OnInit, signal } from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord, DepositPayoutRecord, DepositPrematurityRequest } from '#contract';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { BankLogoComponent } from '../../../controls/bank-logo/bank-logo.component';
import { Debits } from '../../../controls/debit/debits';
import { OtpControlComponent } from '../../../controls/overlays/otp-control.component';
import type { DebitResult } from '../../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { payingInto } from '../../../controls/pick/deposit-payout.component';
import { Pick } from '../../../controls/pick/pick';
import { action, latest } from '../../../core/action';
import { bankClient, bankIdentity } from '../../../core/session/bank-identity';
import { DayPipe } from '../../../core/format/dates';
import { Language } from '../../../core/format/language';
import { AmountPipe } from '../../../core/format/money';
import { Page } from '../../../core/page';
import { CallingPage, aside } from '../../../core/server/api.service';
import { noneIfSaidSo, reasonAmong, requireFirstRow, requireRecords } from '../../../core/server/replies';
import { dialogs } from '../../../device/dialogs';
import { RatePipe } from '../figures';

type Kind = 'FDDEPOAC' | 'RDDEPOAC';

const PREMATURITY = '/api/quandimore/DepositPrematurity';

/** The customer's deposits of one kind, of which he closes one before its maturity. */
@Component({
  selector: 'page-closeInvestment',
  imports: [
    AmountPipe,
    BankLogoComponent,
    DayPipe,
    EmptyStateComponent,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    OtpControlComponent,
    PageFrameComponent,
    RatePipe,
    TranslatePipe,
  ],
  templateUrl: './close-investment.page.html',
  styleUrl: './close-investment.page.scss',
})
export class CloseInvestmentPage extends Page implements OnInit {
  private readonly debits = inject(Debits);
  private readonly language = inject(Language);
  private readonly pick = inject(Pick);

  protected readonly acType = signal<Kind>('FDDEPOAC');
  protected readonly accountlist = signal<AccountRecord[] | undefined>(undefined);

  ngOnInit(): void {
    void this.Get_AccountList();
  }

  protected AccountType(kind: Kind): void {
    if (kind === this.acType() && this.accountlist()) return;
    this.acType.set(kind);
    void this.Get_AccountList();
  }

  private readonly Get_AccountList = latest<[after?: 'closing'], AccountRecord[] | undefined>({
    ask: (after) => {
      this.accountlist.set(undefined);
      const request = { request_from: 'MB', ...bankIdentity(this.userlogindata, 'N'), AcKeyword: this.acType() };
      const caller: CallingPage = after ? aside(this) : this;
      const answer = this.apiService.ask('/api/quandimore/Get_Account', request, caller);
      const rows = answer.then(requireRecords).catch(noneIfSaidSo);
      // Then it is silent: the customer is reading how the closing has ended.
      return after ? rows.catch(() => undefined) : rows;
    },
    take: (rows) => this.accountlist.set(rows),
  });

  /** The account for the proceeds, asked for at each attempt; the closing figures with the TPIN; then the OTP. */
  protected readonly DepositPrematurity = action(async (deposit: AccountRecord) => {
    if (!this.isSure()) return;
    const creditAccount = await this.fromAccountDetail();
    if (!creditAccount) return;

    const request = (OPFlag: 'C' | 'P', TranPswd: string): DepositPrematurityRequest => {
      const { Insti_Sub_Mst_Id: _, ...identity } = bankClient(this.userlogindata);
      return {
        ...identity,
        Debit_Ac_Number: deposit.ACCOUNT_NUMBER,
        Credit_Ac_Number: creditAccount,
        OPFlag,
        TranPswd,
        RRN_Number: '',
        OTP_ExpireDur: '',
        Accept_Reject: 'Y',
      };
    };
    const figures = requireFirstRow(await this.apiService.ask(PREMATURITY, request('C', ''), this));
    const confirmed = await this.pick.closeDeposit(payingInto(creditAccount, figures as DepositPayoutRecord));
    if (!confirmed || !this.isSure()) return;
    await this.debits.start(this, PREMATURITY, request('P', confirmed.tpin), {
      marks: {},
      codeOptional: true,
      MainDispMsg: this.language.text('The deposit has been closed.'),
    });
  });

  private async fromAccountDetail(): Promise<string | undefined> {
    const account = await this.pick.account();
    return account && this.isSure() ? account.INTEREST_TRANSFER_TOAC || account.ACCOUNT_NUMBER : undefined;
  }

  private isSure(): boolean {
    return dialogs.confirm(this.language.text('Do you want to Close Account ?'));
  }

  Callback_Clear(result: DebitResult<DepositPrematurityRequest>): void {
    if (result.close && !result.unknown) return;
    void this.Get_AccountList('closing'); // after an unanswered closing too: the list tells whether it was made
    if (!result.close)
      void this.alertCtrl.showToastBottom(reasonAmong(result.RESP.RESPONSE_MESSAGE, result.MainDispMsg));
  }
}
