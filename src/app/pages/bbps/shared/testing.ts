// What the tests of the three flows share: a bank that answers by method, and a payment that is run to its ending.
import { TestBed } from '@angular/core/testing';
import type { BbpsDebitRequest, LoginInfoRecord } from '#contract';
import { Settlement } from '../../../controls/debit/settlement';
import { AlertService } from '../../../core/alert.service';
import { BankError } from '../../../core/server/bank-error';
import { requireNoError } from '../../../core/server/replies';
import type { BillPlan, BankCalls } from './bill-entry';
import { Ask, BillScope, debitOf } from './requests';

export const scope: BillScope = {
  login: {
    CLIENT_MST_ID: 5,
    LOGIN_USER_ID: '9800000101',
    CLIENT_NAME: '7-Asha',
    CORPORATE_FLAG: 'I',
    EMAILID: 'a@b.example',
    BBPS_SET_MST_ID: 2,
  } as LoginInfoRecord,
  bank: {
    BANK_REG_MST_ID: 17,
    SUB_AG_MST_ID: 41,
    SECRET_KEY: 'K',
    URL: 'U',
    CBS_CUSTOMER_ID: '1',
    INET_CORP_ID: null,
    INET_USER_ID: 'u',
    INET_CORPORATE_FLAG: 'I',
  },
  category: {
    CAT_MST_ID: 1,
    CATEGORY_KEYWORD: 'Power',
    CATEGORY_NAME: 'Electricity',
    CATEGORY_LOGO: '',
    SVG_LOGO: null,
  },
};

export const LOST = new BankError('No connection.', false);
export const DEBITED = 'The amount has been debited. Please contact the bank with reference S77.';
export const row = (RESPONSE_CODE: string, RESPONSE_MESSAGE = '') => ({
  cursor1: [{ RESPONSE_CODE, RESPONSE_MESSAGE }],
});

type Fields = Record<string, unknown>;
/** By the request's method, or by the end of its path. A list is answered in turn, and its last entry from then on. */
export type Answers = Record<string, Fields | Error | (Fields | Error)[]>;

export function billBank(answers: Answers) {
  const asked: [name: string, request: Fields][] = [];
  const alerts: string[] = [];
  const sent = (name: string) => asked.flatMap(([asked, request]) => (asked === name ? [request] : []));
  const ask = (async (path: string, request: Fields) => {
    const name = path.endsWith('GetBBPSRequest') ? String(request['Method_Name']) : path.split('/').at(-1)!;
    const turns = [answers[name] ?? {}].flat();
    const answer = turns[sent(name).length] ?? turns.at(-1);
    asked.push([name, request]);
    if (answer instanceof Error) throw answer;
    return requireNoError({ code: 1, msg: 'SUCCESS', cursor1: [], ...answer });
  }) as unknown as Ask;
  const calls: BankCalls = { as: () => ask, aside: ask };
  TestBed.configureTestingModule({
    providers: [{ provide: AlertService, useValue: { showToastBottom: (text: string) => alerts.push(text) } }],
  });

  return {
    ask,
    calls,
    alerts,
    sent,
    names: () => asked.map(([name]) => name),
    /** Runs what follows a debit with these references. */
    settle<Paid>(plan: BillPlan<Paid>, Tran_Amount = '150.50', RRN_Number = '77') {
      const debit = {
        ...debitOf(scope, { Account_No: '003', Tran_Amount, TPIN: '' }),
        RRN_Number,
        CBS_TranID: `S${RRN_Number}`,
      };
      return TestBed.inject(Settlement).run({}, plan(debit as BbpsDebitRequest));
    },
  };
}

/** The fields of a record in the order of its own JSON text. */
export const tracedFields = (record: Fields | undefined): string =>
  Object.keys(JSON.parse(String(record?.['Actual_String']))).join(' ');

/** Lets requests that were sent aside come back. */
export const answered = () => new Promise((resolve) => setTimeout(resolve));
