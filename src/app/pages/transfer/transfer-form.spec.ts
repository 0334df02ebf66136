import { TestBed } from '@angular/core/testing';
import type { AccountRecord, BeneficiaryRecord } from '#contract';
import { Pick } from '../../controls/pick/pick';
import { showPage } from '../../core/testing/show-page';
import { OtherPage } from './other.page';
import { OwnPage } from './own.page';
import { TransferForm } from './transfer-form';

const bank = {
  '/api/quandimore/Get_Account': { cursor1: [{ ACCOUNT_NUMBER: '11' } as AccountRecord] },
  '/api/quandimore/Get_Tran_Limit': { cursor1: [] },
};

const recurring = { ACCOUNT_NUMBER: '33', ACCOUNT_NAME: 'ASHA RAO', INSTALLMENT_AMOUNT: 4000, OVERDUE_AMOUNT: '0.00' };
const current = { ACCOUNT_NUMBER: '22', ACCOUNT_NAME: 'ASHA RAO' };

async function open(page: typeof OwnPage | typeof OtherPage) {
  const shown = await showPage<OwnPage | OtherPage>(page, { bank });
  const form: TransferForm = shown.page['form'];
  const choose = async (row: object) => {
    vi.spyOn(TestBed.inject(Pick), 'ownAccount').mockResolvedValue(row as AccountRecord);
    vi.spyOn(TestBed.inject(Pick), 'payee').mockResolvedValue(row as BeneficiaryRecord);
    await form.ToDropdown();
    await shown.settled();
  };
  return { ...shown, form, choose };
}

afterEach(() => vi.restoreAllMocks());

it.each([
  ['nothing', undefined, ''],
  ['an amount of his own', '750.00', '750.00'],
])('an instalment goes with its account, when the customer has typed %s', async (_, typed, left) => {
  const { form, choose } = await open(OwnPage);
  await choose(recurring);
  expect(form.payment().Tran_Amount).toBe('4000.00');
  if (typed) form.amount.set(typed);
  await choose(current);
  expect(form.payment().Tran_Amount).toBe(left);
});

it('keeps an amount that was typed before the account was chosen', async () => {
  const { form, choose } = await open(OwnPage);
  await choose(recurring);
  form.Callbak_Clear();
  form.amount.set('4000.00');
  await choose(current);
  expect(form.payment().Tran_Amount).toBe('4000.00');
});

it('names an own account, and an overdue sum only where there is one', async () => {
  const { read, choose } = await open(OwnPage);
  await choose(recurring);
  expect(read()).toContain('Asha Rao');
  expect(read()).not.toContain('Overdue Amount');
  await choose({ ...recurring, OVERDUE_AMOUNT: '150' });
  expect(read()).toContain('Overdue Amount ₹150.00');
});

it('shows a payee under the name with which he was saved', async () => {
  const { read, choose } = await open(OtherPage);
  await choose({ BENE_ACCOUNT_NUMBER: '77', BENE_NAME: 'RAVI DESAI', ACCOUNT_NAME: 'ASHA RAO', MAX_TRAN_LIMIT: 5000 });
  expect(read()).toContain('Ravi Desai');
  expect(read()).toContain('₹5,000.00');
});
