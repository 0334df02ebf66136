import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { AuthorizeRequest, LoginInfoRecord } from '#contract';
import { AlertService } from '../../core/alert.service';
import { Navigation } from '../../core/navigation/navigation';
import { MAYBE_DONE, MAYBE_PAID } from '../../core/server/bank-error';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { geo } from '../../device/geo';
import { Authorisation, AuthoriseOptions } from './authorisation';

const UNAVAILABLE = 'Service unavailable, Please try after sometime.';
const withRow = (row: object) => ({ code: 1, msg: 'SUCCESS', cursor1: [row] });
const PAID = withRow({ RESPONSE_CODE: '00', RESPONSE_MESSAGE: 'Done' });
const INVALID = withRow({ RESPONSE_CODE: '05', RESPONSE_MESSAGE: 'Invalid OTP' });

function setUp() {
  vi.spyOn(geo, 'watch').mockReturnValue(undefined);
  vi.spyOn(geo, 'isEnabled').mockResolvedValue(true);
  const alerts: string[] = [];
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: Navigation, useValue: {} },
      { provide: AlertService, useValue: { showToastBottom: (text: string) => alerts.push(text) } },
    ],
  });
  const session = TestBed.inject(UserLoginDataService);
  session.loginInfo = { token: 'T' } as LoginInfoRecord;
  const authorisation = TestBed.inject(Authorisation);
  const life = { destroyed: false, onDestroy: vi.fn<DestroyRef['onDestroy']>(() => () => undefined) };
  const authorise = (reply: unknown, { status = 200, RRN_Number = '7' } = {}, options?: AuthoriseOptions) => {
    const page = { life };
    const outcome = authorisation.authorise({ RRN_Number } as AuthorizeRequest, page, options);
    TestBed.inject(HttpTestingController)
      .expectOne(() => true)
      .flush(JSON.stringify(reply), { status, statusText: 'Any' });
    return outcome;
  };
  return { authorisation, authorise, alerts, session, life };
}

it.each<[unknown, number, string, string]>([
  [{ code: 0, msg: 'Account frozen' }, 200, 'refused', 'Account frozen'],
  [{ code: 1, Po_Error: 'OTP expired' }, 200, 'refused', 'OTP expired'],
  [INVALID, 200, 'refused', 'Invalid OTP'],
  [{ code: 1, Po_Error: 'Something went wrong' }, 200, 'unknown', `Something went wrong. ${MAYBE_PAID}`],
  [withRow({ RESPONSE_CODE: '96', RESPONSE_MESSAGE: 'Unable to get response from CBS' }), 200, 'unknown', `Unable to get response from CBS. ${MAYBE_PAID}`], // prettier-ignore
  [withRow({ RESPONSE_CODE: '57' }), 200, 'refused', 'Please Contact to Administrator.'],
  [
    { ...withRow({ RESPONSE_CODE: '57' }), msg: 'Transaction posted.' },
    200,
    'refused',
    'Please Contact to Administrator.',
  ],
  [{ ...withRow({ RESPONSE_CODE: '09' }), msg: 'Pending.' }, 200, 'unknown', `Pending. ${MAYBE_PAID}`],
  [withRow({ RESPONSE_CODE: '05', RESPONSE_MESSAGE: 'Account can not be opened' }), 200, 'refused', 'Account can not be opened'], // prettier-ignore
  [withRow({ RESPONSE_CODE: '09', RESPONSE_MESSAGE: 'Transaction is pending' }), 200, 'unknown', `Transaction is pending. ${MAYBE_PAID}`], // prettier-ignore
  [{ code: 0, msg: 'Transaction is in process' }, 200, 'unknown', `Transaction is in process. ${MAYBE_PAID}`],
  [{}, 200, 'unknown', `${UNAVAILABLE} ${MAYBE_PAID}`],
  [null, 200, 'unknown', `${UNAVAILABLE} ${MAYBE_PAID}`],
  [{ code: 0, msg: 'read ECONNRESET' }, 200, 'unknown', `read ECONNRESET. ${MAYBE_PAID}`],
  [{ code: 0, msg: 'SUCCESS' }, 200, 'unknown', `${UNAVAILABLE} ${MAYBE_PAID}`],
  [{ code: 0, msg: 'Timed out.' }, 408, 'unknown', `Timed out. ${MAYBE_PAID}`],
  [withRow({ RESPONSE_MESSAGE: 'Done' }), 200, 'unknown', `Done. ${MAYBE_PAID}`],
  [withRow({ RESPONSE_CODE: '0', RESPONSE_MESSAGE: 'Amount sent' }), 200, 'unknown', `Amount sent. ${MAYBE_PAID}`],
  [withRow({ RESPONSE_CODE: '1', RESPONSE_MESSAGE: 'Sent successfully' }), 200, 'unknown', `Sent successfully. ${MAYBE_PAID}`], // prettier-ignore
  [withRow({ RESPONSE_CODE: '1', RESPONSE_MESSAGE: 'Could not be sent successfully' }), 200, 'refused', 'Could not be sent successfully'], // prettier-ignore
  [withRow({ RESPONSE_CODE: '0', RESPONSE_MESSAGE: 'Success' }), 200, 'unknown', `${MAYBE_PAID}`],
  [{ code: 1, msg: 'SUCCESS', cursor1: null }, 200, 'unknown', `${MAYBE_PAID}`],
])('%j with status %i is %s', async (reply, status, ended, message) => {
  const { authorise, session } = setUp();
  expect(await authorise(reply, { status })).toMatchObject({ ended, message });
  expect(session.debitCount).toBe(ended === 'unknown' ? 1 : 0);
});

it.each([
  [
    'a request that only waits for an approval',
    { RESPONSE_CODE: '00', RESPONSE_MESSAGE: 'Sent, pending for approval' },
  ],
  ['a debit whose code has the blank of a database column', { RESPONSE_CODE: '00 ', RESPONSE_MESSAGE: 'Done' }],
])('%s has been carried out', async (_, row) => {
  const reply = { ...withRow(row), Po_Error: 'SUCCESS' }; // where nothing is wrong, some banks say so
  expect(await setUp().authorise(reply)).toMatchObject({ ended: 'done', row });
});

it('a debit keeps its reference when the bank does not repeat it', async () => {
  const { authorise } = setUp();
  expect(await authorise(withRow({ RESPONSE_CODE: '00', RRN_NUMBER: null }))).toMatchObject({
    row: { RRN_NUMBER: '7' },
  });
});

it('an unknown reference stays unknown until the bank confirms it', async () => {
  const { authorisation, authorise } = setUp();
  await authorise({});
  expect(await authorise(INVALID)).toEqual({ ended: 'unknown', message: `Invalid OTP. ${MAYBE_PAID}` });
  expect(await authorise(INVALID, { RRN_Number: '8' })).toMatchObject({ ended: 'refused' });
  expect(await authorise(PAID)).toMatchObject({ ended: 'done' });
  expect(authorisation.abandon('7')).toBe(false);
});

it('leaving the page after an unknown outcome repeats the warning once', async () => {
  const { authorise, alerts, life } = setUp();
  await authorise({}, {}, { noPayment: true });
  await authorise(INVALID, {}, { noPayment: true });
  for (const [leave] of life.onDestroy.mock.calls) leave();
  expect(alerts).toEqual([`${MAYBE_DONE}`]);
});

it('what follows the debit runs even when the page is gone', async () => {
  const { authorise, life } = setUp();
  const settle = vi.fn(async () => undefined);
  life.destroyed = true;
  expect(await authorise(PAID, {}, { settle })).toBeUndefined();
  expect(settle).toHaveBeenCalledOnce();
});

it.each([
  ['Cheque 101 is stopped.', 'Cheque 101 is stopped.'],
  ['SUCCESS', 'The cheque has been stopped.'],
])('after its page has gone, a success with the message "%s" reads "%s"', async (RESPONSE_MESSAGE, text) => {
  const { alerts, authorise, life } = setUp();
  life.destroyed = true;
  await authorise(withRow({ RESPONSE_CODE: '00', RESPONSE_MESSAGE }), {}, { success: 'The cheque has been stopped.' });
  expect(alerts).toEqual([text]);
});
