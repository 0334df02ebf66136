import { inject, Injectable } from '@angular/core';
import type { AccountRecord, MmidAccountRow } from '#contract';
import { bankIdentity } from '../../core/session/bank-identity';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { BankError } from '../../core/server/bank-error';
import { requireRecords } from '../../core/server/replies';
import { UserLoginDataService } from '../../core/session/user-login-data.service';

/** The accounts of the MMID pages, always read anew. An empty list is thrown like a failure. */
@Injectable({ providedIn: 'root' })
export class MmidAccounts {
  private readonly apiService = inject(ApiService);
  private readonly session = inject(UserLoginDataService);

  async withMmid(page: CallingPage): Promise<MmidAccountRow[]> {
    const request = { ...bankIdentity(this.session, page.CBS), AcKeyword: 'MMIDAC' } as const;
    return someOf(requireRecords(await this.apiService.ask('/api/quandimore/Get_MMIDAcc', request, page)));
  }

  /** Those for which one can be asked for. */
  async eligible(page: CallingPage): Promise<AccountRecord[]> {
    const request = { ...bankIdentity(this.session, page.CBS), AcKeyword: 'FRAC', Account_No: '' } as const;
    return someOf(requireRecords(await this.apiService.ask('/api/quandimore/Get_Account', request, page)));
  }
}

function someOf<Row>(rows: Row[]): Row[] {
  if (!rows.length) throw new BankError('No Record Available');
  return rows;
}
