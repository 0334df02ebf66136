import { inFront } from '../../core/testing/otp-and-pin';
import { showPage } from '../../core/testing/show-page';
import { dialogs } from '../../device/dialogs';
import { ActivatePage } from './activate.page';

it('asks for the right key of an office only once, however often the OTP step is cancelled', async () => {
  inFront();
  vi.spyOn(dialogs, 'confirm').mockReturnValue(true);
  const { page, asked, element, tap, settled } = await showPage(ActivatePage, {
    before: { CORPORATE_FLAG: 'C', token: 'phone' },
    params: { pFlag: 'A' },
    bank: {
      '/auth/local/otpForRegister': { Pi_OTP_Det_ID: 70 },
      '/auth/local/CheckOTP': ({ OTP_Det_ID }) => (OTP_Det_ID === 70 ? {} : { Po_Error: 'Wrong OTP' }),
      '/api/quandimore/getBankOTP': { cursor1: [{ RESPONSE_CODE: '00' }] as never, Po_Otp_Det_ID: 71 },
    },
  });
  page['office'].set('2005');
  page['mobile'].set('9800000105');
  await tap('Generate Key');
  for (let time = 0; time < 2; time++) {
    await tap('Continue');
    await settled();
    element.querySelector<HTMLElement>('otp-control .cancel')!.click();
  }
  expect(asked.map(([path]) => path.split('/').at(-1))).toEqual([
    'otpForRegister',
    'CheckOTP',
    ...['otpForRegister', 'getBankOTP'],
    ...['otpForRegister', 'getBankOTP'],
  ]);
});

it('keeps the mobile number as it is until the bank has sent the OTP for it', async () => {
  const isOpen = () => !shown.element.querySelector<HTMLIonInputElement>('ion-input')!.readonly;
  let meanwhile: boolean | undefined;
  const otpForRegister = async () => {
    await shown.settled();
    meanwhile = isOpen();
    return new Error('Not now');
  };
  const shown = await showPage(ActivatePage, {
    params: { pFlag: 'A' },
    bank: { '/auth/local/otpForRegister': otpForRegister },
  });
  expect(isOpen()).toBe(true);
  shown.page['mobile'].set('9800000104');
  await shown.tap('Continue');
  await vi.waitFor(() => expect([meanwhile, isOpen()]).toEqual([false, true]));
});
