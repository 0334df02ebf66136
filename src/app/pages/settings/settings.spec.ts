import type { BankOtpRequest, BankRow } from '#contract';
import type { OtpResult } from '../../controls/overlays/otp-record';
import { BankError, MAYBE_DONE } from '../../core/server/bank-error';
import { showPage } from '../../core/testing/show-page';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { ChangePasswordPage } from './change-password.page';
import { ChgLanguagePage } from './chg-language.page';
import { SetFingerprintPage } from './set-fingerprint.page';
import { SetTransactionPinPage } from './set-transaction-pin.page';
import { UnlockTpinPage } from './unlock-tpin.page';

const OTP = '/api/quandimore/getBankOTP';
const UNLOCK = '/auth/local/userUnlock';
const LANGUAGE = '/api/quandimore/SaveLanguage';

describe('the OTP for a PIN', () => {
  it.each([
    ['setting one', SetTransactionPinPage, 'C', '', 'bank'],
    ['unlocking one', UnlockTpinPage, 'U', '', 'bank'],
    ['a new login PIN', ChangePasswordPage, 'L', 5, 'phone'],
  ])('names for %s the client and the bank as the server expects them', async (_, page, Flag, client, url) => {
    const bank = { [OTP]: { Po_Error: 'Not now' } };
    const { asked, alerts, tap, session } = await showPage<SetTransactionPinPage | UnlockTpinPage | ChangePasswordPage>(page, { bank }); // prettier-ignore
    session.selectedBankData = { URL: 'bank' } as UserLoginDataService['selectedBankData'];
    session.beforeLoginInfo = { URL: 'phone', LOGIN_USER_ID: '9800000199' };
    await tap('Generate OTP');
    const request = asked[0]![1] as BankOtpRequest;
    expect(request).toMatchObject({ Flag, Client_Mst_Id: client, url, login_user_id: '9800000101' });
    expect(alerts).toEqual(['Not now']);
  });

  it.each([
    [{ cursor1: [{ RESPONSE_CODE: '01', RESPONSE_MESSAGE: 'Wrong number' }] }, ['Wrong number']],
    [{ msg: 'Too many OTPs today' }, ['Too many OTPs today']],
    [{ msg: 'OTP sent.', cursor1: [{ RESPONSE_CODE: '01' } as BankRow] }, []],
  ])('is not asked for when the bank has answered %o', async (reply, said) => {
    const bank = { [OTP]: reply };
    const { alerts, tap, page } = await showPage(UnlockTpinPage, { bank });
    const open = vi.spyOn(page.loadingService, 'toggleOTPcontrol');
    await tap('Generate OTP');
    expect(alerts).toEqual(said);
    expect(open).not.toHaveBeenCalled();
  });

  it.each([
    [SetTransactionPinPage, 'Error while getting Mobile number'],
    [UnlockTpinPage, 'Error while getting mobile number'],
  ])('needs a number to go to', async (page, text) => {
    const login = { LOGIN_USER_ID: undefined };
    const { asked, alerts, tap } = await showPage<SetTransactionPinPage | UnlockTpinPage>(page, { login });
    await tap('Generate OTP');
    expect([asked, alerts]).toEqual([[], [text]]);
  });
});

it.each([
  ['a cancelled OTP', { close: 'F' }, {}, 0, []],
  ['a right one', { otp: '123456' }, {}, 1, ['Unlock TPIN Successfully']],
  ['a refusal', { otp: '123456' }, { Po_Error: 'Ask your branch' }, 1, ['Ask your branch']],
])('after %s the transaction PIN is unlocked only when the bank says so', async (_, result, reply, requests, said) => {
  const { page, asked, alerts } = await showPage(UnlockTpinPage, { bank: { [UNLOCK]: reply } });
  await page.Callback_Clear(result as OtpResult).catch((error: Error) => alerts.push(error.message));
  expect(asked).toHaveLength(requests);
  expect(alerts).toEqual(said);
});

it('after a lost change the old language can be chosen again', async () => {
  const answers = [new BankError('Lost', false), {}];
  const bank = { [LANGUAGE]: () => answers.shift()! };
  const { page, tap, alerts, session } = await showPage(ChgLanguagePage, { login: { CLIENT_LANGUAGE: 'E' }, bank });
  for (const choice of ['M', 'E'] as const) {
    page['language'].set(choice);
    await tap('Submit');
  }
  expect(alerts).toEqual([`Lost. ${MAYBE_DONE}`, 'Language Change Successfully']);
  expect(session.loginInfo.CLIENT_LANGUAGE).toBe('E');
});

it.each([
  ['E', undefined, 'Select different language', 'E'],
  ['G', undefined, 'Select different language', 'G'],
  [undefined, undefined, 'Select Language', undefined],
  ['E', 'H', 'Language Change Successfully', 'H'],
  ['G', 'M', 'Later', 'G'],
] as const)('with the language %s, choosing %s says "%s"', async (CLIENT_LANGUAGE, choice, said, after) => {
  const reply = said === 'Later' ? new BankError(said) : { msg: 'Success' };
  const { page, tap, alerts, session, opened } = await showPage(ChgLanguagePage, {
    login: { CLIENT_LANGUAGE },
    bank: { [LANGUAGE]: reply },
  });
  session.doreBBPSCategoryList = [{}] as typeof session.doreBBPSCategoryList;
  if (choice) page['language'].set(choice);
  await tap('Submit');
  const changed = choice !== undefined && after === choice;
  expect(alerts).toEqual([said]);
  expect(session.loginInfo.CLIENT_LANGUAGE).toBe(after);
  expect(session.beforeLoginInfo.CLIENT_LANGUAGE).toBe(changed ? after : undefined);
  expect(session.doreBBPSCategoryList).toHaveLength(changed ? 0 : 1);
  expect(opened).toEqual(changed ? [['BankAccountDetailsPage']] : []);
});

it.each([
  ['N', 'Do you want to Unable ?', 'Y'],
  ['Y', 'Do you want to Disable ?', 'N'],
  [undefined, '', 'Y'],
] as const)('a fingerprint setting of %s becomes the opposite', async (fPrintFlag, offer, Enable_Flag) => {
  const bank = { '/api/quandimore/ActivateFingureprint': {} };
  const { read, tap, asked, session, opened } = await showPage(SetFingerprintPage, { login: { fPrintFlag }, bank });
  expect(read()).toContain(offer);
  expect(read().includes('Do you want to')).toBe(offer !== '');
  await tap('Proceed');
  expect(asked[0]![1]).toMatchObject({ Enable_Flag });
  expect([session.loginInfo.fPrintFlag, opened.flat()]).toEqual([Enable_Flag, ['back']]);
});
