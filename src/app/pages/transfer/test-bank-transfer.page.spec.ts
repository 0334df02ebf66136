/*
 * Checks what the transfer page does when the bank does not accept an OTP. The server is replaced
 * by one fixed answer, the page is put straight into its OTP step, and six digits are tapped. Then
 * the message, the digits left in the boxes and the pages opened are compared.
 */
import { of, throwError } from 'rxjs';
import type { TranOtpRequest } from '#contract';
import { ApiService } from '../../core/server/api.service';
import { BankError, MAYBE_PAID } from '../../core/server/bank-error';
import { showPage } from '../../core/testing/show-page';
import { TestBankTransferPage } from './test-bank-transfer.page';

/**
 * The call itself succeeds and the refusal sits in the row, which is why the digits survive this
 * case and not the two errors.
 */
const DECLINED = { code: 1, msg: 'SUCCESS', cursor1: [{ RESPONSE_CODE: '05', RESPONSE_MESSAGE: 'Invalid OTP' }] };

it.each<[answer: object, told: string, left: string]>([
  [DECLINED, 'Invalid OTP', '123456'],
  [new BankError('OTP expired'), 'OTP expired', ''],
  [new BankError('Lost.', false), `Lost. ${MAYBE_PAID}`, ''],
])('after %j to the OTP the customer reads "%s", and its boxes hold "%s"', async (answer, told, left) => {
  const sendToServer = () => (answer instanceof Error ? throwError(() => answer) : of(answer));
  const { page, alerts, opened, tap, settled } = await showPage(TestBankTransferPage, {
    api: { sendToServer } as unknown as ApiService,
    bank: { '/api/quandimore/Get_Account': { cursor1: [{}] as never[] }, '/api/quandimore/Get_Tran_Limit': {} },
    params: { Type: 'NEFT' },
  });
  // The PIN step is skipped, so the request it would have stored is set by hand. The bracket form
  // reaches private members.
  page['otpSuccessObject'] = {} as TranOtpRequest;
  page['steps'].askForOtp();
  await settled();
  // Nothing else is tapped: the sixth digit is what sends the OTP.
  for (const digit of '123456') await tap(digit);
  await settled();
  expect([alerts, page['steps'].otp(), opened]).toEqual([[told], left, []]);
});
