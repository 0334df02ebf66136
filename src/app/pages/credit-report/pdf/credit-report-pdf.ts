/*
 * Builds the credit report as a password-protected pdfmake document, together with its file name.
 * creditReportPdf reads the report once and joins the contents of one function per section in page
 * order. Those functions pass values through printed, directly or by way of table, so a missing
 * value becomes a dash instead of "undefined". Identity papers, addresses, telephones, emails and
 * employment are printed in reverse, while account blocks and enquiries keep the bureau's order.
 * The caller supplies the moment, so the pages and the file name can show the same one.
 */
import type { Content } from 'pdfmake/interfaces';
import type { BureauAccount, BureauContact, BureauEmail, BureauReport, CreditReportData } from '#contract';
import { writeDate } from '../../../core/format/dates';
import type { PdfDocument } from '../../../core/documents/pdf-delivery';
import { accountsOf, asText, entryOf, isOpen, reportOf, scoreTextOf, toArray } from '../bureau-report';
import { accountBlock } from './account-block';
import { banner, BLUE, blue, centred, emptyLine, INK, printed, row, rule, table, together } from './parts';
import { scores } from './score-page';

/**
 * Limits the detailed blocks only; the employment table still goes through the whole list of
 * accounts.
 */
const MOST_ACCOUNTS = 15;
const PHONE_KINDS = new Map([
  ['H', ' HOME PHONE'],
  ['O', ' OFFICE PHONE'],
  ['M', ' MOBILE PHONE'],
  ['T', ' TELEPHONE'],
]);

const dateText = (now: Date) => writeDate(now, 'd-M-yyyy');
const timeText = (now: Date) => writeDate(now, 'h:mm:ss a');
/**
 * Gives an empty text when any step of the path is missing. The document turns that into a dash,
 * but the file name then simply ends in "_.pdf".
 */
const fullNameOf = (data: CreditReportData) => asText(reportOf(data).IDAndContactInfo?.PersonalInfo?.Name?.FullName);

/**
 * Six characters hold hours, minutes and seconds without the AM or PM: 11:07:09 PM becomes
 * "110709", while 3:07:09 PM becomes "30709" and a blank.
 */
export const fileNameOf = (data: CreditReportData, now: Date): string =>
  `CREDIT_BUREAU_${dateText(now)}_${timeText(now).replaceAll(':', '').slice(0, 6)}_${fullNameOf(data)}.pdf`;

/** The report as a document that opens with `userPassword`, or with the customer's PAN as its owner. */
export function creditReportPdf(data: CreditReportData, now: Date, userPassword: string): PdfDocument {
  const report = reportOf(data);
  const contact = report.IDAndContactInfo ?? {};
  const name = printed(fullNameOf(data));
  // Trimming makes a PAN of blanks count as missing, so that it cannot become the password.
  const pan = asText(toArray(contact.IdentityInfo?.['PANId'])[0]?.IdNumber).trim();
  // Without a PAN, four random 32-bit numbers are joined as decimal digits. They are drawn anew on
  // each call, so two documents of the same report have different owner passwords.
  const ownerPassword = pan || crypto.getRandomValues(new Uint32Array(4)).join('');
  const small = { fontSize: 8, alignment: 'right' } as const;
  // The permissions apply to a reader who opens the file with the user password; the owner
  // password lifts them. laterHeader and numbered are fields of PdfDocument and not of pdfmake,
  // and {page} and {pages} stay here as placeholders.
  return {
    pageSize: 'A4',
    pageMargins: [30, 70, 30, 30],
    defaultStyle: { fontSize: 9, color: INK },
    // Without a user password anybody could open it.
    userPassword: userPassword || ownerPassword,
    ownerPassword,
    permissions: {
      printing: 'highResolution',
      modifying: false,
      copying: false,
      annotating: true,
      fillingForms: true,
      contentAccessibility: true,
      documentAssembly: true,
    },
    laterHeader: pageHeader(data, name, now),
    numbered: { text: 'Page {page} of {pages}', fontSize: 8, marginLeft: 500 },
    content: [
      blue(' CONSUMER CREDIT INFORMATION REPORT\n', { bold: true, alignment: 'center', marginBottom: 8 }),
      row(
        blue(`CONSUMER NAME: ${name}`, { fontSize: 8 }),
        blue(`DATE:${dateText(now)}`, small),
        blue(`TIME:${timeText(now)}`, small),
      ),
      emptyLine(),
      ...scores(printed(scoreTextOf(data))),
      ...consumer(contact, name),
      ...contacts(contact, toArray(contact.EmailAddressInfo ?? entryOf(data).InquiryRequestInfo?.EmailAddresses)),
      ...employment(accountsOf(data)),
      ...summaries(report),
      ...accounts(accountsOf(data)),
      ...enquiries(report),
      blue(`END OF REPORT ON ${name}`, { fontSize: 10, marginTop: 15 }),
      {
        text: "All information ('Information') contained in this credit information report (CIR) is the current and up to date information collated by Credit Bureau",
        fontSize: 10,
        marginTop: 15,
      },
    ],
  };
}

/**
 * Has to fit into the top page margin of 70 points, of which 20 are already blank, so another row
 * needs a larger margin. The line starts at 28 and is 542 long, ending at 570 of the 595 points of
 * an A4 page.
 */
function pageHeader({ InquiryResponseHeader: head }: CreditReportData, name: string, now: Date): Content {
  const rows = [
    [`CONSUMER:${name}`, `DATE:${dateText(now)}`],
    [`MEMBER ID:${printed(head?.ClientID)}`, `TIME:${timeText(now)}`],
    [`MEMBER REFERENCE NUMBER:${printed(head?.CustRefField)}`, 'CONTROL NUMBER:'],
  ];
  return {
    stack: [
      ...rows.map(([left, right]): Content => ({ columns: [{ text: left, width: 450 }, right] })),
      { canvas: [{ type: 'line', x1: 0, y1: 4, x2: 542, y2: 4, lineWidth: 0.3, lineColor: BLUE }] },
    ],
    margin: [28, 20, 0, 0],
  };
}

/**
 * Compares only the start of the key, in any case: "PANId" and "NationalIDCard" get a label, while
 * "VoterID" is printed as it is.
 */
function identityKindOf(key: string): string {
  if (/^pan/i.test(key)) return ' INCOME TAX ID NUMBER (PAN)';
  return /^nat/i.test(key) ? ' UNIVERSAL ID NUMBER (UID)' : key;
}

/**
 * Prints one line for each kind of paper, with the number of its first entry only; a kind without
 * entries still gets its line, with a dash. Reversing is harmless to the report because map has
 * already made a new array.
 */
const consumer = ({ PersonalInfo: person, IdentityInfo }: BureauContact, name: string): Content[] => [
  banner('CONSUMER INFORMATION'),
  row(...['NAME', 'DATE OF BIRTH ', 'GENDER '].map((head) => centred(blue(head)))),
  row(...[name, printed(person?.DateOfBirth), printed(person?.Gender)].map(centred)),
  rule(),
  table(
    ['33%', 'auto', 100, '*'],
    ['IDENTIFICATION', 'NUMBER', 'ISSUE DATE', 'EXPIRATION DATE '],
    Object.entries(IdentityInfo ?? {})
      .map(([key, papers]) => [identityKindOf(key), toArray(papers)[0]?.IdNumber, '-', '-'])
      .reverse(),
  ),
  emptyLine(),
];

/**
 * The type may be a list or a text. Of a list the whole first entry counts, of a text only the
 * first letter: "Personal" gives "P" and so PERSONAL, and "Office" gives "O". A missing type also
 * counts as personal.
 */
function emailKindOf({ EmailType }: BureauEmail): string {
  const kind = Array.isArray(EmailType) ? asText(EmailType[0]) : asText(EmailType).charAt(0);
  return !kind || kind === 'P' ? 'PERSONAL' : kind;
}

/**
 * The emails are a separate argument because the caller falls back to those of the inquiry request
 * when the contact has no email list. That fallback is for a missing list; an empty one is kept
 * and prints no lines.
 */
const contacts = ({ AddressInfo, PhoneInfo }: BureauContact, emails: BureauEmail[]): Content[] => [
  banner('CONTACT INFORMATION'),
  table(
    ['33%', 'auto', 100, '*', '*'],
    ['ADDRESS', 'STATE', 'PINCODE', 'STATUS', 'REPORTED DATE'],
    toArray(AddressInfo)
      .map((one) => [one.Address, one.State, one.Postal, one.Type, one.ReportedDate])
      .reverse(),
  ),
  rule(),
  blue('TELEPHONE NUMBERS', { fontSize: 10, bold: true }),
  table(
    ['*', 'auto', '*'],
    ['TYPE', 'NUMBER', 'EXTENSION '],
    toArray(PhoneInfo)
      .map((one) => [PHONE_KINDS.get(asText(one.typeCode)) ?? one.typeCode, one.Number, '-'])
      .reverse(),
  ),
  rule(),
  blue('EMAIL CONTACT(S)', { fontSize: 10, bold: true }),
  table(
    [100, 'auto'],
    ['TYPE', 'EMAIL_ID'],
    emails.map((one) => [emailKindOf(one), one.EmailAddress || one.Email]).reverse(),
  ),
  emptyLine(),
];

/**
 * Filled from the open accounts, since type, date and ownership are read from there; the three
 * income columns are fixed dashes.
 */
const employment = (all: BureauAccount[]): Content[] => [
  banner('EMPLOYMENT INFORMATION'),
  table(
    Array(6).fill(`${100 / 6}%`),
    [
      'ACCOUNT TYPE',
      'DATE REPORTED',
      'OWNERSHIP TYPE',
      'INCOME',
      'NET / GROSS INCOME INDICATOR',
      'MONTHLY / ANNUAL INCOME INDICATOR ',
    ],
    all
      .filter(isOpen)
      .map((one) => [one.AccountType, one.DateReported, one.OwnershipType, '-', '-', '-'])
      .reverse(),
  ),
  emptyLine(),
];

/**
 * Both summaries may be missing, and each figure is then a dash. Dates are the last ten characters
 * of a text, so they rely on a ten-character form such as 05-03-2021.
 */
function summaries({ RetailAccountsSummary: held, EnquirySummary: asked }: BureauReport): Content[] {
  // Returns two cells, and row divides the width by the number of cells: four pairs make eight
  // cells of 12.5 percent. The two empty texts in the overdue row stand in for a pair, which keeps
  // BALANCES and DATE OPENED in line.
  const pair = (label: string, value: unknown) => [blue(label), printed(value)];
  /** The bureau writes the kind of account before the date. */
  const dayOf = (text: unknown) => asText(text).slice(-10);
  // Has four cells of 25 percent, each as wide as one label and value below.
  const title = (label: string, text: string) => row(blue(label, { bold: true }), { text, bold: true }, '', '');
  return [
    together(
      banner('ACCOUNT SUMMARY'),
      title('ACCOUNT TYPE', 'ALL ACCOUNTS '),
      row(...['ACCOUNTS', 'ADVANCES  ', 'BALANCES', 'DATE OPENED'].map((head) => blue(head))),
      row(
        ...pair('TOTAL', held?.NoOfAccounts),
        ...pair('HIGH CR/SANC. AMT:', held?.TotalSanctionAmount),
        ...pair('CURRENT:', held?.TotalBalanceAmount),
        ...pair('RECENT:', dayOf(held?.RecentAccount)),
      ),
      row(
        ...pair('OVERDUE', held?.NoOfPastDueAccounts),
        '',
        '',
        ...pair('OVERDUE:', held?.TotalPastDue),
        ...pair('OLDEST:', dayOf(held?.OldestAccount)),
      ),
      row(...pair('ZERO-BALANCE:', held?.NoOfZeroBalanceAccounts), '', '', '', ''),
    ),
    emptyLine(),
    together(
      banner('ENQUIRIES SUMMARY'),
      title('ENQUIRY PURPOSE', 'All Enquiries  '),
      row(
        ...['TOTAL:', 'PAST 30 DAYS ', 'PAST 12 MONTHS ', 'PAST 24 MONTHS ', 'RECENT'].map((head) =>
          centred(blue(head)),
        ),
      ),
      row(
        ...[asked?.Total, asked?.Past30Days, asked?.Past12Months, asked?.Past24Months, asked?.Recent]
          .map(printed)
          .map(centred),
      ),
    ),
    emptyLine(),
  ];
}

function accounts(all: BureauAccount[]): Content[] {
  // The first block shares an unbreakable stack with the banner, so the two cannot be separated by
  // a page break. The default [] lets a report without accounts print the banner alone.
  const [first = [], ...others] = all.slice(0, MOST_ACCOUNTS).map(accountBlock);
  return [together(banner('ACCOUNT(S)'), ...first), ...others.map((block) => together(...block)), emptyLine()];
}

/**
 * Unlike the contact tables this one is not reversed, and it has no limit on its lines.
 */
const enquiries = ({ Enquiries }: BureauReport): Content[] => [
  banner('ENQUIRIES'),
  table(
    ['33%', 'auto', 100, '*'],
    ['MEMBER', 'ENQUIRY DATE  ', 'ENQUIRY PURPOSE', 'ENQUIRY TIME '],
    toArray(Enquiries).map((one) => [one.Institution, one.Date, one.RequestPurpose, one.Time]),
  ),
  rule(BLUE, 0.1),
];
