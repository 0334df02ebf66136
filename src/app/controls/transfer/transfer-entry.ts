import { computed, inject, signal } from '@angular/core';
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
import { Navigation, Stacks } from '../../core/navigation/navigation';
import { amountOf, paiseOf } from '../../core/format/money';
import { textOf } from '../../core/format/texts';
import { aside } from '../../core/server/api.service';
import { messageOf } from '../../core/server/bank-error';
import { afterDebits } from '../../core/session/balances';
import { isFormLocked } from '../../core/lock-form';
import { AccountEntry } from './money-entry';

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
  /** His name where the whole form stands on one screen. */
  ToAccountName: string;
  /** What one transfer to a saved payee may be at most. */
  ToTranLimit?: string;
  /** Of an own account: its product, and for one that is paid by instalments what is due. */
  TOGl?: string;
  instalment?: string;
  overDueAmt?: string;
  /** As the bank has sent him. */
  row: AccountRecord | BeneficiaryRecord;
}

/**
 * A transfer to a saved payee or an own account, with what its channel allows and costs. `TransferSteps` asks for it in
 * steps, `TransferForm` on one screen.
 */
export abstract class TransferEntry<Channel extends TransferChannel = TransferChannel> extends AccountEntry<'payee'> {
  protected readonly alertCtrl = inject(AlertService);
  protected readonly nav = inject(Navigation);
  private readonly stacks = inject(Stacks);

  channel!: Channel;
  readonly payee = signal<Payee | undefined>(undefined);
  readonly TranLimitResp = signal<TranLimitRecord | undefined>(undefined);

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

  constructor() {
    super();
    afterDebits(
      () => this.TranLimitResp.set(undefined),
      async () => (this.accounts() ? this.readLimits() : undefined),
      (limits) => this.TranLimitResp.set(limits),
    );
  }

  /**
   * Empties the form and begins with the first debit account again. Only a form that has none yet asks the bank, and
   * tells a failure; after a payment the balance and the limits come by themselves.
   */
  Callbak_Clear(): void {
    this.empty();
    this.payee.set(undefined);
    if (this.accounts()) this.account.set(this.accounts()![0]);
    else this.begin('cached');
  }

  protected begin(source?: 'cached'): void {
    void this.Get_TransactionLimit();
    void this.Get_AccountDetails(source);
  }

  private readLimits(): Promise<TranLimitRecord | undefined> {
    return this.transfers.limits(aside(this.caller), this.channel.Tran_Flag);
  }

  /** The limits are only shown: a transfer does not wait for them, and is not disturbed when they fail late. */
  private async Get_TransactionLimit(): Promise<void> {
    const { debitCount } = this.userlogindata;
    const isOvertaken = () => debitCount !== this.userlogindata.debitCount; // by a debit, after which they are read anew
    try {
      const limits = await this.readLimits();
      if (!isOvertaken()) this.TranLimitResp.set(limits);
    } catch (error) {
      if (!isOvertaken() && this.isFillingIn()) void this.alertCtrl.showToastBottom(messageOf(error));
    }
  }

  /** Whether the customer has the form in front of him, and no payment under way in it. */
  protected isFillingIn(): boolean {
    return this.stacks.isActive(this.page) && !isFormLocked(this.page);
  }

  readonly getCharges = action(() =>
    this.transfers.showCharges(this.caller, this.channel.Charges_Flag, this.channel.notes),
  );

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
}

/** The channel says which kind of row it is, not its fields: a payee's row may have an `ACCOUNT_NUMBER` too. */
function payeeOf(chosen: BeneficiaryRecord | AccountRecord, payees: TransferChannel['payees']): Payee {
  const row = chosen as BeneficiaryRecord & AccountRecord;
  const { IFSC_CODE: ToAccountIFSC, BANK_NAME: ToBankName, BENE_MST_ID, BENE_NAME, ACCOUNT_NAME } = row;
  const bank = { ToAccountIFSC, ToBankName, BENE_MST_ID, row };
  if (payees !== 'own')
    return {
      ...bank,
      ToAccountNumber: row.BENE_ACCOUNT_NUMBER,
      bene_Name: BENE_NAME,
      ToAccountName: BENE_NAME,
      ToTranLimit: textOf(row.MAX_TRAN_LIMIT),
    };
  const [instalment, overdue] = [paiseOf(row.INSTALLMENT_AMOUNT), paiseOf(row.OVERDUE_AMOUNT)];
  return {
    ...bank,
    ToAccountNumber: row.ACCOUNT_NUMBER,
    bene_Name: BENE_NAME || ACCOUNT_NAME,
    ToAccountName: ACCOUNT_NAME || BENE_NAME,
    TOGl: row.GL_NAME,
    instalment: instalment === undefined ? '' : amountOf(instalment),
    overDueAmt: overdue ? amountOf(overdue) : '',
  };
}
