/*
 * Drives the OTP control inside a small page, as a customer would, and checks the requests that
 * leave for the bank, the texts that are told and the answers that the page gets. `open` builds
 * the page and sends a record through `askOtp`; the `tap` that it returns types an OTP, presses a
 * button and answers the one request that follows. Alerts, toasts and the phone's own dialogs
 * share one mock, so the arguments of a call show which way a text went: alerts carry a title as
 * well.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { Component, inject, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AlertService } from '../../core/alert.service';
import { LoadingService } from '../../core/loading.service';
import { Navigation, Stacks } from '../../core/navigation/navigation';
import { CONTACT, MAYBE_DONE, UNAVAILABLE } from '../../core/server/bank-error';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { dialogs } from '../../device/dialogs';
import { geo } from '../../device/geo';
import { askOtp } from './ask-otp';
import { MessageControlComponent } from './message-control.component';
import { OtpControlComponent } from './otp-control.component';
import type { OtpPage, OtpProcessRecord, OtpResult } from './otp-record';

/**
 * The message box is optional because the control falls back to an alert when no `msg-control`
 * takes its message. Tests need a page of either kind.
 */
@Component({
  imports: [MessageControlComponent, OtpControlComponent],
  template: `<otp-control [page]="this" />
    @if (withBox()) {
      <msg-control [page]="this" />
    }`,
})
class PayPage implements OtpPage {
  readonly loadingService = inject(LoadingService);
  readonly withBox = input(false);
  readonly answers: OtpResult[] = [];
  Callback_Clear(result: OtpResult): void {
    this.answers.push(result);
  }
}

/**
 * Stands in for the check that the page is in front; false makes the control ignore what is sent
 * to it.
 */
const isActive = vi.fn();
/** What the customer reads, in alerts and in the phone's own dialogs. */
const read = vi.fn();
beforeEach(() => {
  isActive.mockReturnValue(true);
  // The mock outlives each test, and several tests compare its whole list of calls.
  read.mockClear();
  vi.spyOn(geo, 'watch').mockReturnValue();
  vi.spyOn(dialogs, 'alert').mockImplementation(read);
});
afterAll(() => vi.restoreAllMocks());

/** A page that waits for the OTP of this record. */
async function open(record: Partial<OtpProcessRecord>, withBox = false) {
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: AlertService, useValue: { presentAlert: read, showToastBottom: read } },
      { provide: Navigation, useValue: { setRoot: vi.fn() } },
      { provide: Stacks, useValue: { isActive } },
    ],
  });
  // Two different tokens, so that the authorization header of a request shows which of the two
  // logins it was sent with.
  const session = TestBed.inject(UserLoginDataService);
  session.beforeLoginInfo = { token: 'pre' };
  session.loginInfo = { token: 'T', CLIENT_MST_ID: 5, INSTI_SUB_MST_ID: 3 } as never;
  const form = TestBed.createComponent(PayPage);
  form.componentRef.setInput('withBox', withBox);
  // The first rendering sets the control's required `page` input. It is read as soon as a record
  // is sent, and reading it unset would throw.
  await form.whenStable();
  const page = form.componentInstance;
  // Not awaited, as it settles only with the control's answer. It is handed out inside an object,
  // because an async function that returned the promise itself would wait for it. The record comes
  // last and can replace each default.
  const done = askOtp(page, { otpDetId: 7, otpExpDur: 10, beforeLgnOTP: true, mobile: '9800000101', ...record });
  await form.whenStable();
  const element: HTMLElement = form.nativeElement;
  const http = TestBed.inject(HttpTestingController);

  return {
    page,
    done,
    element,
    /** Taps "Verify OTP" or what else, and answers the request that it sends. */
    async tap(words: string, reply: object) {
      const [box] = element.querySelectorAll('input');
      // All six digits go into the first box at once; with fewer the control would complain and
      // send nothing.
      box!.value = '417283';
      box!.dispatchEvent(new Event('input'));
      await form.whenStable();
      const buttons = [...element.querySelectorAll<HTMLElement>('button, ion-button')];
      buttons.find((button) => button.textContent?.includes(words))!.click();
      // Fails unless exactly one request is open, so each tap also proves that something was sent.
      const sent = http.expectOne(() => true);
      // The reply is spread last. `{ code: undefined }` therefore removes the code altogether,
      // since JSON leaves out undefined values: that is how the tests make a lost answer.
      sent.flush(JSON.stringify({ code: 1, msg: 'SUCCESS', ...reply }));
      // A timer runs only after the promise callbacks that are already queued, which gives the
      // control time to deal with the reply before the page is read.
      await new Promise((resolve) => setTimeout(resolve));
      await form.whenStable();
      const { url, headers, body } = sent.request;
      return { to: url.split('/').at(-1), as: headers.get('authorization'), body: JSON.parse(body as string) };
    },
  };
}

const MAX = { Po_Error: 'Max attempts reached.' };

// The last column says whether the control stays open. The same `Po_Error` about the last try
// closes it for a plain OTP, with `{ close: 'F' }` for the page, but leaves it open for a debit.
it.each<[string, string | undefined, object, string, boolean]>([
  ['a debit that the bank has refused', 'TRANS', { cursor1: [{ RESPONSE_CODE: '51', RESPONSE_MESSAGE: 'No.' }] }, 'No.', true], // prettier-ignore
  ['a debit without an answer', 'TRANS', { cursor1: [] }, 'Your payment may have been made.', true],
  ['a debit after the last try', 'TRANS', MAX, MAX.Po_Error, true],
  ['an account that can not be linked', 'C', { cursor1: [{ RESPONSE_CODE: '14' }] }, 'Please Contact to Administrator.', true], // prettier-ignore
  ['a plain OTP that is wrong', undefined, { Po_Error: 'Wrong OTP.' }, 'Wrong OTP.', true],
  ['a plain OTP after the last try', undefined, MAX, MAX.Po_Error, false],
])('%s is told as such', async (_, pFlag, reply, text, stays) => {
  const { page, tap, element } = await open({ pFlag, pgO: {} });
  await tap('Verify OTP', reply);
  expect(read).toHaveBeenCalledOnce();
  expect(read.mock.calls[0]![0]).toContain(text);
  expect(page.answers).toEqual(stays ? [] : [{ close: 'F' }]);
  expect(!!element.querySelector('digit-boxes')).toBe(stays);
});

// `tooLate` has no reason at the first try, whose answer brings no row. At the second it has one,
// and still the request must go out, or `tap` would find none to answer.
it('asks again about a debit that may have been made, although it is too late for a new one', async () => {
  let reason: string | undefined = undefined;
  const { tap, done } = await open({ pFlag: 'TRANS', pgO: { RRN_Number: 'R' }, debit: { tooLate: () => reason } });
  await tap('Verify OTP', { cursor1: [] });
  reason = 'Too late.';
  await tap('Verify OTP', { cursor1: [{ RESPONSE_CODE: '00' }] });
  expect(await done).toBe(true);
});

it('authorises with the fields of the page, in the order that the bank expects', async () => {
  const fields = [
    'login_user_id Insti_Sub_Mst_Id CORPORATE_FLAG Corporate_Flag url loginInfo Request_From Bank_Reg_Mst_Id',
    'Client_Mst_Id Secret_Key Session_Id Source Device_Id Customer_ID Inet_Corp_Id Inet_User_Id Inet_Corporate_Flag',
    'Request_Mode Trancode Accept_Reject Reject_Reason CBS_OTP RRN_Number',
  ].flatMap((line) => line.split(' '));
  // Each value names its own field, so the body shows where a value came from: `Corporate_Flag`
  // must carry the one given as `CORPORATE_FLAG`, while mode, code, reason and OTP replace what
  // the page gave.
  const pgO = Object.fromEntries(fields.map((field) => [field, `own ${field}`]));
  const { page, tap, done } = await open({ pFlag: 'TRANS', pgO });
  const row = { RESPONSE_CODE: '00', CBSTRNREFNO: 'S31', RRN_NUMBER: '31' };
  const { body, as } = await tap('Verify OTP', { cursor1: [row] });
  expect(as).toBe('almQDT');
  // Parsing keeps the order of such keys, so this compares the order as sent. Further fields may
  // follow.
  expect(Object.keys(body).slice(0, fields.length)).toEqual(fields);
  expect(body).toMatchObject({
    Corporate_Flag: 'own CORPORATE_FLAG',
    Request_Mode: 26,
    Trancode: 200,
    Accept_Reject: 'own Accept_Reject',
    Reject_Reason: '',
    CBS_OTP: '417283',
    RRN_Number: 'own RRN_Number',
  });
  expect(await done).toBe(true);
  // The page gets its own request back, completed with the bank's reference: `CBSTRNREFNO` "S31"
  // becomes `CBS_TranID`.
  expect(page.answers).toEqual([expect.objectContaining({ RESP: row, pgO: { ...pgO, CBS_TranID: 'S31' } })]);
});

// The page gives the institution in capitals only; the request must carry it as
// `Insti_Sub_Mst_Id`.
it('links an account before login, for the institution under either of its names', async () => {
  const { tap, done } = await open({ pFlag: 'CBSREG', pgO: { INSTI_SUB_MST_ID: 3 } });
  const { to, as, body } = await tap('Verify OTP', { cursor1: [{ RESPONSE_CODE: '00' }] });
  expect([to, as, body.Insti_Sub_Mst_Id, body.OTP]).toEqual(['Bank_Registration_Process', 'blmQDpre', 3, '417283']);
  expect(await done).toBe(true);
});

// All three tries run on one open control, because none of these failures closes it. The second
// row has no message of its own, and the success sentence beside its refusal must not be shown.
it.each(['CBSREG', 'C'])(
  '%s: what the bank refuses is told by the phone, a lost answer with a warning',
  async (pFlag) => {
    const { tap, page } = await open({ pFlag, pgO: {} });
    await tap('Verify OTP', { cursor1: [{ RESPONSE_CODE: '14', RESPONSE_MESSAGE: 'Account is linked already.' }] });
    await tap('Verify OTP', { msg: 'Customer registered successfully.', cursor1: [{ RESPONSE_CODE: '14' }] });
    await tap('Verify OTP', { code: undefined });
    expect(read.mock.calls).toEqual([
      ['Account is linked already.'],
      [CONTACT],
      [`${UNAVAILABLE} ${MAYBE_DONE}`, 'Kavu'],
    ]);
    expect(page.answers).toEqual([]);
  },
);

// Unlike a lost answer to a linking, this is told without the warning that it may have been done.
it('a plain OTP whose answer is lost has changed nothing at the bank', async () => {
  const { tap } = await open({});
  await tap('Verify OTP', { code: undefined });
  expect(read.mock.calls).toEqual([[UNAVAILABLE, 'Kavu']]);
});

// The session does hold a client with id 5, but with `beforeLgnOTP` set and no `pgO` both ids go
// out as 0. The digits are sent under two spellings.
it('checks a plain OTP before login for a client who is not known yet', async () => {
  const { tap } = await open({});
  const { to, as, body } = await tap('Verify OTP', {});
  expect([to, as]).toEqual(['CheckOTP', 'blmQDpre']);
  expect(body).toMatchObject({ otp: '417283', Otp: '417283', OTP_Det_ID: 7, Client_Mst_Id: 0, Insti_Sub_Mst_Id: 0 });
});

// A validity of "unknown" cannot be read, so the countdown is over at once and a new OTP can be
// asked for without waiting.
it.each([true, false])('says why no new OTP comes, in the message box of the page if it has one (%s)', async (box) => {
  const { tap, element } = await open({ otpExpDur: 'unknown' }, box);
  const { to } = await tap('Resend', { code: 0, msg: 'Too many.' });
  expect(to).toBe('RegenerateOtp');
  // Without a box the query finds nothing and the chain gives undefined, not false.
  expect(element.querySelector('msg-control')?.textContent?.includes('Too many.')).toBe(box || undefined);
  expect(read.mock.calls).toEqual(box ? [] : [['Too many.', 'Kavu']]);
});

// Each reply has code 1 and is a refusal all the same: the id is missing, "0" or the old 7, and no
// validity comes with it. The next check must still use the old id and validity.
it.each([
  { Po_Error: 'Too many.' },
  { msg: 'Too many.' },
  { msg: 'Too many.', Pio_Otp_Det_ID: '0', Po_Otpexpdur: null },
  { msg: 'Too many.', Pio_Otp_Det_ID: '7' },
])('keeps the OTP that was sent when the bank refuses a new one with %j', async (reply) => {
  const { tap, element } = await open({ otpExpDur: 'unknown' });
  await tap('Resend', reply);
  expect([read.mock.calls, !!element.querySelector('.link')]).toEqual([[['Too many.', 'Kavu']], true]);
  expect((await tap('Verify OTP', {})).body).toMatchObject({ OTP_Det_ID: 7, otpExpDur: 'unknown' });
});

// A new id or a validity is enough to count as sent. Without a validity the usual 10 minutes hold;
// with id 0 the old 7 stays, and 3 minutes make 177 seconds, shown as "02:59".
it.each([
  [{ Pio_Otp_Det_ID: '8' }, '8', '09:59'],
  [{ Pio_Otp_Det_ID: 0, Po_Otpexpdur: '3' }, 7, '02:59'],
])('a new OTP that comes as %j has the id %s and is good for %s', async (reply, id, time) => {
  const { tap, element } = await open({ otpExpDur: 'unknown' });
  await tap('Resend', { msg: 'OTP sent again.', ...reply });
  expect([read.mock.calls, element.textContent]).toEqual([[], expect.stringContaining(time)]);
  expect((await tap('Verify OTP', {})).body.OTP_Det_ID).toBe(id);
});

// The focus is put on the button first, since it would be lost when that button goes away.
it('leads to the first digit again when a new OTP is on its way', async () => {
  const { tap, element } = await open({ otpExpDur: 'unknown' });
  element.querySelector<HTMLButtonElement>('.link')!.focus(); // it makes room for the time that is left
  await tap('Resend', { Po_Otpexpdur: 3 });
  expect(document.activeElement).toBe(element.querySelector('digit-boxes input'));
});

it('does not open over a page that is covered, nor for another page', async () => {
  isActive.mockReturnValue(false);
  const { element, done, page } = await open({});
  expect(await done).toBe(false);
  // In front again, so that only the wrong sender can be the reason for the refusal below.
  isActive.mockReturnValue(true);
  expect(page.loadingService.toggleOTPcontrol({}, {})).toBe(false);
  expect(element.querySelector('digit-boxes')).toBeNull();
});
