import { choosePin, inFront, typeOtp } from '../../core/testing/otp-and-pin';
import { showPage } from '../../core/testing/show-page';
import { dialogs } from '../../device/dialogs';
import { sim } from '../../device/sim';
import { RegisterPage } from './register.page';

const bank = {
  '/api/quandimore/getBankOTP': {
    cursor1: [{ RESPONSE_CODE: '00', RESPONSE_MESSAGE: '' }],
    po_OTPExpDur: 3,
    Po_Otp_Det_ID: 71,
  },
  '/auth/local/CheckOTP': {},
};
const before = { token: 'phone' };
const params = { pFlag: 'R' };

it.each([
  ['SUCCESS', []],
  ['This number is taken.', ['This number is taken.']],
])('a sign-up that the bank answers with %s ends on the first page', async (msg, said) => {
  inFront();
  vi.spyOn(sim, 'ownNumber').mockResolvedValue('+919800000102');
  const answers = { ...bank, '/auth/local/signUp': { msg } };
  const shown = await showPage(RegisterPage, { before, params, bank: answers });
  const { page, read, asked, alerts, opened, tap } = shown;
  await page.getMobileNo();
  await tap('Continue');
  await typeOtp(shown, '012345');
  expect(read()).toContain('+91 9800000102');
  await tap('Create Your PIN');
  await choosePin(shown, '246810');

  expect(asked.at(-1)).toMatchObject([
    '/auth/local/signUp',
    { mobileno: '9800000102', otp: '012345', OTPExpDur: 3, Mpin: '246810' },
  ]);
  expect(alerts).toEqual(said);
  expect(opened).toEqual([['FirstPage']]);
});

it('says why the phone does not tell its number', async () => {
  vi.spyOn(sim, 'ownNumber').mockRejectedValue(new Error('No SIM card'));
  const alert = vi.spyOn(dialogs, 'alert').mockReturnValue();
  const { page } = await showPage(RegisterPage, { before, params });
  await page.getMobileNo();
  expect(alert).toHaveBeenCalledWith('No SIM card');
});
