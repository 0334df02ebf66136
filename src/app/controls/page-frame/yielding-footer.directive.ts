import { afterNextRender, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

/** How much of the screen's height a footer may keep for itself. */
const SHARE = 0.25;

/**
 * A footer that would crowd out the page, as with the keyboard open or with enlarged text, goes to the end of the
 * content and scrolls with it. One with a field in it stays: moving it would close the keyboard.
 */
@Directive({ selector: '[yieldsTo]' })
export class YieldingFooterDirective {
  /** The content. */
  readonly yieldsTo = input.required<HTMLElement>();

  private readonly footer = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    const life = inject(DestroyRef);
    afterNextRender(() => {
      if (typeof ResizeObserver === 'undefined') return;
      const content = this.yieldsTo().parentElement!;
      // In the next frame: a move changes the sizes that are being reported.
      const sizes = new ResizeObserver(() => requestAnimationFrame(() => this.place(content)));
      sizes.observe(this.footer);
      sizes.observe(content);
      life.onDestroy(() => sizes.disconnect());
    });
  }

  private place(content: HTMLElement): void {
    const { footer } = this;
    if (!content.offsetParent || footer.querySelector('input, textarea')) return;
    const crowds = footer.offsetHeight > innerHeight * SHARE;
    if (crowds === content.contains(footer)) return;
    if (crowds) this.yieldsTo().append(footer);
    else content.after(footer);
  }
}
