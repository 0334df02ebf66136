import { TestBed } from '@angular/core/testing';
import type { DeviceCheckReply, DeviceClientRow, InetUserRow } from '#contract';
import { format } from 'date-fns';
import { settings } from '../../core/settings';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { application } from '../../device/application';
import { dialogs } from '../../device/dialogs';
import { identity } from '../../device/identity';
import { platform } from '../../device/platform';
import { FirstPage } from './first.page';

const client = {
  BANK_SHORT_NAME: 'SOLVANE',
  CLIENT_MST_ID: 5,
  LOGIN_USER_ID: '9800000101',
  CORPORATE_FLAG: 'I',
  REGISTER_FLAG: 'Y',
  VERSION_NO: '15.07.19',
  WORKING_DATE: format(new Date(), 'dd-MMM-yyyy'),
  PLAY_STORE: 'https://store.example/bank',
} as DeviceClientRow;
const user = (CORPORATE_FLAG: 'I' | 'C' | 'B', CUSTNAME: string) =>
  ({ CORPORATE_FLAG, CUSTNAME, INET_USER_ID: `${CUSTNAME}-1`, INET_CORP_ID: `${CUSTNAME}-C` }) as InetUserRow;

/** The page after the bank has said whose phone this is. */
async function start(check: Partial<DeviceCheckReply> | Error, ...users: InetUserRow[]) {
  const bank = {
    '/auth/local/CheckDeviceNew': check instanceof Error ? check : { token: 'pre', Po_Success: 'Y', ...check },
    '/api/quandimore/Inet_Client_Check': { cursor1: users },
  };
  const shown = await showPage(FirstPage, { bank });
  shown.page.ionViewDidEnter();
  await new Promise((answered) => setTimeout(answered));
  TestBed.tick();
  return shown;
}

const close = vi.spyOn(application, 'close').mockReturnValue();
const say = vi.spyOn(dialogs, 'alert').mockReturnValue();
const store = vi.spyOn(application, 'openAddress').mockReturnValue();
beforeEach(() => [close, say, store].forEach((mock) => mock.mockClear()));
afterAll(() => vi.restoreAllMocks());

it('lets a client with several users choose one, of whom alone the session then knows', async () => {
  const { read, element, session, opened } = await start(
    { cursor1: [client] },
    user('C', 'Textiles'),
    user('I', 'Zoya'),
    user('B', 'Faisal'),
  );
  await expect
    .poll(read, { timeout: 10_000 })
    .toMatch(/Individual User Zoya .*Zoya-1 Faisal .*Corporate User Textiles User ID: Textiles-C/);
  Object.assign(session, { UserBalance: '5', FRACAllDetails: [{}], userProfData: {}, TempImage: 'data:' });
  element.querySelector<HTMLElement>('section:last-of-type button')!.click();
  await vi.waitFor(() => expect(opened).toHaveLength(1));
  expect(opened).toEqual([['HomePage', { pFlag: 'L', CUSTNAME: 'Textiles' }]]);
  expect(session.beforeLoginInfo).toMatchObject({ token: 'pre', INET_CORPORATE_FLAG: 'C', INET_CORP_ID: 'Textiles-C' });
  expect([session.UserBalance, session.FRACAllDetails, session.userProfData, session.TempImage]).toEqual([
    undefined,
    [],
    undefined,
    null,
  ]);
});

it.each<[string, Partial<DeviceCheckReply> | Error, string[], string]>([
  ['is welcomed when the bank has never seen it', { msg: 'Device Not Register....!!! Register Device First...!!!' }, [], 'Welcome'], // prettier-ignore
  ['reads why else it must register', { msg: 'This device was reset.' }, ['This device was reset.'], 'Welcome'],
  ['is welcomed by a bank without a word, too', { msg: undefined }, [], 'Welcome'],
  ['reads why the bank can not tell whose it is', REFUSING, ['Core system down'], 'Core system down Refresh'],
  ['can try again when the bank does not answer', new Error(), ['Service unavailable, Please try after sometime.'], 'Refresh'], // prettier-ignore
])('a phone %s', async (_, check, messages, shown) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { alerts, read, opened } = await start(check);
  expect([alerts, opened]).toEqual([messages, []]);
  await expect.poll(read, { timeout: 10_000 }).toContain(shown);
});

it('ends where the date is not that of the bank', async () => {
  const { opened } = await start({ cursor1: [{ ...client, WORKING_DATE: '05-Jan-2019' }] }, user('I', 'Zoya'));
  expect(say).toHaveBeenCalledExactlyOnceWith('System date is incorrect! Please fix it before use.');
  expect(close).toHaveBeenCalledOnce();
  expect(opened).toEqual([]);
});

it('goes on where the bank names no date and says no word', async () => {
  const { opened } = await start(
    { msg: undefined, cursor1: [{ ...client, WORKING_DATE: null as never }] },
    user('I', 'Zoya'),
  );
  expect(opened).toEqual([['HomePage', { pFlag: 'L' }]]);
});

it.each([
  ['1.2', []],
  ['1.3', ['InfoPopUpPage']],
  [null, []],
])('a phone with version 1.2 is told to update where the bank expects %s', async (PATCH_NO, pages) => {
  settings.serviceUrl = 'https://bank.example'; // no development server, which would ask for no update
  vi.spyOn(platform, 'isAndroid').mockReturnValue(true);
  vi.spyOn(identity, 'appVersion').mockResolvedValue('1.2');
  const check = { cursor1: [{ ...client, PATCH_NO: PATCH_NO as string, CLIENT_MST_ID: null }] };
  const { opened, asked, settled } = await start(check);
  await vi.waitFor(() => expect(asked).toHaveLength(1)); // the install record is read first
  await settled();
  vi.mocked(platform.isAndroid).mockRestore();
  settings.serviceUrl = '';
  expect(opened.map(([name]) => name)).toEqual(pages);
});

it('repeats on the page what the alert has said of a device without a client of this bank', async () => {
  const message = 'Something went wrong , Please contact your bank..';
  const { alerts, read } = await start({ cursor1: [{ ...client, BANK_SHORT_NAME: 'OTHER' }] });
  expect(alerts).toEqual([message]);
  await expect.poll(read, { timeout: 10_000 }).toBe(`${message} Refresh`);
});

it('gives the reason for which the bank names no user', async () => {
  const bank = {
    '/auth/local/CheckDeviceNew': { Po_Success: 'Y', cursor1: [client] },
    '/api/quandimore/Inet_Client_Check': { msg: 'Your user is blocked.' },
  };
  const { read } = await showPage(FirstPage, { bank: bank as never });
  await vi.waitFor(() => expect(read()).toBe('Your user is blocked. Refresh'));
});

describe('a client of another kind', () => {
  const of = (change: Partial<DeviceClientRow>) =>
    start({ Po_Success: 'A', cursor1: [{ ...client, ...change }] }, user('I', 'Zoya'));

  it('is activated first', async () => {
    const { alerts, opened } = await of({ REGISTER_FLAG: 'N', CORPORATE_FLAG: 'C' });
    expect(alerts).toEqual(['Please Activate Your Account']);
    expect(opened).toEqual([['ActivatePage', { pFlag: 'A', CORPORATE_FLAG: 'C' }]]);
  });

  it.each([
    ['goes on with the right version', '15.07.19', 'Y', false, [0, 0, 1]],
    ['goes on where the bank names none', '', 'Y', false, [0, 0, 1]],
    ['is led to the store', '16.0', 'N', true, [1, 1, 0]],
    ['goes on without an update that can wait', '16.0', 'N', false, [0, 0, 1]],
    ['can not go on without one that can not', '16.0', 'Y', false, [0, 1, 0]],
  ])('%s', async (_, VERSION_NO, CHECK_FLAG, agrees, [storeOpened, closed, loggedIn]) => {
    vi.spyOn(dialogs, 'confirm').mockReturnValue(agrees);
    const { opened } = await of({ VERSION_NO, CHECK_FLAG });
    expect([store.mock.calls.length, close.mock.calls.length, opened.length]).toEqual([storeOpened, closed, loggedIn]);
  });
});
