import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import type { RequestOf } from '#contract';
import { dialogs } from '../../device/dialogs';
import { geo } from '../../device/geo';
import { identity } from '../../device/identity';
import { network } from '../../device/network';
import { storage } from '../../device/storage';
import { LoadingService } from '../loading.service';
import { Navigation } from '../navigation/navigation';
import { UserLoginDataService } from '../session/user-login-data.service';
import { ApiService, CallingPage } from './api.service';
import { messageOf } from './bank-error';
import { sentPath } from './envelope';
import { failure } from './replies';

const CHECK = '/auth/local/CheckDeviceNew';
const record = (more = {}) => ({ flag: 'D', device_id: 'SID', App_Mode: 'webservice', ...more }) as never;

describe('a path', () => {
  it.each([
    ['/api/quandimore/Get_Account', '/apiMB/quandimore/Get_Account'],
    ['/api/quandimore/Ac_Statement ', '/apiMB/quandimore/Ac_Statement '], // the blank belongs to the path
    ['/auth/local/CheckOTP', '/authMB/local/CheckOTP'],
    ['/apiMB/redBus/getRedBusHelp', '/apiMB/redBus/getRedBusHelp'],
  ])('%s is posted to %s', (path, sent) => expect(sentPath(path)).toBe(sent));
});

describe('a failed request', () => {
  const unavailable = 'Service unavailable, Please try after sometime.';
  it.each<[string, number, unknown, string, boolean]>([
    ['without a reply', 0, null, unavailable, false],
    ['with a page of markup', 502, '<html>', unavailable, false],
    ['with a message', 400, '{"message":"No such account"}', 'No such account', true],
    ['with a msg only', 400, '{"msg":"No"}', 'No', true],
    ['with both', 401, '{"status":"SE","message":"Log in again","msg":"x"}', 'Log in again', true],
    ['with a message that is no text', 400, '{"message":{"a":1}}', 'Please Contact to Administrator.', true],
    ['with a JSON string', 400, '"Invalid Value"', '"Invalid Value"', false],
    ['that says SUCCESS', 500, '{"msg":"SUCCESS"}', unavailable, false],
    ['that says SUCCESS beside its reason', 400, '{"message":"Success","msg":"No"}', 'No', true],
    ['with neither', 500, '{"error":"Locked"}', '{"error":"Locked"}', false],
    ['with no text in it', 500, '{"code":5}', unavailable, false],
    ['with nothing at all', 400, '', unavailable, false],
  ])('%s reads', (_, status, body, text, answered) => {
    expect(failure(status, body)).toMatchObject({ message: text, answered });
  });
});

describe('the server client', () => {
  let api: ApiService;
  let http: HttpTestingController;
  let session: UserLoginDataService;
  let page: CallingPage & { loading: boolean[] };
  const interrupt = vi.fn();

  beforeEach(() => {
    localStorage.clear();
    identity.uuid = 'phone-1';
    interrupt.mockClear();
    vi.spyOn(geo, 'watch').mockReturnValue(undefined);
    vi.spyOn(geo, 'isEnabled').mockResolvedValue(true);
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), { provide: Navigation, useValue: { interrupt } }],
    });
    api = TestBed.inject(ApiService);
    http = TestBed.inject(HttpTestingController);
    session = TestBed.inject(UserLoginDataService);
    page = newPage();
  });
  afterEach(() => vi.restoreAllMocks());

  /** A page with a switch of its own, and what its loading layer was told. */
  function newPage() {
    const loadingService = new LoadingService();
    const loading: boolean[] = [];
    loadingService.loading$.subscribe((value) => loading.push(value as boolean));
    return { loadingService, CBS: 'Y', loading };
  }
  const posted = (path = sentPath(CHECK)) => http.expectOne((request) => request.url.endsWith(path));
  const bodyOf = (request: ReturnType<typeof posted>) => JSON.parse(request.request.body as string);
  const SUCCESS = '{"code":1,"msg":"SUCCESS"}';

  it('replaces what the caller had set, and keeps its places', async () => {
    session.loginInfo = { token: 'T' } as never;
    api.AppVersion = '1.2.3';
    storage.set('hashKey', 'hash');
    const reply = api.ask(CHECK, record({ CORPORATE_FLAG: 'C' }), page);
    const request = posted();
    expect(request.request.headers.get('authorization')).toBe('almQDT');
    expect(Object.entries(bodyOf(request))).toEqual(
      Object.entries({
        flag: 'D',
        device_id: 'phone-1',
        App_Mode: 'SOLVANE',
        CORPORATE_FLAG: 'C',
        loginMode: 'A',
        Device_Id: 'phone-1',
        src: 'phone-1',
        Session_Id: 'phone-1',
        Source: 'phone-1',
        hashKey: 'hash',
        bankVersion: '1.2.3',
        appVersion: '1.2.3',
        request_from: 'MB',
        Request_From: 'MB',
        Longitude: null,
        Latitude: null,
        Accuracy: null,
      }),
    );
    request.flush(SUCCESS);
    expect(await reply).toMatchObject({ msg: 'SUCCESS' });
    expect(page.loading).toEqual([true, false]);
  });

  it('asks for a company from a page without the core-banking mode as "CP"', () => {
    session.loginInfo = { token: 'T' } as never;
    const request = record({ CORPORATE_FLAG: 'C', appVersion: '1.0' });
    void api.ask(CHECK, request, { loadingService: page.loadingService });
    const body = bodyOf(posted());
    expect(body).toMatchObject({ request_from: 'CP', Request_From: 'CP', hashKey: '' });
    expect(body).not.toHaveProperty('appVersion'); // a browser has none
  });

  it('posts what the gateway encrypts as it is', () => {
    session.loginInfo = { token: 'T' } as never;
    api.sendToServerForEncrypt(CHECK, record(), page).subscribe();
    const request = posted();
    expect([request.request.headers.get('authorization'), bodyOf(request)]).toEqual(['almQDT', record()]);
  });

  it('keeps the page covered until the last of its requests has answered', async () => {
    session.loginInfo = { token: 'T' } as never;
    const replies = [api.ask(CHECK, record(), page), api.ask(CHECK, record(), page)];
    const [first, second] = http.match(() => true);
    first.flush(SUCCESS);
    expect(page.loading).not.toContain(false);
    second.flush('', { status: 502, statusText: 'Bad Gateway' });
    expect(page.loading.at(-1)).toBe(false);
    await Promise.allSettled(replies);
  });

  it('frees the page whose request has failed, not the one that sent last', async () => {
    session.loginInfo = { token: 'T' } as never;
    const modal = newPage();
    const failed = api.ask(CHECK, record(), page);
    const first = posted();
    void api.ask('/api/quandimore/Get_Account', {} as never, modal);
    first.flush('', { status: 502, statusText: 'Bad Gateway' });
    await expect(failed).rejects.toThrow('Service unavailable');
    expect([page.loading, modal.loading]).toEqual([[true, false], [true]]);
  });

  it.each([
    ['a first request without a token', { firstReq: true }, { token: 'pre' }, 'blmQD', true],
    ['a later one with the token of the device check', {}, { token: 'pre' }, 'blmQDpre', undefined],
    ['a later one before the device check has answered', {}, {}, 'blmQD', undefined],
  ])('sends %s before login', (_, first, before, header, firstReq) => {
    session.beforeLoginInfo = before;
    void api.ask(CHECK, record({ beforeLgnOTP: true }), { ...page, ...first });
    const request = posted();
    expect(request.request.headers.get('authorization')).toBe(header);
    expect(bodyOf(request)).toMatchObject({ loginMode: 'B' });
    expect(bodyOf(request).firstReq).toBe(firstReq);
  });

  it.each<[string, () => Promise<unknown>, string]>([
    ['after login without a token', () => api.ask(CHECK, record(), page), 'Your session expired.'],
    [
      'without a record',
      () => api.askBeforeLogin(CHECK, null as never, { ...page, firstReq: true }),
      'Send Data Null.',
    ],
  ])('posts nothing %s', async (_, send, text) => {
    await expect(send()).rejects.toThrow(text);
    http.verify();
    expect(page.loading.at(-1)).toBe(false);
  });

  it.each([
    ['{"code":"1","msg":"SUCCESS"}', 'Service unavailable'],
    ['{"code":0,"msg":"SE"}', 'Your session expired.'],
    ['{"code":0,"msg":"Account closed"}', 'Account closed'],
  ])('takes %s for a failure', async (body, text) => {
    session.loginInfo = { token: 'T' } as never;
    const reply = api.ask(CHECK, record(), page);
    posted().flush(body);
    await expect(reply).rejects.toThrow(text);
  });

  it.each([
    [{}, 'Core system down'],
    [{ judgesItself: true } as const, undefined],
  ])('with %j, a reply whose row refuses is thrown: %s', async (options, text) => {
    session.loginInfo = { token: 'T' } as never;
    const reply = api.ask(CHECK, record(), page, options);
    posted().flush('{"code":1,"msg":"SUCCESS","cursor1":{"RESPONSE_CODE":"91","RESPONSE_MESSAGE":"Core system down"}}');
    expect(await reply.then(() => undefined, messageOf)).toBe(text);
  });

  it('posts once for each subscription, and to the end when the subscriber has gone', () => {
    session.loginInfo = { token: 'T' } as never;
    const stream = api.sendToServer(CHECK, record() as RequestOf<typeof CHECK>, page);
    http.verify();
    stream.subscribe().unsubscribe();
    expect(posted().cancelled).toBe(false);
    stream.subscribe();
    posted();
  });

  it('lets go of a page that is left meanwhile, and gives it no answer', async () => {
    session.loginInfo = { token: 'T' } as never;
    const answered = vi.fn();
    const leave: (() => void)[] = [];
    const life = { destroyed: false, onDestroy: (end: () => void) => (leave.push(end), vi.fn()) };
    void api.ask(CHECK, record(), { ...page, life: life as never }).then(answered, answered);
    life.destroyed = true;
    leave.forEach((end) => end());
    expect(page.loading).toEqual([true, false]);
    posted().flush(SUCCESS);
    await new Promise((resolve) => setTimeout(resolve));
    expect(page.loading).toHaveLength(2); // the layer may be another page's by now
    expect(answered).not.toHaveBeenCalled();
  });

  it('sends without network and location all the same, and says so', async () => {
    session.loginInfo = { token: 'T' } as never;
    vi.spyOn(network, 'isOnline').mockReturnValue(false);
    vi.mocked(geo.isEnabled).mockResolvedValue(false);
    const alert = vi.spyOn(dialogs, 'alert').mockReturnValue(undefined);
    const reply = firstValueFrom(api.sendToServer(CHECK, record(), page));
    posted().error(new ProgressEvent('error'), { status: 0 });
    await expect(reply).rejects.toThrow('Service unavailable');
    expect(alert.mock.calls).toEqual([['Please check your internet connection.']]);
    expect(interrupt.mock.calls).toEqual([['GpsLocationPage']]);
  });
});
