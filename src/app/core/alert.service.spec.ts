/*
 * Checks which alerts and toasts open, in what order, and what closing them leads to. Fake Ionic
 * controllers record each overlay in `shown`, and the test plays the customer by calling its
 * `dismiss`. Overlays open only after some awaiting, so the tests wait for an entry before they
 * touch it.
 */
import { createEnvironmentInjector, DestroyRef, EnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { application } from '../device/application';
import { storage } from '../device/storage';
import { AlertService } from './alert.service';
import { MAYBE_DONE, MAYBE_PAID } from './server/bank-error';
import { Overlays } from './shell/ionic';
import { UserLoginDataService } from './session/user-login-data.service';

/** An alert or a toast: what it was made with, and a way to close it. */
function overlays() {
  const shown: { options: Record<string, unknown>; dismiss: (data?: unknown, role?: string) => void }[] = [];
  const controller = {
    create: async (options: Record<string, unknown>) => {
      let dismiss!: (data?: unknown, role?: string) => void;
      const closed = new Promise((resolve) => (dismiss = (data, role) => resolve({ data, role })));
      // The service's own `dismiss` is this same mock, so its calls can be counted whether the
      // test or the service closes the overlay.
      shown.push({ options, dismiss: vi.fn(dismiss) });
      return { present: async () => undefined, onDidDismiss: () => closed, dismiss: shown.at(-1)!.dismiss };
    },
  };
  TestBed.configureTestingModule({
    providers: [{ provide: Overlays, useValue: { alerts: async () => controller, toasts: async () => controller } }],
  });
  return { shown, alertCtrl: TestBed.inject(AlertService) };
}

// The last column is what storage holds under "clist" afterwards: null means that it was removed
// and the application closed, "kept" that neither happened.
it.each([
  ['yes', undefined, null],
  ['cancel', 'Solvane Bank', 'kept'],
])('the exit question answered with "%s"', async (role, BANK_NAME, clist) => {
  const close = vi.spyOn(application, 'close').mockReturnValue();
  const { shown, alertCtrl } = overlays();
  TestBed.inject(UserLoginDataService).beforeLoginInfo = { BANK_NAME };
  storage.set('clist', 'kept');
  const answered = alertCtrl.presentConfirm('Do you want to Exit..?');
  await vi.waitUntil(() => shown.length);
  expect(shown[0]!.options).toMatchObject({ header: BANK_NAME, message: 'Do you want to Exit..?' });
  shown[0]!.dismiss(undefined, role);
  await answered;
  expect(close).toHaveBeenCalledTimes(clist ? 0 : 1);
  expect(storage.get('clist')).toBe(clist);
  vi.restoreAllMocks();
});

it('a question that a page asks on its way out closes with it, as a no', async () => {
  const { shown, alertCtrl } = overlays();
  // A child injector supplies a `DestroyRef` that the test can end at will. Its end dismisses the
  // alert without a role, and any role but "yes" counts as no.
  const page = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
  const answer = alertCtrl.ask('Do You Want To Procced ?', { life: page.get(DestroyRef) });
  await vi.waitUntil(() => shown.length);
  page.destroy();
  expect(await answer).toBe(false);
});

it('a short toast goes with its page, a long one stays until it is closed', async () => {
  const { shown, alertCtrl } = overlays();
  await alertCtrl.presentToast('Saved.');
  await alertCtrl.showLongToast('Read me.');
  expect(shown.map(({ options }) => options['duration'])).toEqual([5000, undefined]);
  // Entering another page dismisses only the toast from `presentToast`; `showLongToast` sets
  // neither a duration nor a listener.
  document.dispatchEvent(new Event('ionViewWillEnter'));
  expect(shown.map(({ dismiss }) => vi.mocked(dismiss).mock.calls.length)).toEqual([1, 0]);
});

it('the same message is shown once at a time', async () => {
  const { shown, alertCtrl } = overlays();
  void alertCtrl.showToastBottom('Service unavailable');
  // Gets the promise of the alert already open. Once it resolves, the text has been taken off the
  // list, so the third call opens a new alert.
  const read = alertCtrl.showToastBottom('Service unavailable');
  await vi.waitUntil(() => shown.length);
  shown[0]!.dismiss();
  await read;
  void alertCtrl.showToastBottom('Service unavailable');
  await vi.waitUntil(() => shown.length === 2);
});

it('warnings are read in their order, and a lesser message after them', async () => {
  const { shown, alertCtrl } = overlays();
  const sent = [`${MAYBE_PAID}`, 'Service unavailable', `${MAYBE_DONE}`];
  for (const text of sent) void alertCtrl.showToastBottom(text);
  // The lesser message was sent second but comes last: when the first warning closes, it finds the
  // other one still unread and waits again.
  for (const text of [sent[0], sent[2], sent[1]]) {
    await new Promise((resolve) => setTimeout(resolve));
    expect(shown.map(({ options }) => options['subHeader'])).toEqual([text]);
    // Taking the closed alert off the list lets the next round prove that exactly one is open.
    shown.pop()!.dismiss();
  }
});
