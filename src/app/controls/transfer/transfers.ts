import { inject, Injectable } from '@angular/core';
import type { AccountRecord, ChargesSlabRequest, TranLimitRecord, TranLimitRequest } from '#contract';
import { bankIdentity } from '../../core/session/bank-identity';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { requireRecord, requireRecords, requireSome } from '../../core/server/replies';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { Pick } from '../pick/pick';
import { chargesRequest, tranLimitRequest } from './requests';

/**
 * What every page asks the bank before it sends money. All of it throws the text for the customer when the bank does
 * not answer with success: call it within an `action`. The debit itself is `Debits`' work.
 */
@Injectable({ providedIn: 'root' })
export class Transfers {
  private readonly apiService = inject(ApiService);
  private readonly pick = inject(Pick);
  private readonly userlogindata = inject(UserLoginDataService);

  /** The accounts that may be debited; the first one is the default. "cached" asks only when the session has none. */
  async debitAccounts(page: CallingPage, source?: 'cached', Account_No = ''): Promise<AccountRecord[]> {
    if (source && this.userlogindata.FRACAllDetails.length) return this.userlogindata.FRACAllDetails;
    const { debitCount } = this.userlogindata;
    const request = { ...bankIdentity(this.userlogindata, page.CBS), AcKeyword: 'FRAC', Account_No } as const;
    const reply = await this.apiService.ask('/api/quandimore/Get_Account', request, page);
    const rows = requireSome(requireRecords(reply), 'No Record Available');
    // A debit made meanwhile has overtaken these balances.
    if (debitCount !== this.userlogindata.debitCount) return this.debitAccounts(page, source, Account_No);
    this.userlogindata.FRACAllDetails = rows;
    return rows;
  }

  /** What may still be sent over a channel today; nothing when the bank sets no limits. */
  async limits(page: CallingPage, channel: TranLimitRequest['Tran_Flag']): Promise<TranLimitRecord | undefined> {
    const request = tranLimitRequest(this.userlogindata, page.CBS, channel);
    return requireRecord(await this.apiService.ask('/api/quandimore/Get_Tran_Limit', request, page));
  }

  /** Shows a channel's charges, where there are any. `notes` adds those on NEFT and RTGS. */
  async showCharges(
    page: CallingPage,
    channel: ChargesSlabRequest['Charges_Flag'],
    notes?: 'Neft' | 'Rtgs',
  ): Promise<void> {
    const request = chargesRequest(this.userlogindata, page.CBS, channel);
    const rows = requireRecords(await this.apiService.ask('/api/quandimore/GetCharges_Slab', request, page));
    if (rows.length) await this.pick.charges(rows, notes);
  }
}
