import { Directive, ElementRef, inject } from '@angular/core';

/** Lets a mouse pull a row of cards sideways, as a finger does by itself. */
@Directive({
  selector: '[mouseSwipe]',
  host: {
    '(pointerdown)': 'take($event)',
    '(pointermove)': 'pull($event)',
    '(pointerup)': 'letGo()',
    '(pointercancel)': 'letGo()',
    '(dragstart)': '$event.preventDefault()', // a picture on a card would be dragged away
  },
})
export class MouseSwipeDirective {
  private readonly row: HTMLElement = inject(ElementRef).nativeElement;
  private from?: { x: number; left: number };
  private isPulled = false;

  protected take({ pointerType, button, clientX }: PointerEvent): void {
    if (pointerType === 'mouse' && button === 0) this.from = { x: clientX, left: this.row.scrollLeft };
  }

  protected pull({ clientX, pointerId }: PointerEvent): void {
    if (!this.from) return;
    const way = this.from.x - clientX;
    if (!this.isPulled && Math.abs(way) < 8) return; // still a click
    this.isPulled = true;
    this.row.setPointerCapture(pointerId); // what lies beneath is not clicked any more
    this.row.style.scrollSnapType = 'none';
    this.row.scrollLeft = this.from.left + way;
  }

  /** Goes on to the next card in this direction, or back when it was hardly pulled. */
  protected letGo(): void {
    const [first, second] = [...this.row.children] as HTMLElement[];
    if (this.from && this.isPulled && first && second) {
      const width = second.offsetLeft - first.offsetLeft;
      const cards = (this.row.scrollLeft - this.from.left) / width;
      const card = Math.round(this.from.left / width) + Math.round(cards + Math.sign(cards) * 0.3);
      this.row.addEventListener('scrollend', () => (this.row.style.scrollSnapType = ''), { once: true });
      this.row.scrollTo({ left: card * width, behavior: 'smooth' });
    }
    this.from = undefined;
    this.isPulled = false;
  }
}
