import { sms } from './sms';

/** The bank's side of the stream that brings the texts. */
class Stream extends EventTarget {
  static last: Stream;
  constructor() {
    super();
    Stream.last = this;
  }
  close() {}
}
const send = (text: string) =>
  Stream.last.dispatchEvent(new MessageEvent('message', { data: JSON.stringify({ from: 'Bank', text }) }));

describe('an SMS', () => {
  beforeAll(async () => {
    vi.stubGlobal('EventSource', Stream);
    history.replaceState(null, '', '?phone=new&android');
    sms.start();
    await vi.waitUntil(() => Stream.last);
  });
  afterEach(() => {
    void sms.watch(); // takes what nobody has read
    sms.stop();
  });
  afterAll(() => {
    vi.unstubAllGlobals();
    history.replaceState(null, '', location.pathname);
  });

  it('is handed once, to the latest watch, even when it was faster than the watch', async () => {
    const first = vi.fn();
    void sms.watch().then(first);
    const second = sms.watch();
    send('111111 is your OTP');
    expect(await second).toBe('111111 is your OTP');
    expect(first).not.toHaveBeenCalled();

    send('222222 is your OTP');
    expect(await sms.watch()).toBe('222222 is your OTP');

    const third = vi.fn();
    void sms.watch().then(third);
    sms.stop();
    send('333333 is your OTP');
    await Promise.resolve();
    expect(third).not.toHaveBeenCalled();
  });

  it('shows as text until it is tapped', () => {
    send('<img src=x> 444444');
    const banner = [...document.querySelectorAll('button')].find((button) => button.textContent.includes('444444'))!;
    expect(banner.querySelector('img')).toBeNull();
    banner.click();
    expect(banner.isConnected).toBe(false);
  });
});
