import type { ChequeOtpParams, StandingOrderRequest, StandingOrderTerms } from '#contract';
import type { DebitOptions } from '../../controls/debit/debits';
import { bankIdentity } from '../../core/session/bank-identity';
import type { UserLoginDataService } from '../../core/session/user-login-data.service';

/** The server client fills these in. */
export const phonePlaceholders = { Session_Id: '', Source: '', Device_Id: '' };

export const CHEQUE_OPTIONS = {
  noPayment: true,
  marks: { Request_Mode: '26', Trancode: '200' },
} satisfies DebitOptions;
export const STANDING_ORDER_OPTIONS = { noPayment: true, marks: {}, anyMsg: true } satisfies DebitOptions;

export function otpParams(session: UserLoginDataService, TPIN: string): ChequeOtpParams {
  const { loginInfo } = session;
  return {
    login_user_id: loginInfo.LOGIN_USER_ID ?? '',
    ...bankIdentity(session),
    Client_Mst_Id: loginInfo.CLIENT_MST_ID,
    Insti_Sub_Mst_Id: '',
    Corporate_Flag: loginInfo.CORPORATE_FLAG,
    loginInfo,
    Request_From: 'MB',
    ...phonePlaceholders,
    RRN_Number: '',
    Accept_Reject: 'Y',
    Reject_Reason: '',
    CBS_OTP: '',
    TPIN,
  };
}

export const standingOrderRequest = (
  session: UserLoginDataService,
  terms: StandingOrderTerms,
  TPIN: string,
): StandingOrderRequest => ({ ...otpParams(session, TPIN), ...terms });
