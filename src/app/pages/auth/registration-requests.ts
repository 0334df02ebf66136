import type {
  CheckOtpRequest,
  DeactivateClientRequest,
  RegisterOtpRequest,
  SaveRegisterRequest,
  SignUpRequest,
} from '#contract';

/** "+919876543210" and "919876543210" are 9876543210. */
export function withoutCountry(number: string): string {
  if (number.length === 12) return number.slice(2);
  return number.includes('+91') ? number.slice(3) : number;
}

/** Asks whether this number may register; with `KeyFlag` "Y" for the key of a corporate user. */
export const registerOtpRequest = (mobile: string, details: Partial<RegisterOtpRequest>): RegisterOtpRequest => ({
  login_user_id: mobile,
  Insti_Sub_Mst_Id: 0,
  Client_Mst_Id: 0,
  dob: '',
  mobileno: mobile,
  otp: '',
  OTPExpDur: '',
  Mpin: '',
  mpin_slt: '',
  OTP_Det_ID: '',
  flag: 'C',
  KeyFlag: 'N',
  ...details,
});

/** Shows the key that the bank has given to a corporate office. */
export const keyCheckRequest = (key: string, details: Partial<CheckOtpRequest>): CheckOtpRequest => ({
  otp: key,
  flag: 'C',
  KeyFlag: 'Y',
  ...details,
});

interface VerifiedNumber {
  mobile: string;
  otp: string;
  /** Minutes for which the OTP was valid. */
  OTPExpDur?: number | string;
  /** The new PIN, as typed. */
  Mpin: string;
}

/** The PIN of somebody who is to become a client. */
export const signUpRequest = ({ mobile, otp, Mpin, OTPExpDur }: VerifiedNumber): SignUpRequest => ({
  login_user_id: mobile,
  mobileno: mobile,
  otp,
  Mpin,
  OTPExpDur,
  mpin_slt: '',
  flag: 'R',
  request_from: 'MB',
  login_pass: '',
  login_slt: '',
  Client_Mst_Id: '',
  Insti_Sub_Mst_Id: '',
});

interface KnownClient extends VerifiedNumber {
  OTP_Det_ID?: number | string;
  Insti_Sub_Mst_Id?: number | string;
  Client_Mst_Id?: number | string;
  KeyFlag?: 'Y' | '';
  Device_Token?: string | null;
  CORPORATE_FLAG?: string;
}

/** The phone and PIN of a client whom the bank knows. */
export const saveRegisterRequest = ({
  mobile,
  Insti_Sub_Mst_Id = 0,
  Client_Mst_Id = 0,
  KeyFlag = '',
  ...details
}: KnownClient): SaveRegisterRequest => ({
  login_user_id: mobile,
  Insti_Sub_Mst_Id,
  Client_Mst_Id,
  dob: '',
  mobileno: mobile,
  mpin_slt: '',
  flag: 'R',
  KeyFlag,
  ...details,
});

/** Frees the phone for another mobile number. */
export const deactivateRequest = (
  LOGIN_USER_ID: number | string | undefined,
  details: Partial<DeactivateClientRequest>,
): DeactivateClientRequest => ({
  login_user_id: LOGIN_USER_ID,
  Login_User_Id: LOGIN_USER_ID,
  Client_Mst_Id: 0,
  ...details,
});
