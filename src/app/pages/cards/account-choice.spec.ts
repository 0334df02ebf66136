import type { Type } from '@angular/core';
import { BankError, UNAVAILABLE } from '../../core/server/bank-error';
import { showPage } from '../../core/testing/show-page';
import { GpApplyCardPage } from './debit/gp-apply-card.page';
import { CardBlockUnblockPage } from './prepaid/card-block-unblock.page';

it.each<[Type<unknown>, object | Error, string]>([
  [GpApplyCardPage, { cursor1: [] }, 'No Record Found'],
  [GpApplyCardPage, new BankError('No Record Found'), 'No Record Found'],
  [GpApplyCardPage, new BankError('No answer.', false), UNAVAILABLE],
  [CardBlockUnblockPage, { cursor1: [] }, 'No Record Found'],
  [CardBlockUnblockPage, new BankError('No Record Found'), 'No Record Found'],
  [CardBlockUnblockPage, new BankError('No answer.', false), UNAVAILABLE],
])('the list of accounts in %o is only empty when the bank says so: %o', async (page, answer, told) => {
  const bank = { '/api/quandimore/Get_Account': answer, '/api/topupcard/PD_REQUEST': answer };
  const { alerts, element, settled } = await showPage(page, { bank });
  await settled();
  alerts.length = 0;
  element.querySelector<HTMLElement>('account-choice field-button')!.click();
  await settled();
  expect(alerts).toEqual([told]);
});
