import type { BbpsDebitRequest, BbpsId, BbpsTranRequestRecord, BbpsTranUpdateRecord } from '#contract';
import type { Failure } from '../../../controls/debit/settlement';
import { translated } from '../../../core/format/language';
import { withActualString } from '../../../core/server/actual-string';
import type { CallingPage } from '../../../core/server/api.service';
import { isSuccess, refusalAmong, requireSuccess } from '../../../core/server/replies';
import { SponsorRefusal } from './dore-methods';
import { BankCalls, REVERSED } from '../shared/bill-entry';
import { agentOf, Ask, BillScope, idOrNone, userOf } from '../shared/requests';

// Every record here carries its own JSON text: the order of the fields is part of it.

/** A bill as the records of both sponsor banks name it. */
export interface RecordedBill extends Pick<
  BbpsTranRequestRecord,
  'Biller_Id' | 'Biller_Name' | 'Bill_Number' | 'Input_Object' | 'Tran_Flag' | 'Tran_Status' | 'Bbps_Ac_Link_Id'
> {
  scope: BillScope;
}

/** A payment that a sponsor bank has taken. */
export interface RecordedPayment {
  debit: BbpsDebitRequest;
  Bbps_Req_Det_Id?: BbpsId;
  BILLER_REF_NUMBER: BbpsId;
  uniquenumber: BbpsId;
  /** The record of the fetched bill, and what it is to say now. Without one a new record is written. */
  Bbps_Tran_Req_Id?: BbpsId;
  update: Pick<BbpsTranUpdateRecord, 'Tran_Flag' | 'Tran_Status'> & { Request_From?: 'MB' };
}

type Occasion = Pick<
  BbpsTranRequestRecord,
  'Bbps_Req_Det_Id' | 'Bill_Amount' | 'Biller_Ref_Number' | 'Fetch_Bill_Response' | 'RRN_Number'
>;

const requestRecord = ({ scope, ...bill }: RecordedBill, occasion: Occasion) =>
  withActualString({
    Bbps_Req_Det_Id: occasion.Bbps_Req_Det_Id,
    Bbps_Tran_Id: '' as const,
    Cat_Mst_Id: scope.category.CAT_MST_ID,
    Biller_Id: bill.Biller_Id,
    Biller_Name: bill.Biller_Name,
    Bill_Amount: occasion.Bill_Amount,
    Biller_Ref_Number: occasion.Biller_Ref_Number ?? '',
    Biller_Mob_No: scope.login.LOGIN_USER_ID,
    Biller_Email_Id: scope.login.EMAILID,
    Bill_Number: bill.Bill_Number,
    Bill_Due_Date: '',
    Remarks: '',
    Input_Object: bill.Input_Object,
    Bbps_Set_Mst_Id: scope.login.BBPS_SET_MST_ID,
    Tran_Flag: bill.Tran_Flag,
    Tran_Status: bill.Tran_Status,
    ...agentOf(scope),
    Fetch_Bill_Response: occasion.Fetch_Bill_Response ?? '',
    Bbps_Ac_Link_Id: bill.Bbps_Ac_Link_Id,
    RRN_Number: occasion.RRN_Number ?? '',
    Actual_String: '',
    Client_Mst_ID: scope.login.CLIENT_MST_ID,
  });

/** Records a fetched bill, and gives the record's id if it gets one. */
export function recordFetch(ask: Ask, bill: RecordedBill, reply: { Bbps_Req_Det_Id?: BbpsId }, Bill_Amount: string) {
  const record = requestRecord(bill, {
    Bbps_Req_Det_Id: reply.Bbps_Req_Det_Id,
    Bill_Amount,
    Fetch_Bill_Response: JSON.stringify(reply),
  });
  return idOrNone(ask('/api/axisbbps/GetBBPSTRANREQ', record), (saved) => saved.Po_Bbps_Tran_Req_Id);
}

/** The three records of a payment, one after the other. The first that fails is thrown and ends them. */
export async function recordPayment(ask: Ask, bill: RecordedBill, payment: RecordedPayment): Promise<void> {
  const requestId = await BBPS_TRANS_REQUEST(ask, bill, payment);
  const transactionId = await saveBBPSTransaction(ask, bill, payment, requestId);
  await BBPS_Trans_Process(ask, bill, payment, [requestId, transactionId]);
}

const closingOf = ({ login, bank }: BillScope) => ({
  Actual_String: '',
  Client_Mst_ID: login.CLIENT_MST_ID,
  Bbps_Set_Mst_Id: login.BBPS_SET_MST_ID,
  Sub_Ag_Mst_Id: bank.SUB_AG_MST_ID,
});

async function BBPS_TRANS_REQUEST(ask: Ask, bill: RecordedBill, payment: RecordedPayment): Promise<BbpsId | undefined> {
  const { debit, Bbps_Req_Det_Id, Bbps_Tran_Req_Id } = payment;
  if (!Bbps_Tran_Req_Id) {
    const occasion = {
      Bbps_Req_Det_Id,
      Bill_Amount: debit.Tran_Amount,
      Biller_Ref_Number: payment.BILLER_REF_NUMBER,
      RRN_Number: debit.RRN_Number,
    };
    return requireSuccess(await ask('/api/axisbbps/GetBBPSTRANREQ', requestRecord(bill, occasion))).Po_Bbps_Tran_Req_Id;
  }
  const { Request_From, Tran_Flag, Tran_Status } = payment.update;
  const update = {
    Request_From,
    Bbps_Tran_Req_Id,
    Tran_Flag,
    Tran_Status,
    Cat_Mst_Id: bill.scope.category.CAT_MST_ID,
    ...closingOf(bill.scope),
  };
  requireSuccess(await ask('/api/axisbbps/GetBBPSTRANUPD', withActualString(update)));
  return Bbps_Tran_Req_Id;
}

const billerOf = (
  bill: RecordedBill,
  { debit, BILLER_REF_NUMBER, uniquenumber }: RecordedPayment,
  ...moreRemarks: unknown[]
) => ({
  Biller_Id: bill.Biller_Id,
  Bill_Amount: debit.Tran_Amount,
  Biller_Ref_Number: BILLER_REF_NUMBER,
  Biller_Mob_No: debit.login_user_id,
  Biller_Email_Id: '',
  Biller_Name: bill.Biller_Name,
  Remarks: [BILLER_REF_NUMBER, uniquenumber, debit.RRN_Number, debit.CBS_TranID, ...moreRemarks].join('#'),
});

async function saveBBPSTransaction(
  ask: Ask,
  bill: RecordedBill,
  payment: RecordedPayment,
  requestId: BbpsId | undefined,
) {
  const { scope } = bill;
  const { debit } = payment;
  const record = withActualString({
    Client_Mst_Id: debit.Client_Mst_Id,
    Bank_Reg_Mst_Id: debit.Bank_Reg_Mst_Id,
    Bbps_Req_Det_Id: payment.Bbps_Req_Det_Id ?? 0,
    Cat_Mst_Id: scope.category.CAT_MST_ID,
    ...billerOf(bill, payment),
    Cbs_Bbps_User_Code: '',
    Cbs_Bbps_User_Name: '',
    Request_From: 'MB',
    ...userOf(scope),
    Sub_Ag_Mst_Id: scope.bank.SUB_AG_MST_ID,
    Bbps_Set_Mst_Id: scope.login.BBPS_SET_MST_ID,
    Bbps_Tran_Req_Id: requestId,
    Unique_Refno: payment.uniquenumber,
    Rrn_Number: debit.RRN_Number,
    CbsTranID: debit.CBS_TranID,
    Actual_String: '',
    Client_Mst_ID: scope.login.CLIENT_MST_ID,
  });
  return requireSuccess(await ask('/api/quandimore/BbpsTransaction', record)).Po_Bbps_Tran_Id;
}

async function BBPS_Trans_Process(
  ask: Ask,
  bill: RecordedBill,
  payment: RecordedPayment,
  [requestId, transactionId]: (BbpsId | undefined)[],
) {
  const { scope } = bill;
  const { debit } = payment;
  const record = withActualString({
    Cat_Mst_Id: scope.category.CAT_MST_ID,
    Client_Mst_Id: debit.Client_Mst_Id,
    Bank_Reg_Mst_Id: debit.Bank_Reg_Mst_Id,
    Account_No: debit.Account_No,
    Customer_ID: debit.Customer_ID,
    Tran_Mode: 'BBPS',
    Bene_Account: '',
    Tran_Amount: debit.Tran_Amount,
    Request_From: 'MB',
    Final_Remark: payment.BILLER_REF_NUMBER,
    CBS_TranID: transactionId,
    Response_Code: '00',
    Response_Message: 'Completed Successfully',
    RRN_Number: debit.RRN_Number,
    Inet_Corp_Id: scope.login.INET_CORP_ID,
    Inet_User_Id: scope.login.INET_USER_ID,
    Inet_Corporate_Flag: scope.login.INET_CORPORATE_FLAG,
    ...billerOf(bill, payment, requestId),
    ...userOf(scope),
    ...closingOf(scope),
  });
  requireSuccess(await ask('/api/quandimore/BBPS_TRAN_PROCESS', record));
}

/** The part of a plan that returns the money. */
export const reversalOf = (calls: BankCalls, scope: BillScope, debit: BbpsDebitRequest) => ({
  reverse: (caller: CallingPage, { error }: Failure) => Send_Reversal_Request(calls.as(caller), scope, debit, error),
  reversedText: translated(REVERSED),
});

/** Throws unless the bank has accepted it: here it says so in `msg`, whatever row comes with it. */
async function Send_Reversal_Request(
  ask: Ask,
  scope: BillScope,
  debit: BbpsDebitRequest,
  cause: unknown,
): Promise<void> {
  const record = withActualString({
    Client_Mst_Id: debit.Client_Mst_Id,
    Bank_Reg_Mst_Id: debit.Bank_Reg_Mst_Id,
    Account_No: debit.Account_No,
    Tran_Mode: 'BBPS',
    Tran_Amount: debit.Tran_Amount,
    Bene_Account: '',
    Request_From: 'MB',
    Declined_Remark: '',
    CBS_TranID: debit.CBS_TranID,
    Response_Code: '01',
    RRN_Number: debit.RRN_Number,
    ...userOf(scope),
    Sub_Ag_Mst_Id: scope.bank.SUB_AG_MST_ID,
    Bbps_Set_Mst_Id: scope.login.BBPS_SET_MST_ID,
    Bbps_Req_Det_Id: (cause instanceof SponsorRefusal && cause.Bbps_Req_Det_Id) || 0,
    Actual_String: '',
    Client_Mst_ID: scope.login.CLIENT_MST_ID,
  });
  const reply = await ask('/api/quandimore/TranRevRequest', record);
  if (!isSuccess(reply)) throw refusalAmong(reply.msg);
}
