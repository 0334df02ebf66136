import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import type {
  AccountRecord,
  BeneficiaryRecord,
  ChargesSlabRequest,
  TranLimitRecord,
  TranLimitRequest,
  TranMode,
} from '#contract';
import { action } from '../../core/action';
import { AlertService } from '../../core/alert.service';
import { Language } from '../../core/language';
import { LoadingService } from '../../core/loading.service';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { Pick } from '../pick/pick';
import { ConverToDecimal, isAboveZero, isCovered, isPlain } from './amounts';
import { Transfers } from './transfers';

/** What a page that transfers in steps is about. */
export interface StepsChannel {
  Tran_Mode: TranMode;
  Tran_Flag: TranLimitRequest['Tran_Flag'];
  Charges_Flag: ChargesSlabRequest['Charges_Flag'];
  /** Whom it pays: the customer's own accounts, or his payees in this bank ("S") or at others ("O"). */
  payees: 'own' | 'S' | 'O';
  /** Shows the notes on NEFT and RTGS below the charges. */
  notes?: 'Rtgs';
}

export interface Payee {
  ToAccountNumber: string;
  ToAccountIFSC?: string;
  ToBankName?: string;
  BENE_MST_ID?: number | string;
  bene_Name: string;
}

/** Accounts, amount, review, transaction PIN; and the OTP, where a page asks for it itself. */
type Step = 'FromAccountNumberDiv' | 'ToAccountNumberDiv' | 'ConfirmtransferData' | 'TPinConfirmDiv' | 'OTPConfirmDiv';

/**
 * The form of the pages that transfer money in steps. A page provides one for itself, opens it with its channel and
 * shows it with `<transfer-steps>`, which tells when the PIN is complete.
 */
@Injectable()
export class TransferSteps {
  private readonly alertCtrl = inject(AlertService);
  private readonly language = inject(Language);
  private readonly nav = inject(Navigation);
  private readonly pick = inject(Pick);
  private readonly transfers = inject(Transfers);
  private readonly caller: CallingPage = {
    loadingService: inject(LoadingService),
    CBS: inject(ApiService).CBS,
    life: inject(DestroyRef),
  };

  private channel!: StepsChannel;
  readonly step = signal<Step>('FromAccountNumberDiv');
  /** The account to debit. */
  readonly account = signal<AccountRecord | undefined>(undefined);
  readonly payee = signal<Payee | undefined>(undefined);
  readonly amount = signal('');
  readonly remark = signal('');
  readonly TranLimitResp = signal<TranLimitRecord | undefined>(undefined);
  readonly pin = signal('');
  readonly otp = signal('');
  /** The field that has to be mended, with the reason. */
  readonly problem = signal<{ field?: 'amount' | 'remark'; message?: string }>({});

  /** What the transfer request is made of. */
  readonly payment = computed(() => ({
    Tran_Mode: this.channel.Tran_Mode,
    Account_No: this.account()?.ACCOUNT_NUMBER ?? '',
    Bene_Account: this.payee()?.ToAccountNumber ?? '',
    Tran_Amount: this.amount(),
    Tran_Remark: this.remark(),
    Bene_ID: this.payee()?.BENE_MST_ID,
    TPIN: this.pin(),
  }));

  paysOtherBanks(): boolean {
    return this.channel.payees === 'O';
  }

  open(channel: StepsChannel): void {
    this.channel = channel;
    void this.Get_AccountDetails();
    void this.Get_TransactionLimit();
  }

  private readonly Get_AccountDetails = action(async () => {
    const [first] = await this.transfers.debitAccounts(this.caller);
    this.account.set(first);
  });

  private readonly Get_TransactionLimit = action(async () =>
    this.TranLimitResp.set(await this.transfers.limits(this.caller, this.channel.Tran_Flag)),
  );

  readonly getCharges = action(() =>
    this.transfers.showCharges(this.caller, this.channel.Charges_Flag, this.channel.notes),
  );

  readonly fromAccountDetail = action(async () => {
    const chosen = await this.pick.account();
    if (chosen) this.account.set(chosen);
  });

  readonly ToDropdown = action(async () => {
    const { payees } = this.channel;
    const from = this.account()?.ACCOUNT_NUMBER;
    const chosen = payees === 'own' ? await this.pick.ownAccount(from) : await this.pick.payee(payees);
    if (!chosen) return;
    const payee = payeeOf(chosen);
    if (payee.ToAccountNumber === from) {
      this.payee.set(undefined);
      return this.alertCtrl.showToastBottom('Same A/c transfer not possible.');
    }
    this.payee.set(payee);
    this.proceedPage();
  });

  proceedPage(): void {
    const missing = this.missingAccount();
    if (missing) void this.alertCtrl.showToastBottom(missing);
    else this.step.set('ToAccountNumberDiv');
  }

  async proceedToConfirm(): Promise<void> {
    this.problem.set({});
    const problem = this.ValidateData();
    if (!problem) return this.step.set('ConfirmtransferData');
    await this.alertCtrl.showToastBottom(problem.message);
    this.problem.set(problem);
  }

  proceedToTPIN(): void {
    this.pin.set('');
    this.step.set('TPinConfirmDiv');
  }

  askForOtp(): void {
    this.otp.set('');
    this.step.set('OTPConfirmDiv');
  }

  /** Back to the first step; what was filled in stays. */
  startAgain(): void {
    this.pin.set('');
    this.otp.set('');
    this.step.set('FromAccountNumberDiv');
  }

  Viewtrans(): void {
    void this.nav.push('TransactionDetailPage', { KEY: this.channel.Tran_Mode });
  }

  ConverToDecimal(): void {
    this.amount.update(ConverToDecimal);
  }

  private missingAccount(): string | undefined {
    if (!this.account()) return 'Select From Account Number.';
    return this.payee() ? undefined : 'Select To Account Number.';
  }

  private ValidateData(): { field?: 'amount' | 'remark'; message: string } | undefined {
    const missing = this.missingAccount();
    if (missing) return { message: missing };
    const [amount, remark] = [this.amount(), this.remark()];
    if (!amount.trim()) return { field: 'amount', message: 'Enter Amount.' };
    if (!isAboveZero(amount)) return { field: 'amount', message: 'Amount Must Be Greater Than Zero.' };
    if (!isCovered(amount, this.account()?.AVAIL_BAL))
      return { field: 'amount', message: 'Insufficient Balance for Transfer.' };
    if (!remark) return { field: 'remark', message: 'Enter Remark.' };
    if (!isPlain(remark)) return { field: 'remark', message: this.language.text('Special characters not allowed.') };
    return undefined;
  }
}

function payeeOf(row: BeneficiaryRecord | AccountRecord): Payee {
  const own = 'ACCOUNT_NUMBER' in row;
  return {
    ToAccountNumber: own ? row.ACCOUNT_NUMBER : row.BENE_ACCOUNT_NUMBER,
    ToAccountIFSC: row.IFSC_CODE,
    ToBankName: row.BANK_NAME,
    BENE_MST_ID: row.BENE_MST_ID,
    bene_Name: own ? row.BENE_NAME || row.ACCOUNT_NAME : row.BENE_NAME,
  };
}
