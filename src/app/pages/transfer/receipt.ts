import type {
  AccountRecord,
  AuthorizeRow,
  BeneficiaryRecord,
  CompositeOutcome,
  InetTransactionRecord,
  LoginInfoRecord,
} from '#contract';
import type { NotPaid } from '../../controls/debit/settlement';
import { dateAsRead } from '../../core/format/dates';
import { textOf } from '../../core/format/texts';

const TITLES = {
  Neft: 'NEFT Fund Transfer',
  Rtgs: 'RTGS Fund Transfer',
  Own: 'Fund Transfer to Own Account',
  Other: 'Fund Transfer to Other Account',
  impsP2A: 'IMPS P2A Fund Transfer',
  impsP2P: 'IMPS P2P Fund Transfer',
  comPay: 'Composite Pay Fund Transfer',
  comPayUPI: 'Composite UPI Fund Transfer',
  Quick_Other: 'Quick Fund Transfer To Other Account ',
  Quick_Neft: 'Quick NEFT Fund Transfer',
  Quick_Rtgs: 'Quick RTGS Fund Transfer',
  Quick_impsP2A: 'Quick P2A Fund Transfer',
  Quick_comPay: 'Quick Composite Pay Fund Transfer',
};

/** A transfer that has just been authorised, as the OTP control gives it to its page. */
export interface FreshTransfer {
  MainDispMsg?: string;
  rejectReason?: string;
  pgO?: {
    Account_No?: string;
    Bene_Account?: string;
    Bene_Nickname?: string;
    Tran_Amount?: string;
    Tran_Remark?: string;
  };
  RESP?: AuthorizeRow;
}

export interface PreviousPageData {
  /** Which page opens the receipt; "tranDetails" shows a row of the last transactions. */
  pageName: keyof typeof TITLES | 'tranDetails';
  fromAccDetails?: Partial<AccountRecord>;
  /** The payee; for "Own" the account that is credited. */
  toAccDetails?: Partial<AccountRecord & BeneficiaryRecord>;
  /** The sponsor bank's reply, or the text of a failed call. */
  compoResponse?: CompositeOutcome | string;
  /** Why, and what has become of the money, when the sponsor bank has not paid, or may not have. */
  notPaid?: Pick<NotPaid, 'ended' | 'text'>;
  /** The kind of the last transactions, "NEFT". */
  KEY?: string;
}

export type TransferData = FreshTransfer | InetTransactionRecord;

export interface Receipt {
  title: string;
  /** The result in words, and whether it is a good one. */
  MainDispMsg: string;
  succeeded: boolean;
  /** Still under way: neither a success nor a failure. */
  waiting?: boolean;
  fromAccount: string;
  fromAccountName: string;
  toAccount: string;
  toAccountName: string;
  Tran_Amount: number | string;
  currentDate: string;
  currentTime: string;
}

/** All that a receipt shows, on the screen and as PDF. */
export function receiptOf(data: TransferData, previous: PreviousPageData, login: LoginInfoRecord): Receipt {
  if (isHistory(data, previous)) {
    return {
      title: [previous.KEY, 'Transaction Details'].filter(Boolean).join(' '),
      MainDispMsg: data.TRAN_CONFIRM_STATUS ?? '',
      succeeded: data.TRAN_CONFIRM_FLAG === 'Y',
      waiting: ['N', 'P'].includes(data.TRAN_CONFIRM_FLAG),
      fromAccount: data.DEBIT_AC_NUMBER,
      fromAccountName: data.AC_NAME,
      toAccount: data.BENEFICIARY_AC_NUMBER,
      toAccountName: data.BENEFICIARY_NAME,
      Tran_Amount: data.TRANSAMT,
      currentDate: dateAsRead(data.TRANSACTION_DATE),
      currentTime: data.TRANSACTION_TIME,
    };
  }
  const { pgO = {}, MainDispMsg = '' } = data as FreshTransfer;
  const receipt: Receipt = {
    title: TITLES[previous.pageName as keyof typeof TITLES] ?? '',
    MainDispMsg,
    succeeded: true,
    fromAccount: pgO.Account_No ?? '',
    fromAccountName: '',
    toAccount: pgO.Bene_Account ?? '',
    toAccountName: '',
    Tran_Amount: pgO.Tran_Amount ?? '',
    currentDate: dateAsRead(login.WORKING_DATE),
    currentTime: login.WORKING_TIME,
    ...(previous.compoResponse && compositeResult(previous, data as FreshTransfer)),
  };
  const { notPaid } = previous;
  return notPaid
    ? { ...receipt, MainDispMsg: notPaid.text, succeeded: false, waiting: notPaid.ended === 'unknown' }
    : receipt;
}

export function isHistory(_data: TransferData, { pageName }: PreviousPageData): _data is InetTransactionRecord {
  return pageName === 'tranDetails';
}

/** The payee and the words of success, as the sponsor bank gives them. Whether it has paid is not judged here. */
function compositeResult(
  { compoResponse, pageName, notPaid }: PreviousPageData,
  { pgO: { Bene_Account = '', Bene_Nickname = '' } = {}, MainDispMsg = '' }: FreshTransfer,
): Pick<Receipt, 'MainDispMsg' | 'toAccount'> {
  const paid: CompositeOutcome = typeof compoResponse === 'object' && !notPaid ? compoResponse : {};
  if (pageName === 'comPayUPI') return { MainDispMsg: textOf(paid.message) || MainDispMsg, toAccount: Bene_Nickname };
  return {
    MainDispMsg: textOf(paid.Response || paid.description) || MainDispMsg,
    toAccount: paid.BeneName || Bene_Account,
  };
}
