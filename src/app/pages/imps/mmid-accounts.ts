import { inject, Injectable } from '@angular/core';
import type { MmidAccountRow } from '#contract';
import { bankIdentity } from '../../core/session/bank-identity';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { requireRecords, requireSome } from '../../core/server/replies';
import { UserLoginDataService } from '../../core/session/user-login-data.service';

/** The accounts that have an MMID, always read anew. An empty list is thrown like a failure. */
@Injectable({ providedIn: 'root' })
export class MmidAccounts {
  private readonly apiService = inject(ApiService);
  private readonly session = inject(UserLoginDataService);

  async withMmid(page: CallingPage): Promise<MmidAccountRow[]> {
    const request = { ...bankIdentity(this.session, page.CBS), AcKeyword: 'MMIDAC' } as const;
    const reply = await this.apiService.ask('/api/quandimore/Get_MMIDAcc', request, page);
    return requireSome(requireRecords(reply), 'No Record Available');
  }
}
