import { BankError, CONTACT, MAYBE_DONE } from '../../core/server/bank-error';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { dialogs } from '../../device/dialogs';
import { NewVerifyPage } from './new-verify.page';

const nikhil = '9800000102';

/** Registers Nikhil, who goes on typing in every field while the bank answers. */
async function register(flag: string, answers: NonNullable<Parameters<typeof showPage>[1]>['bank']) {
  const shown = await showPage(NewVerifyPage, {
    before: { LOGIN_USER_ID: '9800000199', token: 'phone' }, // this phone was once another customer's
    params: { pageData: { boMobile: nikhil, flag, OTP_ExpDur: 3, Po_Otp_Det_ID: 71 } },
    bank: {
      '/auth/local/CheckOTP': () => typing({}),
      '/auth/local/signUp': () => typing({}),
      '/api/quandimore/RegOTPProcess': () =>
        typing({ cursor1: [{ RESPONSE_CODE: '00', RRN_NUMBER: 'R1', CBS_CUSTOMER_ID: 77 }] as never }),
      '/api/quandimore/Bank_Registration_Process': () => typing({ cursor1: [{ RESPONSE_CODE: '00' }] as never }),
      '/api/quandimore/Customer_Info': { cursor1: [{ CLIENT_NAME: 'Nikhil' }] as never },
      ...answers,
    },
  });
  const { page, asked } = shown;
  const fields = [page['otp'], page['mPin'], page['cmPin'], page['accountNumber'], page['DOB'], page['rotp']];
  const typing = <Reply>(reply: Reply): Reply => {
    for (const field of fields) field.set('999999');
    return reply;
  };
  const idle = () => vi.waitFor(() => expect(page['isLoading']()).toBe(false), 3000);

  page['otp'].set('123456');
  page['_validateOTP']();
  await idle();
  for (const row of [page['mPin'], page['cmPin']]) row.set('246810');
  page['confirmPInAndSavee']();
  await idle();
  page['accountNumber'].set('003011001021');
  page['DOB'].set('21/Jul/1992');
  page['continueRegister']();
  await idle();
  expect(page['page']()).toBe(4);
  page['rotp'].set('012345');
  const before = asked.length;
  for (let tap = 0; tap < 2; tap++) page['_validateRegisterOTP']();
  await idle();
  return { ...shown, atLast: asked.slice(before).map(([path]) => path.split('/').at(-1)) };
}

it.each([
  ['Y', {}, ['SaveRegister'], [], ['RegsiterPopUpPage', 'FirstPage']],
  ['Y', { msg: 'Too late' }, ['SaveRegister'], ['Too late'], ['FirstPage']],
  ['Y', new BankError('Lost', false), ['SaveRegister'], [`Lost. ${MAYBE_DONE}`], ['FirstPage']],
  ['N', {}, ['Customer_Info', 'addClient'], [], ['RegsiterPopUpPage', 'FirstPage']],
  ['N', { msg: 'Too late' }, ['Customer_Info', 'addClient'], ['Too late'], []],
])('a client known as "%s" whom the bank answers %o', async (flag, answer, requests, said, pages) => {
  const bank = { '/auth/local/SaveRegister': answer, '/auth/local/addClient': answer };
  const { asked, atLast, alerts, opened } = await register(flag, bank);
  expect(atLast).toEqual(['Bank_Registration_Process', ...requests]);
  expect(alerts).toEqual(said);
  expect(opened.map(([name]) => name)).toEqual(pages);

  // What he had confirmed was sent, whatever he typed afterwards.
  const sent = Object.fromEntries(asked.map(([path, request]) => [path.split('/').at(-1), request]));
  const account = { CBS_AcNo: '003011001021', DOB: '21/Jul/1992' };
  expect(sent).toMatchObject({
    RegOTPProcess: { ...account, Customer_ID: 0, RRN_Number: '' },
    Bank_Registration_Process: { ...account, Customer_ID: 77, RRN_Number: 'R1', OTP: '012345' },
    [flag === 'Y' ? 'SaveRegister' : 'signUp']: { mobileno: nikhil, otp: '123456', Mpin: '246810' },
    ...(flag === 'N' && { addClient: { login_user_id: nikhil, mobile_no: nikhil, bank_ac_number: account.CBS_AcNo } }),
  });
});

it('warns of a lost sign-up, and lets the customer send it again', async () => {
  const { page, alerts } = await showPage(NewVerifyPage, {
    params: { pageData: { boMobile: nikhil, flag: 'N', OTP_ExpDur: 3, Po_Otp_Det_ID: 71 } },
    bank: { '/auth/local/signUp': new BankError('Lost', false) },
  });
  page['page'].set(2);
  for (const row of [page['mPin'], page['cmPin']]) row.set('246810');
  page['confirmPInAndSavee']();
  await vi.waitFor(() => expect(alerts).toEqual([`Lost. ${MAYBE_DONE}`]), 3000);
  expect([page['page'](), page['isLoading']()]).toEqual([2, false]);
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
  [{ cursor1: [] }, CONTACT],
])('makes no client of a customer who comes as %j', async (answer, text) => {
  const { atLast, alerts } = await register('N', { '/api/quandimore/Customer_Info': answer });
  expect(alerts).toEqual([text]);
  expect(atLast).toEqual(['Bank_Registration_Process', 'Customer_Info']);
});

it.each([
  [{ msg: 'The OTP has expired.', cursor1: [] }, 'The OTP has expired.'],
  [{ cursor1: [] }, CONTACT],
  [{ msg: 'Customer registered successfully.', cursor1: [{ RESPONSE_CODE: '' }] as never }, CONTACT],
  [REFUSING, 'Core system down'],
])('the last OTP, answered %j, reads "%s"', async (answer, text) => {
  const { atLast, alerts, page } = await register('N', { '/api/quandimore/Bank_Registration_Process': answer });
  expect([alerts, atLast, page['page']()]).toEqual([[text], ['Bank_Registration_Process'], 4]);
});
