import type { ApiResponse, Listed, Operation } from './common.ts';
import type { BureauFields, PanRow, ProxyPlaces, VerificationUser } from './verification.ts';

/** A list may also come as a record of its entries. */
export type BureauList<Entry> = Listed<Entry> | Record<string, Entry>;

export interface CreditReportRequest extends VerificationUser, ProxyPlaces {
  login_user_id: string;
  Client_Mst_Id: number | string;
  Insti_Sub_Mst_Id: number | string | null | undefined;
  CORPORATE_FLAG: string;
  /** "REF" and the time in milliseconds. */
  CustRefField: string;
  ProductCode: 'IDCR';
  InquiryPurpose: '00';
  TransactionAmount: '0';
  FirstName: string;
  MiddleName: string;
  LastName: string;
  Addressline1: string;
  Addressline2: '';
  Locality: '';
  City: '';
  State: string;
  AddressType: 'HOMEADDRESS';
  Postal: string;
  Phone_No: string;
  PhoneType: 'MOBILEPHONE';
  Email: string;
  EmailType: string;
  IDValue: string;
  IDType: string;
  /** "1988-03-14" */
  DOB: string;
  Gender: '';
  APICode: 'CreditReport';
  Device_Id: '';
  Enter_User_Type: '';
}

/** `key` is the month: "03-26". */
export type BureauMonth = BureauFields<'key' | 'PaymentStatus' | 'SuitFiledStatus' | 'AssetClassificationStatus'>;

export type BureauAccount = BureauFields<
  | 'seq' | 'AccountNumber' | 'AccountStatus' | 'AccountType' | 'AssetClassification' | 'Balance' | 'CreditLimit'
  | 'DateOpened' | 'DateReported' | 'HighCredit' | 'InstallmentAmount' | 'Institution' | 'LastPaymentDate' | 'Open'
  | 'OwnershipType' | 'PastDueAmount' | 'RepaymentTenure' | 'SanctionAmount' | 'source'
> & {
  /** The latest month first. */
  History48Months?: BureauList<BureauMonth>;
}; // prettier-ignore

export type BureauAccountsSummary = BureauFields<
  | 'AverageOpenBalance' | 'MostSevereStatusWithIn24Months' | 'NoOfAccounts' | 'NoOfActiveAccounts'
  | 'NoOfPastDueAccounts' | 'NoOfWriteOffs' | 'NoOfZeroBalanceAccounts' | 'OldestAccount' | 'RecentAccount'
  | 'SingleHighestBalance' | 'SingleHighestCredit' | 'SingleHighestSanctionAmount' | 'TotalBalanceAmount'
  | 'TotalCreditLimit' | 'TotalHighCredit' | 'TotalMonthlyPaymentAmount' | 'TotalPastDue' | 'TotalSanctionAmount'
>; // prettier-ignore

export type BureauEnquiry = BureauFields<'seq' | 'Date' | 'Institution' | 'RequestPurpose' | 'Time'>;
export type BureauEmail = BureauFields<'seq' | 'EmailAddress' | 'Email' | 'EmailType' | 'ReportedDate'>;

export interface BureauContact {
  PersonalInfo?: BureauFields<'AliasName' | 'DateOfBirth' | 'Gender' | 'Occupation' | 'PlaceOfBirthInfo'> & {
    Name?: BureauFields<'FullName'>;
    Age?: BureauFields<'Age'>;
  };
  /** By kind of document: `PANId`, `NationalIDCard` and others. */
  IdentityInfo?: Record<string, BureauList<BureauFields<'seq' | 'IdNumber' | 'ReportedDate'>> | undefined>;
  AddressInfo?: BureauList<BureauFields<'Seq' | 'ReportedDate' | 'Address' | 'State' | 'Postal' | 'Type'>>;
  PhoneInfo?: BureauList<BureauFields<'seq' | 'typeCode' | 'ReportedDate' | 'Number'>>;
  EmailAddressInfo?: BureauList<BureauEmail>;
}

export type BureauScore = BureauFields<'Name' | 'Type' | 'Value' | 'Version'> & {
  ScoringElements?: BureauList<BureauFields<'seq' | 'type' | 'Description'>>;
};

/** What the bureau knows about one person. */
export interface BureauReport {
  IDAndContactInfo?: BureauContact;
  RetailAccountDetails?: BureauList<BureauAccount>;
  RetailAccountsSummary?: BureauAccountsSummary;
  ScoreDetails?: BureauList<BureauScore>;
  Enquiries?: BureauList<BureauEnquiry>;
  EnquirySummary?: BureauFields<'Past12Months' | 'Past24Months' | 'Past30Days' | 'Purpose' | 'Recent' | 'Total'>;
  OtherKeyInd?: BureauFields<
    | 'AgeOfOldestTrade' | 'AllLinesEVERWritten' | 'AllLinesEVERWrittenIn6Months' | 'AllLinesEVERWrittenIn9Months'
    | 'NumberOfOpenTrades'
  >; // prettier-ignore
  RecentActivities?: BureauFields<'AccountsDeliquent' | 'AccountsOpened' | 'AccountsUpdated' | 'TotalInquiries'>;
}

/** The request, as the bureau has understood it. */
export type BureauInquiry = BureauFields<
  'DOB' | 'FirstName' | 'MiddleName' | 'LastName' | 'InquiryPurpose' | 'TransactionAmount' | 'Gender'
> & {
  EmailAddresses?: BureauList<BureauEmail>;
  IDDetails?: BureauList<BureauFields<'seq' | 'IDType' | 'IDValue'>>;
  InquiryAddresses?: BureauList<
    BureauFields<'seq' | 'AddressLine1' | 'AddressLine2' | 'AddressType' | 'City' | 'Locality' | 'Postal' | 'State'>
  >;
  InquiryPhones?: BureauList<BureauFields<'seq' | 'Number' | 'PhoneType'>>;
};

/** What both the whole reply and each of its entries begin with. */
export interface BureauHead {
  InquiryResponseHeader?: BureauFields<
    | 'ClientID' | 'CustRefField' | 'CustomerCode' | 'CustomerName' | 'Date' | 'HitCode' | 'ProductCode'
    | 'ReportOrderNO' | 'SuccessCode' | 'Time'
  >; // prettier-ignore
  InquiryRequestInfo?: BureauInquiry;
  Score?: BureauList<BureauFields<'Type' | 'Version'>>;
  Error?: BureauFields<'ErrorCode' | 'ErrorDesc'> | null;
}

export interface BureauEntry extends BureauHead {
  CIRReportData?: BureauReport | null;
}

export interface CreditReportData extends ApiResponse, BureauHead {
  /** "false": the proxy has not reached the bureau, and `message` says why. */
  success?: string | boolean;
  message?: string;
  CCRResponse?: { CIRReportDataLst?: BureauList<BureauEntry> };
}

/** The server chooses one of two services, so a request carries the `Z_` fields of one and the `K_` fields of the other. */
export type DocServices = Record<
  'Z_Method' | 'K_Method' | 'Z_APICode' | 'K_APICode' | 'Z_VerificationKey' | 'K_VerificationKey' | 'UserId',
  string
>;

export type DocOcrRequest = DocServices & ProxyPlaces & Record<
  | 'Verify_Data' | 'Consent' | 'maskAadhaar' | 'hideAadhaar' | 'conf' | 'docType' | 'checkBlur'
  | 'checkBlackAndWhite' | 'checkCutCard' | 'checkBrightness' | 'Card_Type' | 'fileB64' | 'Id_Image' | 'consentText',
  string
>; // prettier-ignore

export type DocVerifyRequest = DocServices & ProxyPlaces & Record<
  | 'Device_Id' | 'Consent' | 'ConsentText' | 'PanNo' | 'License_No' | 'Date_of_Birth' | 'DeviceInfo' | 'FileNo'
  | 'Passport_No' | 'Date_of_issue' | 'Name' | 'LastName' | 'ExpiryDate' | 'Gender' | 'Type' | 'Country' | 'consent'
  | 'consentText' | 'epic_no',
  string
>; // prettier-ignore

export interface DocReading {
  /** "K" form: "Pan", "DL Front". */
  type?: string;
  details?: { panNo?: BureauFields<'value'> };
  /** "Z" form. A passport's number comes in `voter_id`. */
  card_info?: BureauFields<'card_no' | 'card_id' | 'voter_id' | 'dob' | 'name'>;
}

export type DocHolder = BureauFields<'name' | 'dob' | 'dlNumber'> & {
  address?: BureauList<BureauFields<'completeAddress' | 'state' | 'pin'>>;
};

/** A reading's `result` is a list, a verification's is the holder. */
export interface DocReply<Result = Listed<DocReading> | DocHolder> extends ApiResponse {
  /** Which service has answered, "Z" or "K", and so which of the fields below are there. */
  apival?: string;
  result?: Result | null;
  /** "K": 101 is a success. */
  statusCode?: number | string;
  request_id?: string | null;
  response_message?: string | null;
  /** "Z": of a reading, 1 is a success. */
  transaction_status?: number | string;
  id_type?: string;
  /** "Z": of a licence's verification, 101 is a success. */
  response_code?: number | string;
  data?: Listed<PanRow>;
}

export interface CreditReportOperations {
  '/api/equiFax/getEqifaxData': Operation<CreditReportRequest, CreditReportData>;
  '/api/zoopone/Doc_Process': Operation<DocOcrRequest | DocVerifyRequest, DocReply>;
}
