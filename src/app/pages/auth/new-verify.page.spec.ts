import { BankError } from '../../core/server/bank-error';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { dialogs } from '../../device/dialogs';
import { NewVerifyPage } from './new-verify.page';

const nikhil = '9800000102';
const lastPart = (path: string) => path.split('/').at(-1);

it.each([
  ['Y', {}, ['SaveRegister'], [], ['RegsiterPopUpPage', 'FirstPage']],
  ['Y', { msg: 'Too late' }, ['SaveRegister'], ['Too late'], ['FirstPage']],
  ['Y', new BankError('No answer'), ['SaveRegister'], ['No answer'], ['FirstPage']],
  ['N', {}, ['Customer_Info', 'addClient'], [], ['RegsiterPopUpPage', 'FirstPage']],
  ['N', { msg: 'Too late' }, ['Customer_Info', 'addClient'], ['Too late'], []],
])('a client known as "%s" whom the bank answers %o', async (flag, answer, requests, said, pages) => {
  const shown = await showPage(NewVerifyPage, {
    before: { LOGIN_USER_ID: '9800000199', token: 'phone' }, // this phone was once another customer's
    params: { pageData: { boMobile: nikhil, flag, OTP_ExpDur: 3, Po_Otp_Det_ID: 71 } },
    bank: {
      '/api/quandimore/Bank_Registration_Process': { cursor1: [{ RESPONSE_CODE: '00' } as never] },
      '/api/quandimore/Customer_Info': { cursor1: [{ CLIENT_NAME: 'Nikhil' }] },
      '/auth/local/SaveRegister': answer,
      '/auth/local/addClient': answer,
    },
  });
  const { page, asked, alerts, opened } = shown;
  page['page'].set(4);
  page['rotp'].set('012345');
  for (let tap = 0; tap < 2; tap++) page['_validateRegisterOTP']();
  await vi.waitFor(() => expect(page['isLoading']()).toBe(false), 3000);

  expect(asked.map(([path]) => lastPart(path))).toEqual(['Bank_Registration_Process', ...requests]);
  expect(alerts).toEqual(said);
  expect(opened.map(([name]) => name)).toEqual(pages);
  const client = asked.map(([, request]) => request).find((request) => 'client_fname' in request);
  if (client) expect(client).toMatchObject({ login_user_id: nikhil, mobile_no: nikhil });
});

it.each([
  [false, {}, 0, []],
  [true, {}, 1, ['Your account has been de-activated.']],
  [true, { msg: 'Ask your branch' }, 1, ['Ask your branch']],
])(
  'the phone is freed for another number only when the customer says so: %s',
  async (agreed, answer, requests, said) => {
    vi.spyOn(dialogs, 'confirm').mockReturnValue(agreed);
    const bank = { '/auth/local/DeactiveClient': answer };
    const { tap, asked, alerts, opened } = await showPage(NewVerifyPage, { params: { from: 'first' }, bank });
    await tap('Change Mobile Number');
    await vi.waitFor(() => expect(opened).toEqual(agreed ? [['FirstPage']] : []));
    expect([asked.length, alerts]).toEqual([requests, said]);
  },
);

it.each([
  [REFUSING, 'Core system down'],
  [new BankError('Lost', false), 'Lost'],
])('makes no client of a customer who comes as %j', async (answer, text) => {
  const { page, asked, alerts } = await showPage(NewVerifyPage, {
    params: { pageData: { boMobile: nikhil, flag: 'N', OTP_ExpDur: 3, Po_Otp_Det_ID: 71 } },
    bank: {
      '/api/quandimore/Bank_Registration_Process': { cursor1: [{ RESPONSE_CODE: '00' } as never] },
      '/api/quandimore/Customer_Info': answer,
    },
  });
  page['rotp'].set('012345');
  page['_validateRegisterOTP']();
  await vi.waitFor(() => expect(alerts).toEqual([text]), 3000);
  expect(asked).toHaveLength(2);
});
