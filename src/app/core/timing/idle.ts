/**
 * Calls once when nobody has touched the application for this long. It goes by the clock: timers stand still while
 * the phone sleeps, and the session must not outlive the night.
 */
export function watchInput(limit: number, onTimeout: () => void): void {
  let last = Date.now();
  const stop = new AbortController();
  const look = () => {
    if (stop.signal.aborted || Date.now() - last < limit) return;
    stop.abort();
    clearInterval(timer);
    onTimeout();
  };
  const input = () => {
    look(); // first: a touch must not revive a session that ended while the phone slept
    last = Date.now();
  };
  const timer = setInterval(look, 1000);
  // Not 'scroll': a slide show that plays by itself sends that too.
  for (const event of ['pointerdown', 'pointermove', 'keydown', 'wheel', 'touchmove'])
    document.addEventListener(event, input, { capture: true, passive: true, signal: stop.signal });
  document.addEventListener('visibilitychange', look, { signal: stop.signal });
}

/**
 * Resolves when the phone has nothing to do for the customer: the moment to fetch what may come next, and to draw what
 * can wait. On a phone that is never idle it comes after half a second.
 */
export const whenIdle = () =>
  new Promise<void>((resolve) => {
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve(), { timeout: 500 });
    else setTimeout(resolve);
  });
