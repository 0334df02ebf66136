import { inject, Injectable } from '@angular/core';
import type { BankOtpRow, OtpReply, Path, ReplyOf, RequestOf, RowsResponse } from '#contract';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { CONTACT, nothingDone } from '../../core/server/bank-error';
import { isApproved, isRefusing, reasonAmong, refusalAmong, requireSuccess } from '../../core/server/replies';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { askOtp } from '../overlays/ask-otp';
import { lockForm } from '../../core/lock-form';
import { USUAL_MINUTES } from '../overlays/countdown';
import { AuthorisedDebit, OtpPage } from '../overlays/otp-record';
import { PendingDebit } from './requests';
import { Plan, Settlement } from './settlement';
import { RowRefusal } from './verification';

/** The operations that check a PIN and answer with an OTP. */
type DebitPath = {
  [P in Path]: ReplyOf<P> extends RowsResponse<infer Row>
    ? [Extract<Row, BankOtpRow>] extends [never]
      ? never
      : RequestOf<P> extends PendingDebit
        ? P
        : never
    : never;
}[Path];

/** Fields that are written into the request once the bank has sent the OTP. */
type Marks = Pick<PendingDebit, 'Request_Mode' | 'Trancode'>;
const MARKS: Marks = { Request_Mode: '13', Trancode: '200' };

export interface DebitOptions<Request extends PendingDebit = PendingDebit> {
  /** The page's own success sentence, for its result. */
  MainDispMsg?: string;
  /** Makes a sentence of the bank's success message, where that is a record: an alert may have to show it. */
  inWords?: (message: string) => string;
  /** How long the OTP is valid, in place of the bank's figure. */
  minutes?: number;
  /** In place of the transfers' marks; `{}` for none. */
  marks?: Marks;
  /** The request is no payment (a cheque book, a standing order): changes the warning after an unknown outcome. */
  noPayment?: boolean;
  /** Goes by the reply's row alone, whatever its `msg` says. */
  anyMsg?: boolean;
  /** The row need not have a response code: its reference number says that the OTP was sent. */
  codeOptional?: boolean;
  /** What follows the debit. `Callback_Clear` is called once it has ended, and gets its `ending`. */
  plan?: (debit: AuthorisedDebit<Request>) => Plan;
}

/** Takes money from an account: the request with the PIN, the OTP, the authorisation. */
@Injectable({ providedIn: 'root' })
export class Debits {
  private readonly apiService = inject(ApiService);
  private readonly settlement = inject(Settlement);
  private readonly userlogindata = inject(UserLoginDataService);

  /**
   * Passes the result to the page's `Callback_Clear`, then returns whether the debit was made. Throws the bank's reason
   * when the PIN request is refused, so call it within an `action`.
   */
  async start<P extends DebitPath, Request extends RequestOf<P>>(
    page: OtpPage & CallingPage,
    path: P,
    request: Request,
    { MainDispMsg, inWords, minutes, marks, noPayment, plan, ...judging }: DebitOptions<Request & PendingDebit> = {},
  ): Promise<boolean> {
    const sent = await this.request(page, path, request, marks, judging);
    const { LOGIN_USER_ID, CORPORATE_FLAG } = this.userlogindata.loginInfo;
    return askOtp(page, {
      acceptReject: (request as PendingDebit).Accept_Reject,
      otpDetId: 0,
      otpExpDur: minutes ?? sent.OTP_EXPDURATION ?? sent.OTP_EXPIRE_DURATION ?? USUAL_MINUTES,
      beforeLgnOTP: true,
      MainDispMsg,
      mobile: LOGIN_USER_ID,
      CORPORATE_FLAG,
      pFlag: 'TRANS',
      pgO: request,
      debit: {
        inWords,
        noPayment,
        settle: plan && ((RESP) => this.settlement.run(page, plan({ pgO: request as Request & PendingDebit, RESP }))),
      },
    });
  }

  /**
   * Only the PIN request, for pages that take the OTP themselves. Afterwards the bank has sent the OTP, and `request`
   * holds the reference number to authorise.
   */
  async request<P extends DebitPath>(
    page: CallingPage,
    path: P,
    request: RequestOf<P>,
    marks = MARKS,
    { anyMsg, codeOptional }: Pick<DebitOptions, 'anyMsg' | 'codeOptional'> = {},
  ): Promise<BankOtpRow> {
    // The cursor may stand in the amount, and the OTP step must not open over another sum than the one that was sent.
    lockForm(page.pageElement, true);
    const asked = this.apiService
      .ask(path, request, page, { judgesItself: true })
      .finally(() => lockForm(page.pageElement, false));
    const reply = (await asked.catch(nothingDone)) as RowsResponse<BankOtpRow> & Pick<OtpReply, 'Po_Error'>;
    if (reasonAmong(reply.Po_Error)) throw refusalAmong(reply.Po_Error);
    const [row] = (anyMsg && reply.cursor1.length ? reply : requireSuccess(reply)).cursor1;
    const isSent = isApproved(row) || (codeOptional && !!row?.RRN_NUMBER && !isRefusing(row));
    if (!isSent) throw new RowRefusal(reasonAmong(row?.RESPONSE_MESSAGE) || CONTACT);
    Object.assign(request, marks, { RRN_Number: row.RRN_NUMBER });
    return row;
  }
}
