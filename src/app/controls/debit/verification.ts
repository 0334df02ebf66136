import { inject, Injectable } from '@angular/core';
import type { LoginInfoRecord } from '#contract';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { BankError } from '../../core/server/bank-error';
import { BeforeLoginInfoRecord, UserLoginDataService } from '../../core/user-login-data.service';
import type { OtpProcessRecord } from '../overlays/otp-record';
import { Authorisation, reasonOf } from './authorisation';
import { authorizeRequest, PendingDebit, PendingRegistration, registrationRequest } from './requests';

/** The core banking system has said no, not the server before it. */
export class RowRefusal extends BankError {}

/** The customer has no tries left. */
export class LastRefusal extends BankError {}

/** Hands a typed OTP to the bank, and writes the bank's answer into the record and the request that waited for it. */
@Injectable({ providedIn: 'root' })
export class Verification {
  private readonly apiService = inject(ApiService);
  private readonly authorisation = inject(Authorisation);
  private readonly userlogindata = inject(UserLoginDataService);

  /** True when it went well, false when the customer knows already how it ended. A refusal is thrown. */
  verify(record: OtpProcessRecord, otp: string, caller: CallingPage): Promise<boolean> {
    if (record.pFlag === 'TRANS') return this.authorise(record, otp, caller);
    if (record.pFlag === 'CBSREG' || record.pFlag === 'C') return this.register(record, otp, caller);
    return this.check(record, otp, caller);
  }

  /** Has the bank send the OTP anew. */
  async resend(record: OtpProcessRecord, caller: CallingPage): Promise<void> {
    record.Otp_Det_ID = record.otpDetId;
    sign(record, this.session(record));
    const reply = await this.apiService.ask('/api/quandimore/RegenerateOtp', record, caller);
    if (reply.Po_Error) throw new BankError(reply.Po_Error);
    record.otpDetId = reply.Pio_Otp_Det_ID;
    record.otpExpDur = reply.Po_Otpexpdur;
  }

  private async authorise(record: OtpProcessRecord, otp: string, caller: CallingPage): Promise<boolean> {
    const pending = record.pgO as PendingDebit;
    const { loginInfo } = this.userlogindata;
    sign(record, { loginInfo });
    const request = authorizeRequest(pending, loginInfo, otp);
    const outcome = await this.authorisation.authorise(request, caller, record.MainDispMsg);
    if (!outcome) return false;
    if (outcome.ended !== 'done')
      throw outcome.ended === 'refused' && outcome.row
        ? new RowRefusal(outcome.message)
        : new BankError(outcome.message);
    pending.CBS_TranID = outcome.row.CBSTRNREFNO;
    record.RESP = outcome.row;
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
      ? this.apiService.askBeforeLogin(path, request, caller)
      : this.apiService.ask(path, request, caller));
    if (Po_Error) throw new BankError(Po_Error);
    const row = cursor1?.[0];
    if (row?.RESPONSE_CODE !== '00') throw new RowRefusal(reasonOf(row, msg));
    pending.OTP_Response = row;
    return true;
  }

  private async check(record: OtpProcessRecord, otp: string, caller: CallingPage): Promise<boolean> {
    const { otpDetId } = record;
    Object.assign(record, { otp, Otp: otp, request_from: 'MB', OTP_Det_ID: otpDetId, Otp_Det_ID: otpDetId });
    sign(record, this.session(record), 0);
    const request = record as OtpProcessRecord & { otp: string };
    const { Po_Error } = await this.apiService.ask('/auth/local/CheckOTP', request, caller);
    if (Po_Error) throw Po_Error.includes('Max') ? new LastRefusal(Po_Error) : new BankError(Po_Error);
    return true;
  }

  /** The session's record of the side of the login on which the OTP was sent. */
  private session({ beforeLgnOTP }: OtpProcessRecord): SessionRecord {
    const { beforeLoginInfo, loginInfo } = this.userlogindata;
    return Number(beforeLgnOTP) === 1 ? { beforeLoginInfo } : { loginInfo };
  }
}

interface SessionRecord {
  beforeLoginInfo?: BeforeLoginInfoRecord;
  loginInfo?: BeforeLoginInfoRecord | LoginInfoRecord;
}

/** Writes into the record who asks. */
function sign(record: OtpProcessRecord, session: SessionRecord, missing?: number): void {
  const info = session.loginInfo ?? session.beforeLoginInfo;
  Object.assign(record, session, {
    Client_Mst_Id: info?.CLIENT_MST_ID ?? missing,
    Insti_Sub_Mst_Id: info?.INSTI_SUB_MST_ID ?? missing,
  });
}
