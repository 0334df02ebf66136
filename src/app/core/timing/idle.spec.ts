import { watchInput } from './idle';

describe('the idle watch', () => {
  const LIMIT = 310_000;
  const touch = () => document.dispatchEvent(new Event('pointerdown'));
  const ended = vi.fn<() => void>();

  beforeEach(() => {
    vi.useFakeTimers();
    ended.mockClear();
    watchInput(LIMIT, ended);
  });
  afterEach(() => vi.useRealTimers());

  it('ends the session 310 seconds after the last touch, once', () => {
    vi.advanceTimersByTime(305_000);
    touch();
    vi.advanceTimersByTime(309_000);
    expect(ended).not.toHaveBeenCalled();
    vi.advanceTimersByTime(400_000);
    expect(ended).toHaveBeenCalledTimes(1);
  });

  it('is not kept alive by something that scrolls by itself', () => {
    vi.advanceTimersByTime(305_000);
    document.dispatchEvent(new Event('scroll'));
    vi.advanceTimersByTime(6000);
    expect(ended).toHaveBeenCalledTimes(1);
  });

  it('is not revived by the touch that wakes a sleeping phone', () => {
    vi.setSystemTime(Date.now() + LIMIT); // the clock went on, the timers did not
    touch();
    expect(ended).toHaveBeenCalledTimes(1);
  });
});
