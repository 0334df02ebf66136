import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Path } from '#contract';
import { operations } from '../areas.ts';
import { logIn } from './testing.ts';

/** Kept by hand on purpose: opening an operation to everybody must be a decision that shows in two places. */
const needNoLogin = [
  'Account_Open_Request',
  'addClient',
  'Bank_Registration_Process',
  'CheckDeviceNew',
  'CheckOTP',
  'Client_Exist',
  'Client_Update',
  'ComplaintRegister',
  'Customer_Info',
  'DeactiveClient',
  'ForgetPassword',
  'Get_LoginTriger',
  'getBanknDetailInfo',
  'getBankOTP',
  'GetComplaintRegister',
  'GetLSALT',
  'getRedBusData',
  'getRedBusHelp',
  'getTermscondition',
  'Inet_Client_Check',
  'otpForRegister',
  'RegenerateOtp',
  'RegOTPProcess',
  'SaveRegister',
  'Search',
  'signUp',
  'UserLogout',
  'userUnlock',
  'Verify_Customer_Data',
  'zoop_process',
];

test('every other operation is refused without the token of a login, also on a phone that is logged in', async () => {
  const { askFirst, askBeforeLogin, askWith } = logIn('asha');
  const guarded = operations.all().filter(({ path }) => !needNoLogin.includes(path.split('/').at(-1)!));
  assert.ok(guarded.some(({ path }) => path.endsWith('/Authorize')));
  for (const { path } of guarded)
    for (const ask of [askFirst, askBeforeLogin, askWith('almQD'), askWith('')])
      assert.deepEqual(await ask(path as Path), { code: 0, msg: 'SE' }, path);
});
