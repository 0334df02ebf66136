import { Directive, output, signal } from '@angular/core';

/** How far a finger can pull. */
export const WHOLE_WAY = 200;

/**
 * Follows a finger or mouse to the right, springs back, and tells how many pixels it was pulled at the release. Keyboards
 * and screen readers need a button beside it.
 */
@Directive({
  selector: '[swipe]',
  host: {
    '[style.translate.px]': 'pulled()',
    '[class.held]': 'start() !== undefined',
    '(pointerdown)': 'hold($event)',
    '(pointermove)': 'follow($event)',
    '(pointerup)': 'release(true)',
    '(pointercancel)': 'release(false)',
  },
})
export class SwipeDirective {
  readonly swipe = output<number>();

  protected readonly start = signal<number | undefined>(undefined);
  protected readonly pulled = signal(0);

  protected hold({ currentTarget, pointerId, clientX }: PointerEvent): void {
    (currentTarget as Element).setPointerCapture(pointerId);
    this.start.set(clientX);
  }

  protected follow({ clientX }: PointerEvent): void {
    const start = this.start();
    if (start !== undefined) this.pulled.set(Math.min(WHOLE_WAY, Math.max(0, clientX - start)));
  }

  protected release(counts: boolean): void {
    if (counts && this.pulled()) this.swipe.emit(this.pulled());
    this.start.set(undefined);
    this.pulled.set(0);
  }
}
