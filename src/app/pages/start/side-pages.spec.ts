import { TestBed } from '@angular/core/testing';
import { Navigation } from '../../core/navigation/navigation';
import { showPage } from '../../core/testing/show-page';
import { geo } from '../../device/geo';
import { network } from '../../device/network';
import { permissions } from '../../device/permissions';
import { BankSearchModalPage } from './bank-search-modal.page';
import { InternetConnectionPage } from './internet-connection.page';
import { LocationModalPage } from './location-modal.page';
import { TermsConditionsPage } from './terms-conditions.page';

afterEach(() => vi.restoreAllMocks());

it.each<[string, online: boolean, beneath: boolean, way: unknown[]]>([
  ['starts the page anew without network', false, true, ['InternetConnectionPage']],
  ['goes back to the page beneath', true, true, ['back']],
  ['starts the application anew where nothing lies beneath', true, false, ['FirstPage']],
])('"Refresh" %s', async (_, online, beneath, way) => {
  vi.spyOn(network, 'isOnline').mockReturnValue(online);
  const ErrorMsg = new Error('The menu is not readable.');
  const { opened, read, tap } = await showPage(InternetConnectionPage, { params: { ErrorMsg } });
  const pop = async () => void opened.push(['back']);
  Object.assign(TestBed.inject(Navigation), { canGoBack: async () => beneath, pop });
  expect(read()).toBe('The menu is not readable. Refresh');
  await tap('Refresh');
  await vi.waitFor(() => expect(opened).toEqual([way]));
});

it.each<[string, held: boolean[], asked: string[], settings: number, on: boolean]>([
  ['goes on at once with the permission', [true], [], 0, true],
  ['goes on when it is given', [false], ['GRANTED'], 0, true],
  ['leads to the settings, and goes on when it was given there', [false, true], ['DENIED', 'DENIED'], 1, true],
  ['leads there only once', [false, false], ['DENIED', 'DENIED', 'DENIED'], 1, false],
])('"Allow" %s', async (_, held, asked, settings, on) => {
  vi.spyOn(permissions, 'has').mockImplementation(async () => held.shift()!);
  vi.spyOn(permissions, 'request').mockImplementation(async () => asked.shift() === 'GRANTED');
  vi.spyOn(geo, 'authorizationStatus').mockResolvedValue('DENIED_ONCE');
  vi.spyOn(geo, 'requestAuthorization').mockImplementation(async () => asked.shift()!);
  const openSettings = vi.spyOn(geo, 'openSettings').mockResolvedValue('OK');
  const { opened, tap } = await showPage(LocationModalPage);
  await tap('Allow');
  await vi.waitFor(() => expect([held, asked]).toEqual([[], []]));
  expect(openSettings).toHaveBeenCalledTimes(settings);
  expect(opened).toEqual(on ? [['FirstPage']] : []);
});

describe('help', () => {
  const rows = [{ TERM_COND_HEADER: 'Your PIN', TERM_COND_DETAIL: 'Keep it\nto yourself.' }];
  const open = (TYPE: unknown, bank = {}) =>
    showPage(TermsConditionsPage, {
      bank: { '/api/quandimore/getTermscondition': { cursor1: rows, ...bank } },
      params: { TYPE },
    });

  it.each([2, undefined])('on topic %s comes from the bank', async (TYPE) => {
    const { asked, read } = await open(TYPE);
    expect(asked.map(([, request]) => request)).toEqual([
      expect.objectContaining({ Term_Cond_Type: TYPE, client_mst_id: 0, CORPORATE_FLAG: 'I' }),
    ]);
    expect(read()).toBe('Help Your PIN Keep it to yourself.');
  });
  it('says why there is none', async () => {
    const { alerts, read } = await open(2, { msg: 'No such topic.' });
    expect([alerts, read()]).toEqual([['No such topic.'], 'Help']);
  });
  it('is the manual on 734, which needs no bank', async () => {
    const { asked, read } = await open('734');
    expect([asked, read()]).toEqual([[], 'User Manual User Header user content']);
  });
});

it('a list of the bank is narrowed by typing, and asked for anew when the text is gone', async () => {
  const cursor1 = [
    { KEY: 1, DESCRIPTION: 'BANER', IFSC_CODE: 'INFB0000081' },
    { KEY: 2, DESCRIPTION: 'Camp', IFSC_CODE: null },
  ];
  const params = { input: 'BRANCH~Indus First Bank~Maharashtra~Pune' };
  const { asked, element, tap } = await showPage(BankSearchModalPage, {
    bank: { '/auth/local/Search': { cursor1 } as never },
    params,
  });
  const closeModal = vi.fn();
  Object.assign(TestBed.inject(Navigation), { closeModal });
  expect(asked).toEqual([['/auth/local/Search', { userid: 1, keyword: params.input }]]);

  const box = element.querySelector('input')!;
  expect(box.placeholder).toBe('Search Branch');
  const type = async (text: string) => {
    box.value = text;
    box.dispatchEvent(new Event('input', { bubbles: true }));
    TestBed.tick();
    return [...element.querySelectorAll('.rows button')].map((row) => row.textContent.trim());
  };
  expect(await type('baner')).toEqual(['BANER']);
  expect(await type(' ')).toEqual(['BANER', 'Camp']);
  expect(asked).toHaveLength(2);
  await tap('Camp');
  expect(closeModal).toHaveBeenCalledExactlyOnceWith({ name: 'Camp', IFSCCode: '', key: 2 });
});
