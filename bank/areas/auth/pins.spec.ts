import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Phone } from '../../core/phone.ts';
import { type Ask, logIn, phoneOf } from '../../server/testing.ts';

const asha = { New_Ac_Number: '003011001011', Mobile_Number: '9800000101', Date_Of_Birth: '14/Mar/1988' };
let phone: Phone;
let ask: Ask;

beforeEach(() => ({ phone, askBeforeLogin: ask } = phoneOf('asha')));

const identify = (details: object = {}) => ask('/api/quandimore/Verify_Customer_Data', { ...asha, ...details });

async function checkedOtp(Flag: string): Promise<string> {
  const { Po_Otp_Det_ID } = await ask('/api/quandimore/getBankOTP', { login_user_id: asha.Mobile_Number, Flag });
  const otp = phone.texts.at(-1)!.text.slice(0, 6);
  await ask('/auth/local/CheckOTP', { otp, OTP_Det_ID: Po_Otp_Det_ID });
  return otp;
}

test('only what belongs to the client of the phone is taken for his', async () => {
  const error = async (details: object) => (await identify(details)).Po_Error;
  assert.equal(await error({}), null);
  for (const details of [
    { New_Ac_Number: '003011001021', Mobile_Number: '9800000102', Date_Of_Birth: '21/Jul/1992' }, // another customer
    { New_Ac_Number: '003011001021' },
    { Mobile_Number: '9800000102' },
    { Date_Of_Birth: '15/Mar/1988' },
    { Date_Of_Birth: 'x' },
  ])
    assert.match((await error(details))!, /do not match/, JSON.stringify(details));
});

test('a new login PIN needs the data of its owner and an OTP that was sent for it', async () => {
  const setPin = (otp: string, new_password = '013579') => ask('/auth/local/ForgetPassword', { otp, new_password });
  await identify({ Date_Of_Birth: '15/Mar/1988' });
  assert.match((await setPin(await checkedOtp('FL'))).msg, /account number and date of birth/);
  await identify();
  assert.match((await setPin(await checkedOtp('U'))).msg, /verify the OTP/);
  const otp = await checkedOtp('FL');
  assert.match((await setPin(otp, '13579')).msg, /six digits/);
  assert.ok(phone.client!.loginPin.matches('112233'));
  assert.equal((await setPin(otp)).msg, 'MPIN changed.');
  assert.ok(phone.client!.loginPin.matches('013579'));
});

test('the present PIN is no new one, although the reply says SUCCESS', async () => {
  const login = logIn('asha');
  const change = async (new_password: string) => {
    const { Po_Otp_Det_ID } = await login.ask('/auth/local/GetOTP', { flag: 'L' });
    const otp = login.lastOtp();
    await login.ask('/auth/local/CheckOTP', { otp, OTP_Det_ID: Po_Otp_Det_ID });
    return login.ask('/auth/local/passwordChange', { otp, oldPassword: '112233', new_password });
  };
  const refused = await change('112233');
  assert.equal(refused.msg, 'SUCCESS');
  assert.match(refused.Po_Error!, /must differ/);
  assert.ok(!(await change('013579')).Po_Error);
});

test('each PIN is unlocked by itself', async () => {
  const { loginPin, transactionPin } = phone.client!;
  loginPin.locked = transactionPin.locked = true;
  const otp = await checkedOtp('U');
  await ask('/auth/local/userUnlock', { otp, Flag: 'T' });
  assert.deepEqual([loginPin.locked, transactionPin.locked], [true, false]);
  assert.match((await ask('/auth/local/userUnlock', { otp, Flag: 'M' })).msg, /account number and date of birth/);
  await identify();
  await ask('/auth/local/userUnlock', { otp, Flag: 'M' });
  assert.equal(loginPin.locked, false);
});
