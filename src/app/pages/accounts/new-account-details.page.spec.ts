import type { AccountRecord } from '#contract';
import { showPage } from '../../core/testing/show-page';
import { NewAccountDetailsPage } from './new-account-details.page';

it.each([
  ['184,250.75', true],
  [0, true],
  [null, false],
  [' ', false],
])('a balance of %j stands below the details: %s', async (balance, stands) => {
  const cursor1 = Array.from({ length: 12 }, (_, at) => ({ CAPTION: `Caption ${at}`, CAPTION_DATA: 'data' }));
  cursor1[8]!.CAPTION_DATA = balance as string;
  const { read } = await showPage(NewAccountDetailsPage, {
    params: { AccountDetails: { ACCOUNT_NUMBER: '111' } as AccountRecord },
    bank: { '/api/quandimore/Get_AccountDetails': { cursor1 } },
  });
  expect(read().includes('₹')).toBe(stands);
});
