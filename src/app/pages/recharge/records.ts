// The requests of a recharge. Most of them quote their own JSON text, so the order of their fields is part of the contract.
import type {
  BbpsDebitRequest,
  CyberplatReply,
  LoginInfoRecord,
  PgEncryptRequest,
  PgMerchantRecord,
  PlanListRequest,
  RechargeRecordRequest,
  RechargeStepRequest,
  UpiPayGateRequest,
} from '#contract';
import type { PayingBank } from '../../controls/debit/tran-accounts';
import { writeDate } from '../../core/format/dates';
import { settings } from '../../core/settings';

/** What the customer has confirmed. A payment reads only this, never the form. */
export interface Recharge {
  login: LoginInfoRecord;
  serviceId: number;
  mobNo: string;
  operatorId: number | string;
  operatorName: string;
  planUrlValidation: string;
  planUrlPayment: string;
  amount: string;
  remarks?: string;
}

const withRequestString = <R extends { Request_String: string }>(record: R): R => ({
  ...record,
  Request_String: JSON.stringify(record),
});

/** "ThuDec192024150405" */
export const sessionNo = (now = new Date()): string =>
  now.toDateString().replaceAll(' ', '') + writeDate(now, 'HHmmss');

export const bothCodesZero = ({ ERROR, RESULT }: CyberplatReply): boolean =>
  [ERROR, RESULT].every((code) => code === 0 || code === '0');

export const planListRequest = (
  login: LoginInfoRecord,
  Pre_Serv_Id: number,
  circle: string,
  operator: string,
  mobile: string,
): PlanListRequest =>
  withRequestString({
    circle,
    operator,
    Request_From: 'MB',
    Pre_Serv_Id,
    Client_Mst_Id: login.CLIENT_MST_ID,
    Sub_Ag_Mst_Id: 0,
    Request_Type: 'P',
    Request_Url: 0,
    Pre_Session: 0,
    Consumer_Number: mobile,
    Account_Number: mobile,
    Authenticator: 0,
    Tran_Amount: 0,
    Amount_All: 0,
    Term_Id: 0,
    Remark: 0,
    Request_String: '',
    Method_Name: 'getPlanList',
    PRE_REQ_DET_ID: 1,
  });

export function validationRequest(recharge: Recharge, SessionNo: string): RechargeStepRequest {
  const { login, mobNo, amount, planUrlValidation: url, remarks = '' } = recharge;
  const { SDCode, APCode, OPCode } = settings.recharge.codes;
  return withRequestString({
    SessionNo,
    SDCode,
    APCode,
    OPCode,
    mobno: mobNo,
    amount,
    comment: remarks,
    url,
    account: '',
    authenticator3: '',
    Request_From: 'MB',
    Pre_Serv_Id: recharge.serviceId,
    Client_Mst_Id: login.CLIENT_MST_ID,
    Sub_Ag_Mst_Id: login.KAVUSUBAGEID,
    Request_Type: 'V',
    Request_Url: url,
    Pre_Session: 0,
    Consumer_Number: mobNo,
    Account_Number: 0,
    Authenticator: 0,
    Request_String: '',
    Method_Name: 'Validation',
    PRE_REQ_DET_ID: 1,
    Tran_Amount: amount,
    Amount_All: amount,
    Term_Id: login.TERMINAL_ID,
    Remark: remarks,
  });
}

export function paymentRequest(recharge: Recharge, SessionNo: string): RechargeStepRequest {
  const { planUrlPayment: url, remarks } = recharge;
  const { Request_From: _, ...same } = validationRequest(recharge, SessionNo);
  return {
    ...same,
    comment: remarks,
    url,
    Method_Name: 'Payment',
    Request_Type: 'P',
    Request_Url: url,
    Remark: remarks,
    Request_String: '',
  };
}

export function rechargeRecord(
  recharge: Recharge,
  Pre_Req_Det_Id: RechargeRecordRequest['Pre_Req_Det_Id'],
): RechargeRecordRequest {
  const { login, mobNo, amount } = recharge;
  const { SDCode, APCode, OPCode } = settings.recharge.codes;
  return withRequestString({
    Request_From: 'CP',
    Pre_Req_Det_Id,
    Pre_Serv_Id: recharge.serviceId,
    Pre_Ac_Link_Id: 0,
    Client_Mst_Id: login.CLIENT_MST_ID,
    Sub_Ag_Mst_Id: login.KAVUSUBAGEID,
    Sd_Code: 0,
    Ap_Code: 0,
    Op_Code: 0,
    SDCode,
    APCode,
    OPCode,
    Pre_Session: 0,
    Consumer_Number: mobNo,
    Account_Number: mobNo,
    Authenticator: 0,
    Tran_Amount: amount,
    Amount_All: amount,
    Term_Id: login.TERMINAL_ID,
    Remark: recharge.remarks,
    Pre_Operator_Mst_Id: recharge.operatorId,
    Ac_Link_Name: '',
    Request_String: '',
    Request_Type: 'T',
    Request_Url: recharge.planUrlValidation,
    Method_Name: 'PRETRN',
  });
}

export const debitRequest = (
  { login, amount }: Recharge,
  bank: PayingBank,
  Account_No: string,
  TPIN: string,
): BbpsDebitRequest => ({
  Client_Mst_Id: login.CLIENT_MST_ID,
  Bank_Reg_Mst_Id: bank.BANK_REG_MST_ID,
  Account_No,
  Customer_ID: bank.CBS_CUSTOMER_ID,
  Tran_Mode: 'BBPS',
  Bene_Account: 'BBPS',
  Tran_Amount: amount,
  Tran_Remark: '',
  login_user_id: login.LOGIN_USER_ID,
  Insti_Sub_Mst_Id: login.INSTI_SUB_MST_ID,
  CORPORATE_FLAG: 'C', // for individuals too
  Corporate_Flag: 'C',
  Secret_Key: bank.SECRET_KEY,
  url: bank.URL,
  RRN_Number: '',
  CBS_TranID: '',
  Inet_Corp_Id: bank.INET_CORP_ID,
  Inet_User_Id: bank.INET_USER_ID,
  Inet_Corporate_Flag: bank.INET_CORPORATE_FLAG,
  Request_Mode: '',
  Trancode: '',
  TPIN,
  Bene_ID: 0,
  tranpswd: TPIN,
});

export const upiPayGateRequest = ({ login, operatorName, mobNo, amount }: Recharge): UpiPayGateRequest =>
  withRequestString({
    Request_From: 'CP',
    Client_Mst_Id: login.CLIENT_MST_ID,
    CLIENT_MST_ID: login.CLIENT_MST_ID,
    Request_String: '',
    Biller_Type: 'CYBERPLAT',
    Biller_Name: operatorName,
    Consumer_Number: mobNo,
    Bill_Amount: Number(amount),
  });

export const pgEncryptRequest = (
  { login, mobNo, amount }: Recharge,
  merchant: PgMerchantRecord,
  pgRefNo: string,
  now = new Date(),
): PgEncryptRequest => ({
  ENCRYPTEDKEY: settings.recharge.gatewayKey,
  MERCHANT_ID: merchant.MARCHENT_MST_ID,
  USER_LOGIN_CODE: merchant.USER_CODE,
  USER_LOGIN_PASSWORD: merchant.USER_PWD,
  TRANSACTION_AMOUNT: amount,
  PG_KEYWORD: merchant.PG_KEYWORD,
  REQ_CLIENT_TRAN_REF_NO: pgRefNo,
  ORDER_DETAILS: `OrderCode~${mobNo}~Prepaid`,
  PAYER_DETAILS: [login.CLIENT_NAME, login.LOGIN_USER_ID, login.EMAILID ?? settings.recharge.placeholderMail].join('~'),
  TRANSACTION_DATE: writeDate(now, 'dd-MMM-yyyy'),
  TRANSACTION_TIME: writeDate(now, 'h:mm:ss'),
  ORIGINAL_URL: '',
  RETURN_URL: '',
});
