import type { AuthorizeRow, CompositeOutcome, InetTransactionRecord, LoginInfoRecord } from '#contract';
import { FreshTransfer, PreviousPageData, receiptOf } from './receipt';
import { receiptPdf } from './receipt-pdf';

const login = { WORKING_DATE: '07-Sep-2026', WORKING_TIME: '10:42:18' } as LoginInfoRecord;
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

it.each([
  ['Y', true, false],
  ['N', false, true],
  ['P', false, true],
  ['R', false, false],
])('a past transfer with flag %s has succeeded: %s, is waiting: %s', (TRAN_CONFIRM_FLAG, succeeded, waiting) => {
  const receipt = receiptOf({ ...row, TRAN_CONFIRM_FLAG }, { pageName: 'tranDetails' }, login);
  expect(receipt).toMatchObject({ succeeded, waiting });
});

it.each<[PreviousPageData['pageName'], CompositeOutcome | string, boolean, string, string]>([
  ['comPay', '', true, 'Amount Transfer successfully.', '60214478990'],
  ['comPay', { ActCode: '0', Response: 'Paid', BeneName: 'RAVI K' }, true, 'Paid', 'RAVI K'],
  ['Quick_comPay', { ActCode: 0, description: 'Done' }, true, 'Done', '60214478990'],
  ['comPay', { ActCode: '', Response: 'No answer' }, false, 'No answer', '60214478990'],
  ['comPay', { errorCode: 997, description: 'Bank is closed' }, false, 'Bank is closed', '60214478990'],
  ['comPay', { ActCode: '91' }, false, 'Please Contact to Administrator.', '60214478990'],
  ['comPay', 'Service unavailable', false, 'Service unavailable', '60214478990'],
  ['comPayUPI', { response: 0 }, true, 'Amount Transfer successfully.', 'ravi@upi'],
  ['comPayUPI', { response: 0, message: 'Paid' }, true, 'Paid', 'ravi@upi'],
  ['comPayUPI', { success: 'fail', Message: 'Unknown address' }, false, 'Unknown address', 'ravi@upi'],
])('the receipt of %s after %o says so: %s, %s', (pageName, compoResponse, succeeded, MainDispMsg, toAccount) => {
  const receipt = receiptOf(fresh, { pageName, compoResponse }, login);
  expect(receipt).toMatchObject({ succeeded, MainDispMsg, toAccount, currentDate: '07-Sep-2026' });
});

it.each([
  ['debited', false],
  ['unknown', true],
] as const)('a payment that has ended %s says so on the screen and on paper', (ended, waiting) => {
  const previous: PreviousPageData = {
    pageName: 'comPayUPI',
    compoResponse: 'Timed out',
    notPaid: { ended, sentence: 'Ask the bank.' },
  };
  const receipt = receiptOf(fresh, previous, login);
  expect(receipt).toMatchObject({ succeeded: false, waiting, MainDispMsg: 'Timed out. Ask the bank.' });
  expect(JSON.stringify(receiptPdf(receipt, fresh, previous).content)).toMatch(
    /003011001011.*ravi@upi.*Timed out. Ask the bank./,
  );
});

it('prints what is known of a transfer, and no line for what is not', () => {
  const linesOf = (data: FreshTransfer | InetTransactionRecord, previous: PreviousPageData) => {
    const { content } = receiptPdf(receiptOf(data, previous, login), data, previous);
    const { table } = (content as { table?: { body: [{ text: string }, string][] } }[]).find((part) => part.table)!;
    return table!.body.map(([{ text }, value]) => `${text} ${value}`);
  };
  expect(linesOf(fresh, { pageName: 'Neft' })).toEqual([
    'Transaction Amount :- 2500.00',
    'Transaction Date :- 07-Sep-2026',
    'Transaction Time :- 10:42:18',
    'Remark :- March rent',
    'Transaction Status :- -',
    'Reject Reason :- ',
  ]);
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
