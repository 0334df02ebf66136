/** From lifting the finger to lifting it again. Nobody reads what has appeared and aims at it in this time. */
const MILLISECONDS = 400;
/** Less than a row's height, so the neighbouring control can be tapped at once. */
const PIXELS = 30;

/**
 * Drops the second tap of a double tap. It would act twice, or hit what has come under the finger meanwhile: the page
 * beneath an alert, the page before, the next row. Where fast taps are meant (keypads, steppers, seats, calendars), put
 * `data-fast-taps` on the control, and `data-last-tap` on a key of it that moves on. Keyboards and screen readers pass.
 */
export function dropSecondTaps(): void {
  let byFinger = false;
  let isSecond = false;
  let last: { tap: MouseEvent; control: Element | null } | undefined;

  const drop = (event: MouseEvent) => {
    if (!isSecond || !event.detail) return; // the click of a key has no count
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  // A finger sends one `mousedown` for each tap, and none when it scrolls. Dropping it also keeps the focus in place.
  const judge = (tap: MouseEvent) => {
    const target = tap.target as Element;
    const control = target.closest('[data-fast-taps]') ?? target.closest('input, textarea');
    const repeats = byFinger ? last && isClose(last.tap, tap) : tap.detail > 1; // the system counts a mouse's clicks
    isSecond = !!repeats && !(control && control === last?.control);
    last = { tap, control: target.closest('[data-last-tap]') ? null : control };
    drop(tap);
  };
  addEventListener('pointerdown', ({ pointerType }) => (byFinger = pointerType !== 'mouse'), true);
  addEventListener('mousedown', judge, true);
  addEventListener('click', drop, true);
}

const isClose = (first: MouseEvent, second: MouseEvent): boolean =>
  second.timeStamp - first.timeStamp < MILLISECONDS &&
  Math.hypot(second.screenX - first.screenX, second.screenY - first.screenY) < PIXELS;
