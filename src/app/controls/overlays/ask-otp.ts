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
