import { inFront } from '../../core/testing/otp-and-pin';
import { showPage } from '../../core/testing/show-page';
import { ChangeMpinPage } from './change-mpin.page';

it.each([
  [{ msg: 'Too many.' }, ['Too many.']],
  [{ msg: 'Too many.', Po_Otp_Det_ID: 0 }, ['Too many.']],
  [{ msg: 'OTP sent.', Po_Otp_Det_ID: 71 }, []],
  [{ msg: 'OTP sent.', po_OTPExpDur: 3 }, []],
])('answered %j, the server has sent an OTP only if it says nothing else: %j', async (reply, said) => {
  inFront();
  const { tap, alerts, element } = await showPage(ChangeMpinPage, { bank: { '/auth/local/GetOTP': reply } });
  await tap('Generate OTP');
  expect([alerts, !!element.querySelector('digit-boxes')]).toEqual([said, !said.length]);
});
