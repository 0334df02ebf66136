import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AlertService } from '../../core/alert.service';
import { BankError } from '../../core/server/bank-error';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { GpApplyCardPage } from './debit/gp-apply-card.page';
import { CardBlockUnblockPage } from './prepaid/card-block-unblock.page';

const pages: [Type<unknown>][] = [[GpApplyCardPage], [CardBlockUnblockPage]];

/** `later` is what the bank answers once the page has opened. */
async function tapChoice(page: Type<unknown>, first: object, later = first) {
  let answers = first;
  const answer = () => answers;
  const bank = { '/api/quandimore/Get_Account': answer, '/api/topupcard/PD_REQUEST': answer };
  const shown = await showPage(page, { bank });
  const choose = vi.fn();
  Object.assign(TestBed.inject(AlertService), { choose });
  await shown.settled();
  shown.alerts.length = 0;
  answers = later;
  shown.element.querySelector<HTMLElement>('account-choice field-button')!.click();
  await shown.settled();
  return { ...shown, choose };
}

describe.each(pages)('the accounts in %o', (page) => {
  it.each([
    [{ cursor1: [] }, 'No Record Found'],
    [new BankError('No Record Found'), 'No Record Found'],
    [{ msg: 'Record found.', cursor1: [] }, 'No Record Found'],
    [{ msg: 'Not now' }, 'Not now'],
    [REFUSING, 'Core system down'],
    [new BankError('No answer.', false), 'No answer.'],
  ])('are only none when the bank says so: %o', async (answer, told) => {
    expect((await tapChoice(page, answer)).alerts).toEqual([told]);
  });

  it('are asked for again when the first answer was lost', async () => {
    const lost = new BankError('No answer.', false);
    const { alerts, choose } = await tapChoice(page, lost, { cursor1: [{ ACCOUNT_NUMBER: '11' }] });
    expect([alerts, choose.mock.calls[0]?.[1]]).toMatchObject([[], [{ text: '11' }]]);
  });
});
