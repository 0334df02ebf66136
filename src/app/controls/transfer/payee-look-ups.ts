import { inject, Injectable } from '@angular/core';
import type { IfscBranchRecord, OwnBankAccountRow, RowsResponse } from '#contract';
import { Language } from '../../core/format/language';
import { accountsOfMobile, branchOf } from '../../core/requests/payee';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { BankError, isRefusal, nothingDone } from '../../core/server/bank-error';
import { requireRecord } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { contacts } from '../../device/contacts';

/** A branch with the code that it was found by. */
export type FoundBranch = IfscBranchRecord & { IFSC: string };

export const NO_SUCH_IFSC = 'IFSC Code not found, Please contact to your bank.';

export const isMobileNumber = (mobile: string): boolean => mobile.length === 10 && Number(mobile) !== 0;

/** How a payee who is not saved yet is found. Failures are thrown, so call these within an `action`. */
@Injectable({ providedIn: 'root' })
export class PayeeLookUps {
  private readonly apiService = inject(ApiService);
  private readonly language = inject(Language);
  private readonly session = inject(UserLoginDataService);

  /** The first number of a contact that the customer picks, without the country's code; "" when he picks none. */
  async contactNumber(): Promise<string> {
    const number = (await contacts.pick())?.phones[0]?.replace(/\s/g, '') ?? '';
    return number.length === 13 ? number.slice(3) : number;
  }

  /**
   * The accounts at this bank of the mobile number in a field. If it holds another one by the time of the answer, that is
   * looked up: the number of a contact may come while the bank is asked about a typed one.
   */
  async accountsOf(page: CallingPage, field: () => string): Promise<RowsResponse<OwnBankAccountRow> | undefined> {
    const mobile = field();
    const request = accountsOfMobile(this.session, page.CBS, mobile);
    try {
      const reply = await this.apiService.ask('/api/quandimore/GetAcList_FromMob', request, page);
      if (mobile === field()) return reply;
    } catch (error) {
      // Without an answer nobody knows whether the number has accounts.
      if (mobile === field())
        throw isRefusal(error) ? new BankError(this.language.text('No  Account Found For This Mobile Number.')) : error;
    }
    return isMobileNumber(field()) ? this.accountsOf(page, field) : undefined;
  }

  /** Nothing when the bank does not know the code. */
  async branchOf(page: CallingPage, IFSC: string): Promise<FoundBranch | undefined> {
    const request = branchOf(this.session, IFSC);
    const reply = await this.apiService.ask('/api/quandimore/GetIFSCFromBank', request, page).catch(nothingDone);
    const row = requireRecord(reply);
    return row?.BANK_NAME ? { ...row, BRANCH_NAME: textOf(row.BRANCH_NAME), IFSC } : undefined;
  }
}
