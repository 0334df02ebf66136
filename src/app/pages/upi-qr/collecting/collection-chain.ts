import type {
  LoginInfoRecord,
  UpiCollectIdsRow,
  UpiCollectRequest,
  UpiCollectResponseRecord,
  UpiCollectServiceRequest,
  UpiRequestFlag,
  UpiResultDescription,
  UpiServiceReply,
} from '#contract';
import type { CollectionEntry } from '../../../controls/collection/collection-form';
import type { ApiService, CallingPage } from '../../../core/server/api.service';
import { BankError, messageOf, nothingDone } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { refusal, requireNoRefusal, requireSuccess } from '../../../core/server/replies';

/** What is collected: the form's values with the total that the payer is asked for. */
export interface Collected extends Omit<CollectionEntry, 'AMOUNT'> {
  TOT_TRAN_AMT: string;
}

interface Order extends Collected {
  flag: UpiRequestFlag;
  payer?: string;
  /** The collection whose status is asked for. */
  earlier?: string | number;
}

/** The sponsor's answer in the fields in which it is stored. What it lacks goes out empty. */
type Stored = Partial<UpiCollectResponseRecord> & { request_string: string };

const unreadable = () => refusal({ msg: 'PE' });

/**
 * Every collection and every status check takes three steps: the server registers it, carries it to the sponsor bank,
 * and stores the sponsor's answer. A step that fails ends the chain with its error.
 */
export class CollectionChain {
  constructor(
    private readonly apiService: ApiService,
    private readonly page: CallingPage,
  ) {}

  private get login(): LoginInfoRecord {
    return this.apiService.loginuserdata.loginInfo;
  }

  /** Gives the reference for a QR code. When the sponsor gives none, its reason is thrown. */
  async qrCode(collected: Collected): Promise<string | number> {
    const order: Order = { ...collected, flag: 'Q' };
    const ids = await this.getRequestID(order);
    const request = this.serviceRequestOf(order, ids);
    const answer = requireSuccess(await this.apiService.ask('/api/quandimore/qrcodetoService', request, this.page));
    await this.SaveResponse(order, ids, answer, {
      sub_merchant_id: ids.SUB_MERCHANT_ID,
      reference_id: answer.refId ?? '',
      request_string: requestStringOf(order, ids),
    });
    if (!answer.refId) throw refusal({ msg: answer.message });
    return answer.refId;
  }

  /** Asks a payer for the amount. Whatever the sponsor answers is stored; the description tells how it went. */
  async collect(collected: Collected, payer: string): Promise<UpiResultDescription> {
    const order: Order = { ...collected, flag: 'C', payer };
    const ids = await this.getRequestID(order).catch(nothingDone);
    const request = this.serviceRequestOf(order, ids);
    const answer = await this.apiService.ask('/api/quandimore/tranreqtoService', request, this.page, {
      judgesItself: true,
    });
    const own = { orig_bank_rrn: answer.BankRRN ?? '', request_string: requestStringOf(order, ids) };
    try {
      return required(await this.SaveResponse(order, ids, answer, own));
    } catch (error) {
      // Even a clear refusal to store leaves open whether the payer has been asked.
      throw new BankError(messageOf(error), false);
    }
  }

  /** How an earlier collection stands now. */
  async status(earlier: string | number, amount: string): Promise<UpiResultDescription> {
    const order: Order = { flag: 'S', earlier, TOT_TRAN_AMT: amount, BILLNUMBER: '', customer_name: '', gst_number: '', remark: '' }; // prettier-ignore
    const ids = await this.getRequestID(order);
    const { CLIENT_MST_ID: client_mst_id, CORPORATE_FLAG } = this.login;
    const { MERCHANT_ID, SUB_MERCHANT_ID, TERMINAL_ID } = ids;
    const request = {
      client_mst_id,
      MERCHANT_ID,
      SUB_MERCHANT_ID,
      TERMINAL_ID,
      MERCHANT_TRAN_ID: earlier,
      NEWUPI_REQ_ID: ids.UPI_REQ_ID,
      CORPORATE_FLAG,
    };
    const reply = await this.apiService.ask('/api/quandimore/TransactionStatus', request, this.page);
    const answer = parsedAnswer(requireSuccess(reply).d);
    const description = await this.SaveResponse(order, ids, answer, {
      merchant_id: MERCHANT_ID,
      sub_merchant_id: SUB_MERCHANT_ID,
      merchant_tran_id: earlier,
      orig_bank_rrn: answer.OriginalBankRRN ?? '',
      status: answer.status ?? '',
      terminal_id: TERMINAL_ID,
      request_string: [client_mst_id, MERCHANT_ID, SUB_MERCHANT_ID, TERMINAL_ID, earlier].join('|'),
    });
    return required(description);
  }

  private async getRequestID(order: Order): Promise<UpiCollectIdsRow> {
    const { customer_name, gst_number } = order;
    const request: UpiCollectRequest = {
      client_mst_id: this.login.CLIENT_MST_ID,
      merchant_id: '',
      merchant_name: '',
      sub_merchant_id: '',
      sub_merchant_name: '',
      terminal_id: '',
      merchant_tran_id: order.earlier ?? '',
      original_bank_rrn: '',
      orig_mer_tran_id: '',
      payer_va: order.payer ?? '',
      amount: order.TOT_TRAN_AMT,
      remarks: order.remark,
      bill_number: order.BILLNUMBER,
      online_refund: '',
      collect_by_date: '',
      request_flag: order.flag,
      request_from: 'MB',
      ...(order.flag !== 'S' && { device_id: 'SID', customer_name, gst_number, ...this.collector() }),
      CORPORATE_FLAG: this.login.CORPORATE_FLAG,
    };
    const { data } = requireSuccess(await this.apiService.ask('/api/quandimore/tranreq', request, this.page));
    const row = requireNoRefusal(listOf(data).at(0));
    if (!row) throw unreadable();
    return {
      MERCHANT_ID: row.MERCHANT_ID ?? '',
      MERCHANT_NAME: row.MERCHANT_NAME ?? '',
      SUB_MERCHANT_ID: row.SUB_MERCHANT_ID ?? '',
      SUB_MERCHANT_NAME: row.SUB_MERCHANT_NAME ?? '',
      TERMINAL_ID: row.TERMINAL_ID ?? '',
      MERCHANT_TRAN_ID: row.MERCHANT_TRAN_ID ?? '',
      UPI_REQ_ID: row.UPI_REQ_ID ?? '',
    };
  }

  private serviceRequestOf(order: Order, ids: UpiCollectIdsRow): UpiCollectServiceRequest {
    return {
      BILL_NUMBER: order.BILLNUMBER,
      ...(order.flag === 'C' && { PAYER_VA: order.payer }),
      AMOUNT: order.TOT_TRAN_AMT,
      REMARKS: order.remark,
      ...ids,
      bill_number: order.BILLNUMBER,
      customer_name: order.customer_name,
      gst_number: order.gst_number,
      ...this.collector(),
      CORPORATE_FLAG: this.login.CORPORATE_FLAG,
    };
  }

  /** `own` holds the fields that differ with the kind of request. */
  private async SaveResponse(order: Order, ids: UpiCollectIdsRow, answer: UpiServiceReply, own: Stored) {
    const record: UpiCollectResponseRecord = {
      upi_req_id: ids.UPI_REQ_ID,
      client_mst_id: this.login.CLIENT_MST_ID,
      merchant_id: answer.merchantId ?? '',
      sub_merchant_id: answer.subMerchantId ?? '',
      merchant_tran_id: answer.merchantTranId ?? '',
      orig_bank_rrn: '',
      success: answer.success ?? '',
      message: answer.message ?? '',
      response: answer.response ?? '',
      status: '',
      terminal_id: answer.terminalId ?? '',
      request_flag: order.flag,
      request_from: 'MB',
      bill_number: order.BILLNUMBER,
      customer_name: order.customer_name,
      gst_number: order.gst_number,
      PAYER_NAME: '',
      PAYER_MOBILE: '',
      PAYER_VA: '',
      PAYER_AMOUNT: '',
      TXNINITDATE: '',
      TXNCOMPLETIONDATE: '',
      reference_id: '',
      ...(order.flag !== 'S' && { device_id: 'SID', ...this.collector() }),
      CORPORATE_FLAG: this.login.CORPORATE_FLAG,
      ...own,
    };
    return (await this.apiService.ask('/api/quandimore/tranresponse', record, this.page)).po_res_desc;
  }

  private collector() {
    const { LOGIN_USER_ID, CLIENT_MST_ID, INSTI_SUB_MST_ID } = this.login;
    return { login_user_id: LOGIN_USER_ID, Client_Mst_Id: CLIENT_MST_ID, Insti_Sub_Mst_Id: INSTI_SUB_MST_ID };
  }
}

function requestStringOf({ flag, BILLNUMBER, payer, TOT_TRAN_AMT, remark }: Order, ids: UpiCollectIdsRow): string {
  return [
    BILLNUMBER,
    ...(flag === 'C' ? [payer] : []),
    TOT_TRAN_AMT,
    remark,
    ids.MERCHANT_ID,
    ids.MERCHANT_NAME,
    ids.SUB_MERCHANT_ID,
    ids.SUB_MERCHANT_NAME,
    ids.TERMINAL_ID,
    ids.MERCHANT_TRAN_ID,
    ids.UPI_REQ_ID,
  ].join('|');
}

function parsedAnswer(text = ''): UpiServiceReply {
  let answer: unknown;
  try {
    answer = JSON.parse(text);
  } catch {
    throw unreadable();
  }
  if (!answer || typeof answer !== 'object') throw unreadable();
  return answer;
}

function required(description: unknown): UpiResultDescription {
  if (!description || typeof description !== 'string') throw unreadable();
  return description;
}
