import { ApplicationRef, createComponent, DestroyRef, ElementRef, inject, inputBinding } from '@angular/core';
import { whenIdle } from '../../core/timing/idle';
import { Stacks } from '../../core/navigation/navigation';
import { PageName, PAGES } from '../../core/navigation/page-map';
import { pause } from '../../core/timing/pause';
import { network } from '../../device/network';

/**
 * After which events the phone has something better to do than to prepare pages, and for how many milliseconds: a tap may
 * open a page, and a page that comes in is drawn. Touch events are among them because a finger that scrolls sends no other.
 */
const BUSY_AFTER = {
  pointerdown: 700,
  pointerup: 700,
  pointercancel: 700,
  touchmove: 700,
  touchend: 700,
  touchcancel: 700,
  wheel: 700,
  click: 700,
  ionViewWillEnter: 350,
};

/**
 * Gets the pages of a menu ready while the customer reads it, so that each opens fast the first time. It loads code and
 * asks the bank nothing. It goes in small steps, and takes one only while its page is in front and nobody touches it.
 * A page makes its own, as one of its fields.
 */
export class Preparing {
  private readonly pages = inject(PAGES);
  private readonly stacks = inject(Stacks);
  private readonly application = inject(ApplicationRef);
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  private readonly life = inject(DestroyRef);
  private readonly fingers = new Set<number>();
  private scrollingFingers = 0;
  private busyUntil = 0;

  constructor() {
    const stop = new AbortController();
    this.life.onDestroy(() => stop.abort());
    const listening = { capture: true, passive: true, signal: stop.signal };
    for (const [type, time] of Object.entries(BUSY_AFTER))
      document.addEventListener(type, (event) => this.note(event, time), listening);
  }

  /** Loads these pages. One that cannot be fetched now is fetched when it is opened. */
  async load(names: PageName[]): Promise<void> {
    for (const name of new Set(names)) {
      if (!(await this.turn())) return;
      await this.pages[name]().catch(() => undefined);
    }
  }

  /** Draws a hidden field of each kind, and removes it. */
  async drawFields(): Promise<void> {
    if (!(await this.turn())) return;
    const samples = await import('../../controls/field/field-sample.component').catch(() => undefined);
    for (const kind of samples?.FIELD_KINDS ?? []) {
      if (!(await this.turn())) return;
      const sample = createComponent(samples!.FieldSampleComponent, {
        environmentInjector: this.application.injector,
        bindings: [inputBinding('kind', () => kind)],
      });
      this.element.append(sample.location.nativeElement);
      this.application.attachView(sample.hostView);
      // Angular makes the element in one frame, and Ionic fills it in the next.
      for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
      sample.destroy();
      sample.location.nativeElement.remove();
    }
  }

  private note(event: Event, time: number): void {
    this.busyUntil = Math.max(this.busyUntil, performance.now() + time);
    const { type, pointerId, touches } = event as PointerEvent & Partial<TouchEvent>;
    if (touches) this.scrollingFingers = touches.length;
    else if (type === 'pointerdown') this.fingers.add(pointerId);
    else this.fingers.delete(pointerId);
  }

  /** Waits until a step is in nobody's way; false when the page has been closed meanwhile. */
  private async turn(): Promise<boolean> {
    for (;;) {
      await whenIdle();
      if (this.life.destroyed) return false;
      const untouched = !this.fingers.size && !this.scrollingFingers && performance.now() > this.busyUntil;
      if (untouched && this.stacks.isActive(this.element) && network.isOnline()) return true;
      await pause(200);
    }
  }
}
