import { endOfDay } from 'date-fns';
import type { PositivePayReportRecord } from '#contract';
import type { Context } from '../../core/context.ts';
import { isoMidnight } from '../../core/dates.ts';
import { dayOf, amountOf, optionalText, textOf } from '../../core/fields.ts';
import type { Account } from '../../core/ledger.ts';
import { amountText, readAmount, toRupees } from '../../core/money.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { decline, malformed, refuse } from '../../core/refusals.ts';
import { perCustomer } from '../../core/state.ts';

interface Cheque {
  /** Six digits. */
  number: string;
  bookId: number;
  account: Account;
  stopped?: true;
  intimation?: { at: Date; row: PositivePayReportRecord };
}

const WITHOUT_CHEQUES = '100103'; // Farida Shaikh

const leavesFor = ({ product }: Account): number[] => (product === 'savings' ? [10, 20] : [25, 50]);

function addBook(cheques: Cheque[], account: Account, leaves: number): void {
  const first = 101 + cheques.length;
  for (let leaf = 0; leaf < leaves; leaf++)
    cheques.push({ number: String(first + leaf).padStart(6, '0'), bookId: 8000 + first, account });
}

const chequesOfCustomer = perCustomer((customer, accounts: Account[]) => {
  const cheques: Cheque[] = [];
  const operative = accounts.filter(({ product }) => product === 'savings' || product === 'current');
  if (customer.id !== WITHOUT_CHEQUES)
    for (const account of operative) addBook(cheques, account, leavesFor(account)[0]!);
  return cheques;
});
const allCheques = (context: Context): Cheque[] => chequesOfCustomer(context.customer, context.accounts);
const chequesOf = (context: Context, number: string): Cheque[] =>
  allCheques(context).filter(({ account }) => account.number === number);

export function chequeBooks(operations: OperationTable): void {
  operations.on('/api/quandimore/GetCheque_Leaves', (request, context) =>
    rows(leavesFor(context.account(textOf(request, 'Account_No'))).map((CHEQUE_LEAVES) => ({ CHEQUE_LEAVES }))),
  );

  operations.on('/api/quandimore/Get_ChequbookOTP', (request, context) => {
    context.checkTransactionPin(request.TPIN);
    const account = context.debitAccount(textOf(request, 'New_Ac_Number'));
    const [books, leaves] = [Number(textOf(request, 'No_Of_Book')), Number(textOf(request, 'No_Of_Leaves'))];
    if (![1, 2, 3].includes(books)) decline('Up to three cheque books can be ordered at once.');
    if (!leavesFor(account).includes(leaves)) decline('There are no such cheque books for this account.');
    return rows([
      context.bank.approvals.request(context, {
        code: 'CHEQUE_BOOK',
        noun: 'request',
        title: 'Cheque books',
        value: `${books} of ${leaves} leaves`,
        details: { Account: account.number, Books: String(books), Leaves: String(leaves) },
        done: 'Your cheque books are ordered.',
        execute: (by) => {
          for (let book = 0; book < books; book++) addBook(allCheques(by), account, leaves);
        },
      }),
    ]);
  });

  operations.on('/api/quandimore/StopPay_OTP_Req', (request, context) => {
    context.checkTransactionPin(request.TPIN);
    const { number } = context.debitAccount(textOf(request, 'New_Ac_Number'));
    const first = Number(textOf(request, 'Cheque_No'));
    const count = Number(optionalText(request, 'No_Of_Leaves')) || 1;
    const cheques = chequesOf(context, number).filter((one) => +one.number >= first && +one.number < first + count);
    const check = () => {
      if (cheques.length !== count) decline('This account has no such cheque.', '25');
      if (cheques.some(({ stopped }) => stopped)) decline('This cheque is stopped already.', '94');
    };
    check();
    dayOf(request, 'Cheque_Date');
    const numbers = cheques.map((one) => one.number).join(', ');
    return rows([
      context.bank.approvals.request(context, {
        code: 'STOP_PAYMENT',
        noun: 'request',
        title: 'Stop payment',
        value: `cheque no.${numbers.replaceAll(/\b0+/g, '')}`, // six digits would read like a second OTP in the text
        details: {
          Account: number,
          Cheque: numbers,
          Amount: amountText(amountOf(request, 'Cheque_Amt')),
          Payee: textOf(request, 'Payee_Name'),
          Reason: textOf(request, 'Reson'),
        },
        done: `Payment of cheque ${numbers} is stopped.`,
        execute: () => {
          check();
          for (const one of cheques) one.stopped = true;
        },
      }),
    ]);
  });

  operations.on('/api/quandimore/GetBankChqbookIntimation', (request, context) => {
    const keyword = textOf(request, 'Keyword');
    if (keyword === 'POSITIVEPAY') {
      const cheque = chequesOf(context, textOf(request, 'New_Ac_Number')).find(
        ({ number, bookId }) =>
          +number === request.Cheque_Number && String(bookId) === textOf(request, 'Cheque_Book_Det_Id'),
      );
      if (!cheque || cheque.stopped) return decline('This account has no such cheque.', '25');
      if (cheque.intimation) decline('This cheque has been intimated already.', '94');
      const at = context.now();
      const row = {
        ACCOUNT_NAME: context.customer.name,
        ACCOUNT_NUMBER: cheque.account.number,
        CHEQUE_DATE: isoMidnight(dayOf(request, 'Cheque_Date')),
        CHEQUE_AMOUNT: toRupees(readAmount(request.Cheque_Amount) || decline('The amount must be above zero.', '13')),
        CHEQUE_NUMBER: +cheque.number,
        PARTY_NAME: textOf(request, 'Party_Name'),
        PARTICULAR: textOf(request, 'Remark'),
        TRANSACTION_DATE: at.toISOString(),
      };
      cheque.intimation = { at, row };
      return rows([]);
    }

    const ACCOUNT_NUMBER = optionalText(request, 'Account_Number') || refuse('Please select an account.');
    const cheques = chequesOf(context, context.account(ACCOUNT_NUMBER).number);
    const unused = cheques.filter(({ stopped, intimation }) => !stopped && !intimation);
    switch (keyword) {
      case 'ACNOCHQISSUE':
        return rows(unused.length ? [{ ACCOUNT_NUMBER }] : []);
      case 'FETCHCHQISSUEFRAC':
        return rows(unused.map(({ number, bookId }) => ({ CHEQUE_NUMBER: number, CHECK_BOOK_DET_ID: bookId })));
      case 'POSITIVEPAYREPORT': {
        const [from, to] = [dayOf(request, 'From_Date'), endOfDay(dayOf(request, 'To_Date'))];
        const intimations = cheques.flatMap(({ intimation }) => intimation ?? []);
        return rows(intimations.filter(({ at }) => at >= from && at <= to).map(({ row }) => row));
      }
      default:
        return malformed(`There is no keyword ${keyword}.`);
    }
  });
}
