import type { ComplaintListRequest, FeedbackSenderParams } from '#contract';
import { bankUser } from '../../../core/bank-identity';
import type { UserLoginDataService } from '../../../core/user-login-data.service';

/** Whose complaints they are. */
export function complainantOf({ loginInfo, selectedBankData }: UserLoginDataService): ComplaintListRequest {
  return {
    Bank_Reg_Mst_Id: loginInfo.BANK_REG_MST_ID,
    Inet_Corp_Id: loginInfo.INET_CORP_ID,
    Inet_User_Id: loginInfo.INET_USER_ID,
    Inet_Corporate_Flag: loginInfo.INET_CORPORATE_FLAG,
    Customer_Id: (selectedBankData ?? loginInfo).CBS_CUSTOMER_ID,
    Secret_Key: loginInfo.SECRET_KEY,
  };
}

/** Whose feedback it is: the user that the member bank's record names. */
export function feedbackSenderOf(session: UserLoginDataService): FeedbackSenderParams {
  const { CLIENT_MST_ID, INSTI_SUB_MST_ID, LOGIN_USER_ID } = session.loginInfo;
  return {
    Client_Mst_Id: CLIENT_MST_ID,
    ...bankUser(session, 'N'),
    Insti_Sub_Mst_Id: INSTI_SUB_MST_ID ?? '',
    login_user_id: LOGIN_USER_ID ?? '',
  };
}
