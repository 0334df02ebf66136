import type { BankOtpFlag, OtpFlag } from '#contract';

/** What a client confirms with an OTP of the server; the request that follows asks for the proof. */
export const otpPurposes: Record<OtpFlag, string> = {
  L: 'your new password',
  CL: 'closing your account',
  BT: 'the transfer to your bank account',
  BA: 'the change of your bank accounts',
};

/** What a client confirms with an OTP of the bank; the request that follows asks for the proof. */
export const bankOtpPurposes: Record<Exclude<BankOtpFlag, 'S' | 'MR'>, string> = {
  FL: 'your new login PIN',
  U: 'unlocking your PIN',
  C: 'your new transaction PIN',
  L: 'your new password',
};
