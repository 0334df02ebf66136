// What the bureau has on file about our customers. Dates count back from the bank's clock.
import { format, subDays, subMonths } from 'date-fns';
import type { BureauAccount, BureauMonth } from '#contract';
import type { Bank } from '../../core/bank.ts';
import { isoDay, readDate } from '../../core/dates.ts';
import type { Holder } from '../../core/id-register.ts';
import type { Account } from '../../core/ledger.ts';
import { toRupees } from '../../core/money.ts';
import { perBank } from '../../core/state.ts';

/**
 * Names the bank both as lender of its own loans and as the one who enquires, so the two match in
 * a report.
 */
export const OUR_NAME = 'Solvane Co-operative Bank';

/**
 * Compares days as ISO text, so the request may write the date in any form that readDate
 * understands. A missing or unreadable date is never a match.
 */
export function isBornOn(holder: Holder, text: unknown): boolean {
  const date = readDate(text);
  return !!date && isoDay(date) === holder.birthDate;
}

interface Borrowing {
  lender: string;
  type: string;
  number: string;
  opened: Date;
  /**
   * In rupees, like the other amounts here; ourLoan converts from the ledger's paise.
   */
  balance: number;
  /** A loan's sanction, a card's limit. */
  amount?: number;
  instalment?: number;
  /**
   * Absent for an open account, and never false.
   */
  closed?: true;
  /** How many months ago a payment was late. */
  late?: number[];
  /**
   * Makes one account arrive in an unusual form: its history as an object instead of a list, with
   * up to 50 months instead of 48, or with an opening date of 0000-00-00.
   */
  oddity?: 'keyed history' | '50 months' | 'unreadable date';
}

export interface CreditFile {
  /**
   * Text and not a number, because a score can carry a leading zero, as 0684 does.
   */
  score: string;
  accounts: BureauAccount[];
  /** A group that this person's report comes without. */
  lacks?: 'IdentityInfo' | 'EmailAddressInfo';
}

export function creditFileOf(holder: Holder, bank: Bank): CreditFile {
  const now = bank.now();
  const ago = (months: number) => subMonths(now, months);
  // Read from the ledger at each call, so a report shows the present balance of our loans.
  const ours = bank.ledger
    .all()
    .filter(({ customer, product }) => customer?.id === holder.id && product === 'loan')
    .map(ourLoan);
  // The place in the list becomes the seq of the account, so the order of the borrowings shows in
  // the report.
  const file = (score: string, borrowings: Borrowing[], lacks?: CreditFile['lacks']): CreditFile => ({
    score,
    accounts: borrowings.map((borrowing, at) => accountOf(borrowing, at, now)),
    lacks,
  });
  const card = (lender: string, number: string, months: number, balance: number, amount?: number): Borrowing => ({ lender, type: 'Credit Card', number, opened: ago(months), balance, amount }); // prettier-ignore
  const loan = (type: string, number: string, months: number, balance: number, amount: number): Borrowing => ({ lender: 'Marrow Finance', type, number, opened: ago(months), balance, amount }); // prettier-ignore

  switch (holder.id) {
    case '100101':
      return file('782', [
        ...ours.map((own) => ({ ...own, late: [4, 9] })),
        card('Tarn Valley Bank', '4000120034005512', 43, 25_000, 100_000),
        card('Orvel Cards', '5200880011227731', 14, 42_000, 60_000),
        { ...loan('Consumer Loan', 'CL20417', 30, 0, 48_000), closed: true },
      ]);
    case '100113':
      return file(
        '0684',
        [
          ...ours,
          card('Tarn Valley Bank', '4000120034009001', 70, 310_000, 500_000),
          card('Orvel Cards', '5200880011229002', 20, 18_450),
          { ...loan('Auto Loan', 'AL77120', 26, 640_000, 1_400_000), late: [1, 2], oddity: 'keyed history' },
          { ...loan('Business Loan', 'BL30415', 64, 910_000, 3_000_000), late: [17], oddity: '50 months' },
          { ...loan('Other', 'OT9', 8, 52_000, 75_000), oddity: 'unreadable date' },
          ...Array.from({ length: 10 }, (_, at): Borrowing => {
            // The first one, CL5100, was opened 6 months ago with 12,000 open of 30,000. The last,
            // CL5109, is 51 months old, was for 66,000 and is closed. Only the first two still
            // have a balance.
            const small = loan('Consumer Loan', `CL5${100 + at}`, 6 + 5 * at, at < 2 ? 12_000 : 0, 30_000 + 4000 * at);
            return at < 2 ? small : { ...small, closed: true };
          }),
        ],
        'EmailAddressInfo',
      );
    case '100103':
      return file('0', [], 'IdentityInfo');
    default:
      // Someone with no loan at our bank has no accounts on file, and the score is 0.
      return file(ours.length ? '718' : '0', ours);
  }
}

/**
 * The sign of the ledger balance is dropped, as the report states what is owed as a positive
 * amount. A loan without terms has neither amount nor instalment.
 */
const ourLoan = ({ number, openedOn, balance, terms }: Account): Borrowing => ({
  lender: OUR_NAME,
  type: 'Housing Loan',
  number,
  opened: openedOn,
  balance: toRupees(Math.abs(balance)),
  amount: terms && toRupees(terms.amount),
  instalment: terms && toRupees(terms.instalment),
});

function accountOf(borrowing: Borrowing, at: number, now: Date): BureauAccount {
  const { lender, type, number, opened, balance, amount, instalment, closed, oddity } = borrowing;
  const months = historyOf(borrowing, now);
  // Stays undefined if no amount is known, as for a card without a limit.
  const granted = amount?.toString();
  return {
    seq: String(at + 1),
    AccountNumber: number,
    Institution: lender,
    AccountType: type,
    OwnershipType: 'Individual',
    Balance: String(balance),
    PastDueAmount: '0',
    Open: closed ? 'No' : 'Yes',
    ...(type === 'Credit Card' ? { CreditLimit: granted, HighCredit: String(balance) } : { SanctionAmount: granted }),
    InstallmentAmount: instalment?.toString(),
    LastPaymentDate: isoDay(subMonths(now, 1)),
    DateReported: isoDay(subDays(now, 12)),
    DateOpened: oddity === 'unreadable date' ? '0000-00-00' : isoDay(opened),
    AccountStatus: closed ? 'Closed Account' : 'Current Account',
    AssetClassification: 'Standard',
    source: 'INDIVIDUAL',
    History48Months: oddity === 'keyed history' ? Object.fromEntries(months.entries()) : months,
  };
}

/**
 * Runs from last month backwards. The filter can only cut off the oldest months, so after it the
 * place plus 1 is still the number of months ago, which is what late refers to. A card opened 14
 * months ago has 14 entries, since the month of opening counts.
 */
function historyOf({ opened, late = [], oddity }: Borrowing, now: Date): BureauMonth[] {
  return Array.from({ length: oddity === '50 months' ? 50 : 48 }, (_, at) => subMonths(now, at + 1))
    .filter((month) => month >= opened)
    .map((month, at) => ({
      key: format(month, 'MM-yy'),
      PaymentStatus: late.includes(at + 1) ? '030' : '000',
      SuitFiledStatus: '*',
      AssetClassificationStatus: 'STD',
    }));
}

export interface Enquiry {
  at: Date;
  by: string;
  purpose: string;
}

/**
 * Each list must run from the latest to the earliest, because enquiriesOf does not sort and the
 * report takes the first entry as the most recent.
 */
const earlier: Record<string, [daysAgo: number, by: string][]> = {
  100101: [[440, 'Orvel Cards']],
  100113: [
    [20, 'Marrow Finance'],
    [190, 'Marrow Finance'],
    [620, 'Orvel Cards'],
    [800, 'Tarn Valley Bank'],
  ],
};

/**
 * Each bank has its own map, so enquiries recorded at one do not show at another.
 */
const enquiriesByHolder = perBank(() => new Map<string, Enquiry[]>());

/** Who has asked about this person, the latest first. */
export function enquiriesOf({ id }: Holder, bank: Bank): Enquiry[] {
  const all = enquiriesByHolder(bank);
  // Filled once per person, at the first question. Building the list again would lose the
  // enquiries added since and move the dates of the earlier ones.
  if (!all.has(id))
    all.set(
      id,
      (earlier[id] ?? []).map(([days, by]) => ({ at: subDays(bank.now(), days), by, purpose: '10' })),
    );
  // Callers get the stored list; the bureau records a new enquiry by putting it at the front.
  return all.get(id)!;
}
