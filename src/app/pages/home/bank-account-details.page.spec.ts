import { showPage } from '../../core/testing/show-page';
import { BankAccountDetailsPage } from './bank-account-details.page';

const bank = {
  '/api/quandimore/Profile_Info': { cursor1: [] },
  '/api/quandimore/GetBankMenu': { cursor1: [] },
  '/api/quandimore/Get_LoginTriger': { cursor1: [] },
  '/api/quandimore/Get_Account': { cursor1: [] },
  '/api/quandimore/Get_Bbps_Category': { cursor1: [] },
};
const kept = { doreBBPSCategoryList: [{ CATEGORY_NAME: 'Water' } as never] };

it.each([
  ['T', 'N', {}, ['Get_Bbps_Category'], ['SetTransactionPinPage']],
  ['T', 'Y', kept, [], []],
  ['V', 'N', kept, [], []],
])(
  'asks for everything at once, and for a transaction PIN where rights are "%s" and one is set: %s',
  async (MOBILE_BANK_TRAN_FLAG, TPIN_SET_FLAG, session, categories, pages) => {
    const { asked, opened, alerts } = await showPage(BankAccountDetailsPage, {
      login: { MOBILE_BANK_TRAN_FLAG, BBPS_FLAG: 'Y' },
      before: { TPIN_SET_FLAG },
      session,
      bank,
    });
    const operations = asked.map(([path]) => path.split('/').at(-1));
    expect(operations).toEqual(['Profile_Info', 'GetBankMenu', 'Get_LoginTriger', 'Get_Account', ...categories]);
    expect(asked[3]?.[1]).toMatchObject({ AcKeyword: 'ALLAC' });
    expect(opened.map(([page]) => page)).toEqual(pages);
    expect(alerts).toEqual([]);
  },
);
