import { computed, effect, linkedSignal, Signal } from '@angular/core';

const PAUSE = 60;

/** A long list for a template: first what fills the screen, so that a key or tap is answered at once, then the rest. */
export function inSteps<Row>(rows: Signal<readonly Row[]>, step: number): Signal<Row[]> {
  const count = linkedSignal({ source: rows, computation: () => step });
  effect((onCleanup) => {
    if (count() >= rows().length) return;
    const timer = setTimeout(() => count.update((shown) => shown + 2 * step), PAUSE);
    onCleanup(() => clearTimeout(timer));
  });
  return computed(() => rows().slice(0, count()));
}
