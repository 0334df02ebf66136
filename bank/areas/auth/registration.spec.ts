import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { beforeEach, test } from 'node:test';
import type { ApiResponse } from '#contract';
import type { Phone } from '../../core/phone.ts';
import { type Ask, phoneOf } from '../../server/testing.ts';

const nikhil = { mobile: '9800000102', account: '003011001021', birthDate: '21/Jul/1992' };
const asha = { mobile: '9800000101', account: '003011001011', birthDate: '14/Mar/1988' };
type Person = typeof nikhil;

let bankName: string;
let phone: Phone;
let ask: Ask;
let askFirst: Ask;

const takePhone = (name: string) => ({ phone, askBeforeLogin: ask, askFirst } = phoneOf(name, bankName));

beforeEach(() => {
  bankName = randomUUID();
  takePhone('new');
});

const otpOfSms = (): string => phone.texts.at(-1)!.text.slice(0, 6);

async function verifiedNumber(mobile: string, Flag = 'S'): Promise<string> {
  const { Po_Otp_Det_ID } = await ask('/api/quandimore/getBankOTP', { login_user_id: mobile, Flag });
  const otp = otpOfSms();
  assert.equal((await ask('/auth/local/CheckOTP', { otp, OTP_Det_ID: Po_Otp_Det_ID })).Po_Error, null);
  return otp;
}

async function confirmedAccount({ mobile, account, birthDate }: Person, details: object = {}): Promise<void> {
  const body = { CBS_AcNo: account, Mobile_No: mobile, DOB: birthDate, ...details };
  const { RRN_NUMBER } = (await ask('/api/quandimore/RegOTPProcess', body)).cursor1[0]!;
  const confirm = { OTP: otpOfSms(), RRN_Number: RRN_NUMBER };
  for (const time of ['first', 'repeated'])
    assert.equal(
      (await ask('/api/quandimore/Bank_Registration_Process', confirm)).cursor1[0]!.RESPONSE_CODE,
      '00',
      time,
    );
}

const refused = (reply: ApiResponse, why: RegExp): void => {
  assert.equal(reply.code, 0);
  assert.match(reply.msg, why);
};

test('a new customer registers the phone, and the device check knows it', async () => {
  assert.match((await ask('/api/quandimore/Client_Exist', { Mobile_Number: nikhil.mobile })).result, /^0-N$/);
  const otp = await verifiedNumber(nikhil.mobile);
  await askFirst('/auth/local/signUp', { login_user_id: nikhil.mobile, otp, Mpin: '135790' });
  await confirmedAccount(nikhil);
  assert.equal((await askFirst('/auth/local/addClient', { login_user_id: nikhil.mobile })).msg, 'SUCCESS');

  const check = await askFirst('/auth/local/CheckDeviceNew', {});
  assert.deepEqual([check.Po_Success, check.cursor1?.[0]?.CLIENT_NAME], ['Y', 'Nikhil Joshi']);
  assert.ok(phone.client!.loginPin.matches('135790'));
  assert.ok(!phone.client!.transactionPin.isSet);
});

test('a client whom the bank knows moves to the new phone only with OTP and account', async () => {
  const { mobile } = asha;
  assert.match((await ask('/api/quandimore/Client_Exist', { Mobile_Number: mobile })).result, /-Y$/);
  const save = (otp?: string) =>
    askFirst('/auth/local/SaveRegister', { login_user_id: mobile, otp, OTP_Det_ID: 7001, Mpin: '135790' });

  refused(await save(), /verify the OTP/);
  const otp = await verifiedNumber(mobile, 'MR');
  refused(await save(), /verify the OTP/);
  refused(await save(otp), /confirm your account/);
  await confirmedAccount(asha);
  assert.equal((await save(otp)).msg, 'SUCCESS');
  assert.equal(phone.client?.name, 'Asha Kulkarni');
});

test('a registered phone gets no OTP for the number of another phone until it is freed', async () => {
  takePhone('gita');
  const wish = { login_user_id: asha.mobile, Flag: 'MR' };
  refused(await ask('/api/quandimore/getBankOTP', wish), /another mobile number/);
  const check = { mobileno: asha.mobile, KeyFlag: 'N', CORPORATE_FLAG: 'I' };
  refused(await ask('/auth/local/otpForRegister', check), /another mobile number/);
  assert.equal(phone.texts.length, 0);
  await ask('/auth/local/DeactiveClient');
  await verifiedNumber(asha.mobile, 'MR');
});

test('what does not belong together is refused', async () => {
  const register = async (details: Partial<Person>) => {
    const { mobile, account, birthDate } = { ...nikhil, ...details };
    const reply = await ask('/api/quandimore/RegOTPProcess', { CBS_AcNo: account, Mobile_No: mobile, DOB: birthDate });
    return reply.cursor1[0]!.RESPONSE_MESSAGE;
  };
  for (const details of [
    { account: asha.account },
    { birthDate: '22/Jul/1992' },
    { birthDate: 'x' },
    { mobile: asha.mobile },
  ])
    assert.match(await register(details), /do not match/, JSON.stringify(details));
  refused(await ask('/api/quandimore/Client_Exist', { Mobile_Number: '9000000000' }), /does not know/);
  refused(await askFirst('/auth/local/signUp', { login_user_id: nikhil.mobile, otp: '', Mpin: '135790' }), /verify/);

  takePhone('asha');
  const stranger = await ask('/api/quandimore/getBankOTP', { login_user_id: nikhil.mobile, Flag: 'FL' });
  assert.notEqual(stranger.cursor1[0]!.RESPONSE_CODE, '00');
  assert.equal(phone.texts.length, 0);
});

test('an office is activated with its key', async () => {
  takePhone('office');
  const mobile = phone.client!.loginId;
  const askKey = (office: string) =>
    ask('/auth/local/otpForRegister', { mobileno: mobile, KeyFlag: 'Y', Insti_Sub_Mst_Id: office });
  const save = (otp: string) => askFirst('/auth/local/SaveRegister', { login_user_id: mobile, otp, Mpin: '135790' });

  refused(await askKey('1'), /office code/);
  const { Pi_OTP_Det_ID } = await askKey('2005');
  const otp = await verifiedNumber(mobile, 'MR');
  refused(await save(otp), /verify/);
  assert.equal((await ask('/auth/local/CheckOTP', { otp: '778899', OTP_Det_ID: Pi_OTP_Det_ID })).Po_Error, null);
  assert.equal((await save(otp)).msg, 'SUCCESS');
  assert.ok(phone.client!.active);
});

test('a registered phone links one more user, who does not get the photo of the first', async () => {
  takePhone('asha');
  await confirmedAccount(nikhil, { Client_Mst_Id: nikhil.mobile });
  const { cursor1 } = await ask('/api/quandimore/Inet_Client_Check', {});
  assert.deepEqual(cursor1.map(({ CUSTNAME }) => CUSTNAME), ['Asha Kulkarni', 'Nikhil Joshi']); // prettier-ignore
  const photos = cursor1.map(async ({ INET_USER_ID: Inet_User_Id }) => {
    const { cursor2 } = await ask('/auth/local/GetLSALT', { login_pass: '112233', Inet_User_Id });
    return !!cursor2?.[0]?.CLIENT_PHOTO;
  });
  assert.deepEqual(await Promise.all(photos), [true, false]);
});

test('one more user of a registered phone gets an OTP at once, and with it a new PIN', async () => {
  takePhone('asha');
  const { mobile } = asha;
  const user = { mobileno: mobile, KeyFlag: 'N', CORPORATE_FLAG: 'I' };
  const { Pi_OTP_Det_ID } = await ask('/auth/local/otpForRegister', user);
  const otp = otpOfSms();
  const save = () => askFirst('/auth/local/SaveRegister', { login_user_id: mobile, otp, Mpin: '135790' });
  refused(await save(), /verify the OTP/);
  assert.equal((await ask('/auth/local/CheckOTP', { otp, OTP_Det_ID: Pi_OTP_Det_ID })).Po_Error, null);
  assert.equal((await save()).msg, 'SUCCESS');
  assert.ok(phone.client!.loginPin.matches('135790'));
});
