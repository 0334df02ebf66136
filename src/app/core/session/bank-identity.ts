import type {
  BankClientParams,
  BankIdentityParams,
  BankUserParams,
  ClientIdentityParams,
  LoginInfoRecord,
  SelectedBankRecord,
} from '#contract';
import type { UserLoginDataService } from './user-login-data.service';

/** The member bank's record, as the session keeps it. Every field comes from the login record. */
export function selectedBankOf(login: LoginInfoRecord): SelectedBankRecord {
  return {
    BANK_ADDRESS: login.BANK_ADDRESS,
    BANK_FULL_LOGO: login.BANKFULLLOGO,
    BANK_LOGO: login.BANKFULLLOGO,
    BANK_NAME: login.BANKNAME,
    BANK_REG_MST_ID: login.BANK_REG_MST_ID,
    BBPS_FLAG: login.BBPS_FLAG,
    BBPS_SET_MST_ID: login.BBPS_SET_MST_ID,
    BBPS_SHORT_CODE: login.BBPS_SHORT_CODE,
    BBPS_USER_ID: login.BBPS_USER_ID,
    CBS_CUSTOMER_ID: login.CBS_CUSTOMER_ID,
    CLIENT_MST_ID: login.CLIENT_MST_ID,
    INET_CORPORATE_FLAG: login.INET_CORPORATE_FLAG,
    INET_CORP_ID: login.INET_CORP_ID,
    INET_USER_ID: login.INET_USER_ID,
    MOBILE_BANK_TRAN_FLAG: login.MOBILE_BANK_TRAN_FLAG,
    SECRET_KEY: login.SECRET_KEY,
    SUB_AG_MST_ID: login.KAVUSUBAGEID,
    THEME: login.THEME,
    URL: login.WEBSITE_URL,
  };
}

/**
 * Which internet-banking user asks: the one of the login, or outside the core-banking mode the one that the member
 * bank's record names.
 */
export function bankUser({ loginInfo, selectedBankData }: UserLoginDataService, CBS = 'Y'): BankUserParams {
  const bank = selectedBankData ?? selectedBankOf(loginInfo);
  const user = CBS === 'Y' ? loginInfo : bank;
  return {
    Bank_Reg_Mst_Id: bank.BANK_REG_MST_ID,
    Client_Mst_ID: loginInfo.CLIENT_MST_ID,
    Secret_Key: bank.SECRET_KEY,
    url: bank.URL,
    Inet_Corp_Id: user.INET_CORP_ID,
    Inet_User_Id: user.INET_USER_ID,
    Inet_Corporate_Flag: user.INET_CORPORATE_FLAG,
  };
}

/** The same with the customer, as nearly every request to the core banking system carries it. */
export function bankIdentity(session: UserLoginDataService, CBS?: string): BankIdentityParams {
  const { loginInfo, selectedBankData } = session;
  return {
    ...bankUser(session, CBS),
    CORPORATE_FLAG: loginInfo.CORPORATE_FLAG,
    Customer_ID: (selectedBankData ?? loginInfo).CBS_CUSTOMER_ID,
  };
}

/** The same for the requests that spell the client's id otherwise. */
export function bankIdentityId(session: UserLoginDataService, CBS?: string) {
  const { Bank_Reg_Mst_Id, Client_Mst_ID: Client_Mst_Id, ...identity } = bankIdentity(session, CBS);
  return { Bank_Reg_Mst_Id, Client_Mst_Id, ...identity };
}

/** The client with the internet-banking user of the member bank's record, as deposits and feedback name who asks. */
export function bankClient(session: UserLoginDataService): BankClientParams {
  const { CLIENT_MST_ID, INSTI_SUB_MST_ID, LOGIN_USER_ID } = session.loginInfo;
  return {
    Client_Mst_Id: CLIENT_MST_ID,
    ...bankUser(session, 'N'),
    Insti_Sub_Mst_Id: INSTI_SUB_MST_ID ?? '',
    login_user_id: LOGIN_USER_ID ?? '',
  };
}

/** Identity fields for requests that the server handles without core banking. `ApiService` fills in the device id. */
export function clientIdentity({ loginInfo }: UserLoginDataService): ClientIdentityParams {
  return {
    device_id: '',
    login_user_id: loginInfo.LOGIN_USER_ID,
    Client_Mst_Id: loginInfo.CLIENT_MST_ID,
    request_from: 'MB',
    Insti_Sub_Mst_Id: loginInfo.INSTI_SUB_MST_ID,
    CORPORATE_FLAG: loginInfo.CORPORATE_FLAG,
  };
}

/** The same before login: the client whose phone this is. */
export function phoneIdentity({ beforeLoginInfo }: UserLoginDataService): ClientIdentityParams {
  return {
    device_id: '',
    login_user_id: beforeLoginInfo.LOGIN_USER_ID ?? '',
    Client_Mst_Id: beforeLoginInfo.CLIENT_MST_ID ?? 0,
    request_from: 'MB',
    Insti_Sub_Mst_Id: beforeLoginInfo.INSTI_SUB_MST_ID ?? '',
    CORPORATE_FLAG: beforeLoginInfo.CORPORATE_FLAG ?? 'I',
  };
}
