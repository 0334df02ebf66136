import { inject, Injectable } from '@angular/core';
import type { AccountRecord, MmidAccountRow } from '#contract';
import { bankIdentity } from '../../core/session/bank-identity';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { requireRecords, requireSome } from '../../core/server/replies';
import { UserLoginDataService } from '../../core/session/user-login-data.service';

/** The accounts of the MMID pages, always read anew. An empty list is thrown like a failure. */
@Injectable({ providedIn: 'root' })
export class MmidAccounts {
  private readonly apiService = inject(ApiService);
  private readonly session = inject(UserLoginDataService);

  async withMmid(page: CallingPage): Promise<MmidAccountRow[]> {
    const request = { ...bankIdentity(this.session, page.CBS), AcKeyword: 'MMIDAC' } as const;
    const reply = await this.apiService.ask('/api/quandimore/Get_MMIDAcc', request, page);
    return requireSome(requireRecords(reply), 'No Record Available');
  }

  /** Those for which one can be asked for. */
  async eligible(page: CallingPage): Promise<AccountRecord[]> {
    const request = { ...bankIdentity(this.session, page.CBS), AcKeyword: 'FRAC', Account_No: '' } as const;
    const reply = await this.apiService.ask('/api/quandimore/Get_Account', request, page);
    return requireSome(requireRecords(reply), 'No Record Available');
  }
}
