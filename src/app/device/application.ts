import { platform } from './platform';

/** The last address on its way to another application; closing waits for it. */
let leaving: Promise<unknown> = Promise.resolve();

/** The application as a whole. */
export const application = {
  /** Ends the application, and the session with it. */
  close(): void {
    if (platform.isPhone()) void closePhone();
    else closeTab();
  },

  /** Opens an address outside the application: a web site, the store, a mail, a call. */
  openAddress(url: string): void {
    if (!/^(https?|market|mailto|tel|upi):/i.test(url)) return; // it may come from outside, so no scripts
    if (platform.isPhone()) leaving = openOnPhone(url).catch(() => undefined);
    else if (/^http/i.test(url)) window.open(url, '_blank', 'noopener');
    else location.assign(url); // another program takes it, and this page stays
  },

  hideSplash(): void {
    if (platform.isPhone()) void import('@capacitor/splash-screen').then(({ SplashScreen }) => SplashScreen.hide());
  },
};

async function closePhone() {
  await leaving;
  const { App } = await import('@capacitor/app');
  await App.exitApp();
}

async function openOnPhone(data: string) {
  const { IntentLauncher } = await import('@capgo/capacitor-intent-launcher');
  // Answered only when the customer comes back, so nobody waits for it.
  void IntentLauncher.startActivityAsync({ action: 'android.intent.action.VIEW', data }).catch(() => undefined);
}

function closeTab() {
  // The browser keeps left pages alive for its Back button. Ours must not come back with its session.
  addEventListener('pageshow', ({ persisted }) => persisted && location.reload());
  document.documentElement.hidden = true;
  location.replace(`closed.html${location.search}`);
}
