import type { MmidGenerationRequest, QuickPayerParams, QuickTransferOtpRequest } from '#contract';
import { bankIdentity, bankIdentityId } from '../../core/session/bank-identity';
import type { UserLoginDataService } from '../../core/session/user-login-data.service';

export function quickPayer(session: UserLoginDataService, CBS: string | undefined): QuickPayerParams {
  const { LOGIN_USER_ID, INSTI_SUB_MST_ID } = session.loginInfo;
  return { ...bankIdentityId(session, CBS), login_user_id: LOGIN_USER_ID, Insti_Sub_Mst_Id: INSTI_SUB_MST_ID };
}

const NO_PAYEE_DETAILS = { Bene_Name: '', Bene_IFSC: '', Bene_Mobile: '', Branch_Name: '', Bank_Name: '' };

/** What the customer has filled in. */
export type QuickPayment = Partial<typeof NO_PAYEE_DETAILS> &
  Pick<
    QuickTransferOtpRequest,
    | 'Tran_Mode'
    | 'Account_No'
    | 'Tran_Amount'
    | 'Tran_Remark'
    | 'Bene_Account'
    | 'Bene_Nickname'
    | 'Bene_TransCode'
    | 'TPIN'
  >;

export const quickTransferRequest = (
  session: UserLoginDataService,
  CBS: string,
  payment: QuickPayment,
): QuickTransferOtpRequest => ({
  ...quickPayer(session, CBS),
  ...NO_PAYEE_DETAILS,
  ...payment,
  Location: payment.Branch_Name ?? '',
  TranPswd: payment.TPIN,
  Request_Mode: '',
  Trancode: '',
  RRN_Number: '',
  Accept_Reject: 'Y',
  Reject_Reason: '',
});

/** The bank expects the flag "I" here, also from a company. */
export const mmidGenerationRequest = (
  session: UserLoginDataService,
  CBS: string,
  wish: Pick<MmidGenerationRequest, 'Generation_Flag' | 'Account_No' | 'Mobile_No'>,
): MmidGenerationRequest => ({
  login_user_id: session.loginInfo.LOGIN_USER_ID,
  ...bankIdentity(session, CBS),
  ...wish,
  CORPORATE_FLAG: 'I',
  Corporate_Flag: 'I',
  Client_Mst_Id: session.loginInfo.CLIENT_MST_ID,
  loginInfo: session.loginInfo,
  RRN_Number: '',
  Insti_Sub_Mst_Id: '',
  Request_Mode: '',
  Trancode: '',
  Accept_Reject: 'Y',
  Reject_Reason: '',
  CBS_OTP: '',
});
