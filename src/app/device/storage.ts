import { platform } from './platform';

// Several phones can live in one browser, so each has its name in front of its keys.
const inStore = (key: string) => (platform.isPhone() ? key : `${platform.phoneName()}/${key}`);

/** These say something of the customer, so they do not outlive his session. */
const OF_SESSION = ['T_Balance', 'userProfilePic'];

/** Short texts that outlive the application. */
export const storage = {
  get(key: string): string | null {
    return localStorage.getItem(inStore(key));
  },

  set(key: string, value: string): void {
    localStorage.setItem(inStore(key), value);
  },

  remove(key: string): void {
    localStorage.removeItem(inStore(key));
  },

  /** When a session ends. Android may end it without a word, so also at the start. */
  endSession(): void {
    for (const key of OF_SESSION) this.remove(key);
  },
};
