import type { ApiResponse, BankOtpFlag, BankOtpRequest, OtpFlag } from '#contract';
import { clientIdentity } from '../session/bank-identity';
import type { ApiService, CallingPage } from '../server/api.service';
import { textOf } from '../format/texts';
import { reasonAmong, refusal, refusalAmong, requireApproved, requireSuccess } from '../server/replies';
import type { BeforeLoginInfoRecord } from '../session/user-login-data.service';

/** The member bank's ids for a request before login: the record is one client row, or the whole device check. */
export function bankValues(
  record: Pick<BeforeLoginInfoRecord, 'cursor1' | 'URL' | 'SECRET_KEY' | 'BANK_REG_MST_ID'>,
): Pick<BankOtpRequest, 'url' | 'Secret_Key' | 'Bank_Reg_Mst_Id'> {
  const { URL, SECRET_KEY, BANK_REG_MST_ID } = record.cursor1 ? (record.cursor1[0] ?? {}) : record;
  return { url: URL, Secret_Key: SECRET_KEY, Bank_Reg_Mst_Id: BANK_REG_MST_ID };
}

export interface BankOtpWish extends Pick<BankOtpRequest, 'Insti_Sub_Mst_Id' | 'CORPORATE_FLAG' | 'Client_Mst_Id'> {
  mobile: string;
  Flag: BankOtpFlag;
  /** Which bank is asked; the one of the device check when left out. */
  bank?: Parameters<typeof bankValues>[0];
}

export interface SentOtp {
  /** Minutes. */
  OTP_ExpDur: number;
  Po_Otp_Det_ID: number;
  SMS_AUTOREAD_FLAG?: string;
}

/** Has the bank send an OTP. A refusal is thrown with the bank's reason; one without a reason gives nothing. */
export async function requestBankOtp(
  apiService: ApiService,
  { mobile, Insti_Sub_Mst_Id, CORPORATE_FLAG, Client_Mst_Id = '', Flag, bank }: BankOtpWish,
  page: CallingPage,
): Promise<SentOtp | undefined> {
  const reply = await apiService.askBeforeLogin(
    '/api/quandimore/getBankOTP',
    {
      Insti_Sub_Mst_Id,
      CORPORATE_FLAG,
      Login_User_Id: mobile,
      login_user_id: mobile,
      Client_Mst_Id,
      Flag,
      ...bankValues(bank ?? apiService.loginuserdata.beforeLoginInfo),
    },
    page,
    { judgesItself: true },
  );
  if (reasonAmong(reply.Po_Error)) throw refusalAmong(reply.Po_Error);
  const row = requireApproved(reply);
  if (!row) {
    // Beside a row `msg` may say that the OTP was sent.
    if (!reply.cursor1.length && reasonAmong(reply.msg)) throw refusal(reply);
    return undefined;
  }
  const { po_OTPExpDur, Po_Otp_Det_ID } = reply;
  return { OTP_ExpDur: po_OTPExpDur, Po_Otp_Det_ID, SMS_AUTOREAD_FLAG: row.SMS_AUTOREAD_FLAG };
}

/** A reply leaves such a field out, empty or 0 when no OTP has been sent. */
const isGiven = (field: unknown): boolean => !/^0*$/.test(textOf(field).trim());

/**
 * The id of the OTP that was sent, if the bank has given one. Without an id and a validity none was sent, and `msg` may
 * say why: that is thrown.
 */
export function requireOtp<Id>(reply: ApiResponse, id: Id, minutes: unknown): Id | undefined {
  if (isGiven(id)) return id;
  if (!isGiven(minutes)) requireSuccess(reply);
  return undefined;
}

/** Has the server itself send an OTP to a client who is logged in. A refusal is thrown. */
export async function requestOtp(apiService: ApiService, flag: OtpFlag, page: CallingPage): Promise<SentOtp> {
  const request = { ...clientIdentity(apiService.loginuserdata), flag };
  const reply = await apiService.ask('/auth/local/GetOTP', request, page);
  const { po_OTPExpDur, Po_Otp_Det_ID } = reply;
  requireOtp(reply, Po_Otp_Det_ID, po_OTPExpDur);
  return { OTP_ExpDur: po_OTPExpDur, Po_Otp_Det_ID };
}
