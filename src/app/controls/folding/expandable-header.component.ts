import {
  AfterViewInit,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  numberAttribute,
  viewChild,
} from '@angular/core';

/**
 * What stands at the top of a scrolling page and folds up as the page scrolls: it loses a pixel of height with each
 * pixel. When nothing is left of it, the page's summary shows, the element with the id "dt" or "amt".
 */
@Component({
  selector: 'expandable-header',
  template: `<div #fold><ng-content /></div>`,
  styles: `
    /* Keeps its height, so that what lies below moves no faster than the finger. */
    :host {
      display: block;
      flex: none;
    }
    div {
      position: sticky;
      top: 0;
      overflow: hidden;
    }
  `,
  host: { '[style.min-height.px]': 'headerHeight()' },
})
export class ExpandableHeaderComponent implements AfterViewInit {
  readonly headerHeight = input.required({ transform: numberAttribute });

  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  private readonly life = inject(DestroyRef);
  private readonly fold = viewChild.required<ElementRef<HTMLElement>>('fold');
  private readonly cutOff = new Set<Element>();

  async ngAfterViewInit(): Promise<void> {
    const area = await this.element.closest('ion-content')?.getScrollElement();
    const scrolled = () => requestAnimationFrame(() => this.resizeHeader(area!.scrollTop));
    area?.addEventListener('scroll', scrolled, { passive: true });
    this.life.onDestroy(() => area?.removeEventListener('scroll', scrolled));
  }

  protected resizeHeader(scrollTop: number): void {
    const fold = this.fold().nativeElement;
    // With large text the content needs more than its usual height.
    const full = Math.max(this.headerHeight(), fold.scrollHeight);
    // What stands above it scrolls away first, or a gap would open below it.
    const above = this.element.previousElementSibling ? this.element.offsetTop : 0;
    const folded = Math.max(0, scrollTop - above);
    const height = Math.max(0, full - folded);
    const page = this.element.closest('.ion-page'); // pages beneath may have a summary too
    page?.querySelectorAll<HTMLElement>('#dt, #amt').forEach((summary) => (summary.hidden = height > 0));

    fold.style.height = folded ? `${height}px` : '';
    this.element.style.height = folded ? `${full}px` : '';
    for (const child of fold.children as HTMLCollectionOf<HTMLElement>) {
      const fits = child.offsetTop + child.clientHeight <= height;
      if (fits === !this.cutOff.has(child)) continue;
      child.style.opacity = fits ? '0.7' : 'unset';
      if (fits) this.cutOff.delete(child);
      else this.cutOff.add(child);
    }
  }
}
