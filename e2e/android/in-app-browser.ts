// The in-app browser, played: the events that the plug-in's source sends, in the order of Android's web view.
import { runInNewContext } from 'node:vm';
import { nothing, refuse } from './java.ts';
import type { AndroidPhone } from './test.ts';

/** Gives the phone its in-app browser. Each view has an id; a call or step without one means the view on top. */
export function playInAppBrowser({ java, emit }: AndroidPhone) {
  const views = new Map<string, { url: string; markup: string }>();
  /** The addresses of the pages on which the application has run a script. */
  const scripted: string[] = [];
  let count = 0;
  const top = () => [...views.keys()].at(-1)!;

  function open(url: string): string {
    const id = `view-${++count}`;
    views.set(id, { url, markup: '' });
    return id;
  }

  async function close(id = top()): Promise<void> {
    const url = views.get(id)?.url;
    if (views.delete(id)) await emit('closeEvent', { id, url });
  }

  /** A page has begun to arrive. */
  async function arrive(url: string, id = top()): Promise<void> {
    views.set(id, { url, markup: '' });
    await emit('urlChangeEvent', { id, url });
  }

  async function finish(markup = '', id = top()): Promise<void> {
    const view = views.get(id);
    if (!view) return; // closed meanwhile
    view.markup = markup;
    await emit('browserPageLoaded', { id });
  }

  java['InAppBrowser.openWebView'] = ({ url }) => ({ id: open(url) });
  java['InAppBrowser.close'] = ({ id }) => close(id);
  java['InAppBrowser.clearAllCookies'] = java['InAppBrowser.clearCache'] = nothing;
  java['InAppBrowser.executeScript'] = ({ id: only, code }) => {
    // Without an id the script runs in every view.
    for (const id of only ? [only] : views.keys()) {
      const { url, markup } = views.get(id) ?? refuse('WebView is not initialized');
      const postMessage = (message: object) => void emit('messageFromWebview', { ...message, id });
      scripted.push(url);
      runInNewContext(code, { window: { mobileApp: { postMessage } }, document: { body: { innerHTML: markup } } });
    }
  };

  return {
    views,
    scripted,
    arrive,
    finish,
    /** The customer closes a view, or a pop-up closes itself. */
    close,
    async load(url: string, id = top()): Promise<void> {
      await arrive(url, id);
      await finish('', id);
    },
    /** A page that cannot be loaded is reported as finished before its address is told. */
    async fail(url: string, id = top()): Promise<void> {
      await emit('pageLoadError', { id });
      await finish('', id);
      await arrive(url, id);
    },
    /** The page opens a window of its own. */
    async popUp(url: string): Promise<void> {
      const parentId = top();
      await emit('popupWindowOpened', { id: open(url), parentId, url, visible: true });
      await arrive(url);
      await finish();
    },
  };
}
