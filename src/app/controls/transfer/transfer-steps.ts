import { effect, Injectable, signal } from '@angular/core';
import { action } from '../../core/action';
import { TransferChannel, TransferEntry } from './transfer-entry';

/** Accounts, amount, review, transaction PIN; and the OTP, where a page asks for it itself. */
type Step = 'FromAccountNumberDiv' | 'ToAccountNumberDiv' | 'ConfirmtransferData' | 'TPinConfirmDiv' | 'OTPConfirmDiv';

/**
 * The form of the pages that transfer money in steps. A page provides one for itself, opens it with its channel and
 * shows it with `<transfer-steps>`, which tells when the PIN is complete.
 */
@Injectable()
export class TransferSteps extends TransferEntry {
  readonly step = signal<Step>('FromAccountNumberDiv');
  readonly otp = signal('');

  constructor() {
    super();
    // Money does not move within one account. Chosen as the account to debit, it is the payee no longer.
    effect(() => {
      const payee = this.payee()?.ToAccountNumber;
      if (payee && payee === this.account()?.ACCOUNT_NUMBER && this.channel.payees === 'own') this.payee.set(undefined);
    });
  }

  paysOtherBanks(): boolean {
    return this.channel.payees === 'O';
  }

  open(channel: TransferChannel): void {
    this.channel = channel;
    this.begin();
  }

  protected payeeChosen(): void {
    void this.proceedPage();
  }

  async proceedPage(): Promise<void> {
    if (await this.checks.pass(this.accountChecks())) this.step.set('ToAccountNumberDiv');
  }

  readonly proceedToConfirm = action(async () => {
    if (await this.ValidateData()) this.step.set('ConfirmtransferData');
  });

  protected async ValidateData(): Promise<boolean> {
    const balance = await this.currentBalance();
    return this.checks.pass([...this.accountChecks(), ...this.moneyChecks(balance)]);
  }

  proceedToTPIN(): void {
    this.pin.set('');
    this.step.set('TPinConfirmDiv');
  }

  askForOtp(): void {
    this.otp.set('');
    this.step.set('OTPConfirmDiv');
  }

  protected override isFillingIn(): boolean {
    return this.step() !== 'TPinConfirmDiv' && this.step() !== 'OTPConfirmDiv' && super.isFillingIn();
  }

  /** Back to the first step; what was filled in stays. */
  startAgain(): void {
    this.pin.set('');
    this.otp.set('');
    this.step.set('FromAccountNumberDiv');
  }

  private accountChecks() {
    return [
      ['account', !this.account()?.ACCOUNT_NUMBER, 'Select From Account Number.'],
      ['payee', !this.payee()?.ToAccountNumber, 'Select To Account Number.'],
    ] as const;
  }
}
