/*
 * Answers a credit enquiry from the data that the bank itself holds. The handler checks the
 * verification key, gives fixed failure replies for certain pincodes, echoes the request in a
 * head, and looks for a holder by id number and birth date. Only for a match does reportOf
 * assemble a report from the credit file and the earlier enquiries, with contactOf and summaryOf
 * supplying its groups. The list of enquiries is state that outlives the request: each report
 * handed out adds an entry, so the report must be built before its own enquiry is recorded.
 */
import { differenceInDays, differenceInMonths, differenceInYears, format } from 'date-fns';
import type {
  BureauAccount,
  BureauAccountsSummary,
  BureauContact,
  BureauHead,
  BureauReport,
  CreditReportRequest,
} from '#contract';
import { isoDay, readDate, timeText } from '../../core/dates.ts';
import { optionalText, textOf } from '../../core/fields.ts';
import { type Holder, holderOf } from '../../core/id-register.ts';
import type { OperationTable, Received } from '../../core/operations.ts';
import { customers } from '../../core/seed/cast.ts';
import { checkVerificationKey } from '../../core/verification.ts';
import { type CreditFile, creditFileOf, enquiriesOf, type Enquiry, isBornOn, OUR_NAME } from './credit-files.ts';

/**
 * Used in the head and in the score details, so that type and version agree in both.
 */
const SCORE = { Type: 'ERS', Version: '3.0' };
/**
 * A state that is not listed here leaves State undefined in the address.
 */
const STATE_CODES: Record<string, string> = { Maharashtra: 'MH', Gujarat: 'GJ', Karnataka: 'KA' };

export function bureau(operations: OperationTable): void {
  operations.on('/api/equiFax/getEqifaxData', (request, context) => {
    checkVerificationKey(request, 'zoop');
    const reached = { code: 1, msg: 'SUCCESS' };
    // The last two digits of the pincode choose a failure: 411091 ends in 91 and gets the first
    // one. The replies differ in shape, as one has a success text, one an error with a code and
    // one an error without. All three keep code 1, so the client has to look further than that.
    const ending = textOf(request, 'Postal').slice(-2);
    if (ending === '91') return { ...reached, success: 'false', message: 'The credit bureau cannot be reached.' };
    if (ending === '92')
      return { ...reached, Error: { ErrorCode: 'E0021', ErrorDesc: 'The pincode is not in this state.' } };
    if (ending === '93') return { ...reached, Error: { ErrorDesc: 'The bureau could not complete the enquiry.' } };

    const now = context.now();
    const head = headOf(request, now);
    // The header stands after the spread of head because it replaces the one in there with a copy
    // that has a ClientID. A report and a person not found are wrapped alike.
    const replyWith = (entry: object) => ({
      ...reached,
      ...head,
      InquiryResponseHeader: { ClientID: 'SOLVANE', ...head.InquiryResponseHeader },
      CCRResponse: { CIRReportDataLst: [entry] },
    });
    const number = optionalText(request, 'IDValue');
    // The same number is tried as a PAN first and then as a licence, whatever IDType says.
    const holder = holderOf('pan', number) ?? holderOf('licence', number);
    // An unknown number and a wrong birth date get the same answer, so the reply does not tell
    // which of them failed.
    if (!holder || !isBornOn(holder, request.DOB))
      return replyWith({ Error: { ErrorCode: '00', ErrorDesc: 'Consumer not found in bureau' } });

    // This is the stored list itself and not a copy.
    const enquiries = enquiriesOf(holder, context.bank);
    const CIRReportData = reportOf(holder, creditFileOf(holder, context.bank), enquiries, now);
    // Recorded after the report is built: the enquiry is missing from its own report and counts
    // from the next one on. It goes to the front because the list runs from the latest to the
    // earliest.
    enquiries.unshift({ at: now, by: OUR_NAME, purpose: '00' });
    const member = { CustomerCode: 'SLVN', CustomerName: OUR_NAME, HitCode: '10' };
    return replyWith({ ...head, InquiryResponseHeader: { ...head.InquiryResponseHeader, ...member }, CIRReportData });
  });
}

/**
 * Only the reference and the first name are read as required fields. The order number is the last
 * nine digits of the time in milliseconds, so 1700000123456 gives 000123456; such numbers come
 * round again after about eleven and a half days.
 */
function headOf(request: Received<CreditReportRequest>, now: Date): BureauHead {
  const text = (field: keyof CreditReportRequest) => optionalText(request, field);
  return {
    InquiryResponseHeader: {
      CustRefField: textOf(request, 'CustRefField'),
      ReportOrderNO: String(now.getTime()).slice(-9),
      ProductCode: [text('ProductCode')],
      SuccessCode: '1',
      Date: isoDay(now),
      Time: timeText(now),
    },
    InquiryRequestInfo: {
      InquiryPurpose: text('InquiryPurpose'),
      TransactionAmount: text('TransactionAmount'),
      FirstName: textOf(request, 'FirstName'),
      MiddleName: text('MiddleName'),
      LastName: text('LastName'),
      DOB: text('DOB'),
      InquiryAddresses: [
        {
          seq: '1',
          AddressType: ['H'],
          AddressLine1: text('Addressline1'),
          State: text('State'),
          Postal: text('Postal'),
        },
      ],
      InquiryPhones: [{ seq: '1', PhoneType: ['M'], Number: text('Phone_No') }],
      EmailAddresses: text('Email') ? [{ seq: '1', EmailType: ['P'], Email: text('Email') }] : undefined,
      IDDetails: [{ seq: '1', IDType: text('IDType'), IDValue: text('IDValue') }],
    },
    Score: [SCORE],
  };
}

function reportOf(holder: Holder, file: CreditFile, enquiries: Enquiry[], now: Date): BureauReport {
  const { score, accounts } = file;
  // Whole days are counted, so an enquiry from 30 days and 5 hours ago is still within 30. The
  // spans include one another: enquiries 20, 190, 620 and 800 days old give 1, 2 and 3 for the
  // spans of 30, 365 and 730 days.
  const within = (days: number) => String(enquiries.filter(({ at }) => differenceInDays(now, at) <= days).length);
  // Accounts whose opening date cannot be read have no age and are left out.
  const ages = accounts
    .flatMap(({ DateOpened }) => readDate(DateOpened) ?? [])
    .map((day) => differenceInMonths(now, day));
  const open = String(accounts.filter(isOpen).length);
  const ScoringElements = [{ seq: '1', type: 'RES', Description: 'Length of credit history' }];
  // Groups without content are missing altogether: spreading a length of 0 adds no key, so a
  // person without accounts gets no account details, summary or activities.
  return {
    IDAndContactInfo: contactOf(holder, file, now),
    ScoreDetails: [{ ...SCORE, Name: 'ERS3.0', Value: score, ScoringElements }],
    EnquirySummary: {
      Purpose: 'ALL',
      Total: String(enquiries.length),
      Past30Days: within(30),
      Past12Months: within(365),
      Past24Months: within(730),
      Recent: enquiries[0] && isoDay(enquiries[0].at),
    },
    ...(enquiries.length && {
      Enquiries: enquiries.map(({ at, by, purpose }, seq) => ({
        seq: String(seq + 1),
        Institution: by,
        Date: isoDay(at),
        Time: format(at, 'HH:mm'),
        RequestPurpose: purpose,
      })),
    }),
    ...(accounts.length && {
      RetailAccountDetails: accounts,
      RetailAccountsSummary: summaryOf(accounts),
      OtherKeyInd: {
        AgeOfOldestTrade: String(Math.max(...ages)),
        NumberOfOpenTrades: open,
        AllLinesEVERWritten: '0.00',
      },
      RecentActivities: {
        AccountsDeliquent: '0',
        AccountsOpened: String(ages.filter((months) => months < 3).length),
        AccountsUpdated: open,
        TotalInquiries: within(90),
      },
    }),
  };
}

/**
 * The birth date can be read without a check, since the handler has already matched it with a
 * valid date. Of the Aadhaar number only the last four digits go out, behind eight X.
 */
function contactOf(holder: Holder, { lacks }: CreditFile, now: Date): BureauContact {
  const reported = { seq: '1', ReportedDate: isoDay(now) };
  const contact: BureauContact = {
    PersonalInfo: {
      Name: { FullName: holder.name.toUpperCase() },
      DateOfBirth: holder.birthDate,
      Gender: holder.gender && { F: 'Female', M: 'Male' }[holder.gender],
      Age: { Age: String(differenceInYears(now, readDate(holder.birthDate)!)) },
    },
    IdentityInfo: {
      PANId: [{ ...reported, IdNumber: holder.pan }],
      NationalIDCard: [{ ...reported, IdNumber: `XXXXXXXX${holder.aadhaar.slice(-4)}` }],
    },
    AddressInfo: [
      {
        Seq: '1',
        ReportedDate: reported.ReportedDate,
        Address: `${holder.address}, ${holder.city}`.toUpperCase(),
        State: STATE_CODES[holder.state],
        Postal: holder.pincode,
        Type: 'Primary',
      },
    ],
    PhoneInfo: [{ ...reported, typeCode: 'M', Number: customers[holder.id]?.mobile }],
    EmailAddressInfo: [{ ...reported, EmailAddress: `${holder.name.replaceAll(' ', '.')}@mail.example`.toUpperCase() }],
  };
  // The contact is built in full and then loses the group, which touches only this new object and
  // not the holder.
  if (lacks) delete contact[lacks];
  return contact;
}

const isOpen = ({ Open }: BureauAccount) => Open === 'Yes';

/**
 * Amounts are added up over open accounts only, while the number of accounts, the zero balances,
 * the late payments and the oldest and latest account take in closed ones too.
 */
function summaryOf(accounts: BureauAccount[]): BureauAccountsSummary {
  const open = accounts.filter(isOpen);
  // The amounts arrive as text, and a field that an account does not have, such as the credit
  // limit of a loan, counts as 0.
  const amounts = (field: keyof BureauAccount) => open.map((account) => Number(account[field] ?? 0));
  const total = (field: keyof BureauAccount) =>
    amounts(field)
      .reduce((sum, amount) => sum + amount, 0)
      .toFixed(2);
  // The leading 0 is the answer when no account is open; without it the highest of nothing would
  // be -Infinity.
  const highest = (field: keyof BureauAccount) => Math.max(0, ...amounts(field)).toFixed(2);
  // ISO dates sort correctly as text, which puts the oldest first. Unreadable dates are left out,
  // as they would otherwise come before the others.
  const byAge = accounts
    .filter(({ DateOpened }) => readDate(DateOpened))
    .sort((one, other) => String(one.DateOpened).localeCompare(String(other.DateOpened)))
    .map(({ AccountType, DateOpened }) => `${AccountType} on ${DateOpened}`);
  // A history is a list or an object with the keys 0, 1 and so on; Object.values reads both in the
  // same order, the latest month first. The first 24 are therefore the last 24 months.
  const wasLate = accounts.some(({ History48Months }) =>
    Object.values(History48Months ?? [])
      .slice(0, 24)
      .some(({ PaymentStatus }) => PaymentStatus !== '000'),
  );
  // The average divides by at least 1, so that no open accounts give 0.00 and not NaN.
  return {
    NoOfAccounts: String(accounts.length),
    NoOfActiveAccounts: String(open.length),
    NoOfWriteOffs: '0',
    NoOfPastDueAccounts: String(amounts('PastDueAmount').filter(Boolean).length),
    NoOfZeroBalanceAccounts: String(accounts.filter(({ Balance }) => !Number(Balance)).length),
    MostSevereStatusWithIn24Months: wasLate ? '30+' : 'Non-Delnqt',
    AverageOpenBalance: (Number(total('Balance')) / (open.length || 1)).toFixed(2),
    SingleHighestBalance: highest('Balance'),
    SingleHighestCredit: highest('HighCredit'),
    SingleHighestSanctionAmount: highest('SanctionAmount'),
    TotalBalanceAmount: total('Balance'),
    TotalCreditLimit: total('CreditLimit'),
    TotalHighCredit: total('HighCredit'),
    TotalMonthlyPaymentAmount: total('InstallmentAmount'),
    TotalPastDue: total('PastDueAmount'),
    TotalSanctionAmount: total('SanctionAmount'),
    OldestAccount: byAge[0],
    RecentAccount: byAge.at(-1),
  };
}
