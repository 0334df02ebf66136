/*
 * Tests both merchant QR pages and the page that shares their code, with the bank's replies given
 * by each test. The apply helper fills in and sends the application form, and the open helper
 * brings the share page to just before its capture. The tests then compare what was asked, said
 * and opened.
 */
import { TestBed } from '@angular/core/testing';
import type { AccountRecord } from '#contract';
import { Pick } from '../../../controls/pick/pick';
import { PdfDelivery } from '../../../core/documents/pdf-delivery';
import { Overlays } from '../../../core/shell/ionic';
import { Navigation } from '../../../core/navigation/navigation';
import { BankError, MAYBE_DONE } from '../../../core/server/bank-error';
import { showPage } from '../../../core/testing/show-page';
import { dialogs } from '../../../device/dialogs';
import { screenshot } from '../../../device/screenshot';
import { FixedQrPage } from './fixed-qr.page';
import { QrSharePage } from './qr-share.page';
import { QRPage } from './qr.page';

const DETAILS = '/api/quandimore/UserDetailsYesb';
const GENERATE = '/api/quandimore/GenerateQrCode';

// The spies sit on shared prototypes and objects, and open switches to fake timers; either would
// leak into the next test.
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

async function apply(page: typeof QRPage | typeof FixedQrPage, bank: object) {
  const account = { ACCOUNT_NUMBER: '1001', SUB_ACCOUNT_NUMBER: 0 } as AccountRecord;
  // QRPage picks through account and FixedQrPage through qrAccount, so both are replaced and one
  // helper serves the two pages.
  vi.spyOn(Pick.prototype, 'account').mockResolvedValue(account);
  vi.spyOn(Pick.prototype, 'qrAccount').mockResolvedValue(account);
  vi.spyOn(Pick.prototype, 'merchantCode').mockResolvedValue({ CODE_GROUP_ID: 5462, CODE_DESCRIPTION: 'Bakeries' });
  const alert = vi.spyOn(dialogs, 'alert').mockReturnValue();
  const shown = await showPage<QRPage | FixedQrPage>(page, { login: { VPA_MAINTAIN_BY_FLAG: 'B' }, bank });
  // Clicks the account and the category field alike; with either one missing, generateQR would
  // stop at its checks and ask the bank nothing.
  for (const field of shown.element.querySelectorAll<HTMLElement>('field-button')) field.click();
  await shown.settled();
  await shown.tap('Generate QR');
  await shown.settled();
  // Holds only what went through dialogs.alert, which is how QRPage reports. FixedQrPage speaks
  // through toasts, which the tests read from alerts.
  return { ...shown, said: alert.mock.calls.flat() };
}

describe('the standing code', () => {
  it('is not available to a "V" merchant without an address', async () => {
    const { alerts, opened, element } = await showPage(QRPage, { login: { VPA_MAINTAIN_BY_FLAG: 'V' } });
    expect([alerts, opened, element.querySelector('qr-code')]).toEqual([['QR Code not available'], [['back']], null]);
  });

  it.each([
    ['shop@bank', []],
    [undefined, [['back']]],
  ])('comes back from the form only when there is an address (%s)', async (VPA, left) => {
    // The empty logTriData makes the page start on the form. With an address, going back uncovers
    // the code and opens nothing; without one there is no code to uncover, so the page is left.
    const { page, opened } = await showPage(QRPage, { login: { VPA_MAINTAIN_BY_FLAG: 'B', VPA, logTriData: [] } });
    page.onBack();
    expect(opened).toEqual(left);
  });
});

// Missing and empty differ here: an undefined logTriData shows the code that came with the login,
// while an empty list counts as an answer and brings up the form.
it.each([
  ['has not said', 'Apply For New QR', undefined],
  ['denies', 'Generate QR', []],
])('a merchant of whom the bank %s that he has addresses is offered "%s"', async (_, button, logTriData) => {
  const { read } = await showPage(QRPage, { login: { VPA_MAINTAIN_BY_FLAG: 'B', VPA: 'shop@bank', logTriData } });
  expect(read()).toContain(button);
});

describe('an application', () => {
  it('goes to the sponsor with 64 fields, of which null and 0 are empty', async () => {
    const row = { DISTICT_ID: 521, PAN_NO: null, TAHSIL_ID: 0 };
    const { asked } = await apply(QRPage, { [DETAILS]: { cursor1: [row] }, [GENERATE]: {} });
    // The first request fetched the merchant's details; the application is the second.
    const [, request] = asked[1];
    expect(Object.keys(request)).toHaveLength(64);
    expect(request).toMatchObject({ district: 521, District_Code: 521, Insti_Pan_Number: '', Tahasil_Code: '', Gstin: '', Mcc: 5462 }); // prettier-ignore
  });

  // The cases follow the order of the two requests. A failure while fetching details is told as it
  // is, but a lost application gets MAYBE_DONE added, because the bank may have received it. The
  // last two show that "00" and a qrString are both needed: either one alone is a refusal.
  it.each([
    [{ [DETAILS]: { cursor1: [] } }, 'Record not Found.'],
    [{ [DETAILS]: new BankError('No connection', false) }, 'No connection'],
    [{ [GENERATE]: new BankError('Lost', false) }, `Lost. ${MAYBE_DONE}`],
    [{ [GENERATE]: { msg: 'Closed today' } }, 'Closed today'],
    [{ [GENERATE]: { responseCode: '12', responseMessage: 'Refused', qrString: 'upi://x' } }, 'Refused'],
    [{ [GENERATE]: { responseCode: '00', responseMessage: 'Soon', vpa: 'a@b' } }, 'Soon'],
  ])('answered with %o keeps the form and says "%s"', async (bank, text) => {
    // The spread comes last, so a case can replace the default details reply, whose single empty
    // row is enough to go on to the application.
    const { said, read } = await apply(QRPage, { [DETAILS]: { cursor1: [{}] }, ...bank });
    expect(said).toEqual([text]);
    expect(read()).toContain('Generate QR');
  });

  it.each([
    ['Success', /generated Successfully/, [['FirstPage']]],
    ['Not for jewellers', /jewellers/, []],
  ])('that our own bank answers with "%s" is told', async (msg, told, next) => {
    const { asked, alerts, opened } = await apply(FixedQrPage, { '/api/quandimore/Generate_qr_code': { msg } });
    // The picked account has sub-account 0, yet 1 is what must be sent.
    expect(asked[0][1]).toMatchObject({ New_Ac_Number: '1001', Sub_Ac_Number: 1, Mcc_Code_Mst_Id: 5462 });
    expect([alerts, opened]).toEqual([[expect.stringMatching(told)], next]);
  });
});

describe('the share page', () => {
  async function open(share: string, pageBeneath: boolean) {
    let overlayReady!: () => void;
    // Holds back the creation of the overlay until the fake timers are running; otherwise the page
    // would set its capture timer on the real clock.
    const ready = new Promise<void>((resolve) => (overlayReady = resolve));
    // onWillDismiss never resolves, so the overlay cannot close the page by itself.
    const overlay = { present: vi.fn(), dismiss: vi.fn(), onWillDismiss: () => new Promise(() => undefined) };
    vi.spyOn(Overlays.prototype, 'loaders').mockResolvedValue({ create: () => ready.then(() => overlay) } as never);
    vi.spyOn(console, 'error').mockReturnValue();
    const deliver = vi.spyOn(PdfDelivery.prototype, 'deliver').mockResolvedValue();
    const take = vi.spyOn(screenshot, 'take').mockResolvedValue('picture');
    const shared = vi.spyOn(screenshot, 'share').mockResolvedValue();
    const shown = await showPage(QrSharePage, { params: { MYQR: 'upi://pay', share } });
    TestBed.inject(Navigation).canGoBack = async () => pageBeneath;
    vi.useFakeTimers();
    overlayReady();
    // The capture is due 3000 ms after the overlay is created, so the page now stands 100 ms
    // before it and a test can still step in.
    await vi.advanceTimersByTimeAsync(2900);
    return { ...shown, deliver, take, shared };
  }

  // A share ends on the account page even with a page beneath. A download goes back where it can
  // and otherwise ends there too. A failed capture is told, but does not keep the page open.
  it.each([
    ['Share', true, false, 'BankAccountDetailsPage', []],
    ['Share', true, true, 'BankAccountDetailsPage', ['Share failed']],
    ['Download', true, false, 'back', []],
    ['Download', false, true, 'BankAccountDetailsPage', ['The document could not be made.']],
  ])('after "%s" (page beneath: %s, fails: %s) ends on %s', async (share, beneath, fails, end, told) => {
    const { opened, alerts, take, shared } = await open(share, beneath);
    if (fails) for (const capture of [take, shared]) capture.mockRejectedValue(new Error('No screenshot'));
    await vi.advanceTimersByTimeAsync(100);
    expect([opened, alerts]).toEqual([[[end]], told]);
  });

  it.each(['onBack', 'ionViewWillLeave'] as const)('captures nothing after %s', async (leave) => {
    const { page, shared } = await open('Share', true);
    page[leave]();
    // Runs well past the 3000 ms mark, so a timer that was not cancelled would have fired.
    await vi.advanceTimersByTimeAsync(5000);
    expect(shared).not.toHaveBeenCalled();
  });

  it('drops a screenshot that arrives after it was left', async () => {
    const { page, take, deliver, opened } = await open('Download', true);
    // Leaves the page while the screenshot is being taken. Nothing may be delivered, and the
    // single "back" shows that the second attempt to leave, after the capture, does nothing.
    take.mockImplementation(async () => (page.onBack(), 'the page beneath'));
    await vi.advanceTimersByTimeAsync(100);
    expect([deliver.mock.calls, opened]).toEqual([[], [['back']]]);
  });
});
