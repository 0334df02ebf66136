import { afterNextRender, Directive, ElementRef, inject } from '@angular/core';

/**
 * The heading of a step within a page. It takes the focus when the step opens: the button that led here is gone, and a
 * screen reader would be left on nothing.
 */
@Directive({ selector: 'h2[stepHeading]', host: { tabindex: '-1' } })
export class StepHeadingDirective {
  constructor() {
    const heading: HTMLElement = inject(ElementRef).nativeElement;
    afterNextRender(() => heading.focus({ preventScroll: true }));
  }
}
