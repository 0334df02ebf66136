import { choosePin, inFront, typeOtp } from '../../core/testing/otp-and-pin';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { RegisterCBSUserPage } from './register-cbs-user.page';

const bank = {
  '/api/quandimore/Customer_Info': { cursor1: [{ CLIENT_FNAME: 'Nikhil', CLIENT_LNAME: 'Joshi' }] },
  '/auth/local/addClient': { status: 'RNF' },
  '/api/quandimore/Client_Update': {},
  '/auth/local/otpForRegister': { po_OTPExpDur: 3, Pi_OTP_Det_ID: 71 },
  '/auth/local/CheckOTP': {},
  '/auth/local/SaveRegister': {},
};
const asha = { CLIENT_MST_ID: 5001, LOGIN_USER_ID: '9800000101', token: 'phone' };
const personAndCompany = { RESPONSE_CODE: '00', INET_CORP_ID: 'JOSHI', INET_USER_ID: 'NIKHIL', CORPORATE_FLAG: 'B' };

it.each([
  [{ Pflag: 'LINKACC' }, 5001, [], []],
  [{ REG_ACT: 'A' }, 5001, ['Customer_Info NIKHIL I', 'Client_Update NIKHIL I'], ['Registered successfully.']],
  [{}, 5001, ['Customer_Info NIKHIL I', 'Client_Update NIKHIL I'], ['Bank Linked Success.']],
  [{ REG_ACT: 'A' }, null, ['Customer_Info NIKHIL I', 'addClient JOSHI B'], ['Registration Done Successfully']],
])('after the OTP, opened with %o for the client %s, it sends %s', async (params, CLIENT_MST_ID, requests, said) => {
  const before = { ...asha, CLIENT_MST_ID };
  const { page, asked, alerts, opened } = await showPage(RegisterCBSUserPage, { before, params, bank });
  await page.Callback_Clear({ pgO: { OTP_Response: personAndCompany } } as never);
  const sent = asked.map(([path, body]) =>
    'Inet_Corp_Id' in body ? [path.split('/').at(-1), body.Inet_Corp_Id, body.Inet_Corporate_Flag].join(' ') : path,
  );
  expect(sent).toEqual(requests);
  expect(alerts).toEqual(said);
  expect(opened).toEqual([['FirstPage']]);
});

it('activates a user from the list with an OTP and a new PIN', async () => {
  inFront();
  const shown = await showPage(RegisterCBSUserPage, { before: asha, bank });
  const { page, asked, tap, opened } = shown;
  page.clientList.set([{ CUSTNAME: 'Asha Traders', INET_CORP_ID: 'ASHA01', INET_CORPORATE_FLAG: 'C' }]);
  page.ListAcc.set(true);
  await vi.waitFor(() => tap('A/C Name :Asha TradersA/C Number:ASHA01'));
  await typeOtp(shown, '012345');
  await choosePin(shown, '246810');

  const bodies = asked.map(([path, body]) => [path.split('/').at(-1), body]);
  expect(bodies).toMatchObject([
    ['otpForRegister', { CORPORATE_FLAG: 'C', Mpin_Slt: '', Device_Token: 'phone' }],
    ['CheckOTP', { otp: '012345', OTP_Det_ID: 71 }],
    ['SaveRegister', { mobileno: asha.LOGIN_USER_ID, otp: '012345', OTP_Det_ID: 71, OTPExpDur: 3, Mpin: '246810' }],
  ]);
  expect(opened).toEqual([['FirstPage']]);
});

it.each([
  ['/api/quandimore/Customer_Info', REFUSING, 1],
  ['/auth/local/addClient', { status: 'RF', msg: 'Core system down' }, 2],
])('does not call the customer registered when %s answers %j', async (path, refusal, requests) => {
  const before = { ...asha, CLIENT_MST_ID: null };
  const { page, asked, opened } = await showPage(RegisterCBSUserPage, { before, bank: { ...bank, [path]: refusal } });
  const verified = page.Callback_Clear({ pgO: { OTP_Response: personAndCompany } } as never);
  await expect(verified).rejects.toThrow('Core system down');
  expect([asked.length, opened]).toEqual([requests, []]);
});
