import { inject, Injectable, signal } from '@angular/core';
import type { BbpsDebitRequest, TranAccountRequest, TranAccountRow } from '#contract';
import { Debits } from '../../../controls/debit/debits';
import { Plan } from '../../../controls/debit/settlement';
import { Check, formChecks } from '../../../controls/field/form-checks';
import type { OtpPage } from '../../../controls/overlays/otp-record';
import { renewAfterDebits } from '../../../core/session/balances';
import { ApiService, CallingPage, outliving } from '../../../core/server/api.service';
import { requireRecords } from '../../../core/server/replies';
import { requireAccounts } from './linked-banks';
import type { Ask } from './requests';

/** How the steps of a bill reach the bank. */
export interface BankCalls {
  /** In the name of whoever carries out the payment. */
  as(caller: CallingPage): Ask;
  /** Beside the page's work: it neither shows nor ends the loading layer, and is answered after the page has gone. */
  aside: Ask;
}

/** What follows the debit of a bill. Made when the customer confirms, so that it holds the values of that moment. */
export type BillPlan<Paid> = (debit: BbpsDebitRequest) => Plan<Paid>;

/** What becomes of the money once a debit has been reversed. */
export const REVERSED = 'Any Amount Deducted From Your Account Will be Reversed in 2/3 Working Days.';

/** What the bill pages have in common: the account that pays, the PIN, the checks and the debit. Each provides its own. */
@Injectable()
export class BillEntry {
  private readonly apiService = inject(ApiService);
  private readonly debits = inject(Debits);

  readonly accountList = signal<readonly TranAccountRow[]>([]);
  readonly account = signal<TranAccountRow | undefined>(undefined);
  readonly TPIN = signal('');
  readonly checks = formChecks<string>();
  private readAccounts?: () => Promise<TranAccountRow[]>;

  constructor() {
    renewAfterDebits({ list: this.accountList, chosen: this.account }, async () => {
      const read = this.readAccounts;
      const rows = (await read?.()) ?? [];
      return read === this.readAccounts ? rows : []; // meanwhile he may have chosen another bank
    });
  }

  callsOf(page: CallingPage): BankCalls {
    const as =
      (caller: CallingPage): Ask =>
      (path, request) =>
        this.apiService.ask(path, request, caller);
    return { as, aside: as(outliving(page)) };
  }

  /** Takes the first of a bank's accounts. That there is none is thrown. */
  async Get_TranAccount(page: CallingPage, request: TranAccountRequest): Promise<void> {
    const calls = this.callsOf(page);
    const read = async (ask: Ask) => requireRecords(await ask('/api/quandimore/Get_TranAccount', { ...request }));
    this.readAccounts = () => read(calls.aside);
    this.accountList.set([]);
    this.account.set(undefined);
    this.accountList.set(requireAccounts(await read(calls.as(page))));
    this.account.set(this.accountList()[0]);
  }

  /** For another biller. */
  clear(): void {
    this.TPIN.set('');
    this.checks.clear();
  }

  /** Six zeros count as no PIN. */
  tpinChecks(missing: string, short: string): Check<string>[] {
    return [
      ['tpin', Number(this.TPIN()) === 0, missing],
      ['tpin', this.TPIN().length !== 6, short],
    ];
  }

  /** The page's `Callback_Clear` gets the ending. */
  async Get_TranOTPProcess<Paid>(
    page: OtpPage & CallingPage,
    request: BbpsDebitRequest,
    plan: BillPlan<Paid>,
  ): Promise<void> {
    await this.debits.start(page, '/api/quandimore/GetTranOTPRequest', request, {
      marks: {},
      minutes: 10,
      plan: () => plan(request),
    });
  }
}
