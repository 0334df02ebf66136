import { computed, DestroyRef, ElementRef, inject, signal } from '@angular/core';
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
import { LoadingService } from '../../core/loading.service';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { UserLoginDataService } from '../../core/user-login-data.service';
import { Check, formChecks } from '../field/form-checks';
import { Pick } from '../pick/pick';
import { ConverToDecimal, isAboveZero, isCovered, isPlain } from './amounts';
import { Transfers } from './transfers';

/** On which way a page sends money. */
export interface TransferChannel {
  Tran_Mode: TranMode;
  Tran_Flag: TranLimitRequest['Tran_Flag'];
  Charges_Flag: ChargesSlabRequest['Charges_Flag'];
  /** Whom it pays: the customer's own accounts, or his payees in this bank ("S") or at others ("O"). */
  payees: 'own' | 'S' | 'O';
  /** Shows the notes on NEFT and RTGS below the charges. */
  notes?: 'Neft' | 'Rtgs';
}

export interface Payee {
  ToAccountNumber: string;
  ToAccountIFSC?: string;
  ToBankName?: string;
  BENE_MST_ID?: number | string;
  bene_Name: string;
  /** As the bank has sent him. */
  row: AccountRecord | BeneficiaryRecord;
}

export type TransferField = 'account' | 'payee' | 'amount' | 'remark' | 'tpin';

/**
 * What every transfer is made of: the account to debit, the payee, amount, remark and transaction PIN; and what its
 * channel allows and costs. `TransferSteps` asks for it in steps, `TransferForm` on one screen.
 */
export abstract class TransferEntry<Channel extends TransferChannel = TransferChannel> {
  protected readonly alertCtrl = inject(AlertService);
  protected readonly transfers = inject(Transfers);
  protected readonly nav = inject(Navigation);
  protected readonly userlogindata = inject(UserLoginDataService);
  private readonly pick = inject(Pick);
  protected readonly caller: CallingPage = {
    loadingService: inject(LoadingService),
    CBS: inject(ApiService).CBS,
    life: inject(DestroyRef),
  };

  channel!: Channel;
  /** The account to debit. */
  readonly account = signal<AccountRecord | undefined>(undefined);
  readonly payee = signal<Payee | undefined>(undefined);
  readonly amount = signal('');
  readonly remark = signal('');
  readonly pin = signal('');
  readonly TranLimitResp = signal<TranLimitRecord | undefined>(undefined);
  readonly checks = formChecks<TransferField>();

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

  /** The session's `debitCount` when the balance was last read. */
  private readAt = this.userlogindata.debitCount;

  constructor() {
    const page: HTMLElement = inject(ElementRef).nativeElement;
    page.addEventListener('ionViewWillEnter', () => this.refreshAfterDebit());
  }

  /** Reads balance and limits again if there has been a debit since. Runs by itself when the page is shown again. */
  refreshAfterDebit(): void {
    if (this.readAt === this.userlogindata.debitCount) return;
    void this.Get_AccountDetails();
    void this.Get_TransactionLimit();
  }

  /** The first account is only a default: one that the customer has chosen stays, and gets its new balance. */
  protected readonly Get_AccountDetails = action(async (source?: 'cached') => {
    const { FRACAllDetails, debitCount } = this.userlogindata;
    const rows = source && FRACAllDetails.length ? FRACAllDetails : await this.transfers.debitAccounts(this.caller);
    this.readAt = debitCount;
    this.account.update((chosen) =>
      chosen ? (rows.find((row) => row.ACCOUNT_NUMBER === chosen.ACCOUNT_NUMBER) ?? chosen) : rows[0],
    );
  });

  protected readonly Get_TransactionLimit = action(async () =>
    this.TranLimitResp.set(await this.transfers.limits(this.caller, this.channel.Tran_Flag)),
  );

  readonly getCharges = action(() =>
    this.transfers.showCharges(this.caller, this.channel.Charges_Flag, this.channel.notes),
  );

  readonly fromAccountDetail = action(async () => {
    const chosen = await this.pick.account();
    if (!chosen) return;
    this.checks.clear();
    this.account.set(chosen);
  });

  readonly ToDropdown = action(async () => {
    const { payees } = this.channel;
    const from = this.account()?.ACCOUNT_NUMBER;
    const chosen = payees === 'own' ? await this.pick.ownAccount(from) : await this.pick.payee(payees);
    if (!chosen) return;
    const payee = payeeOf(chosen, payees);
    if (payees === 'own' && payee.ToAccountNumber === from) {
      this.payee.set(undefined);
      return this.alertCtrl.showToastBottom('Same A/c transfer not possible.');
    }
    this.checks.clear();
    this.payee.set(payee);
    this.payeeChosen(payee);
  });

  protected abstract payeeChosen(payee: Payee): void;

  Viewtrans(): void {
    void this.nav.push('TransactionDetailPage', { KEY: this.channel.Tran_Mode });
  }

  ConverToDecimal(): void {
    this.amount.update(ConverToDecimal);
  }

  /** `balance` is left out where the bank alone decides whether there is enough. */
  protected moneyChecks(balance?: number | string): Check<TransferField>[] {
    const [amount, remark] = [this.amount(), this.remark()];
    return [
      ['amount', !amount.trim(), 'Enter Amount.'],
      ['amount', !isAboveZero(amount), 'Amount Must Be Greater Than Zero.'],
      ['amount', !isCovered(amount, balance), 'Insufficient Balance for Transfer.'],
      ['remark', !remark, 'Enter Remark.'],
      ['remark', !isPlain(remark), 'Special characters not allowed.'],
    ];
  }
}

/** The channel says which kind of row it is, not its fields: a payee's row may have an `ACCOUNT_NUMBER` too. */
function payeeOf(chosen: BeneficiaryRecord | AccountRecord, payees: TransferChannel['payees']): Payee {
  const own = payees === 'own';
  const row = chosen as BeneficiaryRecord & AccountRecord;
  return {
    ToAccountNumber: own ? row.ACCOUNT_NUMBER : row.BENE_ACCOUNT_NUMBER,
    ToAccountIFSC: row.IFSC_CODE,
    ToBankName: row.BANK_NAME,
    BENE_MST_ID: row.BENE_MST_ID,
    bene_Name: own ? row.BENE_NAME || row.ACCOUNT_NAME : row.BENE_NAME,
    row,
  };
}
