import type { OtpFlag } from '#contract';
import { BankOtpWish, requestBankOtp, requestOtp } from '../../core/requests/bank-otp';
import type { ApiService, CallingPage } from '../../core/server/api.service';
import type { OtpPage, OtpProcessRecord } from './otp-record';

/**
 * Opens the page's OTP control for an OTP that the bank has just sent. The page's `Callback_Clear` gets the answer;
 * then this tells whether the OTP was right.
 */
export function askOtp(page: OtpPage, record: OtpProcessRecord): Promise<boolean> {
  return new Promise((answered) => {
    const whole = {
      acceptReject: 'Y',
      rejectReason: '',
      submitOTP: false,
      HeadDispMsg: 'Success',
      ...record,
      answered,
    };
    if (!page.loadingService.toggleOTPcontrol(whole, page)) answered(false);
  });
}

/** Has the bank send an OTP for the client's PIN, and opens the page's OTP control for it. */
export async function askBankOtp(
  page: OtpPage & CallingPage,
  apiService: ApiService,
  wish: BankOtpWish,
  record: Pick<OtpProcessRecord, 'beforeLgnOTP' | 'MainDispMsg'> & { mobile?: number | string },
): Promise<boolean> {
  const otp = await requestBankOtp(apiService, wish, page);
  if (!otp) return false;
  const { mobile, CORPORATE_FLAG } = wish;
  return askOtp(page, { otpDetId: otp.Po_Otp_Det_ID, otpExpDur: otp.OTP_ExpDur, mobile, CORPORATE_FLAG, ...record });
}

/** Has the server itself send an OTP to the client who is logged in, and opens the page's OTP control for it. */
export async function askServerOtp(
  page: OtpPage & CallingPage,
  apiService: ApiService,
  flag: OtpFlag,
  record: Pick<OtpProcessRecord, 'beforeLgnOTP' | 'MainDispMsg' | 'pFlag'> & { mobile?: string },
): Promise<boolean> {
  const otp = await requestOtp(apiService, flag, page);
  const { LOGIN_USER_ID: mobile, CORPORATE_FLAG } = apiService.loginuserdata.loginInfo;
  return askOtp(page, { otpDetId: otp.Po_Otp_Det_ID, otpExpDur: otp.OTP_ExpDur, mobile, CORPORATE_FLAG, ...record });
}
