import { whenIdle } from '../timing/idle';

/** Entries kept in the browser's history, so that Back has something to go back to. */
const SPARE = 20;

/**
 * Makes the browser's Back button the phone's back key. Browsers skip history entries that were added without the
 * user having done anything, so they are refilled at every touch and key.
 */
export function browserBackAsBackKey(): void {
  let at = (history.state as { spare?: number } | null)?.spare ?? 0;
  const refill = (entries: number) => {
    while (at < entries) history.pushState({ spare: ++at }, '');
  };
  const onInput = () => {
    refill(1); // Back may follow at once, and would leave the application
    void whenIdle().then(() => refill(SPARE)); // a slow phone takes 50 ms for all of them
  };
  for (const event of ['click', 'keydown']) document.addEventListener(event, onInput, true);
  window.addEventListener('popstate', (event) => {
    const now = (event.state as { spare?: number } | null)?.spare ?? 0;
    const back = now < at;
    at = now;
    if (back) document.dispatchEvent(new Event('backbutton'));
  });
}
