import type { ApiResponse, ComplaintListRequest } from '#contract';
import { isRefused } from '../../../core/server/replies';
import type { UserLoginDataService } from '../../../core/session/user-login-data.service';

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

/** The rows of a reply. Here another `msg` than "SUCCESS" only says that there are none. */
export const listedRows = <Row>(reply: ApiResponse & { cursor1: Row[] }): Row[] =>
  isRefused(reply) ? [] : reply.cursor1;
