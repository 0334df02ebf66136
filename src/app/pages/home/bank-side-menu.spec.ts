import type { LoginInfoRecord } from '#contract';
import { bankSideMenuEntries } from './bank-side-menu';

const always = ['Change Language', 'Change Login Password', 'Unlock Transaction PIN', 'Feedback', 'Logout'];

describe('the side menu', () => {
  it.each([
    ['SOLVANE', { MOBILE_BANK_TRAN_FLAG: 'V', fingureEnableDevice: 'N' }, '', always],
    [
      'SOLVANE',
      { MOBILE_BANK_TRAN_FLAG: 'T', fingureEnableDevice: 'Y' },
      'https://bank.example',
      [...always.slice(0, 2), 'Set Transaction PIN', ...always.slice(2, 4), 'About Us', 'Set Finger Print', 'Logout'],
    ],
    [
      'KRELB',
      { MOBILE_BANK_TRAN_FLAG: 'V', fingureEnableDevice: 'Y' },
      undefined,
      [
        'Notifications',
        'Change Language',
        'Unlock Transaction PIN',
        'Branch Locator',
        'ATM Locator',
        'Contact Us',
        'Logout',
      ],
    ],
  ])('of %s for %o with the website "%s" holds %o', (bankCode, login, website, titles) => {
    const entries = bankSideMenuEntries(bankCode, login as LoginInfoRecord, website);
    expect(entries.map(({ title }) => title)).toEqual(titles);
  });
});
