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
    /* Keeps its place, so that what lies below moves no faster than the finger. */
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
    const height = Math.max(0, full - scrollTop);
    const page = this.element.closest('.ion-page'); // pages beneath may have a summary too
    page?.querySelectorAll<HTMLElement>('#dt, #amt').forEach((summary) => (summary.hidden = height > 0));

    fold.style.height = scrollTop > 0 ? `${height}px` : '';
    fold.style.marginBottom = scrollTop > 0 ? `${full - height}px` : '';
    for (const child of fold.children as HTMLCollectionOf<HTMLElement>) {
      const fits = child.offsetTop + child.clientHeight <= height;
      if (fits === !this.cutOff.has(child)) continue;
      child.style.opacity = fits ? '0.7' : 'unset';
      if (fits) this.cutOff.delete(child);
      else this.cutOff.add(child);
    }
  }
}
