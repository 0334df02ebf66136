/*
 * Checks how `action`, `saving` and `latest` treat replies and failures that come late, get lost
 * or are overtaken. The first tests run the same two requests through a look-up and a saving on a
 * real page, with `answer` releasing one step at a time. The last group drives `latest` without a
 * page, settling each request by hand in a chosen order.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { LoginInfoRecord } from '#contract';
import { geo } from '../device/geo';
import { action, latest, saving } from './action';
import { AlertService } from './alert.service';
import { Hold } from './hold';
import { Navigation } from './navigation/navigation';
import { Page } from './page';
import { BankError, MAYBE_DONE, MAYBE_PAID } from './server/bank-error';
import { UserLoginDataService } from './session/user-login-data.service';

@Component({ template: '' })
class TwoStepPage extends Page {
  /**
   * Both wrappers get identical work, so a difference between the two in a test comes from the
   * wrapper alone.
   */
  protected readonly lookUp = action(() => this.twoRequests());
  protected readonly save = saving(() => this.twoRequests());

  start(kind: 'lookUp' | 'save'): void {
    void this[kind]();
  }

  /**
   * The second request goes out only after the first has succeeded, which gives the tests a moment
   * between two steps. The page passes itself as the caller, as `saving` requires.
   */
  private async twoRequests(): Promise<void> {
    for (let step = 0; step < 2; step++) await this.apiService.ask('/api/quandimore/Bene_Save', {} as never, this);
  }
}

function start(kind: 'lookUp' | 'save') {
  vi.spyOn(geo, 'watch').mockReturnValue(undefined);
  vi.spyOn(geo, 'isEnabled').mockResolvedValue(true);
  const alerts: string[] = [];
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: Navigation, useValue: {} },
      { provide: AlertService, useValue: { showToastBottom: (text: string) => alerts.push(text) } },
    ],
  });
  TestBed.inject(UserLoginDataService).loginInfo = { token: 'T' } as LoginInfoRecord;
  const fixture = TestBed.createComponent(TwoStepPage);
  fixture.componentInstance.start(kind);
  // Answers whatever is open, which may be nothing, then pauses so that the following step can
  // send its request before the next call looks for it.
  const answer = async (reply: object) => {
    for (const request of TestBed.inject(HttpTestingController).match(() => true)) request.flush(JSON.stringify(reply));
    await new Promise((resolve) => setTimeout(resolve, 5));
  };
  return { fixture, alerts, answer, hold: TestBed.inject(Hold) };
}

// The page is destroyed before the first reply. The saving still carries on to its second step and
// tells of the refusal, while the look-up stays silent.
it.each([
  ['lookUp', []],
  ['save', ['Second step refused']],
] as const)('after its page was left, a %s tells %o', async (kind, told) => {
  const { fixture, alerts, answer } = start(kind);
  fixture.destroy();
  await answer({ code: 1 });
  await answer({ code: 0, msg: 'Second step refused' });
  expect(alerts).toEqual(told);
});

// A reply without a code leaves open whether the bank acted, so a saving adds the warning. A
// message that already carries a warning is shown as it is, not with a second one.
it.each([
  ['save', {}, `Service unavailable, Please try after sometime. ${MAYBE_DONE}`],
  ['save', { msg: `${MAYBE_PAID}` }, `${MAYBE_PAID}`],
  ['lookUp', {}, 'Service unavailable, Please try after sometime.'],
] as const)('a %s that gets %o for an answer says "%s"', async (kind, reply, told) => {
  const { alerts, answer } = start(kind);
  await answer(reply);
  expect(alerts).toEqual([told]);
});

it('back and interruptions wait for all steps of a saving', async () => {
  const { fixture, answer, hold } = start('save');
  const interrupted = vi.fn();
  void hold.beforeInterruption().then(interrupted);
  // Only the first of two steps is answered, so the hold must still stand; it concerns this page's
  // element and no other.
  await answer({ code: 1 });
  expect(hold.stopsBack(fixture.nativeElement)).toBe(true);
  expect(hold.stopsBack(document.createElement('another-page'))).toBe(false);
  expect(interrupted).not.toHaveBeenCalled();

  await answer({ code: 1 });
  expect(hold.stopsBack(fixture.nativeElement)).toBe(false);
  await vi.waitFor(() => expect(interrupted).toHaveBeenCalled());
});

describe('a look-up that is started again', () => {
  function lookUp() {
    const shown: string[] = [];
    TestBed.configureTestingModule({
      providers: [{ provide: AlertService, useValue: { showToastBottom: (text: string) => shown.push(text) } }],
    });
    const field = { text: '' };
    // Keyed by the text asked for, so within one test each text can be looked up only once.
    const answers = new Map<string, (reply: string | Promise<string>) => void>();
    const find = TestBed.runInInjectionContext(() =>
      latest({
        ask: (text: string) => new Promise<string>((resolve) => answers.set(text, resolve)),
        stillWanted: (text) => field.text.startsWith(text),
        take: (reply) => void shown.push(reply),
      }),
    );
    const type = (text: string) => {
      field.text = text;
      const over = find(text);
      // Settles the request, then hands back the promise of the whole look-up, so awaiting it also
      // covers showing the reply or the failure. Resolving with a rejected promise makes the
      // request fail.
      return (ending: 'reply' | 'failure') => {
        const told = `${ending} for ${text}`;
        answers.get(text)!(ending === 'reply' ? told : Promise.reject(new BankError(told)));
        return over;
      };
    };
    return { shown, field, type };
  }

  it.each([
    ['reply', 'reply'],
    ['failure', 'reply'],
    ['reply', 'failure'],
  ] as const)('drops the %s of earlier ones, early or late, and shows the %s of the latest', async (earlier, last) => {
    const { shown, type } = lookUp();
    // The field ends as "123", which starts with "1" and "12" too, so `stillWanted` accepts all
    // three. Only the turn number drops the earlier ones.
    const [early, late, newest] = [type('1'), type('12'), type('123')];
    await early(earlier);
    await newest(last);
    await late(earlier);
    expect(shown).toEqual([`${last} for 123`]);
  });

  it.each(['reply', 'failure'] as const)('drops the %s for what its field no longer holds', async (ending) => {
    const { shown, field, type } = lookUp();
    const answer = type('1');
    // This is the latest look-up, so its turn still counts; it is dropped because an empty field
    // does not start with "1".
    field.text = '';
    await answer(ending);
    expect(shown).toEqual([]);
  });
});
