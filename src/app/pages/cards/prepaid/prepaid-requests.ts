import type { PdRequest, PrepaidIdentity } from '#contract';
import { selectedBankOf } from '../../../core/session/bank-identity';
import { withActualString } from '../../../core/server/actual-string';
import type { UserLoginDataService } from '../../../core/session/user-login-data.service';

// The order of the fields is part of these requests: the bank gets their JSON text in `Actual_String`.

/** The top-up and the card's other services tell the bank slightly different things about who asks. */
export type Asker = 'topup' | 'services';

export function prepaidIdentity({ loginInfo, selectedBankData }: UserLoginDataService, asker: Asker): PrepaidIdentity {
  const bank = selectedBankData ?? selectedBankOf(loginInfo);
  return {
    Bank_Reg_Mst_Id: bank.BANK_REG_MST_ID,
    Client_Mst_Id: loginInfo.CLIENT_MST_ID,
    Customer_ID: bank.CBS_CUSTOMER_ID,
    CORPORATE_FLAG: asker === 'topup' ? loginInfo.CORPORATE_FLAG : bank.INET_CORPORATE_FLAG,
    Secret_Key: bank.SECRET_KEY,
    url: bank.URL,
    Inet_Corp_Id: bank.INET_CORP_ID,
    Inet_User_Id: bank.INET_USER_ID,
    Inet_Corporate_Flag: bank.INET_CORPORATE_FLAG,
  };
}

/** The identity with the place for `Actual_String` after the client's id. */
export function aroundActualString({ Bank_Reg_Mst_Id, Client_Mst_Id, ...rest }: PrepaidIdentity) {
  return { Bank_Reg_Mst_Id, Client_Mst_Id, Actual_String: '', ...rest };
}

/** The accounts that have a prepaid card. */
export function prepaidAccountsOf(identity: PrepaidIdentity): PdRequest {
  const { Bank_Reg_Mst_Id, Client_Mst_Id, Customer_ID, ...rest } = identity;
  const head = { request_from: '', Bank_Reg_Mst_Id, Client_Mst_Id, Customer_ID };
  return withActualString({ ...head, Actual_String: '', ...rest, KEYWORD: 'GETPDAC' });
}

export function vendorSettingsOf(identity: PrepaidIdentity, asker: Asker): PdRequest {
  const Customer_ID = asker === 'topup' ? identity.Customer_ID : identity.Client_Mst_Id;
  return withActualString({ ...aroundActualString({ ...identity, Customer_ID }), KEYWORD: 'GETPDSET' });
}
