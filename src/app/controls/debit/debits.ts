import { inject, Injectable } from '@angular/core';
import type { BankOtpRow, Path, ReplyOf, RequestOf, RowsResponse } from '#contract';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { BankError } from '../../core/server/bank-error';
import { bankOk, checkedRows } from '../../core/server/replies';
import { UserLoginDataService } from '../../core/user-login-data.service';
import { askOtp } from '../overlays/ask-otp';
import { OtpPage } from '../overlays/otp-record';
import { PendingDebit } from './requests';

/** The operations that check a PIN and answer with an OTP. */
type DebitPath = {
  [P in Path]: ReplyOf<P> extends RowsResponse<BankOtpRow> ? (RequestOf<P> extends PendingDebit ? P : never) : never;
}[Path];

export interface DebitOptions {
  /** The page's own success sentence, for its result. */
  MainDispMsg?: string;
  /** How long the OTP is valid, on pages that do not take the bank's word for it. */
  minutes?: number;
  /** What the pending request is marked with, on pages that differ from the transfers. */
  marks?: Pick<PendingDebit, 'Request_Mode' | 'Trancode'>;
}

/** Takes money from an account: the request with the PIN, the OTP, the authorisation. */
@Injectable({ providedIn: 'root' })
export class Debits {
  private readonly apiService = inject(ApiService);
  private readonly userlogindata = inject(UserLoginDataService);

  /**
   * The page's `Callback_Clear` gets the result, then this tells whether the debit was made. A refused PIN is thrown
   * with the bank's reason: call it within an `action`.
   */
  async start<P extends DebitPath>(
    page: OtpPage & CallingPage,
    path: P,
    request: RequestOf<P>,
    { MainDispMsg, minutes, marks = { Request_Mode: '13', Trancode: '200' } }: DebitOptions = {},
  ): Promise<boolean> {
    const reply = (await this.apiService.ask(path, request, page)) as RowsResponse<BankOtpRow>;
    const row = checkedRows(reply)[0];
    if (!row || !bankOk(row)) {
      if (row?.RESPONSE_MESSAGE) throw new BankError(row.RESPONSE_MESSAGE);
      return false;
    }
    const { LOGIN_USER_ID, CORPORATE_FLAG } = this.userlogindata.loginInfo;
    return askOtp(page, {
      otpDetId: 0,
      otpExpDur: minutes ?? row.OTP_EXPDURATION,
      beforeLgnOTP: true,
      MainDispMsg,
      mobile: LOGIN_USER_ID,
      CORPORATE_FLAG,
      pFlag: 'TRANS',
      pgO: Object.assign(request, marks, { RRN_Number: row.RRN_NUMBER }),
    });
  }
}
