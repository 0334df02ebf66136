import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';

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
  }
}

/** Makes the text of a block as small as its line wants it. In a field, the line is its `<input>`. */
export function fitOneLine(block: HTMLElement, line = block): void {
  block.style.removeProperty('--fit');
  const fit = line.clientWidth / line.scrollWidth;
  if (fit < 1) block.style.setProperty('--fit', String(Math.floor(fit * 100) / 100));
}
