import { Component, inject } from '@angular/core';
import type { TranOtpRequest } from '#contract';
import { LoadingService } from '../../core/loading.service';
import { showPage } from '../../core/testing/show-page';
import { OtpProcessRecord } from '../overlays/otp-record';
import { DebitOptions, Debits } from './debits';

@Component({ template: '' })
class PayingPage {
  readonly debits = inject(Debits);
  readonly loadingService = inject(LoadingService);
  readonly Callback_Clear = vi.fn();
}

const PATH = '/api/quandimore/GetTranOTPRequest';
const CONTACT = 'Please Contact to Administrator.';
const sent = (row: object) => ({ cursor1: [{ RESPONSE_CODE: '00', RRN_NUMBER: '7', ...row }] });

it.each<[reply: object, options: DebitOptions, minutesOrRefusal: number | string]>([
  [sent({ OTP_EXPDURATION: 3, OTP_EXPIRE_DURATION: 4 }), {}, 3],
  [sent({ OTP_EXPDURATION: null, OTP_EXPIRE_DURATION: 4 }), {}, 4],
  [{ ...sent({ OTP_EXPDURATION: 3 }), msg: 'OTP sent' }, {}, 'OTP sent'],
  [{ ...sent({ OTP_EXPDURATION: 3 }), msg: 'OTP sent' }, { anyMsg: true }, 3],
  [{ ...sent({ OTP_EXPDURATION: 3 }), msg: undefined, Po_Error: 'SUCCESS' }, {}, 3],
  [sent({ RESPONSE_CODE: '51' }), {}, CONTACT],
  [{ cursor1: [] }, {}, CONTACT],
  [{ cursor1: [], Po_Error: 'Wrong PIN' }, {}, 'Wrong PIN'],
])('a PIN request answered with %j and %j gives %s', async (reply, options, expected) => {
  const { page } = await showPage(PayingPage, { bank: { [PATH]: reply } });
  const opened = vi.spyOn(page.loadingService, 'toggleOTPcontrol').mockReturnValue(false);
  const result = await page.debits.start(page, PATH, {} as TranOtpRequest, options).then(
    () => (opened.mock.calls[0]![0] as OtpProcessRecord).otpExpDur,
    (error: Error) => error.message,
  );
  expect(result).toBe(expected);
});
