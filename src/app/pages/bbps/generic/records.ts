import type { BbpsDebitRequest, BbpsId, BbpsPaymentReply, BbpsTransactionRecord, LoginInfoRecord } from '#contract';
import { shownDate } from '../../../core/format/dates';
import { isApproved, refusalAmong, requireRecords, requireSuccess } from '../../../core/server/replies';
import { rupeesOfPaise } from '../shared/paise';
import { Ask, userOf } from '../shared/requests';
import type { BbpsTransactionParams } from './payment';

/** What the bank's own server is told about a payment and its debit. Whatever it refuses is thrown. */
export class PaymentRecords {
  constructor(
    private readonly ask: Ask,
    private readonly login: LoginInfoRecord,
    private readonly payment: BbpsTransactionParams,
  ) {}

  /** Confirms the debit and records the bill. The first record that fails ends them. */
  async paid(reply: BbpsPaymentReply): Promise<void> {
    const debit = this.payment.CBSBillPaymentData;
    if (!debit) return this.saveBBPSTransactionOther(reply);
    await this.Save_BBPSResponse(debit, reply);
    const fetchRecord = this.payment.PayBillPayOnly ? undefined : this.payment.Bbps_Tran_Req_Id;
    if (fetchRecord) await this.BBPS_GetBBPSTRANUPD(debit, reply, fetchRecord);
    await this.saveBBPSTransaction(reply, {
      ...this.userOf(debit),
      Bank_Reg_Mst_Id: debit.Bank_Reg_Mst_Id,
      Bill_Amount: debit.Tran_Amount,
      Bbps_Tran_Req_Id: fetchRecord || (await this.BBPS_TRANS_REQUEST(debit, reply)),
      Rrn_Number: debit.RRN_Number,
      CbsTranID: debit.CBS_TranID,
    });
  }

  async Send_Reversal_Request(debit: BbpsDebitRequest, Response_Message: string): Promise<void> {
    const record = { ...this.debitOf(debit), Declined_Remark: '', Response_Code: '01', Response_Message };
    const { cursor1 } = requireSuccess(await this.ask('/api/quandimore/TranRevRequest', record));
    if (!isApproved(cursor1?.[0])) throw refusalAmong(cursor1?.[0]?.RESPONSE_MESSAGE);
  }

  private async Save_BBPSResponse(debit: BbpsDebitRequest, reply: BbpsPaymentReply): Promise<void> {
    const record = {
      ...this.debitOf(debit),
      Customer_ID: debit.Customer_ID,
      Final_Remark: reply.transactionRefId,
      Response_Code: '00',
      Response_Message: 'Completed Successfully',
    };
    const [row] = requireRecords(await this.ask('/api/quandimore/TranReqResponse', record));
    if (!isApproved(row)) throw refusalAmong(row?.RESPONSE_MESSAGE);
  }

  private async BBPS_TRANS_REQUEST(debit: BbpsDebitRequest, reply: BbpsPaymentReply): Promise<BbpsId | undefined> {
    const saved = await this.ask('/api/axisbbps/GetBBPSTRANREQ', {
      ...this.billOf(reply),
      Bbps_Tran_Req_Id: '',
      Bbps_Tran_Id: '',
      Bill_Amount: debit.Tran_Amount,
      Biller_Email_Id: this.login.EMAILID,
      Bill_Number: reply.billNumber,
      Bill_Due_Date: shownDate(reply.dueDate),
      Input_Object: JSON.stringify(this.payment.input_obj ?? []),
      Tran_Flag: 'S',
      Tran_Status: reply.status,
      Method_Name: 'BBPSTRANREQ',
      Bank_Reg_Mst_Id: debit.Bank_Reg_Mst_Id,
      Bbps_Ac_Link_Id: this.payment.BBPS_LINK_ID,
      Actual_String: this.trace(debit),
    });
    return requireSuccess(saved).Po_Bbps_Tran_Req_Id;
  }

  private async BBPS_GetBBPSTRANUPD(
    debit: BbpsDebitRequest,
    reply: BbpsPaymentReply,
    Bbps_Tran_Req_Id: BbpsId,
  ): Promise<void> {
    const Actual_String = `${Date.now()}~${this.trace(debit)}`;
    requireSuccess(
      await this.ask('/api/axisbbps/GetBBPSTRANUPD', {
        Bbps_Tran_Req_Id,
        Tran_Flag: 'S',
        Tran_Status: reply.status,
        Actual_String,
      }),
    );
  }

  /** For a bill that was paid without a debit. */
  private saveBBPSTransactionOther(reply: BbpsPaymentReply): Promise<void> {
    const { PayBillPayOnly, PayBill, Bbps_Tran_Req_Id } = this.payment;
    return this.saveBBPSTransaction(reply, {
      ...userOf({ login: this.login, bank: { SECRET_KEY: '' } }),
      Bank_Reg_Mst_Id: (PayBillPayOnly ?? PayBill)?.Bank_Reg_Mst_Id,
      Bill_Amount: rupeesOfPaise(reply.Tran_Amount),
      Bbps_Tran_Req_Id,
      Rrn_Number: '',
      CbsTranID: '',
    });
  }

  private async saveBBPSTransaction(reply: BbpsPaymentReply, paidBy: PaidBy): Promise<void> {
    const blank = { Biller_Email_Id: '', Cbs_Bbps_User_Code: '', Cbs_Bbps_User_Name: '' };
    requireSuccess(
      await this.ask('/api/quandimore/BbpsTransaction', {
        ...this.billOf(reply),
        ...blank,
        ...paidBy,
        Unique_Refno: Date.now(),
      }),
    );
  }

  private billOf(reply: BbpsPaymentReply) {
    return {
      Client_Mst_Id: this.login.CLIENT_MST_ID,
      Sub_Ag_Mst_Id: this.payment.subagentmstid,
      Bbps_Set_Mst_Id: this.login.BBPS_SET_MST_ID,
      Cat_Mst_Id: this.payment.Category_ID,
      Bbps_Req_Det_Id: reply.Bbps_Req_Det_Id,
      Biller_Id: reply.billerId,
      Biller_Name: reply.billerName,
      Biller_Ref_Number: reply.transactionRefId,
      Biller_Mob_No: reply.customerMobile,
      Remarks: reply.approvalRefNum,
    };
  }

  private debitOf(debit: BbpsDebitRequest) {
    const { Client_Mst_Id, Bank_Reg_Mst_Id, Account_No, Tran_Amount, CBS_TranID, RRN_Number } = debit;
    const fixed = { Cat_Mst_Id: this.payment.Category_ID, Tran_Mode: 'BBPS', Bene_Account: '' };
    return {
      Client_Mst_Id,
      Bank_Reg_Mst_Id,
      Account_No,
      Tran_Amount,
      CBS_TranID,
      RRN_Number,
      ...fixed,
      ...this.userOf(debit),
    };
  }

  private userOf({ Secret_Key, url }: BbpsDebitRequest) {
    return userOf({ login: this.login, bank: { SECRET_KEY: Secret_Key, URL: url } });
  }

  private trace(debit: BbpsDebitRequest): string {
    return ['MB', this.payment.subagentmstid, this.login.CLIENT_MST_ID, debit.Bank_Reg_Mst_Id, 'GetBBPSTRANREQ'].join(
      '~',
    );
  }
}

type PaidBy = ReturnType<typeof userOf> &
  Pick<BbpsTransactionRecord, 'Bank_Reg_Mst_Id' | 'Bill_Amount' | 'Bbps_Tran_Req_Id' | 'Rrn_Number' | 'CbsTranID'>;
