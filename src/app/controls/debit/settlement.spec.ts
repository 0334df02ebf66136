import { HttpBackend, HttpErrorResponse, HttpRequest, HttpResponse, provideHttpClient } from '@angular/common/http';
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { map, timer } from 'rxjs';
import { AlertService } from '../../core/alert.service';
import { Hold } from '../../core/hold';
import { LoadingService } from '../../core/loading.service';
import { LocationService } from '../../core/shell/location.service';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { BankError, MAYBE_PAID } from '../../core/server/bank-error';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { isFormLocked } from '../../core/lock-form';
import { NoReversal, Plan, Settlement } from './settlement';

const DEBITED = 'The amount has been debited. Please contact the bank with reference S42.';
const UNAVAILABLE = 'Service unavailable, Please try after sometime.';
const refused = new BankError('No');
const lost = new BankError('Lost.', false);
const declined = new BankError('Not reversed.');

type Step = 'debit' | 'prepare' | 'ask' | 'reverse' | 'record';
/** What a step does in place of succeeding at once: it fails, is answered after so many seconds, or is not in the plan. */
type Faults = Partial<Record<Step, Error | number | 'none'>>;

/** Answers after the request's `seconds`, unless the request's own time limit has cut it off before. */
const slowBank = {
  handle({ body, timeout = Infinity }: HttpRequest<string>) {
    const wait = JSON.parse(body!).seconds * 1000;
    return timer(Math.min(wait, timeout)).pipe(
      map(() => {
        if (wait > timeout) throw new HttpErrorResponse({ status: 0 });
        return new HttpResponse({ body: '{"code":1}' });
      }),
    );
  },
};

function run(faults: Faults, life?: Partial<DestroyRef>) {
  const [steps, alerts, layer] = [[] as Step[], [] as string[], [] as unknown[]];
  const noteDebit = vi.fn();
  let closeAlert = () => {};
  const showToastBottom = (text: string) => new Promise<void>((close) => (alerts.push(text), (closeAlert = close)));
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      { provide: HttpBackend, useValue: slowBank },
      { provide: LocationService, useValue: { gpsData: async () => true } },
      { provide: Navigation, useValue: {} },
      { provide: AlertService, useValue: { showToastBottom } },
      { provide: UserLoginDataService, useValue: { loginInfo: { token: 'T' }, noteDebit } },
    ],
  });
  const plan = { reference: 'S42', paidText: 'Paid.', reversedText: 'It comes back.' } as Plan;
  for (const step of ['debit', 'prepare', 'ask', 'reverse', 'record'] as const) {
    const fault = faults[step];
    if (fault === 'none') continue;
    plan[step] = async (caller: CallingPage) => {
      steps.push(step);
      if (fault instanceof Error) throw fault;
      if (fault) await TestBed.inject(ApiService).ask('/api/quandimore/GetBal', { seconds: fault } as never, caller);
    };
  }
  const loadingService = new LoadingService();
  loadingService.loading$.subscribe((shown) => layer.push(shown));
  const pageElement = document.createElement('div');
  pageElement.innerHTML = '<ion-content></ion-content>';
  const ending = TestBed.inject(Settlement).run({ loadingService, life: life as DestroyRef, pageElement }, plan);
  return {
    ending,
    pageElement,
    steps,
    alerts,
    layer,
    noteDebit,
    hold: TestBed.inject(Hold),
    closeAlert: () => closeAlert(),
  };
}

afterEach(() => vi.useRealTimers());

it.each<[string, Faults, string, string, string]>([
  ['nothing', {}, 'debit prepare ask', 'paid', 'Paid.'],
  ['the debit, refused', { debit: refused, reverse: declined }, 'debit reverse', 'refused', 'No'],
  ['the debit, unanswered', { debit: lost }, 'debit reverse', 'reversed', 'Lost. It comes back.'],
  ['the debit, which the bank calls pending', { debit: new BankError('In process'), reverse: 'none' }, 'debit', 'unknown', `In process. ${MAYBE_PAID}`],
  ['the debit, by an error of the server', { debit: new BankError('Something went wrong'), reverse: 'none' }, 'debit', 'unknown', `Something went wrong. ${MAYBE_PAID}`],
  ['the debit and its reversal', { debit: lost, reverse: lost }, 'debit reverse', 'unknown', `Lost. ${MAYBE_PAID}`],
  ['a step before paying', { prepare: refused }, 'debit prepare reverse', 'reversed', 'No. It comes back.'],
  ['that step, unanswered', { prepare: lost, reverse: 'none' }, 'debit prepare', 'debited', `Lost. ${DEBITED}`],
  ['the payment, refused', { ask: refused }, 'debit prepare ask reverse', 'reversed', 'No. It comes back.'],
  ['the payment, unanswered', { ask: lost }, 'debit prepare ask reverse', 'reversed', 'Lost. It comes back.'],
  ['payment and reversal', { ask: refused, reverse: declined }, 'debit prepare ask reverse', 'debited', `No. Not reversed. ${DEBITED}`],
  ['both, the payment unanswered', { ask: lost, reverse: declined }, 'debit prepare ask reverse', 'unknown', `Lost. Not reversed. ${MAYBE_PAID}`],
  ['a payment that is never reversed', { ask: refused, reverse: 'none' }, 'debit prepare ask', 'debited', `No. ${DEBITED}`],
  ['one that forbids the reversal', { ask: new NoReversal('No') }, 'debit prepare ask', 'debited', `No. ${DEBITED}`],
  ['one that the provider calls pending', { ask: new BankError('In process'), reverse: declined }, 'debit prepare ask reverse', 'unknown', `In process. Not reversed. ${MAYBE_PAID}`],
  ['a step before it that waits for something', { prepare: new BankError('KYC pending'), reverse: 'none' }, 'debit prepare', 'debited', `KYC pending. ${DEBITED}`],
  ['one that is still pending', { ask: new NoReversal('Pending', false) }, 'debit prepare ask', 'unknown', `Pending. ${MAYBE_PAID}`],
  ['our reading of the reply', { ask: new TypeError() }, 'debit prepare ask', 'unknown', `${UNAVAILABLE} ${MAYBE_PAID}`],
])('when %s fails', async (_, faults, sent, ended, text) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { ending, pageElement, steps, layer, hold } = run(faults);
  expect([hold.active, isFormLocked(pageElement)]).toEqual([true, true]);
  expect(await ending).toMatchObject({ ended, text });
  expect(isFormLocked(pageElement)).toBe(false);
  expect(steps.join(' ')).toBe(`${sent} record`);
  expect(layer).toEqual([true, false]);
  expect(await hold.beforeInterruption()).toBe(text);
}); // prettier-ignore

it('a failed record is not the last word about a payment that may have been made', async () => {
  const { ending, alerts } = run({ ask: lost, reverse: 'none', record: refused });
  expect([(await ending).ended, alerts]).toEqual(['unknown', []]);
});

it('a failed record is shown behind the news that the payment has been made', async () => {
  const { ending, steps, alerts } = run({ record: refused });
  expect((await ending).ended).toBe('paid');
  expect(alerts).toEqual(['Paid. No']);
  expect(steps).not.toContain('reverse');
});

it('without its page the work goes on, and an alert shows the ending', async () => {
  const { ending, alerts } = run({ ask: refused }, { destroyed: true });
  await ending;
  expect(alerts).toEqual(['No. It comes back.']);
});

it.each<[Faults, string, string]>([
  [{ debit: 70 }, 'debit prepare ask record', 'paid'],
  [{ ask: 70 }, 'debit prepare ask record', 'paid'],
  [{ prepare: 70 }, 'debit prepare reverse record', 'reversed'],
  [{ ask: refused, reverse: 70 }, 'debit prepare ask reverse record', 'debited'],
])('only the steps that pay are waited for beyond a minute: %o', async (faults, sent, ended) => {
  vi.useFakeTimers();
  const { ending, steps } = run(faults);
  await vi.advanceTimersByTimeAsync(70_000);
  expect([steps.join(' '), (await ending).ended]).toEqual([sent, ended]);
});

it.each<[Faults, string, string[]]>([
  [{ debit: 130 }, 'unknown', ['Your payment at 10:42 AM: Paid.']],
  [{ ask: 130 }, 'unknown', ['Your payment at 10:42 AM: Paid.']],
  [{ ask: 70, record: 500 }, 'paid', [`Paid. ${UNAVAILABLE}`]],
])('with %o the page is released after two minutes as %s', async (faults, ended, later) => {
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 10, 42) });
  const { ending, steps, alerts, hold, noteDebit } = run(faults);
  await vi.advanceTimersByTimeAsync(119_000);
  expect(hold.active).toBe(true);
  await vi.advanceTimersByTimeAsync(1000);
  expect([(await ending).ended, hold.active]).toEqual([ended, false]);
  expect(noteDebit).toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(alerts).toEqual(later);
  expect(steps).toEqual(['debit', 'prepare', 'ask', 'record']);
});

it.each([
  ['two payments without a reference are', '', [450, 250], ['10:44', '10:42']],
  ['one payment that was tried twice is', 'S42', [450, 250], ['10:44']],
  ['one payment whose first try ends first is', 'S42', [250, 450], ['10:44']],
])('how %s told late', async (_, reference, seconds, begun) => {
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 10, 42) });
  const { alerts } = run({});
  for (const duration of seconds) {
    const ask = () => new Promise((done) => setTimeout(done, duration * 1000));
    void TestBed.inject(Settlement).run({}, { reference, paidText: 'Paid.', ask });
    await vi.advanceTimersByTimeAsync(120_000);
  }
  await vi.advanceTimersByTimeAsync(350_000);
  expect(alerts).toEqual(begun.map((time) => `Your payment at ${time} AM: Paid.`));
});

it.each([
  ['repeats that ending, and not the warning before it', 'Your payment at 10:42 AM: Paid.'],
  ['repeats nothing once its alert has been closed', undefined],
])('an interruption after a late ending %s', async (_, repeated) => {
  vi.useFakeTimers({ now: new Date(2026, 0, 5, 10, 42) });
  const { hold, closeAlert } = run({ ask: 130 });
  await vi.advanceTimersByTimeAsync(130_000);
  document.dispatchEvent(new Event('pointerdown')); // closes the warning, beneath which the ending has waited
  if (!repeated) closeAlert();
  expect(await hold.beforeInterruption()).toBe(repeated);
});
