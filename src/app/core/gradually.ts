import { effect, Signal, signal } from '@angular/core';

/** A thousand rows take a slow phone two seconds: this gives what fits on the screen first, the rest when it is idle. */
export function gradually<Row>(rows: Signal<Row[]>): Signal<Row[]> {
  const shown = signal<Row[]>([]);
  effect((onCleanup) => {
    const all = rows();
    let next: number | undefined;
    const show = (count: number) => {
      shown.set(all.slice(0, count));
      if (count < all.length) next = requestIdleCallback(() => show(count + 50));
    };
    show(15);
    onCleanup(() => next !== undefined && cancelIdleCallback(next));
  });
  return shown.asReadonly();
}
