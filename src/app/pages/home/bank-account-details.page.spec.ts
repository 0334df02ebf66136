import { TestBed } from '@angular/core/testing';
import type { BankMenuRecord, Path } from '#contract';
import type { CallingPage } from '../../core/server/api.service';
import { BankError } from '../../core/server/bank-error';
import { inFront } from '../../core/testing/otp-and-pin';
import { showPage } from '../../core/testing/show-page';
import { BankAccountDetailsPage } from './bank-account-details.page';
import { Preparing } from './preparing';

const bank = {
  '/api/quandimore/Profile_Info': { cursor1: [] },
  '/api/quandimore/GetBankMenu': { cursor1: [] },
  '/api/quandimore/Get_LoginTriger': { cursor1: [] },
  '/api/quandimore/Get_Account': { cursor1: [] },
  '/api/quandimore/Get_Bbps_Category': { cursor1: [] },
};
beforeEach(() => void inFront());
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const kept = { doreBBPSCategoryList: [{ CATEGORY_NAME: 'Water' } as never] };

it.each([
  ['T', 'N', {}, ['Get_Bbps_Category'], ['SetTransactionPinPage']],
  ['T', 'Y', kept, [], []],
  ['V', 'N', kept, [], []],
])(
  'asks for everything at once, and for a transaction PIN where rights are "%s" and one is set: %s',
  async (MOBILE_BANK_TRAN_FLAG, TPIN_SET_FLAG, session, categories, pages) => {
    const { asked, opened, alerts } = await showPage(BankAccountDetailsPage, {
      login: { MOBILE_BANK_TRAN_FLAG, BBPS_FLAG: 'Y' },
      before: { TPIN_SET_FLAG },
      session,
      bank,
    });
    const operations = asked.map(([path]) => path.split('/').at(-1));
    expect(operations).toEqual(['Profile_Info', 'GetBankMenu', 'Get_LoginTriger', 'Get_Account', ...categories]);
    expect(asked[3]?.[1]).toMatchObject({ AcKeyword: 'ALLAC' });
    expect(opened.map(([page]) => page)).toEqual(pages);
    expect(alerts).toEqual([]);
  },
);

const addresses = { cursor1: [{ RESPONSE_CODE: '00', VPA: 'main@bank' }] as never[] };
const silentAtLogin = new BankError('No response from host');

// What the customer reads at the login and at his tap, and which of his addresses "My QR" then has.
it.each([
  ['no merchant', [new BankError('No Record Found')], [], []],
  ['no merchant', [{ cursor1: [] }], [], []],
  ['no merchant', [{ cursor1: [{ RESPONSE_CODE: '14', RESPONSE_MESSAGE: 'No record found.' }] as never[] }], [], []],
  ['a merchant', [addresses], [], addresses.cursor1],
  ['a merchant, after a refusal', [silentAtLogin, addresses], [], addresses.cursor1],
  ['a merchant, after a refusing row', [{ cursor1: [{ RESPONSE_CODE: '91' }] as never[] }, addresses], [], addresses.cursor1], // prettier-ignore
  ['a merchant, after an outage', [new BankError('Busy'), addresses], ['Busy'], addresses.cursor1],
  ['unknown while the bank refuses', [silentAtLogin, silentAtLogin], ['No response from host'], undefined],
  ['unknown', [{ msg: 'No such merchant' }, { msg: 'No such merchant' }], ['No such merchant', 'No such merchant'], undefined], // prettier-ignore
])('takes the owner of an address for %s by the answers %o', async (_, answers, said, known) => {
  const { page, alerts, session, opened } = await showPage(BankAccountDetailsPage, {
    login: { VPA: 'shop@bank' },
    before: { TPIN_SET_FLAG: 'Y' },
    bank: { ...bank, '/api/quandimore/Get_LoginTriger': () => answers.shift()! },
  });
  await page['onClick']('QRPage');
  expect([answers, alerts, opened]).toEqual([[], said, [['QRPage']]]);
  expect([session.loginInfo.logTriData, session.loginInfo.showQr]).toEqual([known, !!known?.length]);
});

it('keeps a merchant who taps My QR waiting for his addresses, but for no longer than a minute', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  vi.spyOn(Preparing.prototype, 'load').mockReturnValue(new Promise(() => undefined));
  const tile = { GROUP_POSITION: 1, CAPTION_NAME: 'My QR', PAGE_NAME: 'QRPage' } as BankMenuRecord;
  const silent = (_path: Path, _request: object, { timeout }: CallingPage) =>
    new Promise<never>((_, reject) => timeout && setTimeout(() => reject(new BankError('Silence', false)), timeout));
  const { element, opened, alerts, tap } = await showPage(BankAccountDetailsPage, {
    login: { VPA: 'shop@bank' },
    before: { TPIN_SET_FLAG: 'Y' },
    api: { askBeforeLogin: silent },
    bank: { ...bank, '/api/quandimore/GetBankMenu': { cursor1: [tile] } },
  });
  await vi.waitFor(() => tap('My QR'));
  const waits = () => !!element.querySelector('.loading-layer');
  await vi.advanceTimersByTimeAsync(50_000);
  expect([waits(), alerts]).toEqual([true, []]);
  await vi.advanceTimersByTimeAsync(11_000);
  expect([waits(), alerts, opened]).toEqual([false, ['Silence'], []]);
});

it('opens the complaints about bills where the bank has no bills to pay', async () => {
  const { page, opened, asked } = await showPage(BankAccountDetailsPage, {
    login: { BBPS_FLAG: 'N' },
    before: { TPIN_SET_FLAG: 'Y' },
    bank,
  });
  await page['morePage']();
  expect([opened, asked.length]).toEqual([[['MoreCategoryPage']], 4]);
});

it('says why there are no kinds of bills', async () => {
  const { alerts } = await showPage(BankAccountDetailsPage, {
    login: { BBPS_FLAG: 'Y' },
    before: { TPIN_SET_FLAG: 'Y' },
    bank: { ...bank, '/api/quandimore/Get_Bbps_Category': { msg: 'FAILED', message: 'Bills rest until 7 pm.' } },
  });
  expect(alerts).toEqual(['Bills rest until 7 pm.']);
});

it('shows a balance of zero, but none that the bank has not sent, whatever words it leaves out', async () => {
  const cursor1 = [0, '0', null, '', '-12.50'].map((AVAIL_BAL) => ({ AVAIL_BAL })) as never[];
  const { element } = await showPage(BankAccountDetailsPage, {
    before: { TPIN_SET_FLAG: 'Y' },
    bank: { ...bank, '/api/quandimore/Get_Account': { msg: undefined, cursor1 } },
  });
  const balances = [...element.querySelectorAll('.balance b')].map((balance) => balance.textContent);
  expect(balances).toEqual(['₹ 0.00', '₹ 0', '', '', '₹ -12.50']);
});

it('shows no empty brackets on an account without a type, and no broken picture on a tile without one', async () => {
  vi.spyOn(Preparing.prototype, 'load').mockReturnValue(new Promise(() => undefined));
  const tile = { GROUP_POSITION: 1, CAPTION_NAME: 'NEFT', IMAGE_NAME: null } as never;
  const { element } = await showPage(BankAccountDetailsPage, {
    before: { TPIN_SET_FLAG: 'Y' },
    bank: {
      ...bank,
      '/api/quandimore/Get_Account': { cursor1: [{ ACCOUNT_NUMBER: '11' } as never] },
      '/api/quandimore/GetBankMenu': { cursor1: [tile] },
    },
  });
  await vi.waitFor(() => expect(element.querySelector('.tiles img')!.getAttribute('src')).toBe('assets/imgs/bank.png'));
  expect(element.querySelector('account-card')!.textContent).not.toContain('(');
});

it.each(['Get_Account', 'GetBankMenu'])('takes a refusing row of %s for no account and no tile', async (operation) => {
  const row = { RESPONSE_CODE: '91', RESPONSE_MESSAGE: 'The accounts rest until 7 pm.', GROUP_POSITION: 1 } as never;
  const { element, alerts } = await showPage(BankAccountDetailsPage, {
    before: { TPIN_SET_FLAG: 'Y' },
    bank: { ...bank, [`/api/quandimore/${operation}`]: { cursor1: [row] } },
  });
  expect([alerts, element.querySelector('account-card, menu-card')]).toEqual([['The accounts rest until 7 pm.'], null]);
});

it('reads lost balances again at the next return, and shows none from before a debit meanwhile', async () => {
  const balances = [{ msg: 'FAILED' }, 900, new BankError('The accounts rest.'), new BankError('Lost.', false), 400];
  const Get_Account = () => {
    const answer = balances.shift()!;
    return typeof answer === 'number' ? { cursor1: [{ AVAIL_BAL: answer }] as never[] } : answer;
  };
  const { page, session, read, settled } = await showPage(BankAccountDetailsPage, {
    before: { TPIN_SET_FLAG: 'Y' },
    bank: { ...bank, '/api/quandimore/Get_Account': Get_Account },
  });
  const shownOnReturn = async () => {
    page.ionViewWillEnter();
    await settled();
    return read().match(/₹ [\d.]+/)?.[0];
  };
  expect([read().includes('₹'), await shownOnReturn(), await shownOnReturn()]).toEqual([false, '₹ 900', '₹ 900']);
  inFront().mockReturnValueOnce(false); // the debit is made on another page
  session.noteDebit();
  await settled();
  expect([await shownOnReturn(), await shownOnReturn(), await shownOnReturn()]).toEqual([
    undefined,
    undefined,
    '₹ 400',
  ]);
});

it('shows the new balance when a payment that has outlasted its page gives the money back', async () => {
  const balances = [400, 900];
  const Get_Account = () => ({ cursor1: [{ AVAIL_BAL: balances.shift() }] as never[] });
  const { session, read, settled } = await showPage(BankAccountDetailsPage, {
    before: { TPIN_SET_FLAG: 'Y' },
    bank: { ...bank, '/api/quandimore/Get_Account': Get_Account },
  });
  expect(read()).toContain('₹ 400');
  session.noteDebit();
  await settled();
  expect(read()).toContain('₹ 900');
});

it('asks for nothing again on a new dashboard because of an earlier debit', async () => {
  const shown = await showPage(BankAccountDetailsPage, { before: { TPIN_SET_FLAG: 'Y' }, bank });
  shown.session.noteDebit();
  await shown.settled();
  const dashboard = TestBed.createComponent(BankAccountDetailsPage);
  await dashboard.whenStable();
  const before = shown.asked.length;
  dashboard.componentInstance.ionViewWillEnter();
  await shown.settled();
  expect(shown.asked.slice(before).map(([path]) => path)).not.toContain('/api/quandimore/Get_Account');
});

it('reads the balances once more when a debit was made while they were on their way', async () => {
  const late: ((answer: object) => void)[] = [];
  const { session, read, settled } = await showPage(BankAccountDetailsPage, {
    before: { TPIN_SET_FLAG: 'Y' },
    bank: { ...bank, '/api/quandimore/Get_Account': () => new Promise<never>((answer) => late.push(answer as never)) },
  });
  session.noteDebit();
  await settled();
  late[0]!({ cursor1: [{ AVAIL_BAL: 900 }] });
  await settled();
  late[1]!({ cursor1: [{ AVAIL_BAL: 400 }] });
  await settled();
  expect(read()).toContain('₹ 400');
});

const MENU = { PAGE_NAME: 'Neft', GROUP_POSITION: 1 } as never;

it('asks again at each return for what the bank has not answered, and for a refused menu', async () => {
  const lost = ['GetBankMenu', 'Get_LoginTriger', 'Profile_Info'].map((name) => `/api/quandimore/${name}`);
  const answers = new Map(lost.map((path) => [path, [new BankError('Lost.', false), new BankError('Lost.', false)]]));
  answers.set(lost[0]!, [new BankError('Busy.'), new BankError('Busy.')]);
  const { page, asked, settled } = await showPage(BankAccountDetailsPage, {
    login: { BBPS_FLAG: 'Y' },
    before: { TPIN_SET_FLAG: 'Y' },
    bank: {
      ...bank,
      ...Object.fromEntries(lost.map((path) => [path, () => answers.get(path)?.shift() ?? { cursor1: [MENU] }])),
      '/api/quandimore/Get_Bbps_Category': new BankError('Bills rest until 7 pm.'),
    },
  });
  const askedOnReturn = async () => {
    const before = asked.length;
    page.ionViewWillEnter();
    await settled();
    return asked
      .slice(before)
      .flatMap(([path]) => (path.endsWith('Get_Account') ? [] : path))
      .sort();
  };
  expect([await askedOnReturn(), await askedOnReturn(), await askedOnReturn()]).toEqual([lost, lost, []]);
});

it.each([
  ['the application for a UPI address', 'Get_LoginTriger', (page: BankAccountDetailsPage) => page['onClick']('QRPage')],
  ['an empty list of bills', 'Get_Bbps_Category', (page: BankAccountDetailsPage) => page['morePage']()],
])('does not open %s because an answer was lost', async (_, operation, open) => {
  const answers = [new BankError('Lost.', false), new BankError('Still lost.', false)];
  const { page, opened, alerts, settled } = await showPage(BankAccountDetailsPage, {
    login: { VPA: 'shop@bank', BBPS_FLAG: 'Y' },
    before: { TPIN_SET_FLAG: 'Y' },
    bank: { ...bank, [`/api/quandimore/${operation}`]: () => answers.shift() ?? { cursor1: [] } },
  });
  await open(page);
  await settled();
  expect([opened, alerts]).toEqual([[], ['Lost.', 'Still lost.']]);
  void open(page);
  await settled();
  expect(opened).toHaveLength(1);
});
