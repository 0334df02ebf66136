import { platform } from './platform';

/** Who waits for the next text. */
let reader: ((text: string) => void) | undefined;

/** Text messages of the bank. */
export const sms = {
  /** In a browser: shows every text that the bank sends to this phone. On a phone Android does that. */
  start(): void {
    if (!platform.isPhone()) void import('./sms-banner').then(({ receive }) => receive((text) => reader?.(text)));
  },

  /** Whether `watch` can ever answer here. Where not, the customer must be able to type the OTP. */
  canWatch(): boolean {
    return platform.isAndroid() && !platform.isPhone();
  },

  /** By this text the phone knows which messages are for us. Fails where `canWatch` is false. */
  async appHash(): Promise<string> {
    if (!sms.canWatch()) throw new Error('This phone does not hand over text messages.');
    return 'pB4nKh0mEsC';
  },

  /** The next text of the bank. A new watch takes the place of the one before, which then never answers. */
  watch(): Promise<string> {
    if (!sms.canWatch()) return Promise.reject(new Error('This phone does not hand over text messages.'));
    return new Promise((resolve) => {
      reader = (text) => {
        sms.stop();
        resolve(text);
      };
    });
  },

  /** Ends the watch. */
  stop(): void {
    reader = undefined;
  },
};
