import { afterNextRender, afterRenderEffect, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * On a narrow phone or with enlarged text a large amount becomes smaller; torn apart it would read as another sum.
 * For a block whose font size is multiplied by `--fit`, as that of `.hero` is.
 */
@Directive({ selector: '[oneLine]', host: { style: 'white-space: nowrap; min-width: 0' } })
export class OneLineDirective {
  /** The amount on show: it is measured again when this changes. */
  readonly oneLine = input.required<unknown>();

  constructor() {
    const element: HTMLElement = inject(ElementRef).nativeElement;
    afterRenderEffect(() => {
      this.oneLine();
      fitOneLine(element);
    });
    // A block that is only as wide as its text doesn't grow when there is more room around it.
    whenTurned(
      () => element.parentElement!,
      () => fitOneLine(element),
    );
  }
}

/** Makes the text of a block as small as its line wants it. In a field, the line is its `<input>`. */
export function fitOneLine(block: HTMLElement, line = block): void {
  block.style.removeProperty('--fit');
  const fit = line.clientWidth / line.scrollWidth;
  if (fit < 1) block.style.setProperty('--fit', String(Math.floor(fit * 100) / 100));
}

/**
 * Calls back when the element gets another width: the phone was turned, or its page shows again. While a page is hidden
 * nothing on it can be measured.
 */
export function whenTurned(place: () => HTMLElement, fit: () => unknown): void {
  const life = inject(DestroyRef);
  afterNextRender(() => {
    if (typeof ResizeObserver === 'undefined') return;
    let width: number | undefined; // the first one is known: the block has just been fitted to it
    const widths = new ResizeObserver(([seen]) => {
      const before = width;
      width = seen.contentRect.width;
      if (before !== undefined && width && width !== before) requestAnimationFrame(fit);
    });
    widths.observe(place());
    life.onDestroy(() => widths.disconnect());
  });
}
