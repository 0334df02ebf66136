import { platform } from './platform';

type Handler = () => void;
const handlers = { online: new Set<Handler>(), offline: new Set<Handler>() };

/** What was last heard; undefined until somebody asks. */
let last: { online: boolean; type: string } | undefined;

/** Whether the phone is in a network, and of which kind. */
export const network = {
  isOnline(): boolean {
    return known().online;
  },

  /** "none", "wifi", "cellular" or "unknown". */
  type(): string {
    return known().type;
  },

  /** Returns what ends it. */
  onConnect(handler: Handler): () => void {
    return listen('online', handler);
  },

  /** Returns what ends it. */
  onDisconnect(handler: Handler): () => void {
    return listen('offline', handler);
  },
};

function listen(event: keyof typeof handlers, handler: Handler) {
  known();
  const own = () => handler(); // the same function may listen twice
  handlers[event].add(own);
  return () => void handlers[event].delete(own);
}

function known() {
  if (last) return last;
  // A played phone without network stays so until the browser says that it is online again.
  const online = navigator.onLine && platform.flag('network') !== 'off';
  last = { online, type: online ? 'unknown' : 'none' };
  void (platform.isPhone() ? watchPhone() : watchBrowser());
  return last;
}

function heard(online: boolean, type: string) {
  const before = last?.online;
  last = { online, type };
  if (online !== before) handlers[online ? 'online' : 'offline'].forEach((handler) => handler());
}

function watchBrowser() {
  if (last?.online) last.type = 'wifi';
  addEventListener('online', () => heard(true, 'wifi'));
  addEventListener('offline', () => heard(false, 'none'));
}

async function watchPhone() {
  const { Network } = await import('@capacitor/network');
  // Not `connected`: Android says false for a network that it has not validated, although the bank may be in reach.
  const take = ({ connectionType }: { connectionType: string }) => heard(connectionType !== 'none', connectionType);
  await Network.addListener('networkStatusChange', take);
  take(await Network.getStatus());
}
