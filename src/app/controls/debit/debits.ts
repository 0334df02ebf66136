import { inject, Injectable } from '@angular/core';
import type { BankOtpRow, Path, ReplyOf, RequestOf, RowsResponse } from '#contract';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { isApproved, requireRows } from '../../core/server/replies';
import { UserLoginDataService } from '../../core/user-login-data.service';
import { askOtp } from '../overlays/ask-otp';
import { OtpPage } from '../overlays/otp-record';
import { PendingDebit } from './requests';
import { RowRefusal } from './verification';

/** The operations that check a PIN and answer with an OTP. */
type DebitPath = {
  [P in Path]: ReplyOf<P> extends RowsResponse<BankOtpRow> ? (RequestOf<P> extends PendingDebit ? P : never) : never;
}[Path];

/** What the pending request is marked with once the bank has sent the OTP. */
type Marks = Pick<PendingDebit, 'Request_Mode' | 'Trancode'>;
const MARKS: Marks = { Request_Mode: '13', Trancode: '200' };

export interface DebitOptions {
  /** The page's own success sentence, for its result. */
  MainDispMsg?: string;
  /** How long the OTP is valid, on pages that do not take the bank's word for it. */
  minutes?: number;
  /** On pages that mark their request otherwise than the transfers. */
  marks?: Marks;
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
    { MainDispMsg, minutes, marks }: DebitOptions = {},
  ): Promise<boolean> {
    const sent = await this.request(page, path, request, marks);
    if (!sent) return false;
    const { LOGIN_USER_ID, CORPORATE_FLAG } = this.userlogindata.loginInfo;
    return askOtp(page, {
      acceptReject: (request as PendingDebit).Accept_Reject,
      otpDetId: 0,
      otpExpDur: minutes ?? sent.OTP_EXPDURATION,
      beforeLgnOTP: true,
      MainDispMsg,
      mobile: LOGIN_USER_ID,
      CORPORATE_FLAG,
      pFlag: 'TRANS',
      pgO: request,
    });
  }

  /**
   * The first half alone, for pages that take the OTP themselves: the bank has checked the PIN and sent the OTP, and
   * the request holds the reference number by which it is authorised. Nothing comes back when the bank refuses
   * without a reason.
   */
  async request<P extends DebitPath>(
    page: CallingPage,
    path: P,
    request: RequestOf<P>,
    marks = MARKS,
  ): Promise<BankOtpRow | undefined> {
    const reply = (await this.apiService.ask(path, request, page)) as RowsResponse<BankOtpRow>;
    const row = requireRows(reply)[0];
    if (row && isApproved(row)) {
      Object.assign(request, marks, { RRN_Number: row.RRN_NUMBER });
      return row;
    }
    if (row?.RESPONSE_MESSAGE) throw new RowRefusal(row.RESPONSE_MESSAGE);
    return undefined;
  }
}
