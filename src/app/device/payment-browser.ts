import { Observable, Subject } from 'rxjs';
import { platform } from './platform';

export interface BrowserLook {
  title?: string;
  /** Without a title the bar shows the host, unless this is false. */
  locationBar?: boolean;
  /** Starts without cookies and cache. A browser's frame cannot. */
  fresh?: boolean;
}

export interface OpenBrowser {
  /** The address of each page that has finished loading, until it is closed. */
  readonly loaded: Observable<string>;
  /** Who has closed it. Rejects when it could not be opened. */
  readonly closed: Promise<'customer' | 'app'>;
  close(): void;
  /** The inner markup of the current page's body. It is somebody else's text: parse it, never display it. */
  markup(): Promise<string>;
}

/** What a phone's in-app browser and a browser's frame both offer. */
interface View {
  remove(): unknown;
  markup(): Promise<string>;
}

interface ViewEvents {
  loaded(address: string): void;
  dismissed(): void;
}

/** Shows a gateway's or card switch's own pages above the application. */
export const paymentBrowser = {
  open(address: string, look: BrowserLook = {}): OpenBrowser {
    const loaded = new Subject<string>();
    let end!: (by: 'customer' | 'app') => void;
    const ended = new Promise<'customer' | 'app'>((resolve) => (end = resolve));
    const events: ViewEvents = { loaded: (address) => loaded.next(address), dismissed: () => end('customer') };
    const view = platform.isPhone()
      ? openInApp(address, look, events)
      : Promise.resolve(openFrame(address, look, events));
    const closed = view.then(async (opened) => {
      const by = await ended;
      loaded.complete();
      await opened.remove();
      return by;
    });
    return { loaded, closed, close: () => end('app'), markup: async () => (await view).markup() };
  },
};

const titleOf = (address: string, { title, locationBar = true }: BrowserLook): string =>
  title ?? (locationBar ? new URL(address, location.href).host : '');

async function openInApp(url: string, look: BrowserLook, events: ViewEvents): Promise<View> {
  const { InAppBrowser } = await import('@capgo/inappbrowser');
  let address = url; // the plug-in's load event does not say which page has loaded
  let gotMarkup: ((markup: string) => void) | undefined;
  let open = true;
  const listeners = await Promise.all([
    InAppBrowser.addListener('urlChangeEvent', (event) => (address = event.url)),
    InAppBrowser.addListener('browserPageLoaded', () => events.loaded(address)),
    InAppBrowser.addListener('closeEvent', () => {
      open = false;
      events.dismissed();
    }),
    InAppBrowser.addListener('messageFromWebview', ({ detail }) => gotMarkup?.(String(detail?.['markup'] ?? ''))),
  ]);
  if (look.fresh) await InAppBrowser.clearAllCookies();
  await InAppBrowser.openWebView({ url, title: titleOf(url, look) || ' ' });
  if (look.fresh) InAppBrowser.clearCache().catch(() => undefined); // the plug-in can clear it only while a view is open
  return {
    remove: () => Promise.allSettled([...listeners.map((listener) => listener.remove()), open && InAppBrowser.close()]),
    markup: () =>
      new Promise((resolve, reject) => {
        gotMarkup = resolve;
        const code = 'window.mobileApp.postMessage({ detail: { markup: document.body.innerHTML } })';
        InAppBrowser.executeScript({ code }).catch(reject);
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
  frame.addEventListener('load', () => frame.contentDocument && events.loaded(frame.contentDocument.URL));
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
