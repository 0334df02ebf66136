import type { AuthorizeRow } from '#contract';
import type { ControlSwitchRecord, LoadingService } from '../../core/loading.service';
import type { PendingDebit, PendingRegistration } from '../debit/requests';
import type { Ending } from '../debit/settlement';

/** What a page hands to the OTP control, which gives it back completed when the OTP was right. */
export interface OtpProcessRecord<Pending extends object = object> extends ControlSwitchRecord {
  acceptReject?: string;
  rejectReason?: string;
  /** The bank's id of the OTP; 0 when the OTP belongs to a pending request. */
  otpDetId: number | string;
  /** How long the OTP is valid, in minutes. */
  otpExpDur: number | string;
  submitOTP?: boolean;
  /** Before login, a new OTP is asked for and a plain one checked in another way. All debits say true. */
  beforeLgnOTP: boolean;
  HeadDispMsg?: string;
  /** The page's own success sentence, for its result. */
  MainDispMsg?: string;
  /** The number the OTP went to; its last digits are shown. */
  mobile: number | string;
  CORPORATE_FLAG?: string;
  /**
   * "TRANS" authorises a debit; "CBSREG" and "C" link a bank account, before and after login. With anything else
   * the OTP alone is checked.
   */
  pFlag?: string;
  /** The request that waits for the OTP. */
  pgO?: Pending;
  /** Set by `Debits`: what its options say about the authorisation. */
  debit?: {
    inWords?: (message: string) => string;
    noPayment?: boolean;
    settle?: (row: AuthorizeRow) => Promise<Ending>;
    /** Gives a reason once what is being paid for can no longer be had. The step then ends without a debit. */
    tooLate?: () => string | undefined;
  };
  /** A page's own marks. */
  callfrom?: string;
  COTP?: string;

  /** Set by the control: the id of an OTP that was sent anew. */
  Otp_Det_ID?: number | string;
  /** Set by the control: the bank's answer to an authorisation. */
  RESP?: AuthorizeRow;
  /** Set by the control: how the debit's plan has ended. */
  ending?: Ending;
  /** Set by the control: the OTP that was checked. */
  otp?: string;
  /** Set by `askOtp`: hears the answer after the page. */
  answered?: (done: boolean) => void;
}

/** The customer has given up, or has no tries left. */
export interface OtpCloseResult {
  close: 'F';
  /** The debit may have been made all the same. The control has warned the customer. */
  unknown?: true;
}

export type OtpResult<Pending extends object = object> =
  (OtpProcessRecord<Pending> & { close?: undefined }) | OtpCloseResult;

/** A debit that the bank has made: the page's request and the bank's answer. */
export interface AuthorisedDebit<Request extends PendingDebit> {
  pgO: Request;
  RESP: AuthorizeRow;
}

/** What `Callback_Clear` of a paying page gets. */
export type DebitResult<Request extends PendingDebit> =
  (OtpProcessRecord<Request> & AuthorisedDebit<Request> & { close?: undefined }) | OtpCloseResult;

/** The same for a debit with a plan. */
export type SettledResult<Request extends PendingDebit, Paid> =
  | (Omit<OtpProcessRecord<Request>, 'ending'> & AuthorisedDebit<Request> & { ending: Ending<Paid>; close?: undefined })
  | OtpCloseResult;

/** The same for a page that links a bank account. */
export type RegistrationResult<Request extends PendingRegistration> = OtpResult<Request>;

/** A page with an OTP control: `<otp-control [page]="this" />`. */
export interface OtpPage {
  readonly loadingService: LoadingService;
  /** Gets the answer. It runs as a `saving` until the promise that it returns has ended. */
  Callback_Clear(result: OtpResult): unknown;
}
