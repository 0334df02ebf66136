/*
 * Checks how receiptOf judges a transfer and what receiptPdf prints of it. Two fixtures serve all
 * the tests: a transfer just made and a row of past transactions. The tests leave them unchanged
 * and vary the page name, the sponsor bank's reply and its ending, since these decide the result.
 */
import type { AuthorizeRow, CompositeOutcome, InetTransactionRecord, LoginInfoRecord } from '#contract';
import { FreshTransfer, PreviousPageData, receiptOf } from './receipt';
import { receiptPdf } from './receipt-pdf';

/**
 * Holds the two fields that receiptOf reads for a fresh transfer; the cast stands in for the rest
 * of the record.
 */
const login = { WORKING_DATE: '07-Sep-2026', WORKING_TIME: '10:42:18' } as LoginInfoRecord;
/**
 * The account number and the nickname of the payee differ, so a test can see which of them the
 * receipt has picked.
 */
const fresh: FreshTransfer = {
  MainDispMsg: 'Amount Transfer successfully.',
  rejectReason: '',
  pgO: {
    Account_No: '003011001011',
    Bene_Account: '60214478990',
    Bene_Nickname: 'ravi@upi',
    Tran_Amount: '2500.00',
    Tran_Remark: 'March rent',
  },
  RESP: { CBSTRNREFNO: 'S1' } as AuthorizeRow,
};
const row: InetTransactionRecord = {
  TRANSACTION_DATE: '2026-09-05',
  TRANSACTION_TIME: '09:15',
  TRANSAMT: 2500,
  BENEFICIARY_NAME: 'Ravi',
  BENEFICIARY_AC_NUMBER: '60214478990',
  AC_NAME: 'Asha',
  DEBIT_AC_NUMBER: '003011001011',
  TRAN_CONFIRM_FLAG: 'P',
  TRAN_CONFIRM_STATUS: 'Transaction under process.',
};

// Flag R is neither a success nor waiting, which makes it the plain failure.
it.each([
  ['Y', true, false],
  ['N', false, true],
  ['P', false, true],
  ['R', false, false],
])('a past transfer with flag %s has succeeded: %s, is waiting: %s', (TRAN_CONFIRM_FLAG, succeeded, waiting) => {
  const receipt = receiptOf({ ...row, TRAN_CONFIRM_FLAG }, { pageName: 'tranDetails' }, login);
  expect(receipt).toMatchObject({ succeeded, waiting });
});

// The bank's words and payee name win where they are given. With only the description 'Done' the
// message is 'Done' and the payee stays 60214478990; a UPI reply without a message keeps the
// transfer's own words.
it.each<[PreviousPageData['pageName'], CompositeOutcome | string, string, string]>([
  ['comPay', '', 'Amount Transfer successfully.', '60214478990'],
  ['comPay', { ActCode: '0', Response: 'Paid', BeneName: 'RAVI K' }, 'Paid', 'RAVI K'],
  ['Quick_comPay', { ActCode: 0, description: 'Done' }, 'Done', '60214478990'],
  ['comPayUPI', { response: 0 }, 'Amount Transfer successfully.', 'ravi@upi'],
  ['comPayUPI', { response: 0, message: 'Paid' }, 'Paid', 'ravi@upi'],
])('the receipt of %s, paid with %o, reads %s', (pageName, compoResponse, MainDispMsg, toAccount) => {
  const receipt = receiptOf(fresh, { pageName, compoResponse }, login);
  expect(receipt).toMatchObject({ succeeded: true, MainDispMsg, toAccount, currentDate: '07-Sep-2026' });
});

// Once notPaid is set, the reply is ignored altogether: in the second case the name RAVI K must
// not replace the account number.
it.each<CompositeOutcome>([
  { success: 'fail', Message: 'Down' },
  { errorCode: 12, description: 'Down', BeneName: 'RAVI K' },
  { response: 0 }, // the code of UPI says nothing about IMPS
])('the receipt of an IMPS payment that was refused with %o gives the reason of its ending', (compoResponse) => {
  const notPaid = { ended: 'debited', text: 'Down. Ask the bank.' } as const;
  const receipt = receiptOf(fresh, { pageName: 'comPay', compoResponse, notPaid }, login);
  expect(receipt).toMatchObject({ succeeded: false, MainDispMsg: notPaid.text, toAccount: '60214478990' });
});

it.each([
  ['debited', false],
  ['unknown', true],
] as const)('a payment that has ended %s says so on the screen and on paper', (ended, waiting) => {
  const previous: PreviousPageData = {
    pageName: 'comPayUPI',
    compoResponse: 'Timed out',
    notPaid: { ended, text: 'Timed out. Ask the bank.' },
  };
  const receipt = receiptOf(fresh, previous, login);
  expect(receipt).toMatchObject({ succeeded: false, waiting, MainDispMsg: 'Timed out. Ask the bank.' });
  // As one string the content shows its order too: payer, then payee, then status.
  expect(JSON.stringify(receiptPdf(receipt, fresh, previous).content)).toMatch(
    /003011001011.*ravi@upi.*Timed out. Ask the bank./,
  );
});

it('prints what is known of a transfer, and no line for what is not', () => {
  const linesOf = (data: FreshTransfer | InetTransactionRecord, previous: PreviousPageData) => {
    const { content } = receiptPdf(receiptOf(data, previous, login), data, previous);
    // The table is looked up by its key, since the headings and account columns stand before it in
    // the content.
    const { table } = (content as { table?: { body: [{ text: string }, string][] } }[]).find((part) => part.table)!;
    return table!.body.map(([{ text }, value]) => `${text} ${value}`);
  };
  // The reference, RRN and UTR lines are missing because they are optional and empty, while the
  // blank reject reason is still printed.
  expect(linesOf(fresh, { pageName: 'Neft' })).toEqual([
    'Transaction Amount :- 2500.00',
    'Transaction Date :- 07-Sep-2026',
    'Transaction Time :- 10:42:18',
    'Remark :- March rent',
    'Transaction Status :- -',
    'Reject Reason :- ',
  ]);
  // The row's date 2026-09-05 is printed as 05-Sep-2026, and the RRN line appears now that it has
  // a value.
  expect(linesOf({ ...row, RRN_NO: '42', REMARKS: 'Rent' }, { pageName: 'tranDetails' })).toEqual([
    'Transaction Amount :- 2500',
    'Transaction Date :- 05-Sep-2026',
    'Transaction Time :- 09:15',
    'Remark :- Rent',
    'RRN No. :- 42',
    'Transaction Status :- Transaction under process.',
    'Reject Reason :- ',
  ]);
});
