/*
 * Builds the order for a payment through the sponsor bank, in one form for IMPS and another for
 * UPI. Both functions take what is being paid, the authorize row whose RRN_NUMBER goes into the
 * reference, and the login record. They return the same shape, so the caller can register the
 * order, turn payer parameters into the bank's record and read the reply without knowing which
 * kind it holds. Nothing is sent from here.
 */
import type {
  AuthorizeRow,
  CompositeImpsOrder,
  CompositePayerParams,
  CompositePayRecord,
  CompositeUpiOrder,
  LoginInfoRecord,
  QuickTransferOtpRequest,
} from '#contract';
import { settings } from '../../core/settings';

/** What differs between a composite payment by IMPS and one by UPI. */
export interface CompositeOrder {
  /** Registered as JSON text, so the order of its fields counts. */
  order: CompositeImpsOrder | CompositeUpiOrder;
  /** The same as the sponsor bank is asked for it. */
  payment: (payer: CompositePayerParams) => CompositePayRecord;
  /** The fields of the reply that hold the result. */
  code: 'ActCode' | 'response';
  text: 'Response' | 'message';
}

export function impsOrder(
  { BeneAccNo, BeneIFSC, amount }: Pick<CompositeImpsOrder, 'BeneAccNo' | 'BeneIFSC' | 'amount'>,
  { RRN_NUMBER }: AuthorizeRow,
  login: LoginInfoRecord,
): CompositeOrder {
  // With an RRN_NUMBER of 412 the reference becomes IC412; the UPI order below puts ICI before the
  // number instead.
  const order: CompositeImpsOrder = {
    BeneAccNo,
    BeneIFSC,
    amount,
    tranRefNo: `IC${RRN_NUMBER}`,
    paymentRef: 'FTTransferP2A',
    senderName: login.CLIENT_NAME,
    mobile: login.LOGIN_USER_ID,
    retailerCode: 'rcode',
  };
  return {
    order,
    // The url is taken out so that it does not travel inside the record. The order is spread last,
    // so its fields win over payer fields of the same name.
    payment: ({ url: _url, ...payer }) => ({ ...payer, Keyword: 'IMPSPayment', ...order }),
    code: 'ActCode',
    text: 'Response',
  };
}

export function upiOrder(
  debit: QuickTransferOtpRequest,
  { RRN_NUMBER }: AuthorizeRow,
  login: LoginInfoRecord,
): CompositeOrder {
  const { channelCode, profileId, accountProvider } = settings.CompositeUpiSponsorSettings;
  // The payee address travels in Bene_Nickname of the debit. An empty VPA becomes undefined, and
  // JSON text leaves such a field out altogether.
  const order: CompositeUpiOrder = {
    'device-id': '',
    mobile: login.LOGIN_USER_ID,
    'channel-code': channelCode,
    'profile-id': profileId,
    'seq-no': `ICI${RRN_NUMBER}`,
    'account-provider': accountProvider,
    'use-default-acc': 'D',
    'payee-va': debit.Bene_Nickname,
    'payer-va': login.VPA || undefined,
    amount: debit.Tran_Amount,
    'pre-approved': 'P',
    'default-debit': 'N',
    'default-credit': 'N',
    'txn-type': 'merchantToPersonPay',
    remarks: debit.Tran_Remark,
    mcc: '6011',
    'merchant-type': 'ENTITY',
  };
  return {
    order,
    // Here the order is not spread: its values are copied under other names, and two more payer
    // fields stay out of the record besides the url.
    payment: ({ url: _url, Client_Mst_Id: _id, Secret_Key: _key, ...payer }) => ({
      ...payer,
      Keyword: 'UPIPayment',
      Seqno: order['seq-no'],
      Payeeva: order['payee-va'],
      Payerva: order['payer-va'],
      Amount: order.amount,
      Remarks: order.remarks,
    }),
    code: 'response',
    text: 'message',
  };
}
