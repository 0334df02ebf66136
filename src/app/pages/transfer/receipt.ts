import type { AccountRecord, AuthorizeRow, BeneficiaryRecord, InetTransactionRecord, LoginInfoRecord } from '#contract';
import { dateAsRead } from '../../core/dates';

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

/** What the sponsor bank has made of a payment. The fields of IMPS and UPI differ; a failed call leaves a text. */
export interface CompositeOutcome {
  ActCode?: number | string;
  Response?: string;
  BeneName?: string;
  errorCode?: number | string;
  description?: string;

  response?: number | string;
  message?: string;
  success?: boolean | string;
  Message?: string;
}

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
  compoResponse?: CompositeOutcome | string;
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
  return {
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
    ...(previous.compoResponse && compositeResult(previous.compoResponse, previous.pageName, pgO)),
  };
}

export function isHistory(_data: TransferData, { pageName }: PreviousPageData): _data is InetTransactionRecord {
  return pageName === 'tranDetails';
}

/** The sponsor bank's codes come as numbers or texts. An empty one says nothing, and so is no success. */
const isZero = (code: unknown) => /^0+$/.test(String(code ?? ''));
const isGiven = (code: unknown) => code != null && code !== '';

function compositeResult(
  outcome: CompositeOutcome | string,
  pageName: PreviousPageData['pageName'],
  { Bene_Account = '', Bene_Nickname = '' }: NonNullable<FreshTransfer['pgO']>,
): Pick<Receipt, 'MainDispMsg' | 'succeeded' | 'toAccount'> {
  const upi = pageName === 'comPayUPI';
  const payee = upi ? Bene_Nickname : Bene_Account;
  if (typeof outcome === 'string') return { succeeded: false, MainDispMsg: outcome, toAccount: payee };

  const { ActCode, Response, BeneName, errorCode, description, response, message, success, Message } = outcome;
  const said = upi
    ? isGiven(response)
      ? message
      : success === 'fail'
        ? Message
        : ''
    : Response || (String(errorCode) === '997' || isGiven(ActCode) ? description : '');
  return {
    succeeded: isZero(response) || isZero(ActCode),
    MainDispMsg: said || 'Please Contact to Administrator.',
    toAccount: (!upi && isZero(ActCode) && BeneName) || payee,
  };
}
