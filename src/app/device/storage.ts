import { platform } from './platform';

// Several phones can live in one browser, so each has its name in front of its keys.
const inStore = (key: string) => (platform.isPhone() ? key : `${platform.phoneName()}/${key}`);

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
};
