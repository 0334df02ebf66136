import { computed, DestroyRef, inject, signal } from '@angular/core';
import { twoDigits } from '../../core/format/dates';
import { textOf } from '../../core/format/texts';

/** Every minute lasts 59 seconds here, so that the customer is never the last to know that his OTP has expired. */
const MINUTE = 59;

/** How long an OTP is taken to be valid when the bank does not say. */
export const USUAL_MINUTES = 10;

/** How long an OTP is still good for. Ends with the page. It goes by the clock: timers stand still while the phone sleeps. */
export class Countdown {
  private readonly left = signal(0);
  private readonly lessThanOne = signal(false);
  private timer?: ReturnType<typeof setInterval>;

  readonly over = computed(() => this.left() === 0);
  readonly mmTime = computed(() =>
    this.lessThanOne() ? '0' : twoDigits(Math.max(0, Math.ceil(this.left() / MINUTE) - 1)),
  );
  readonly ssTime = computed(() => twoDigits(this.over() ? 0 : ((this.left() - 1) % MINUTE) + 1));

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  /** Starts anew with the bank's validity in minutes. One that cannot be read is over at once. */
  start(validity: number | string | null | undefined): void {
    this.stop();
    const minutes = Number.parseInt(textOf(validity) || String(USUAL_MINUTES), 10);
    const length = minutes >= 0 ? MINUTE * Math.max(minutes, 1) : 0;
    const begun = Date.now();
    const look = () => {
      this.left.set(Math.max(0, length - Math.round((Date.now() - begun) / 1000)));
      if (this.over()) this.stop();
    };
    this.lessThanOne.set(minutes === 0);
    this.timer = setInterval(look, 1000);
    look();
  }

  stop(): void {
    clearInterval(this.timer);
  }
}
