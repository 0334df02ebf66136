import { afterNextRender, DestroyRef, Directive, effect, ElementRef, inject, model } from '@angular/core';
import EmblaCarousel, { type EmblaCarouselType } from 'embla-carousel';

/** Views side by side that follow the finger: `<div [(slides)]="position"><div> one child for each view </div></div>`. */
@Directive({ selector: '[slides]', host: { class: 'slides' } })
export class SlidesDirective {
  /** The position of the view on show, or of the one that is coming. */
  readonly slides = model.required<number>();
  private slider?: EmblaCarouselType;

  constructor() {
    const element: HTMLElement = inject(ElementRef).nativeElement;
    afterNextRender(() => {
      if (typeof IntersectionObserver === 'undefined') return;
      this.slider = EmblaCarousel(element, { startIndex: this.slides() });
      this.slider.on('select', (slider) => this.slides.set(slider.selectedScrollSnap()));
      // While its page is hidden the carousel has no width, and falls back to its first view.
      this.slider.on('reInit', (slider) => slider.scrollTo(this.slides(), true));
    });
    effect(() => {
      const position = this.slides();
      this.slider?.scrollTo(position);
    });
    inject(DestroyRef).onDestroy(() => this.slider?.destroy());
  }
}
