import type {
  CardLoadReply,
  CardLoadRequest,
  InstaPaymentRequest,
  InstaPayNarrations,
  LoginInfoRecord,
  PdRequest,
  PrepaidCardRequest,
  TopupRegistration,
} from '#contract';
import { paiseOf } from '../../../core/format/money';
import { withActualString } from '../../../core/server/actual-string';
import type { ChosenCard } from './prepaid-cards';
import { aroundActualString } from './prepaid-requests';

/** A top-up as the customer has confirmed it. */
export interface Topup extends ChosenCard {
  loginInfo: LoginInfoRecord;
  /** Rupees, as typed. */
  amount: string;
  debitNarration: string;
  /** Its reference in every request. */
  REQ_RRN: number;
}

type Id = number | string | undefined;

/** The requests of one top-up, in the order in which they are sent. */
export function topupRequests(topup: Topup) {
  const { identity, account, vendor, loginInfo, amount, debitNarration, REQ_RRN } = topup;
  const { ACCOUNT_NUMBER } = account;
  const { Client_Mst_Id, CORPORATE_FLAG } = identity;
  const { url, ...identityWithoutUrl } = identity;
  /** The records of an outcome go in the name of the bank as the vendor's customer. */
  const asVendorCustomer = { ...identity, Customer_ID: vendor.CUSTOMER_ID };
  const money = { TranAmount: amount, Narration: debitNarration };
  const processHead = { Pd_Vendor_Mst_Id: vendor.PD_VENDOR_MST_ID, New_Ac_Number: ACCOUNT_NUMBER, Sub_Ac_Number: account.SUBACNO }; // prettier-ignore

  const step = (KEYWORD: PdRequest['KEYWORD']): PdRequest => ({
    Pd_Vendor_Mst_Id: vendor.PD_VENDOR_MST_ID,
    Account_Number: ACCOUNT_NUMBER,
    KEYWORD,
    Actual_String: '',
    ...identity,
    ...money,
    Request_RRN: REQ_RRN,
  });
  const payer = {
    login_user_id: loginInfo.LOGIN_USER_ID,
    ...identityWithoutUrl,
    Client_Mst_ID: Client_Mst_Id,
    Bene_ID: '',
    Insti_Sub_Mst_Id: '',
    Corporate_Flag: CORPORATE_FLAG,
    Accept_Reject: 'Y',
    Reject_Reason: '',
    CBS_OTP: '',
    New_Ac_Number: ACCOUNT_NUMBER,
  } as const;

  return {
    /** The PIN stays out of the record's JSON text. */
    registration: (TPIN: string): TopupRegistration => ({
      ...withActualString({
        ...processHead,
        KEYWORD: 'PAYDRREQ' as const,
        Actual_String: '',
        RRN: REQ_RRN,
        ...identity,
        ...money,
        Method_Name: 'PAYDRREQ' as const,
        Card_Number: account.CARD_NUMBER,
      }),
      TPIN,
    }),

    narrations: () => step('PDINSTAPAY'),

    payment: (narrations: Partial<InstaPayNarrations>): InstaPaymentRequest => ({
      ...payer,
      url,
      RRN_Number: REQ_RRN,
      Request_Mode: '',
      Trancode: '',
      Tran_Mode: vendor.TRAN_CODE,
      Username: vendor.USERNAME,
      Password: vendor.PASSWORD,
      customerID: vendor.CUSTOMER_ID,
      customerReferenceNumber: REQ_RRN,
      debitAccountNumber: vendor.DEBIT_ACNO,
      creditAccountNumber: vendor.CREDIT_ACNO,
      dealerCode: vendor.DELAR_CODE,
      beneficiaryCode: vendor.BENE_CODE,
      transactionAmount: amount,
      debitNarration: narrations.DEBIT_NARRATION,
      creditNarration: narrations.CREADIT_NARRATION,
      additionalDetails: '',
    }),

    /** `outcome` is the payment's reply, or the text of its failure. */
    paymentRecord: (Pd_Req_Det_ID: Id, outcome: object | string): PrepaidCardRequest<'PAYDRRESP'> => ({
      ...processHead,
      Pd_Req_Det_ID,
      KEYWORD: 'PAYDRRESP',
      Actual_String: JSON.stringify(outcome),
      RRN: REQ_RRN,
      ...asVendorCustomer,
      ...money,
    }),

    paymentConfirmation: (): PdRequest => ({
      ...step('INSTAPAYRESP'),
      Pd_Vendor_Mst_Id: vendor.MERCHANT_ID,
      ...asVendorCustomer,
      Response: '00',
    }),

    announcement: (): PdRequest => ({
      ...step('CARDTOPUP'),
      User_Name: vendor.USERNAME,
      Password: vendor.PASSWORD,
      DebitACNo: vendor.DEBIT_ACNO,
      CreditACNo: vendor.CREDIT_ACNO,
      Dealer_Code: vendor.DELAR_CODE,
      BeneCode: vendor.BENE_CODE,
      DebitNarration: '',
      CreditNarration: '',
    }),

    load: (bankReferenceNumber: Id): CardLoadRequest => ({
      ...payer,
      loginInfo,
      Tran_Mode: 'All',
      RRN: bankReferenceNumber,
      TranAmt: Number(paiseOf(amount)),
      CardNumber: topup.CardNumber,
      MerchantId: vendor.MERCHANT_ID,
      MerchantPassword: vendor.MERCHANT_PASSWORD,
      Username: '',
      TransactionRemark: '',
    }),

    loadRecord: (id: Id, loaded: CardLoadReply): PdRequest =>
      withActualString({
        ...processHead,
        Pd_Req_Det_ID: id,
        KEYWORD: 'CARDTOPUPRESP',
        Actual_String: '',
        ...asVendorCustomer,
        PD_Req_ID: id,
        Req_Response: JSON.stringify(loaded),
        Request_RRN: REQ_RRN,
        TranAmt: amount,
      }),

    reversal: (): PdRequest =>
      withActualString({
        ...aroundActualString(identity),
        KEYWORD: 'INSTAREVERSAL',
        TranAmount: amount,
        Account_Number: ACCOUNT_NUMBER,
        Narration: debitNarration,
        Request_RRN: REQ_RRN,
      }),
  };
}
