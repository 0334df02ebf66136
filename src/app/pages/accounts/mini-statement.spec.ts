import { TestBed } from '@angular/core/testing';
import type { AccountRecord, BankRow } from '#contract';
import { BankError } from '../../core/server/bank-error';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { AccountStatementsDetailsPage } from './account-statements-details.page';
import { MiniStatementPage } from './mini-statement.page';
import { NewministatementPage } from './newministatement.page';

const entry = { SRNO: 0, PARTICULAR: 'Rent', RESPONSE_CODE: '91' };

it.each([
  [REFUSING, ['Core system down'], 0],
  [
    { cursor1: [{ SRNO: '', RESPONSE_CODE: '91', RESPONSE_MESSAGE: 'Core system down' } as never] },
    ['Core system down'],
    0,
  ],
  [{ msg: 'Request processed.', cursor1: [] }, [], 0],
  [{ msg: 'Request processed.', cursor1: [{ PARTICULAR: 'Rent' } as never] }, [], 1],
  [{ cursor1: [] }, [], 0],
  [{ cursor1: [{ SRNO: null, PARTICULAR: null } as never] }, [], 0],
  [{ cursor1: [entry as never] }, [], 1],
])('the recent transactions in %j are read as %j and %i entries', async (reply, messages, entries) => {
  for (const page of [MiniStatementPage, NewministatementPage]) {
    const { alerts, element, settled } = await showPage<MiniStatementPage | NewministatementPage>(page, {
      params: { AccountDetails: { ACCOUNT_NUMBER: '111' } as AccountRecord },
      bank: { '/api/quandimore/Get_MiniStatement': reply },
    });
    await settled();
    expect([alerts, element.querySelectorAll('li').length]).toEqual([messages, entries]);
    TestBed.resetTestingModule();
  }
});

it.each<[object, string[], boolean]>([
  [{ msg: 'Request processed.', cursor1: [] }, [], true],
  [new BankError('No Record Found'), [], true], // some banks refuse in place of an empty list
  [new BankError('Day end is going on.'), ['Day end is going on.'], false],
])('the answer %o is told as %j, and says that there are no transactions: %s', async (answer, messages, none) => {
  const { alerts, read, settled } = await showPage(NewministatementPage, {
    params: { AccountDetails: { ACCOUNT_NUMBER: '111' } as AccountRecord },
    bank: { '/api/quandimore/Get_MiniStatement': answer },
  });
  await settled();
  expect([alerts, read().includes('No transactions found.')]).toEqual([messages, none]);
});

it('asks for lost transactions again at a tap on their tab, and only then', async () => {
  const answers = [new BankError('Lost.', false), { cursor1: [{ SRNO: 0, PARTICULAR: 'Rent' } as never] }];
  const { asked, element, read, settled } = await showPage(AccountStatementsDetailsPage, {
    params: { actDetails: { ACCOUNT_NUMBER: '111' } as AccountRecord },
    bank: { '/api/quandimore/Get_MiniStatement': () => answers.shift()! },
  });
  await settled();
  for (let times = 0; times < 2; times++) {
    element.querySelector<HTMLElement>('ion-segment-button')!.click();
    await settled();
    expect(read()).toContain('Rent');
  }
  expect(asked).toHaveLength(2);
});

it.each([
  [{ msg: 'Record found.', cursor1: [] }, 'No Data Found'],
  [{ msg: 'Day end is going on.', cursor1: [] }, 'Day end is going on.'],
])('days for which the bank answers %j read "%s"', async (answer, text) => {
  const { page, alerts } = await showPage(NewministatementPage, {
    params: { AccountDetails: { ACCOUNT_NUMBER: '111' } as AccountRecord },
    bank: { '/api/quandimore/Get_MiniStatement': {}, '/api/quandimore/Ac_Statement ': answer },
  });
  for (const day of [page['fromDate'], page['toDate']]) day.set('05/Jan/2026');
  await page['Continue']();
  expect(alerts).toEqual([text]);
});

it.each([
  [{ msg: 'Mail queued.', cursor1: [{ RESPONSE_CODE: '0' } as BankRow] }, 'Account statement has been sent'],
  [{ msg: 'Record found.', cursor1: [] }, 'No Data Found'],
  [{ msg: 'Mail queued.', cursor1: [] }, 'No Data Found'],
  [{ cursor1: [] }, 'No Data Found'],
  [{ msg: 'No e-mail address is registered.', cursor1: [] }, 'No e-mail address is registered.'],
  [REFUSING, 'Core system down'],
])('"Email Statement" answered %j reads "%s"', async (answer, text) => {
  const { page, tap, alerts } = await showPage(AccountStatementsDetailsPage, {
    params: { actDetails: { ACCOUNT_NUMBER: '111' } as AccountRecord },
    bank: { '/api/quandimore/Get_MiniStatement': {}, '/api/quandimore/EmailAcStatement': answer },
  });
  page['transition2']();
  for (const day of [page['fromDate'], page['toDate']]) day.set('05/Jan/2026');
  await vi.waitFor(() => tap('Email Statement'));
  expect(alerts).toEqual([expect.stringContaining(text)]);
});
