import type { StatementLineRecord } from '#contract';
import { dateText, readDate } from '../../core/dates.ts';
import type { Account, Entry } from '../../core/ledger.ts';
import { balanceText, toRupees } from '../../core/money.ts';
import { optionalText, textOf } from '../../core/fields.ts';
import { approved, type OperationTable, rows } from '../../core/operations.ts';
import { malformed } from '../../core/refusals.ts';

const pageSize = 1000;

export function statements(operations: OperationTable): void {
  operations.on('/api/quandimore/Get_MiniStatement', (request, context) => {
    const { entries } = context.account(textOf(request, 'Account_No'));
    return rows(entries.slice(-10).reverse().map(line));
  });

  operations.on('/api/quandimore/Ac_Statement ', (request, context) => {
    const account = context.account(textOf(request, 'Account_No'));
    const range = entriesBetween(account, dateOf(request, 'FromDate'), dateOf(request, 'UptoDate'));
    const last = Number(optionalText(request, 'Last_rec_Id'));
    const first = range.findIndex(({ id }) => id > last);
    if (first < 0) return rows([noLine]);
    return rows(range.slice(first, first + pageSize).map((entry, index) => line(entry, first + index)));
  });

  operations.on('/api/quandimore/EmailAcStatement', (request, context) => {
    const account = context.account(textOf(request, 'New_Ac_Number'));
    const found = entriesBetween(account, dateOf(request, 'From_date'), dateOf(request, 'To_Date'));
    return rows(found.length ? [approved('The statement has been sent.')] : []);
  });
}

function dateOf<K extends string>(request: { [F in K]?: unknown }, field: K): Date {
  return readDate(request[field]) ?? malformed(`${field} is not a date.`);
}

/** Both days included. */
function entriesBetween({ entries }: Account, from: Date, upto: Date): Entry[] {
  const end = new Date(upto.getFullYear(), upto.getMonth(), upto.getDate() + 1);
  return entries.filter(({ at }) => at >= from && at < end);
}

/** An amount goes out as a text, the balance behind it as a number: the core banking system is like that. */
function line({ id, at, narration, reference, chequeNumber, amount, balance }: Entry, SRNO: number) {
  const written = (paise: number): string => balanceText(Math.max(0, paise));
  return {
    SRNO,
    TRAN_DATE: dateText(at),
    PARTICULAR: [narration, reference].filter(Boolean).join('/'),
    CHEQUE_NUMBER: chequeNumber,
    CR_AMOUNT: written(amount),
    DR_AMOUNT: written(-amount),
    LINE_BALANCE: toRupees(Math.abs(balance)),
    DR_CR: balance < 0 ? 'DR' : 'CR',
    MAX_CUMVOUCH_DET_ID: id,
  };
}

/** An empty range is one row without a serial number. */
const noLine: StatementLineRecord = {
  SRNO: null,
  TRAN_DATE: '',
  PARTICULAR: '',
  CHEQUE_NUMBER: '',
  CR_AMOUNT: '0.00',
  DR_AMOUNT: '0.00',
  LINE_BALANCE: 0,
  DR_CR: '',
  MAX_CUMVOUCH_DET_ID: 0,
};
