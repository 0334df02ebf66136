import { Observable, Subject } from 'rxjs';
import { platform } from './platform';

export interface BrowserLook {
  title?: string;
  /** Without a title the bar shows the host, unless this is false. */
  locationBar?: boolean;
  /** Starts without cookies and cache. A browser's frame cannot. */
  fresh?: boolean;
  /** Of a phone's toolbar, as "#rrggbb": Android would take the first two of eight digits for the opacity. */
  colours?: { bar: string; title: string };
}

export interface OpenBrowser {
  /** Each address that it or one of its pop-ups has gone to, also when that page cannot load. */
  readonly reached: Observable<string>;
  /** The address of each page that has finished loading, so that `markup()` can read it. */
  readonly loaded: Observable<string>;
  /** Who has closed it. Rejects when it could not be opened. */
  readonly closed: Promise<'customer' | 'app'>;
  close(): void;
  /** The inner markup of the page that has loaded last. It is somebody else's text: parse it, never display it. */
  markup(): Promise<string>;
}

/** What a phone's in-app browser and a browser's frame both offer. */
interface View {
  remove(): unknown;
  markup(): Promise<string>;
}

interface ViewEvents {
  reached(address: string): void;
  loaded(address: string): void;
  dismissed(): void;
}

/** Shows a gateway's or card switch's own pages above the application. */
export const paymentBrowser = {
  open(address: string, look: BrowserLook = {}): OpenBrowser {
    const [reached, loaded] = [new Subject<string>(), new Subject<string>()];
    let end!: (by: 'customer' | 'app') => void;
    const ended = new Promise<'customer' | 'app'>((resolve) => (end = resolve));
    const events: ViewEvents = {
      reached: (address) => reached.next(address),
      loaded: (address) => loaded.next(address),
      dismissed: () => end('customer'),
    };
    const view = platform.isPhone()
      ? openInApp(address, look, events)
      : Promise.resolve(openFrame(address, look, events));
    const closed = view.then(async (opened) => {
      const by = await ended;
      reached.complete();
      loaded.complete();
      await opened.remove();
      return by;
    });
    return { reached, loaded, closed, close: () => end('app'), markup: async () => (await view).markup() };
  },
};

const titleOf = (address: string, { title, locationBar = true }: BrowserLook): string =>
  title ?? (locationBar ? new URL(address, location.href).host : '');

async function openInApp(url: string, look: BrowserLook, events: ViewEvents): Promise<View> {
  const { InAppBrowser } = await import('@capgo/inappbrowser');
  /** The address in each open view, by its id: a pop-up is a view of its own, and sends the same events. */
  const views = new Map<string | undefined, string | undefined>();
  let own: string | undefined;
  let lastLoaded: string | undefined;
  let gotMarkup: ((markup: string) => void) | undefined;
  const listeners = await Promise.all([
    InAppBrowser.addListener('popupWindowOpened', ({ id }) => views.set(id, views.get(id))),
    // The only event that tells the address of a page that cannot load.
    InAppBrowser.addListener('urlChangeEvent', ({ id, url }) => {
      views.set(id, url);
      events.reached(url);
    }),
    InAppBrowser.addListener('browserPageLoaded', ({ id }) => {
      lastLoaded = id;
      events.loaded(views.get(id) ?? '');
    }),
    InAppBrowser.addListener('closeEvent', ({ id }) => {
      views.delete(id);
      if (id === own) events.dismissed();
    }),
    InAppBrowser.addListener('messageFromWebview', ({ id, detail }) => {
      if (id === lastLoaded) gotMarkup?.(String(detail?.['markup'] ?? ''));
    }),
  ]);
  const remove = () =>
    Promise.allSettled([
      ...listeners.map((listener) => listener.remove()),
      ...[...views.keys()].map((id) => InAppBrowser.close({ id })),
    ]);
  try {
    if (look.fresh) await InAppBrowser.clearAllCookies();
    ({ id: own } = await InAppBrowser.openWebView({
      url,
      title: titleOf(url, look) || ' ',
      toolbarColor: look.colours?.bar,
      toolbarTextColor: look.colours?.title,
      enabledSafeBottomMargin: true, // from Android 15 on, the navigation buttons would cover the page's foot
    }));
  } catch (error) {
    await remove();
    throw error;
  }
  views.set(own, views.get(own) ?? url);
  if (look.fresh) InAppBrowser.clearCache().catch(() => undefined); // the plug-in can clear it only while a view is open
  return {
    remove,
    markup: () =>
      new Promise((resolve, reject) => {
        gotMarkup = resolve;
        const code = 'window.mobileApp.postMessage({ detail: { markup: document.body.innerHTML } })';
        InAppBrowser.executeScript({ id: lastLoaded ?? own, code }).catch(reject); // without an id it runs in every view
      }),
  };
}

/** Only pages of our own origin, as the stand-in gateway's are, let their address and markup be read. */
function openFrame(address: string, look: BrowserLook, events: ViewEvents): View {
  const make = <K extends keyof HTMLElementTagNameMap>(tag: K, values: Partial<HTMLElementTagNameMap[K]> = {}) =>
    Object.assign(document.createElement(tag), values);
  const title = titleOf(address, look);
  const dismiss = () => events.dismissed();
  const frame = make('iframe', { title: title || 'Payment', src: address });
  frame.addEventListener('load', () => {
    if (!frame.contentDocument) return;
    const { URL: shown } = frame.contentDocument;
    events.reached(shown);
    events.loaded(shown);
  });
  const bar = make('header');
  bar.append(
    make('b', { textContent: title }),
    make('button', { className: 'close-sign', ariaLabel: 'Close', onclick: dismiss }),
  );
  // The back key closes it through `dismiss`, as it does Ionic's overlays.
  const dialog = Object.assign(make('dialog', { className: 'payment-browser', ariaLabel: frame.title }), { dismiss });
  dialog.addEventListener('close', dismiss);
  dialog.append(make('style', { textContent: STYLE }), bar, frame);
  document.body.append(dialog);
  dialog.showModal();
  frame.focus();
  return { remove: () => dialog.remove(), markup: async () => frame.contentDocument?.body.innerHTML ?? '' };
}

const STYLE = `
  .payment-browser {
    display: flex;
    flex-direction: column;
    width: min(100%, 430px);
    max-width: none;
    height: 100%;
    max-height: none;
    padding: 0;
    border: 0;
    background: var(--surface);
    color: var(--ink);
  }
  .payment-browser header {
    display: flex;
    align-items: center;
    justify-content: space-between;
    padding-inline-start: 16px;
    border-bottom: 1px solid var(--rule);
  }
  .payment-browser iframe {
    flex: 1;
    border: 0;
  }
`;
