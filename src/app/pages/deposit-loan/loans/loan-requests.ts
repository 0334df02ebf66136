import { inject, Injectable } from '@angular/core';
import type {
  ApplicantParams,
  GlCodeRecord,
  LoanApplicationRequest,
  LoanStep,
  LoanSteps,
  RowsResponse,
  SchemeRecord,
} from '#contract';
import { ApiService, CallingPage } from '../../../core/server/api.service';
import { isRefusal } from '../../../core/server/bank-error';
import { requireRecords } from '../../../core/server/replies';
import { UserLoginDataService } from '../../../core/session/user-login-data.service';

/** The second keyword of each step. */
const KEYWORDS: Record<LoanStep, string | undefined> = {
  GETLNAPPDATA: 'LOANAPLIGL',
  COMOTPSEND: 'LOANAPPLI',
  COMMOTPVALIDATE: 'LOANAPPLI',
  LNSTATUSVIEW: 'LOANAPLIGL',
  GETDCTLIST: 'DIRINFO',
  LNAPPREQUEST: undefined,
};

/** For the `catch` of a list: the bank refuses an empty one, in whatever words. A lost answer is thrown. */
export function noneIfRefused(error: unknown): never[] {
  if (isRefusal(error)) return [];
  throw error;
}

/** What the pages of a loan application ask the bank. */
@Injectable({ providedIn: 'root' })
export class LoanRequests {
  private readonly apiService = inject(ApiService);
  private readonly userlogindata = inject(UserLoginDataService);

  async ask<S extends LoanStep>(page: CallingPage, step: S, fields: LoanSteps[S]['fields']) {
    const request = { REQKEYWORD: step, Keyword: KEYWORDS[step], ...this.applicant(), ...fields };
    const reply = await this.apiService.ask(
      '/api/quandimore/LoanApplcationReq',
      request as LoanApplicationRequest,
      page,
    );
    return reply as RowsResponse<LoanSteps[S]['row']>;
  }

  async loanTypes(page: CallingPage): Promise<GlCodeRecord[]> {
    const request = { Keyword: 'LOANAPLIGL', REQKEYWORD: 'LOANAPLIGL', ...this.applicant() } as const;
    return requireRecords(await this.apiService.ask('/api/quandimore/GetGlListForAcPpen', request, page));
  }

  async schemes(page: CallingPage, GL_Code: number | string): Promise<SchemeRecord[]> {
    const request = { ...this.applicant(), GL_Code };
    return requireRecords(await this.apiService.ask('/api/quandimore/GetSchmeListForAcPpen', request, page));
  }

  /** All from the login record, and the client's own flag in place of the internet-banking user's. */
  private applicant(): ApplicantParams {
    const login = this.userlogindata.loginInfo;
    return {
      Bank_Reg_Mst_Id: login.BANK_REG_MST_ID,
      Client_Mst_ID: login.CLIENT_MST_ID,
      Inet_Corp_Id: login.INET_CORP_ID,
      Inet_User_Id: login.INET_USER_ID,
      Inet_Corporate_Flag: login.CORPORATE_FLAG,
      Secret_Key: login.SECRET_KEY,
    };
  }
}
