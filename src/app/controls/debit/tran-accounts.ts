import type { BbpsId, LoginInfoRecord, TranAccountRequest } from '#contract';

/** The bank at which a bill or a recharge is debited: the member bank's record, or a linked bank's. */
export interface PayingBank {
  BANK_REG_MST_ID: BbpsId;
  SUB_AG_MST_ID?: BbpsId;
  SECRET_KEY: string;
  URL: string;
  CBS_CUSTOMER_ID: string;
  INET_CORP_ID: string | null;
  INET_USER_ID: string | null;
  INET_CORPORATE_FLAG: string | null;
}

/** Asks `Get_TranAccount` for the accounts that can pay at this bank. */
export const tranAccountsOf = (login: LoginInfoRecord, bank: PayingBank): TranAccountRequest => ({
  Client_Mst_ID: login.CLIENT_MST_ID,
  Bank_Reg_Mst_Id: bank.BANK_REG_MST_ID,
  Secret_Key: bank.SECRET_KEY,
  Customer_ID: bank.CBS_CUSTOMER_ID,
  url: bank.URL,
  Inet_Corp_Id: bank.INET_CORP_ID,
  Inet_User_Id: bank.INET_USER_ID,
  Inet_Corporate_Flag: bank.INET_CORPORATE_FLAG,
});
