import type { AccountRecord, ComplaintRecord } from '#contract';
import { BankError, MAYBE_DONE } from '../../../core/server/bank-error';
import { REFUSING, showPage } from '../../../core/testing/show-page';
import { dialogs } from '../../../device/dialogs';
import { ComplaintHistoryPage } from './complaint-history.page';
import { ComplaintPage } from './complaint.page';
import { FeedbackPage } from './feedback.page';

const ACCOUNTS = '/api/quandimore/Get_Account';
const REGISTER = '/api/quandimore/ComplaintRegister';
const [A, B] = ['11', '22'].map((ACCOUNT_NUMBER) => ({ ACCOUNT_NUMBER, ACCOUNT_NAME: 'ASHA K' }) as AccountRecord);
const row = (RESPONSE_CODE: string, RESPONSE_MESSAGE: string) => ({ cursor1: [{ RESPONSE_CODE, RESPONSE_MESSAGE }] });

let said: string[];
beforeEach(() => {
  said = [];
  vi.spyOn(dialogs, 'alert').mockImplementation((text) => void said.push(text));
});
afterEach(() => vi.restoreAllMocks());

describe('the complaint desk', () => {
  async function desk(answer: object = row('00', 'Registered')) {
    const bank = { [ACCOUNTS]: { cursor1: [B, A] }, [REGISTER]: answer };
    const shown = await showPage(ComplaintPage, { bank, session: { FRACAllDetails: [A] } });
    await shown.settled();
    shown.page['complaintDescription'].set('   ');
    return shown;
  }

  it.each([
    [row('00', 'Registered'), 'Registered', [['back']]],
    [row('01', 'Already pending'), 'Already pending', []],
    [{ cursor1: null }, 'Please Contact to Administrator.', []],
    [{ ...row('00', 'Registered'), msg: 'Closed today' }, 'Closed today', []],
    [{ Po_Error: 'Closed today' }, 'Closed today', []],
    [row('00', 'SUCCESS'), 'Your complaint has been registered.', [['back']]],
    [new BankError('No connection', false), `No connection. ${MAYBE_DONE}`, []],
  ])('after %o says %s, and closes only for "00"', async (answer, text, left) => {
    const { page, opened } = await desk(answer);
    await page['submitComplaint']();
    expect([said, opened]).toEqual([[text], left]);
  });

  it('leaves an untouched reference out, and sends a rejected one empty, but not with the same tap', async () => {
    const { page, asked } = await desk(row('01', 'No'));
    await page['submitComplaint']();
    for (const reference of ['AB12', 'AB-12']) {
      page['complaintReferenceNo'].set(reference);
      await page['submitComplaint']();
    }
    expect(asked).toHaveLength(3);
    await page['submitComplaint']();
    expect(asked.slice(1).map(([, request]) => request)).toMatchObject(
      [undefined, 'AB12', ''].map((Reference_No) => ({ Reference_No, New_Ac_Number: '22' })),
    );
  });

  it('gives the picker its own accounts, and leaves those of the transfers alone', async () => {
    const { page, opened, session } = await desk();
    await page['fromAccountDetail']();
    expect(opened).toEqual([['DropdownSearchModelPage', { AcType: 'FromAC', accounts: [B, A] }]]);
    expect(session.FRACAllDetails).toEqual([A]);
  });

  it('keeps the chosen account when the list comes late', async () => {
    let answer!: (reply: object) => void;
    const late = () => new Promise<object>((resolve) => (answer = resolve));
    const { page, settled } = await showPage(ComplaintPage, { bank: { [ACCOUNTS]: late } });
    page['FromAccountDetails'].set(A);
    answer({ cursor1: [B] });
    await settled();
    expect(page['FromAccountDetails']()).toBe(A);
  });
});

describe('the complaint history', () => {
  const HISTORY = '/api/quandimore/GetComplaintRegister';

  it('reads statuses in any case, and shows a resolution only where there is one', async () => {
    const cursor1 = [
      { COMPLAINT_STATUS: 'resolved', TRANSACTION_AMOUNT: 1234.5, RESOLVE_DATE: '2026-03-05T10:00:00' },
      { COMPLAINT_STATUS: 'On hold', TRANSACTION_AMOUNT: null },
      { COMPLAINT_STATUS: null },
    ] as ComplaintRecord[];
    const { read, settled, element } = await showPage(ComplaintHistoryPage, { bank: { [HISTORY]: { cursor1 } } });
    await settled();
    expect(read()).toMatch(/RESOLVED.*₹1,234\.50.*Mar 5, 2026 Resolve Description: NO Comments Status: ON HOLD/);
    expect(read().split('ON HOLD')[1]).not.toMatch(/Resolve|₹|null/);
    const icons = [...element.querySelectorAll('.card img')].map((icon) => icon.getAttribute('src'));
    expect(icons).toEqual(['assets/new/resolved.svg', 'assets/new/pending.svg']);
  });

  it.each([
    [{ cursor1: [] }, true, []],
    [new BankError('No Record Found'), true, []],
    [{ msg: 'No complaints registered' }, true, []],
    [REFUSING, false, ['Core system down']],
    [new BankError('No connection', false), false, ['No connection']],
  ])('after %o looks empty: %s, and says %j', async (answer, empty, texts) => {
    const { settled, element, alerts } = await showPage(ComplaintHistoryPage, { bank: { [HISTORY]: answer } });
    await settled();
    expect([!!element.querySelector('empty-state'), alerts, element.querySelector('.card')]).toEqual([
      empty,
      texts,
      null,
    ]);
  });
});

it.each<[string, object | Error, string, string]>([
  ['  ', {}, 'Please enter your feedback.', ''],
  [' Good ', {}, 'Thank you for getting in touch!', ''],
  [' Good ', { msg: 'Too long' }, 'Too long', ' Good '],
  [' Good ', { Po_Error: 'Too long' }, 'Too long', ' Good '],
  [' Good ', REFUSING, 'Core system down', ' Good '],
  [' Good ', new BankError('No connection'), 'No connection', ' Good '],
])('the feedback "%s", answered with %o, ends with %s', async (typed, answer, text, left) => {
  const { page, asked } = await showPage(FeedbackPage, { bank: { '/api/quandimore/SaveOtherFeedBack': answer } });
  page['feedbaktext'].set(typed);
  await page['saveFeedback']();
  expect([said, page['feedbaktext']()]).toEqual([[text], left]);
  expect(asked.map(([, request]) => request)).toMatchObject(typed.trim() ? [{ Feedback_description: typed }] : []);
});

it.each([
  [new BankError('No connection', false), ['No connection'], undefined],
  [REFUSING, ['Core system down'], undefined],
  [{ msg: 'No feedback found' }, [], []],
])('a feedback list answered with %o says %j, and no warning that anything was sent', async (answer, texts, rows) => {
  const { page } = await showPage(FeedbackPage, { bank: { '/api/quandimore/GetBankFeedbackList': answer } });
  await page['getfeedBack']();
  expect([said, page['feedbackData']()]).toEqual([texts, rows]);
});
