import { Injectable, signal } from '@angular/core';
import { Payee, TransferChannel, TransferEntry } from '../../controls/transfer/transfer-entry';
import { dialogs } from '../../device/dialogs';
import type { PreviousPageData } from './receipt';

/** What a page that transfers money on one screen is about. */
export interface FormChannel extends TransferChannel {
  heading: string;
  /** As messages call the two accounts. */
  accounts: [from: string, to: string];
  /** Refuses more than the account holds; without it the bank does. */
  checksBalance?: boolean;
  /** The PIN request is judged by its row alone, whatever the reply's `msg` says. */
  anyMsg?: boolean;
  /** With what the page for paying somebody opens who is no saved payee. */
  quickPay?: { KEY: string; prePagebankFlag: 'Other' | 'Neft' | 'Rtgs' };
  /** The result as the receipt says it, and how the receipt knows the page. */
  MainDispMsg: string;
  pageName: PreviousPageData['pageName'];
}

/** The form of the pages that transfer money on one screen. */
@Injectable()
export class TransferForm extends TransferEntry<FormChannel> {
  readonly BeneType = signal<'existBene' | 'quickPay'>('existBene');
  /** What the account chosen last has put into the amount. */
  private instalment = '';

  open(channel: FormChannel): void {
    this.channel = channel;
    this.Callbak_Clear();
  }

  /** Whom to pay: a saved payee, for which the form begins anew, or somebody else on a page of its own. */
  selectBeneType(choice: 'existBene' | 'quickPay'): void {
    this.BeneType.set(choice);
    if (choice === 'existBene') this.Callbak_Clear();
    else void this.nav.push('QuickPayPage', this.channel.quickPay!);
  }

  protected override empty(): void {
    super.empty();
    this.instalment = '';
  }

  /** Own accounts that are paid by instalments say how much. The next account does not keep the amount of the last. */
  protected payeeChosen({ instalment = '' }: Payee): void {
    if (instalment || this.amount() === this.instalment) this.amount.set(instalment);
    this.instalment = instalment;
  }

  /** Whether everything is filled in as it has to be; if not, the customer has read why. */
  async ValidateData(): Promise<boolean> {
    const [account, payee] = [this.account(), this.payee()];
    const { accounts, checksBalance, payees } = this.channel;
    const chosen = await this.checks.pass([
      ['account', !account, `Select ${accounts[0]} Account Number.`],
      ['payee', !payee, `Select ${accounts[1]} Account Number.`],
    ]);
    if (!chosen) return false;
    if (payees !== 'O' && payee!.ToAccountNumber === account!.ACCOUNT_NUMBER) {
      dialogs.alert('Same A/c transfer not possible.');
      this.payee.set(undefined);
      return false;
    }
    return this.checks.pass([
      ...this.moneyChecks(checksBalance ? await this.currentBalance() : undefined),
      ...this.pinChecks('Enter Your TPIN .'),
    ]);
  }
}
