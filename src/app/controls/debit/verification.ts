import { inject, Injectable } from '@angular/core';
import type { AuthorizeRow, LoginInfoRecord } from '#contract';
import { requireOtp } from '../../core/requests/bank-otp';
import { textOf } from '../../core/format/texts';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { BankError, CONTACT, nothingDone } from '../../core/server/bank-error';
import { isApproved, reasonAmong, refusalAmong, requireNoError } from '../../core/server/replies';
import { BeforeLoginInfoRecord, UserLoginDataService } from '../../core/session/user-login-data.service';
import type { OtpCloseResult, OtpProcessRecord } from '../overlays/otp-record';
import { Authorisation } from './authorisation';
import { authorizeRequest, PendingDebit, PendingRegistration, registrationRequest } from './requests';

/** A refusal by the core banking system, in the reply's first row. */
export class RowRefusal extends BankError {}

/** A refusal that ends the OTP step, because the customer has run out of tries or of time. */
export class LastRefusal extends BankError {}

/** Sends a typed OTP to the bank, and writes the answer into the OTP record and its pending request. */
@Injectable({ providedIn: 'root' })
export class Verification {
  private readonly apiService = inject(ApiService);
  private readonly authorisation = inject(Authorisation);
  private readonly userlogindata = inject(UserLoginDataService);

  /** True on success; false when the page is gone and an alert has shown the outcome. Throws a refusal. */
  verify(record: OtpProcessRecord, otp: string, caller: CallingPage): Promise<boolean> {
    if (record.pFlag === 'TRANS') return this.authorise(record, otp, caller);
    if (record.pFlag === 'CBSREG' || record.pFlag === 'C') return this.register(record, otp, caller);
    return this.check(record, otp, caller);
  }

  /** The result of a cancelled OTP step. */
  cancel({ pFlag, pgO }: OtpProcessRecord): OtpCloseResult {
    const unknown = pFlag === 'TRANS' && this.authorisation.abandon((pgO as PendingDebit).RRN_Number);
    return unknown ? { close: 'F', unknown } : { close: 'F' };
  }

  /** Asks the bank for a new OTP. */
  async resend(record: OtpProcessRecord, caller: CallingPage): Promise<void> {
    record.Otp_Det_ID = record.otpDetId;
    sign(record, this.session(record));
    const request = { ...record, debit: undefined }; // our own options are not for the bank
    const reply = await this.apiService.ask('/api/quandimore/RegenerateOtp', request, caller);
    const { Pio_Otp_Det_ID, Po_Otpexpdur } = reply;
    // The old id may only come back, which tells of no new OTP.
    const newId = textOf(Pio_Otp_Det_ID) === textOf(record.otpDetId) ? undefined : Pio_Otp_Det_ID;
    record.otpDetId = requireOtp(reply, newId, Po_Otpexpdur) ?? record.otpDetId;
    record.otpExpDur = Po_Otpexpdur;
  }

  private async authorise(record: OtpProcessRecord, otp: string, caller: CallingPage): Promise<boolean> {
    const pending = record.pgO as PendingDebit;
    const { loginInfo } = this.userlogindata;
    sign(record, { loginInfo });
    const request = authorizeRequest(pending, loginInfo, otp);
    const { inWords, noPayment, settle, tooLate } = record.debit ?? {};
    // A debit that may have been made is asked about however late it is.
    const reason = !this.authorisation.isUnknown(request.RRN_Number) && tooLate?.();
    if (reason) throw new LastRefusal(reason);
    const keep = (row: AuthorizeRow) => {
      pending.CBS_TranID = row.CBSTRNREFNO;
      record.RESP = row;
    };
    const outcome = await this.authorisation.authorise(request, caller, {
      success: record.MainDispMsg,
      inWords,
      noPayment,
      settle:
        settle &&
        (async (row) => {
          keep(row); // the plan reads the reference from the request
          record.ending = await settle(row);
        }),
    });
    if (!outcome) return false;
    if (outcome.ended !== 'done')
      throw outcome.ended === 'refused' && outcome.row
        ? new RowRefusal(outcome.message)
        : new BankError(outcome.message);
    keep(outcome.row);
    return true;
  }

  private async register(record: OtpProcessRecord, otp: string, caller: CallingPage): Promise<boolean> {
    const pending = record.pgO as PendingRegistration;
    const { beforeLoginInfo, loginInfo } = this.userlogindata;
    const before = record.pFlag === 'CBSREG';
    const info = before ? beforeLoginInfo : loginInfo;
    sign(record, { loginInfo: info });
    const request = registrationRequest(pending, info, otp);
    const path = '/api/quandimore/Bank_Registration_Process';
    const { Po_Error, cursor1, msg } = await (before
      ? this.apiService.askBeforeLogin(path, request, caller, { judgesItself: true })
      : this.apiService.ask(path, request, caller, { judgesItself: true }));
    if (reasonAmong(Po_Error)) throw refusalAmong(Po_Error);
    const row = cursor1?.[0];
    // Beside a row `msg` may sound like a success.
    if (!isApproved(row)) throw new RowRefusal(reasonAmong(row ? row.RESPONSE_MESSAGE : msg) || CONTACT);
    pending.OTP_Response = row;
    return true;
  }

  private async check(record: OtpProcessRecord, otp: string, caller: CallingPage): Promise<boolean> {
    const { otpDetId } = record;
    Object.assign(record, { otp, Otp: otp, request_from: 'MB', OTP_Det_ID: otpDetId, Otp_Det_ID: otpDetId });
    sign(record, this.session(record), 0);
    const request = record as OtpProcessRecord & { otp: string };
    const reply = await this.apiService
      .ask('/auth/local/CheckOTP', request, caller, { judgesItself: true })
      .catch(nothingDone);
    const reason = reasonAmong(reply.Po_Error);
    if (reason.includes('Max')) throw new LastRefusal(reason);
    requireNoError(reply);
    return true;
  }

  /** The pre-login record or the login record, depending on when the OTP was sent. */
  private session({ beforeLgnOTP }: OtpProcessRecord): SessionRecord {
    const { beforeLoginInfo, loginInfo } = this.userlogindata;
    return Number(beforeLgnOTP) === 1 ? { beforeLoginInfo } : { loginInfo };
  }
}

interface SessionRecord {
  beforeLoginInfo?: BeforeLoginInfoRecord;
  loginInfo?: BeforeLoginInfoRecord | LoginInfoRecord;
}

/** Writes the client's identity into the record. */
function sign(record: OtpProcessRecord, session: SessionRecord, missing?: number): void {
  const info = session.loginInfo ?? session.beforeLoginInfo;
  Object.assign(record, session, {
    Client_Mst_Id: info?.CLIENT_MST_ID ?? missing,
    Insti_Sub_Mst_Id: info?.INSTI_SUB_MST_ID ?? missing,
  });
}
