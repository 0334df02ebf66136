import { Type } from '@angular/core';
import type { CardRequest, PdRequest, PdRow } from '#contract';
import { writeDate } from '../../../core/format/dates';
import { settings } from '../../../core/settings';
import { showPage } from '../../../core/testing/show-page';
import { NO_CARD_DETAILS } from '../card-texts';
import { CardBlockUnblockPage } from './card-block-unblock.page';
import { CardStatementPage } from './card-statement.page';
import type { PrepaidServicePage } from './prepaid-service-page';
import { chooseCard } from './testing';

/** The cards A, B and C. The first two have one account number. */
const accounts = [{ ACCOUNT_NUMBER: '1', SUBACNO: 1, CARD_NUMBER: '7301' }, { ACCOUNT_NUMBER: '1', SUBACNO: 2, CARD_NUMBER: '8412' }, { ACCOUNT_NUMBER: '2', CARD_NUMBER: null }]; // prettier-ignore
const done = { data: [{ RespCode: '00', LedgerBalAmt: 1500 }] };

async function showService(page: Type<PrepaidServicePage>, reply: object, vendors: PdRow[] = [{ MERCHANT_ID: 'M' }]) {
  const login = { BANK_REG_MST_ID: 17, CBS_CUSTOMER_ID: '101', INET_CORPORATE_FLAG: 'C', SECRET_KEY: 'K' };
  const lookUp = ({ KEYWORD }: PdRequest) => ({ cursor1: KEYWORD === 'GETPDAC' ? accounts : vendors });
  const shown = await showPage(page, {
    login,
    bank: { '/api/topupcard/PD_REQUEST': lookUp, '/api/topupcard/CardRequest': reply },
  });
  const choose = (card?: string) => chooseCard(shown, ['A', 'B', 'C'].indexOf(card ?? ''));
  return { ...shown, choose, sent: () => shown.asked.slice(2).map(([, request]) => request as CardRequest) };
}

afterEach(() => (settings.PrepaidCardNumber = ''));

it('the look-ups carry their own JSON text', async () => {
  const { asked } = await showService(CardBlockUnblockPage, done);
  const rest = '"CORPORATE_FLAG":"C","Secret_Key":"K","Inet_Corporate_Flag":"C"';
  expect(asked.map(([, request]) => (request as PdRequest).Actual_String)).toEqual([
    `{"request_from":"","Bank_Reg_Mst_Id":17,"Client_Mst_Id":5,"Customer_ID":"101","Actual_String":"",${rest},"KEYWORD":"GETPDAC"}`,
    `{"Bank_Reg_Mst_Id":17,"Client_Mst_Id":5,"Actual_String":"","Customer_ID":5,${rest},"KEYWORD":"GETPDSET"}`,
  ]);
});

it.each([
  ['B', '', done, 'Card  Blocked Successfully', ['8412']],
  ['B', '9999', done, 'Card  Blocked Successfully', ['9999']],
  ['B', '', { data: [{ RespCode: '05' }] }, 'Something went wrong , Please try again.', ['8412']],
  ['B', '', { data: null }, 'Something went wrong , Please try again.', ['8412']],
  ['B', '', { ...done, msg: 'Vendor closed' }, 'Vendor closed', ['8412']],
  ['C', '', done, NO_CARD_DETAILS, []],
  [undefined, '9999', done, 'Please select Account Number.', []],
])('blocking for account %s with the setting "%s" and %o says "%s"', async (account, setting, reply, text, cards) => {
  settings.PrepaidCardNumber = setting;
  const { choose, tap, alerts, sent, settled } = await showService(CardBlockUnblockPage, reply);
  await choose(account);
  await tap('Block');
  await settled();
  expect([alerts, sent().map(({ CardNumber }) => CardNumber)]).toEqual([[text], cards]);
});

it('nothing is sent without the settings of the vendor', async () => {
  const { choose, tap, alerts, sent } = await showService(CardBlockUnblockPage, done, []);
  await choose('A');
  await tap('Unblock');
  expect([alerts, sent()]).toEqual([['Setting Not Found', 'Setting Not Found'], []]);
});

it('the statement is that of this month, and goes when another account is chosen', async () => {
  const { choose, tap, read, sent, settled } = await showService(CardStatementPage, done);
  await choose('A');
  await tap('Submit');
  await settled();
  expect(sent()).toMatchObject([{ KEYWORD: 'AcStatement ', MonthYear: writeDate(new Date(), 'MMyyyy') }]);
  expect(read()).toContain('Ledger Balance : 1500');
  await choose('B');
  expect(read()).not.toContain('Ledger Balance');
});
