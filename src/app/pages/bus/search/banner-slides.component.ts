import { afterNextRender, Component, DestroyRef, ElementRef, inject, input } from '@angular/core';

const EVERY = 3000;

/** Pictures that follow one another by themselves, and under the finger. */
@Component({
  selector: 'banner-slides',
  template: `
    <div>
      @for (picture of pictures(); track $index) {
        <img [src]="'assets/travel-app/imgs/' + picture" alt="" />
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      overflow: hidden;
    }
    div {
      display: flex;
    }
    img {
      flex: 0 0 100%;
      height: 35vh;
      margin-inline-end: 10px;
      box-sizing: border-box;
      border: 1px solid var(--rule);
      border-radius: 10px;
      background: var(--surface);
      object-fit: contain;
    }
  `,
})
export class BannerSlidesComponent {
  readonly pictures = input.required<string[]>();

  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  private readonly life = inject(DestroyRef);

  constructor() {
    afterNextRender(() => void this.start().catch(console.error));
  }

  private async start(): Promise<void> {
    const { default: carousel } = await import('embla-carousel');
    if (this.life.destroyed) return;
    const slides = carousel(this.element, { loop: true, duration: 18 }); // frames: 300 ms
    const stillness = matchMedia('(prefers-reduced-motion: reduce)');
    const timer = setInterval(() => this.element.offsetParent && slides.scrollNext(stillness.matches), EVERY);
    this.life.onDestroy(() => {
      clearInterval(timer);
      slides.destroy();
    });
  }
}
