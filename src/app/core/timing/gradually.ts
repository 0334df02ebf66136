import { computed, effect, linkedSignal, Signal } from '@angular/core';
import { whenIdle } from './idle';

/**
 * A long list for a template. A thousand rows take a slow phone two seconds, so this gives the `first` ones, which fill
 * the screen, at once, and `step` more whenever the phone is idle.
 */
export function gradually<Row>(rows: Signal<readonly Row[]>, { first = 15, step = 50 } = {}): Signal<Row[]> {
  const count = linkedSignal({ source: rows, computation: () => first });
  effect((onCleanup) => {
    if (count() >= rows().length) return;
    let wanted = true;
    onCleanup(() => (wanted = false));
    void whenIdle().then(() => wanted && count.update((shown) => shown + step));
  });
  return computed(() => rows().slice(0, count()));
}
