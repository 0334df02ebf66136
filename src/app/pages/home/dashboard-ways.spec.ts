import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/server/api.service';
import { inFront, typePin } from '../../core/testing/otp-and-pin';
import { showPage } from '../../core/testing/show-page';
import { dialogs } from '../../device/dialogs';
import { BankAccountDetailsPage } from './bank-account-details.page';

const today = new Date().toISOString();

/** A dashboard that loads nothing by itself. */
const dashboard = (bank: NonNullable<Parameters<typeof showPage>[1]>['bank'] = {}, login = {}) =>
  showPage(BankAccountDetailsPage, { bank, login: { token: '', WORKING_DATE: today, ...login } });

beforeEach(() => vi.restoreAllMocks());

it.each([
  ['SP', ['CompositeUpiPage', { directScan: 'Y' }]],
  ['IM', ['CompositePayPage']],
  ['IV', ['FDRDAccountPage']],
  ['NE', ['NeftPage']],
  ['RT', ['RtgsPage']],
  ['??', undefined],
])('the shortcut %s opens %o, but only on the working day', async (code, page) => {
  const alert = vi.spyOn(dialogs, 'alert').mockReturnValue();
  const { page: home, opened, session } = await dashboard();
  await home['gotoPage'](code);
  expect(opened).toEqual(page ? [page] : []);
  session.loginInfo.WORKING_DATE = '01-Jan-2020';
  await home['gotoPage'](code);
  expect([opened.length, alert.mock.calls.length]).toEqual([page ? 1 : 0, 1]);
});

it.each([
  ['ZUNT', 'S,M,x,R', ['SP', 'IM', 'RT']],
  ['ZUNT', 'S,M,R', []],
  ['SOLVANE', 'S,M,B,R', []],
])('the bank %s with the letters %s has the shortcuts %o', async (BANKCODE, MOBILE_SHORT_ICON, codes) => {
  const { page, session } = await dashboard({}, { MOBILE_SHORT_ICON });
  Object.assign(TestBed.inject(ApiService), { BANKCODE });
  page['makeShortcuts']();
  expect(session.shortCutArray.map(({ code }) => code)).toEqual(codes);
});

it.each([
  ['Y', [], 'ZOYA'],
  ['N', ['Invalid PIN.'], undefined],
])('another user takes over only with his PIN: %s', async (Po_Responce, said, user) => {
  inFront();
  const shown = await dashboard({ '/api/quandimore/AuthorizeClient': { Po_Responce } });
  const { page, session, alerts, asked } = shown;
  session.selectedBankData = {} as typeof session.selectedBankData;
  const zoya = { CORPORATE_FLAG: 'I', INET_CORP_ID: null, INET_USER_ID: 'ZOYA', CUSTNAME: 'Zoya Khan' };
  const work = page['getAccount'](zoya);
  await typePin(shown, '112233');
  await work;
  expect(asked[0]?.[1]).toMatchObject({ Login_Pass: '112233', Pass_Flag: 'P', Inet_User_Id: 'ZOYA' });
  expect([alerts, session.selectedBankData?.INET_USER_ID]).toEqual([said, user]);
});

it('opens the accounts of one kind as a list', async () => {
  const accounts = [{ ACCOUNT_NUMBER: '1' }, { ACCOUNT_NUMBER: '2' }] as never[];
  const { page, opened } = await dashboard({ '/api/quandimore/Get_Account': { cursor1: accounts } });
  await page['Get_AccountList']('OPAC');
  expect(opened).toEqual([['OperativeAccPage', { data: accounts, pageName: undefined }]]);
});

it('knows the addresses of the pictures that the bank has named', async () => {
  const { page } = await dashboard({ '/api/quandimore/GetFiles': { fileName: 'a.png,,readme,b~P~app.jpg' } });
  await page['GetFiles']();
  const addresses = page['slideData']().map((address) => address.split('/assets/')[1]);
  expect(addresses).toEqual(['public/SOLVANE/a.png', 'public/SOLVANE/b~P~app.jpg']);
});

it('opens the recharge of a mobile phone with its operators, and no other yet', async () => {
  const data = ['Prepaid Mobile', 'Prepaid DTH'].map((PRE_CAT_NAME, index) => ({
    PRE_CAT_MST_ID: index,
    PRE_CAT_NAME,
    PRE_CAT_CODE: 'C',
  }));
  const { page, asked, opened, alerts, session } = await dashboard({ '/api/cyberplat/getPostData': { data } });
  await page['getPrePaidCatageryMethod']();
  const [mobile, television] = session.prepaidCatList;
  expect(mobile?.PRE_LOGO).toBe('assets/imgs/bank.png');
  await page['getPrePaidGetSetMethod'](television!);
  expect([opened, alerts]).toEqual([[], ['coming soon']]);
  await page['getPrePaidGetSetMethod'](mobile!);
  expect(opened[0]).toMatchObject(['PrepaidPage', { detail: { msg: 'SUCCESS' }, getSetData: mobile }]);
  expect(asked.map(([, request]) => 'Method_Name' in request && request.Method_Name)).toEqual(['GETCAT', 'GETSET']);
});
