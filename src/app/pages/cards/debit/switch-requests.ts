import type {
  CardActionFields,
  CardDetailsRequest,
  CardManageRequest,
  CardReference,
  GreenPinApiRequest,
  GreenPinCardDetails,
  SwitchIdentity,
} from '#contract';
import { bankUser, selectedBankOf } from '../../../core/session/bank-identity';
import { writeDate } from '../../../core/format/dates';
import { withActualString } from '../../../core/server/actual-string';
import type { UserLoginDataService as Session } from '../../../core/session/user-login-data.service';

// The order of the fields is part of these requests: the bank gets their JSON text in `Actual_String`.

/** The bank's server knows the card requests in two forms; each action has its own. */
export type Form = 'full' | 'short';

const bankOf = (session: Session) => session.selectedBankData ?? selectedBankOf(session.loginInfo);

function switchIdentity(session: Session): SwitchIdentity {
  const bank = bankOf(session);
  return {
    Bank_Reg_Mst_Id: bank.BANK_REG_MST_ID,
    Client_Mst_ID: session.loginInfo.CLIENT_MST_ID,
    Customer_ID: bank.CBS_CUSTOMER_ID,
    Actual_String: '',
    CORPORATE_FLAG: bank.INET_CORPORATE_FLAG,
    Secret_Key: bank.SECRET_KEY,
    url: bank.URL,
    Inet_Corp_Id: bank.INET_CORP_ID,
    Inet_User_Id: bank.INET_USER_ID,
    Inet_Corporate_Flag: bank.INET_CORPORATE_FLAG,
  };
}

/** The accounts for which a card can be applied for. */
export const eligibleAccountsOf = (session: Session) =>
  withActualString({ request_from: '', ...switchIdentity(session), AcKeyword: 'ATM' as const });

export function detailsOf(
  session: Session,
  Keyword: CardDetailsRequest['Keyword'],
  form: Form,
  card: CardReference,
): CardDetailsRequest {
  const { New_Ac_Number, Card_Det_Id, Sub_Ac_Number } = card;
  return withActualString({
    ...(form === 'full' ? { request_from: '', Keyword, ATM_Keyword: '' } : { Keyword }),
    ...switchIdentity(session),
    REQKEYWORD: 'GCARDDET',
    New_Ac_Number,
    ...(Keyword === 'ACTIVATECARD' ? { Sub_Ac_Number, Card_Det_Id } : { Card_Det_Id, Sub_Ac_Number }),
  });
}

export type Method = GreenPinApiRequest['REQKEYWORD'];

export function queryOf(
  session: Session,
  method: Method,
  card: CardReference,
  details: GreenPinCardDetails,
): GreenPinApiRequest {
  const { CARDTOKEN, CUSTOMERID: customerid, CL_CUSTOMER_ID: cl_customerid, EXPIRYDATE: expirydate } = details;
  const parameters = {
    getcardstatus: { customerid, cl_customerid, dateofbirth: writeDate(details.DATEOFBIRTH, 'yyyyMMdd'), expirydate },
    getintlusage: { customerid, cl_customerid, expirydate },
    getctlsusage: { customerid, expirydate, cl_customerid },
    getlimit: { customerid, expirydate, cl_customerid },
    getauthtoken: { typeofauth: 'P' as const },
  };
  return withActualString({
    apiData: { requestid: Date.now(), cardtoken: CARDTOKEN, ...parameters[method] },
    ...switchIdentity(session),
    REQKEYWORD: method,
    ...card,
  });
}

export function changeOf(
  session: Session,
  Keyword: CardManageRequest['Keyword'],
  form: Form,
  card: CardReference,
  fields: CardActionFields,
): CardManageRequest {
  return {
    Keyword,
    REQKEYWORD: 'GCARDMANAGE',
    ...bankUser(session, 'N'), // the user that the bank's record names
    ...(form === 'full' && { Customer_Id: bankOf(session).CBS_CUSTOMER_ID }),
    ...card,
    ...fields,
  };
}

/** How a change names the card and its holder at the switch. */
export function cardAtSwitch(form: Form, details: GreenPinCardDetails): CardActionFields {
  const card = { Field_1: details.CARDTOKEN, Switch_Customer_Id: details.CUSTOMERID };
  return form === 'full'
    ? { ...card, cl_customerid: details.CL_CUSTOMER_ID }
    : { ATM_Card_Api_Tran_Det_id: '', ...card, Customer_Id: details.CL_CUSTOMER_ID };
}
