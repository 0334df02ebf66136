import type { ReplyOf } from '#contract';
import { BankError } from '../../core/server/bank-error';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { OperativeAccPage } from './operative-acc.page';

const GUARANTEES = '/api/quandimore/GetDCTList';
const CLOSED = '/api/quandimore/Close_Account_Request';
const surety = {
  CUSTOMER_NAME: 'Sahyadri Foods',
  ACCOUNT_NUMBER: '21',
  ACCOUNT_BALANCE: 5,
  OVERDUE_AMOUNT: 0,
  ASSET_CLARIFICATION: 'Standard',
};

it.each<[string, Partial<ReplyOf<typeof GUARANTEES>> | Error, string | undefined, string[]]>([
  ['with a guarantee', { msg: 'Success', cursor1: [surety] }, 'Sahyadri Foods', []],
  ['with none', { cursor1: [] }, undefined, ['No Record Found.']],
  ['that there is no record', new BankError('No Record Found'), undefined, ['No Record Found.']],
  ['with a refusal', { msg: 'Try later', cursor1: [] }, undefined, ['Try later']],
  ['with a refusing row', REFUSING, undefined, ['Core system down']],
  ['not at all', new BankError('No network', false), undefined, ['No network']],
])('when the bank answers %s, the customer reads so', async (_, answer, name, texts) => {
  const { page, alerts, element, settled } = await showPage(OperativeAccPage, { bank: { [GUARANTEES]: answer } });
  await page['infoGrar']();
  await settled();
  expect([element.querySelector('.card h2')?.textContent, alerts]).toEqual([name, texts]);
});

it.each([
  [{ msg: 'Try later', cursor1: [] }, ['Try later']],
  [REFUSING, ['Core system down']],
  [{ cursor1: [] }, []],
])('closed deposits answered with %j are read as %j, and none is made up', async (answer, texts) => {
  const { page, alerts, element, settled } = await showPage(OperativeAccPage, {
    params: { pageName: 'Deposite A/c' },
    bank: { [CLOSED]: answer },
  });
  page['onChangeAccStatus']('C');
  await settled();
  expect([alerts, element.querySelectorAll('.card').length]).toEqual([texts, 0]);
});
