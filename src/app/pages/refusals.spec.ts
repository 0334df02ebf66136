import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Path } from '#contract';
import type { OtpPage, OtpResult } from '../controls/overlays/otp-record';
import type { PinRequestRecord } from '../controls/overlays/pin-control.component';
import { Hold } from '../core/hold';
import { LoadingService } from '../core/loading.service';
import type { Page } from '../core/page';
import { savingFailure } from '../core/server/bank-error';
import { REFUSING, showPage } from '../core/testing/show-page';
import { camera } from '../device/camera';
import { dialogs } from '../device/dialogs';
import { ChangeMpinPage } from './auth/change-mpin.page';
import { ForgetPasswordPage } from './auth/forget-password.page';
import { UserUnlockPage } from './auth/user-unlock.page';
import { MmidGenerationPage } from './imps/mmid-generation.page';
import { MasterModalForAllPage } from './bbps/generic/payment-modes';
import { SetBankDetailsPage } from './profile/accounts/set-bank-details.page';
import { SetBbpsAccountPage } from './profile/accounts/set-bbps-account.page';
import { BankProfilePage } from './profile/bank-profile.page';
import { MasterSearchModalPage } from './profile/tabs/master-search-modal.page';
import { ChangePasswordPage } from './settings/change-password.page';
import { ChgLanguagePage } from './settings/chg-language.page';
import { KavuPermissionPage } from './settings/kavu/kavu-permission.page';
import { SetFingerprintPage } from './settings/set-fingerprint.page';
import { SetTransactionPinPage } from './settings/set-transaction-pin.page';
import { UnlockTpinPage } from './settings/unlock-tpin.page';
import { TermsConditionsPage } from './start/terms-conditions.page';

type Circumstances = NonNullable<Parameters<typeof showPage>[1]>;

/** Hears what the page says in other ways than through its alerts. */
const said = vi.fn();

/** A page and the way to its request that changes something at the bank. */
const saving = <P>(page: Type<P>, path: Path, send: (page: P) => unknown, more: Circumstances = {}) =>
  [
    page.name.replace('_', ''),
    { page: page as Type<unknown>, path, send: send as (page: unknown) => unknown, more },
  ] as const;

/** Operations that tell their success in a sentence of their own. */
const WORDED: Path[] = [
  '/api/quandimore/ActivateFingureprint',
  '/auth/local/ForgetPassword',
  '/auth/local/Set_TPin',
  '/auth/local/userUnlock',
];

/** Gives the page a right OTP, as the OTP control does. */
const answer = (page: OtpPage & Page, result = {}) =>
  TestBed.inject(Hold)
    .saving(page.pageElement, () => page.Callback_Clear({ otp: '417283', ...result } as OtpResult))
    .catch((error) => said(savingFailure(error)));

/** The same for a page that sends its request once the OTP was right. */
const afterOtp = <P extends OtpPage & Page>(page: Type<P>, path: Path, more?: Circumstances, result?: object) =>
  saving(page, path, (shown) => answer(shown, result), more);

const CUSTOMER = { '/api/quandimore/Customer_Info': { cursor1: [{ CLIENT_FNAME: 'Asha' }] } };
const linking = (approvalflag: string): Circumstances => ({
  login: { approvalflag },
  params: { BankData: { BANK_NAME: 'Ours', BANK_REG_MST_ID: '17', BANK_LOGO: '' } },
  bank: CUSTOMER,
});
const LINK = { pgO: { OTP_Response: { CORPORATE_FLAG: 'I' } } };

describe.each([
  saving(BankProfilePage, '/api/quandimore/UpdateDocument', (page) => page['openFrontCamera']()),
  saving(ChgLanguagePage, '/api/quandimore/SaveLanguage', (page) => {
    page['language'].set('M');
    return page['saveLanguage']();
  }),
  saving(SetFingerprintPage, '/api/quandimore/ActivateFingureprint', (page) => page['UpdateFingurePrint']()),
  saving(KavuPermissionPage, '/api/quandimore/Kavu_Accept_Term', (page) => page['Save']()),
  saving(
    MmidGenerationPage,
    '/api/quandimore/Get_GenerateMMID',
    (page) => {
      page['account'].set({ ACCOUNT_NUMBER: '111' } as never);
      return page['change']('Create');
    },
    { bank: { '/api/quandimore/Get_Account': { cursor1: [{ ACCOUNT_NUMBER: '111' }] as never[] } } },
  ),
  afterOtp(ChangePasswordPage, '/auth/local/passwordChange'),
  afterOtp(ChangeMpinPage, '/auth/local/passwordChange'),
  afterOtp(ForgetPasswordPage, '/auth/local/ForgetPassword'),
  afterOtp(UserUnlockPage, '/auth/local/userUnlock'),
  afterOtp(SetTransactionPinPage, '/auth/local/Set_TPin'),
  afterOtp(UnlockTpinPage, '/auth/local/userUnlock'),
  afterOtp(SetBbpsAccountPage, '/api/quandimore/Client_Update', linking('Y'), LINK),
  afterOtp(SetBbpsAccountPage, '/auth/local/addClient', linking('N'), LINK),
  saving(
    SetBankDetailsPage,
    '/api/quandimore/ClientBankDetails',
    async (page) => {
      await page['getOtp']('M', { ...page['account'](), DEFAULT_FLAG: 'Y' });
      return answer(page);
    },
    { bank: { '/auth/local/GetOTP': {} } },
  ),
])('%s', (_, { page, path, send, more }) => {
  beforeEach(() => {
    said.mockClear();
    vi.spyOn(dialogs, 'alert').mockImplementation(said);
    vi.spyOn(camera, 'takeSelfie').mockResolvedValue('data:new');
    vi.spyOn(LoadingService.prototype, 'togglePINcontrol').mockImplementation((request, sender) => {
      (request as PinRequestRecord).callback!(sender as never, '445566');
      return true;
    });
  });
  afterEach(() => vi.restoreAllMocks());

  const byMsg = WORDED.includes(path) ? [] : [{ msg: 'Core system down' }];
  it.each([{ Po_Error: 'Core system down' }, REFUSING, ...byMsg])(
    'tells the refusal %j, and no success',
    async (refusal) => {
      // One path also shows the list that it changes.
      const reply = (request: { Opflag?: string }) => (request.Opflag === 'V' ? {} : refusal);
      const shown = await showPage(page, { ...more, bank: { ...more.bank, [path]: reply as never } });
      await send(shown.page);
      expect([...shown.alerts, ...said.mock.calls.flat()]).toEqual(['Core system down']);
      expect(shown.opened).toEqual([]);
    },
  );

  it('takes a reply that refuses nothing for a success', async () => {
    const reply = { msg: WORDED.includes(path) ? 'Record saved' : undefined, status: 'RNF' };
    const shown = await showPage(page, { ...more, bank: { ...more.bank, [path]: reply as never } });
    await send(shown.page);
    expect([...shown.alerts, ...said.mock.calls.flat()].join()).not.toMatch(/unavailable|Administrator|Record saved/);
  });
});

it.each<[Type<unknown>, Path, Record<string, unknown>]>([
  [TermsConditionsPage, '/api/quandimore/getTermscondition', { TYPE: 1 }],
  [MasterModalForAllPage, '/api/quandimore/Get_KAVUCLIENTBANK', {}],
  [MasterSearchModalPage, '/auth/local/Search', { input: 'STATE' }],
])('%o offers no refusal as a choice', async (page, path, params) => {
  const openWith = async (reply: object) => {
    TestBed.resetTestingModule();
    const { element, alerts, settled } = await showPage(page, { bank: { [path]: reply }, params });
    await settled();
    return [element.querySelectorAll('.card, .rows button').length, ...alerts];
  };
  const [none] = await openWith({ cursor1: [] });
  expect(await openWith({ cursor1: [{}] })).toEqual([Number(none) + 1]);
  expect(await openWith(REFUSING)).toEqual([none, 'Core system down']);
});
