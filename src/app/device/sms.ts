import { platform } from './platform';

/** Who waits for the next text. */
let reader: ((text: string) => void) | undefined;
/** A text that arrived just before anybody watched: often the OTP is faster than the page that reads it. */
let unread: { text: string; at: number } | undefined;

/** Text messages of the bank. */
export const sms = {
  /** In a browser: shows every text that the bank sends to this phone. On a phone Android does that. */
  start(): void {
    if (!platform.isPhone()) void import('./sms-banner').then(({ receive }) => receive(arrived));
  },

  /** Whether this phone hands its texts over, so that an OTP need not be typed. */
  canRead: (): boolean => handsOver(),

  /**
   * By this text the phone knows which messages are for us; a bank that is told it lets the phone read the OTP.
   * Fails on a phone that does not hand over its texts: the customer types the OTP there.
   */
  async appHash(): Promise<string> {
    if (!handsOver()) throw notHere();
    return 'q7RkT2mWx0s';
  },

  /** The next text of the bank. A new watch takes the place of the one before, which then never answers. */
  async watch(): Promise<string> {
    if (!handsOver()) throw notHere();
    return new Promise((resolve) => {
      reader = resolve;
      if (unread && Date.now() - unread.at < 5000) arrived(unread.text);
    });
  },

  /** Ends the watch. */
  stop(): void {
    reader = undefined;
  },
};

const handsOver = () => platform.isAndroid() && !platform.isPhone();
const notHere = () => new Error('This phone does not hand over its text messages.');

function arrived(text: string) {
  unread = reader ? undefined : { text, at: Date.now() };
  reader?.(text);
  reader = undefined;
}
