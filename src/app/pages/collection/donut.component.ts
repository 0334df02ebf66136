import { Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { SpendAnalyserRow } from '#contract';
import { withPaise } from '../../core/format/money';
import { CHANNELS, rowOf, TOTAL } from './channels';

/** The middle of the ring, whose stroke is 54 wide. */
const RADIUS = 81;
/** Degrees of a channel's slice. Its weight is 20 of 100.2; the rest is a sliver. */
const SLICE = (360 * 20) / 100.2;
const COLOURS = [
  'var(--accent) 40%, var(--ink)',
  'var(--accent) 70%, var(--ink)',
  'var(--accent) 100%, white',
  'var(--accent) 70%, white',
  'var(--accent) 45%, white',
];
/** Where each caption's first line stands, and from which side it is written. */
const CAPTIONS = [
  [-76, 102, 'end'],
  [-106, -60, 'end'],
  [0, -138, 'middle'],
  [106, -60, 'start'],
  [76, 102, 'start'],
] as const;

/** Degrees count clockwise from the bottom. */
const point = (degrees: number, radius = RADIUS) =>
  `${-radius * Math.sin((degrees * Math.PI) / 180)} ${radius * Math.cos((degrees * Math.PI) / 180)}`;
const arc = (from: number, to: number) => `M${point(from)}A${RADIUS} ${RADIUS} 0 0 1 ${point(to)}`;

/** The five channels around the total. The slices are equal whatever the amounts: it is a menu, not a measure. */
@Component({
  selector: 'collection-donut',
  imports: [TranslatePipe],
  template: `
    <svg viewBox="-195 -160 390 300" role="group" [attr.aria-label]="'Statement Report' | translate">
      @for (slice of slices(); track slice.code) {
        <g role="button" tabindex="0" (click)="chosen.emit(slice.code)" (keydown.enter)="chosen.emit(slice.code)">
          <path [attr.d]="slice.path" [style.stroke]="slice.colour"><title>Statement Report: 20.0%</title></path>
          <text [attr.x]="slice.x" [attr.y]="slice.y" [attr.text-anchor]="slice.anchor">
            {{ slice.word | translate }}
            <tspan [attr.x]="slice.x" dy="20" [style.font-size.px]="fitting(slice.amount, 17, 160)">
              {{ slice.amount }}
            </tspan>
          </text>
        </g>
      }
      <path class="gaps" [attr.d]="gaps" />
      <path class="sliver" [attr.d]="sliver" (click)="chosen.emit(undefined)">
        <title>Statement Report: 0.2%</title>
      </path>
      <g role="button" tabindex="0" (click)="chosen.emit(undefined)" (keydown.enter)="chosen.emit(undefined)">
        <circle r="52" />
        <text y="-8" text-anchor="middle" class="total">
          {{ 'Total' | translate }}
          <tspan x="0" dy="24" [style.font-size.px]="fitting(total(), 20, 175)">{{ total() }}</tspan>
        </text>
      </g>
    </svg>
    <dl class="card values" aria-hidden="true">
      @for (slice of slices(); track slice.code) {
        <div (click)="chosen.emit(slice.code)">
          <dt><i [style.background]="slice.colour"></i>{{ slice.word | translate }}</dt>
          <dd>{{ slice.amount }}</dd>
        </div>
      }
      <div class="total" (click)="chosen.emit(undefined)">
        <dt>{{ 'Total' | translate }}</dt>
        <dd>{{ total() }}</dd>
      </div>
    </dl>
  `,
  styles: `
    :host {
      margin-inline: -16px;
    }
    g {
      cursor: pointer;
    }
    path {
      fill: none;
      stroke-width: 54;
      pointer-events: stroke;
    }
    .gaps {
      stroke: #fff;
      stroke-width: 3;
      pointer-events: none;
    }
    .sliver {
      stroke: var(--edge);
    }
    circle {
      fill: transparent;
    }
    text {
      font-size: 15px;
    }
    /* Text in a picture is not enlarged: whoever needs it larger reads it below the ring. */
    .values {
      margin: 0 16px;
    }
    i {
      display: inline-block;
      width: 12px;
      height: 12px;
      margin-inline-end: 8px;
    }
    @container (width >= 22ch) {
      .values {
        display: none;
      }
    }
    @container (width < 22ch) {
      text[x] {
        fill: transparent;
      }
    }
    .total {
      fill: var(--ink-soft);

      tspan {
        fill: var(--ink);
        font-weight: 650;
      }
    }
  `,
})
export class DonutComponent {
  readonly rows = input.required<SpendAnalyserRow[]>();
  /** A channel's code, or undefined for all channels. */
  readonly chosen = output<string | undefined>();

  protected readonly slices = computed(() =>
    CHANNELS.map(({ code, word }, index) => {
      const [x, y, anchor] = CAPTIONS[index];
      const [path, colour] = [arc(index * SLICE, (index + 1) * SLICE), `color-mix(in srgb, ${COLOURS[index]})`];
      return { code, word, x, y, anchor, path, colour, amount: withPaise(rowOf(this.rows(), code)?.BAL) };
    }),
  );
  protected readonly total = computed(() => withPaise(rowOf(this.rows(), TOTAL)?.BAL));
  protected readonly sliver = arc(5 * SLICE, 360);
  protected readonly gaps = [0, 1, 2, 3, 4, 5]
    .map((index) => `M${point(index * SLICE, 53)}L${point(index * SLICE, 109)}`)
    .join('');

  /** A long amount is written smaller. */
  protected fitting(text: string, size: number, room: number): number {
    return Math.min(size, room / text.length);
  }
}
