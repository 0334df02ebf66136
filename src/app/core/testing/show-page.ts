import { Provider, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { LoginInfoRecord, Path, ReplyOf, RequestOf } from '#contract';
import { AlertService } from '../alert.service';
import { Hold } from '../hold';
import { Navigation } from '../navigation/navigation';
import { PAGES } from '../navigation/page-map';
import { ApiService, CallingPage, SendOptions } from '../server/api.service';
import { withLists } from '../server/lists';
import { requireNoError } from '../server/replies';
import { BeforeLoginInfoRecord, UserLoginDataService } from '../session/user-login-data.service';

type Answer<P extends Path> = Partial<ReplyOf<P>> | Error;

/** The answer of a core banking system that is down, whatever it was asked. */
export const REFUSING = { cursor1: [{ RESPONSE_CODE: '91', RESPONSE_MESSAGE: 'Core system down' }] as never[] };

interface Circumstances {
  login?: Partial<LoginInfoRecord>;
  /** What the device check has told. */
  before?: BeforeLoginInfoRecord;
  /** What else the session holds. */
  session?: Partial<UserLoginDataService>;
  /** What earlier pages have left on the server client. */
  api?: Partial<ApiService>;
  CBS?: 'Y' | 'N';
  /**
   * What the bank answers. A reply is a success unless it says otherwise; an error is thrown. A function picks the
   * answer by the request.
   */
  bank?: { [P in Path]?: Answer<P> | ((request: RequestOf<P>) => Answer<P> | Promise<Answer<P>>) };
  params?: Record<string, unknown>;
  /** Services of the page's own area, in the state that earlier pages have left them in. */
  providers?: Provider[];
}

/**
 * Shows a page in a component test, in front of a bank that answers from a table, and tells what the page did.
 *
 *   const { asked, read, tap } = await showPage(CloseAccountPage, { bank: { '/api/quandimore/GetBal': { result: 5 } } });
 */
export async function showPage<P>(
  page: Type<P>,
  {
    login,
    before = {},
    session: kept = {},
    api,
    CBS = 'Y',
    bank = {},
    params = {},
    providers = [],
  }: Circumstances = {},
) {
  /** The requests, in their order. */
  const asked: [path: Path, request: RequestOf<Path>][] = [];
  /** What has been opened, by `push`, `open`, `setRoot` and `openModal`; "back" where the page has been left. */
  const opened: unknown[][] = [];
  /** Alerts that the customer has read. */
  const alerts: string[] = [];

  const ask = async (path: Path, request: RequestOf<Path>, caller?: CallingPage, options?: SendOptions) => {
    asked.push([path, { ...request }]);
    const entry = bank[path] as Answer<Path> | ((request: unknown) => Answer<Path> | Promise<Answer<Path>>) | undefined;
    const answer = typeof entry === 'function' ? await entry(request) : entry;
    if (caller?.life?.destroyed && !hold.isSaving(caller.pageElement)) return new Promise<never>(() => undefined);
    if (!answer) throw new Error(`The test has no answer to ${path}`);
    if (answer instanceof Error) throw answer;
    const reply = withLists({ code: 1, msg: 'SUCCESS', ...answer });
    return options?.judgesItself ? reply : requireNoError(reply);
  };
  const open = async (...what: unknown[]) => void opened.push(what);
  const prepare = () => undefined;
  const alert = async (text: string) => void alerts.push(text);

  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: PAGES, useValue: {} },
      {
        provide: AlertService,
        useValue: {
          showToastBottom: alert,
          presentAlert: alert,
          presentToast: alert,
          presentShortToast: alert,
          showLongToast: alert,
          insist: alert,
        },
      },
      { provide: Navigation, useValue: { push: open, setRoot: open, openModal: open, prepare, open: (what: unknown[]) => open(...what), pop: () => open('back'), canGoBack: async () => true } }, // prettier-ignore
      {
        provide: ApiService,
        useFactory: (loginuserdata: UserLoginDataService) => ({ CBS, BANKCODE: 'SOLVANE', loginuserdata, ask, askBeforeLogin: ask, ...api }), // prettier-ignore
        deps: [UserLoginDataService],
      },
      ...providers,
    ],
  });
  const hold = TestBed.inject(Hold);
  const session = TestBed.inject(UserLoginDataService);
  session.loginInfo = { token: 'T', CLIENT_MST_ID: 5, LOGIN_USER_ID: '9800000101', CORPORATE_FLAG: 'I', ...login } as LoginInfoRecord; // prettier-ignore
  Object.assign(session, { beforeLoginInfo: before }, kept);
  const fixture = TestBed.createComponent(page);
  for (const [name, value] of Object.entries(params)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const element: HTMLElement = fixture.nativeElement;

  return {
    asked,
    opened,
    alerts,
    session,
    element,
    page: fixture.componentInstance,
    leave: () => fixture.destroy(),
    /** Waits until a chain of requests has been answered and the page shows the result. */
    settled: async () => {
      await new Promise((resolve) => setTimeout(resolve));
      await fixture.whenStable();
    },
    /** All that stands on the page. */
    read: () => textsOf(element).join(' '),
    /** Taps the button or link with these words, or with this spoken name. */
    tap: async (words: string) => {
      const buttons = [...element.querySelectorAll<HTMLElement>('button, ion-button, a')];
      const found = buttons.find((button) => [button.textContent?.trim(), button.ariaLabel].includes(words));
      if (!found) throw new Error(`There is no "${words}" to tap`);
      found.click();
      await fixture.whenStable();
    },
  };
}

const textsOf = (node: Node): string[] =>
  node instanceof Text
    ? [node.data.replace(/\s+/g, ' ').trim()].filter((text) => text)
    : [...node.childNodes].flatMap(textsOf);
