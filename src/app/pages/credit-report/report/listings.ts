// The sections that list one group of the report as it came. Their texts are not translated.
import type { BureauAccount, BureauContact, BureauHead, BureauScore, CreditReportData } from '#contract';
import { accountsOf, asText, entryOf, reportOf, toArray } from '../bureau-report';
import { Block, blockOf, blocksOf, STATUSES } from './blocks';

type Listing = [heading: string, blocks: (data: CreditReportData) => Block[]];

const contactOf = (data: CreditReportData): BureauContact => reportOf(data).IDAndContactInfo ?? {};

const ID_LINES = { 'Id Number': 'IdNumber', 'Reported Date': 'ReportedDate', Seq: 'seq' } as const;
const ORDER_LINES = {
  'Product Code': 'ProductCode',
  'Report Order NO': 'ReportOrderNO',
  'Success Code': 'SuccessCode',
  Time: 'Time',
} as const;

function personalInfo({ PersonalInfo: person }: BureauContact): Block {
  return blockOf(
    { ...person, Age: person?.Age?.Age, FullName: person?.Name?.FullName },
    {
      'Alias Name': 'AliasName',
      Age: 'Age',
      'Date Of Birth': 'DateOfBirth',
      Gender: 'Gender',
      Occupation: 'Occupation',
      'Full Name': 'FullName',
      ...(asText(person?.PlaceOfBirthInfo) && { 'Place Of Birth Info': 'PlaceOfBirthInfo' as const }),
    },
  );
}

const accountInFull = (account: BureauAccount): Block[] => [
  blockOf(account, {
    seq: 'seq',
    'Account Number': 'AccountNumber',
    'Account Status': 'AccountStatus',
    'Account Type': 'AccountType',
    'Asset Classification': 'AssetClassification',
    Balance: 'Balance',
    'Date Opened': 'DateOpened',
    'Date Reported': 'DateReported',
  }),
  { heading: 'History 48 Months :-' },
  ...blocksOf(account.History48Months, { key: 'key', ...STATUSES }),
  blockOf(account, {
    'Installment Amount': 'InstallmentAmount',
    Institution: 'Institution',
    'Last Payment Date': 'LastPaymentDate',
    Open: 'Open',
    'Ownership Type': 'OwnershipType',
    'Past Due Amount': 'PastDueAmount',
    'Repayment Tenure': 'RepaymentTenure',
    'Sanction Amount': 'SanctionAmount',
    source: 'source',
  }),
];

const scoreInFull = (score: BureauScore): Block[] => [
  blockOf(score, { Name: 'Name' }),
  { heading: 'Scoring Elements :-' },
  ...blocksOf(score.ScoringElements, { Seq: 'seq', Type: 'type', Description: 'Description' }),
  blockOf(score, { Type: 'Type', Value: 'Value', Version: 'Version' }),
];

const inquiry = ({ InquiryRequestInfo: info }: BureauHead): Block[] => [
  blockOf(info, { DOB: 'DOB' }),
  { heading: 'Email Address' },
  ...blocksOf(info?.EmailAddresses, { Seq: 'seq', Email: 'Email', EmailType: 'EmailType' }),
  blockOf(info, {
    'First Name': 'FirstName',
    'Middle Name': 'MiddleName',
    'Last Name': 'LastName',
    'Inquiry Purpose': 'InquiryPurpose',
    'Transaction Amount': 'TransactionAmount',
    Gender: 'Gender',
  }),
  { heading: 'ID Details' },
  ...blocksOf(info?.IDDetails, { seq: 'seq', IDType: 'IDType', IDValue: 'IDValue' }),
  { heading: 'Inquiry Addresses' },
  ...blocksOf(info?.InquiryAddresses, {
    Seq: 'seq',
    'Address Line1': 'AddressLine1',
    'Address Line2': 'AddressLine2',
    'Address Type': 'AddressType',
    City: 'City',
    Locality: 'Locality',
    Postal: 'Postal',
    State: 'State',
  }),
  { heading: 'Inquiry Phones' },
  ...blocksOf(info?.InquiryPhones, { Seq: 'seq', Number: 'Number', PhoneType: 'PhoneType' }),
];

const scoreKind = ({ Score }: BureauHead): Block[] => [
  blockOf(toArray(Score)[0], { Type: 'Type', Version: 'Version' }),
];

export const LISTINGS = new Map(
  Object.entries<Listing>({
    'Enquiry Summary': [
      'CIRReportDataLst :- Enquiry Summary',
      (data) => [
        blockOf(
          reportOf(data).EnquirySummary,
          {
            Past12Months: 'Past12Months',
            Past24Months: 'Past24Months',
            Past30Days: 'Past30Days',
            Purpose: 'Purpose',
            Recent: 'Recent',
            Total: 'Total',
          },
          ':-',
        ),
      ],
    ],
    'ID And Contact Info': [
      'CIRReportDataLst :- ID And Contact Info',
      (data) =>
        blocksOf(contactOf(data).AddressInfo, {
          Seq: 'Seq',
          'Reported Date': 'ReportedDate',
          Address: 'Address',
          State: 'State',
          Postal: 'Postal',
          Type: 'Type',
        }),
    ],
    'Email Address Info': [
      'CIRReportDataLst :- Email Address Info',
      (data) =>
        blocksOf(contactOf(data).EmailAddressInfo, {
          Seq: 'seq',
          'Email Address': 'EmailAddress',
          'Reported Date': 'ReportedDate',
        }),
    ],
    'Identity Info': [
      'CIRReportDataLst :- Identity Info',
      (data) => [
        { heading: 'National ID Card' },
        ...blocksOf(contactOf(data).IdentityInfo?.['NationalIDCard'], ID_LINES),
        { heading: 'PAN Id' },
        ...blocksOf(contactOf(data).IdentityInfo?.['PANId'], ID_LINES),
      ],
    ],
    'Personal Info': ['CIRReportDataLst :- Personal Info', (data) => [personalInfo(contactOf(data))]],
    'Phone Info': [
      'CIRReportDataLst :- Phone Info',
      (data) =>
        blocksOf(contactOf(data).PhoneInfo, {
          Seq: 'seq',
          'Type Code': 'typeCode',
          'Reported Date': 'ReportedDate',
          Number: 'Number',
        }),
    ],
    'Other Key Ind': [
      'CIRReportDataLst :-Other Key Ind',
      (data) => [
        blockOf(reportOf(data).OtherKeyInd, {
          'Age Of Oldest Trade': 'AgeOfOldestTrade',
          'All Lines EVER Written': 'AllLinesEVERWritten',
          'All Lines EVER WrittenI n 6 Months': 'AllLinesEVERWrittenIn6Months',
          'All Lines EVERWritten In 9 Months': 'AllLinesEVERWrittenIn9Months',
          'Number Of Open Trades': 'NumberOfOpenTrades',
        }),
      ],
    ],
    'Recent Activities': [
      'CIRReportDataLst :- Recent Activities',
      (data) => [
        blockOf(reportOf(data).RecentActivities, {
          'Accounts Deliquent': 'AccountsDeliquent',
          'Accounts Opened': 'AccountsOpened',
          'Accounts Updated': 'AccountsUpdated',
          'Total Inquiries': 'TotalInquiries',
        }),
      ],
    ],
    'Retail Account Details': [
      'CIRReportDataLst :- Retail Account Details',
      (data) => accountsOf(data).flatMap(accountInFull),
    ],
    'Retail Accounts Summary': [
      'CIRReportDataLst :-Retail Accounts Summary',
      (data) => [
        blockOf(reportOf(data).RetailAccountsSummary, {
          'Average Open Balance': 'AverageOpenBalance',
          'Most Severe Status With In 24 Months': 'MostSevereStatusWithIn24Months',
          'No Of Accounts': 'NoOfAccounts',
          'No Of Active Accounts': 'NoOfActiveAccounts',
          'No Of Past Due Accounts': 'NoOfPastDueAccounts',
          'No Of Write Offs': 'NoOfWriteOffs',
          'No Of Zero Balance Accounts': 'NoOfZeroBalanceAccounts',
          'Oldest Account': 'OldestAccount',
          'Recent Account': 'RecentAccount',
          'Single Highest Balance': 'SingleHighestBalance',
          'Single Highest Credit': 'SingleHighestCredit',
          'Single Highest Sanction Amount': 'SingleHighestSanctionAmount',
          'Total Balance Amount': 'TotalBalanceAmount',
          'Total Credit Limit': 'TotalCreditLimit',
          'Total High Credit': 'TotalHighCredit',
          'Total Monthly Payment Amount': 'TotalMonthlyPaymentAmount',
          'Total PastOue': 'TotalPastDue',
          'Total Sanction Amount': 'TotalSanctionAmount',
        }),
      ],
    ],
    'Score Details': [
      'CIRReportDataLst :-Score Details',
      (data) => toArray(reportOf(data).ScoreDetails).flatMap(scoreInFull),
    ],
    'Inquiry Request Info': ['CIRReportDataLst :- Inquiry Request Info', (data) => inquiry(entryOf(data))],
    'Inquiry Response Header': [
      'CIRReportDataLst :-Inquiry Response Header',
      (data) => [
        blockOf(entryOf(data).InquiryResponseHeader, {
          'Cust Ref Field': 'CustRefField',
          'Customer Code': 'CustomerCode',
          'Customer Name': 'CustomerName',
          Date: 'Date',
          'Hit Code': 'HitCode',
          ...ORDER_LINES,
        }),
      ],
    ],
    Score: ['CIRReportDataLst :-Score', (data) => scoreKind(entryOf(data))],
    '2.Inquiry Request Info': ['2.Inquiry Request Info', inquiry],
    '3.Inquiry Response Header': [
      '3.Inquiry Response Header',
      (data) => [
        blockOf(data.InquiryResponseHeader, {
          'Client ID': 'ClientID',
          'Cust Ref Field': 'CustRefField',
          Date: 'Date',
          ...ORDER_LINES,
        }),
      ],
    ],
    '4.Score': ['4.Score', scoreKind],
  }),
);
