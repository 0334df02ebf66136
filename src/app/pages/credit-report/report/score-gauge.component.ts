import { afterNextRender, Component, computed, DestroyRef, inject, input, signal } from '@angular/core';
import { bandOf } from './score';

const COLOURS = ['#f44336', '#ee802d', '#e7be25', '#c1de1f', '#75cb23', '#39b826'];
const COUNTING_MS = 2000;
const SWINGING_MS = 4000;

/** In degrees from straight up. */
const angleOf = (score: number) => -90 + (180 * score) / 900;
const swing = (part: number) => 0.5 - Math.cos(Math.PI * part) / 2;
/** Overshoots and settles. */
const elastic = (part: number) => (part < 1 ? 1 - 2 ** (-10 * part) * Math.cos((2 * Math.PI * part) / 0.3) : 1);

/** The score on a dial and as a figure that counts up, once. Without a score the dial has no needle. */
@Component({
  selector: 'score-gauge',
  template: `
    <svg id="power-gauge" viewBox="0 0 200 110" aria-hidden="true">
      <g transform="translate(100 100)">
        @for (colour of colours; track colour) {
          <path
            class="arc"
            d="M-80 0A80 80 0 0 1-69.28-40L-60.62-35A70 70 0 0 0-70 0Z"
            [attr.fill]="colour"
            [attr.transform]="'rotate(' + 30 * $index + ')'"
          />
        }
        @if (score() !== undefined) {
          <path class="needle" d="M5 0 0-90-5 0 0 5Z" [attr.transform]="'rotate(' + needle() + ')'" />
        }
        @for (mark of marks; track mark) {
          <text [attr.transform]="'rotate(' + angleOf(mark) + ') translate(0 -83)'">{{ mark }}</text>
        }
      </g>
    </svg>
    <p class="score" aria-hidden="true">{{ counted() }}</p>
    <p class="spoken">{{ score() ?? '-' }}</p>
    <p class="label">{{ strokeMsg() }}</p>
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
    }
    svg {
      width: 100%;
      max-width: 320px;
      overflow: visible;
    }
    .arc {
      stroke: #fff;
      stroke-width: 1.2;
    }
    text {
      font-size: 9px;
      font-weight: 550;
      fill: var(--ink-soft);
      text-anchor: middle;
      /* A white rim, behind which the needle's tip ends. */
      stroke: var(--surface);
      stroke-width: 4;
      stroke-linejoin: round;
      paint-order: stroke;
    }
    .needle {
      fill: var(--ink);
    }
    .score {
      margin-top: 8px;
      font-size: 48px;
      line-height: 1.1;
      font-weight: 650;
    }
  `,
})
export class ScoreGaugeComponent {
  readonly score = input.required<number | undefined>();

  protected readonly colours = COLOURS;
  protected readonly marks = [0, 200, 400, 600, 800];
  protected readonly angleOf = angleOf;

  private readonly elapsed = signal(0);
  protected readonly strokeMsg = computed(() => bandOf(this.score()));
  protected readonly needle = computed(() => angleOf((this.score() ?? 0) * elastic(this.elapsed() / SWINGING_MS)));
  protected readonly counted = computed(() => {
    const score = this.score();
    if (score === undefined) return '-';
    return this.elapsed() < COUNTING_MS ? Math.ceil(score * swing(this.elapsed() / COUNTING_MS)) : score;
  });

  private frame = 0;

  constructor() {
    afterNextRender(() => this.draw());
    inject(DestroyRef).onDestroy(() => cancelAnimationFrame(this.frame));
  }

  private draw(): void {
    if (window.matchMedia?.('(prefers-reduced-motion: reduce)').matches) return this.elapsed.set(SWINGING_MS);
    const start = performance.now();
    const step = () => {
      this.elapsed.set(performance.now() - start);
      if (this.elapsed() < SWINGING_MS) this.frame = requestAnimationFrame(step);
    };
    this.frame = requestAnimationFrame(step);
  }
}
