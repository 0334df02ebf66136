import { HttpClient } from '@angular/common/http';
import { Observable, of, throwError } from 'rxjs';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { showPage } from '../../../core/testing/show-page';
import { ChatAppPage } from './chat-app.page';
import { FALLBACK } from './chat-script';

const script = [
  { isLeft: true, type: '2', message: 'Choose', Menus: [{ menu: 'Loans', type: 7 }] },
  { isLeft: true, type: '7', message: 'About loans' },
];

async function chat(file: Observable<unknown> = of(script)) {
  vi.spyOn(HttpClient.prototype, 'get').mockReturnValue(file);
  vi.spyOn(PageFrameComponent.prototype, 'toEnd').mockReturnValue();
  const { page } = await showPage(ChatAppPage);
  vi.useFakeTimers();
  return {
    page,
    said: () =>
      page['chatMessages']()
        .slice(1)
        .map(({ message }) => message),
  };
}
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('takes no option while the bot is typing', async () => {
  const { page, said } = await chat();
  page['newMesage']({ menu: 'Menu', type: 2 });
  vi.advanceTimersByTime(1999);
  page['newMesage']({ menu: 'Loans', type: 7 });
  page['menu']();
  expect([said(), page['message']()]).toEqual([['Menu'], 'Menu']);
  vi.advanceTimersByTime(5000);
  expect(said()).toEqual(['Menu', 'Choose']);
});

it.each([
  ['LOANS', of(script), 'About loans', ''],
  [' Loans', of(script), FALLBACK.message, ' Loans'],
  ['Menu', of(script), FALLBACK.message, 'Menu'], // only the built-in messages offer it
  ['Loans', of({}), FALLBACK.message, 'Loans'],
  ['Loans', throwError(() => new Error('not found')), FALLBACK.message, 'Loans'],
])('answers the typed text "%s" from the script alone', async (typed, file, answer, left) => {
  const { page, said } = await chat(file);
  page['message'].set(typed);
  page['sendMessage']();
  vi.advanceTimersByTime(2000);
  expect([said(), page['message']()]).toEqual([[typed, answer], left]);
});
