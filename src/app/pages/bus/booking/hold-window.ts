// Held seats can be paid for a few minutes from the moment of the hold.
import { DestroyRef, inject, signal } from '@angular/core';
import { readDate, twoDigits, writeDate } from '../../../core/format/dates';
import { textOf } from '../../../core/format/texts';

/** The travel service writes the day of a booking month first: "03-05-2024" is the 5th of March. */
export const readBookingDate = (date: unknown) =>
  readDate(
    textOf(date)
      .trim()
      .replace(/^(\d\d?)([-/])(\d\d?)\2/, '$3$2$1$2'),
  );

export function bookingMoment(date: unknown, time: unknown): Date | undefined {
  const day = readBookingDate(date);
  return day && /\d[:.]\d\d/.test(textOf(time))
    ? readDate(`${writeDate(day, 'yyyy-MM-dd')} ${textOf(time)}`)
    : undefined;
}

/** Whole seconds that are left of the window; none when the moment cannot be read. A phone's clock may be behind. */
export function secondsLeft(date: unknown, time: unknown, window: number): number {
  const moment = bookingMoment(date, time);
  return moment ? Math.max(0, window - Math.round(Math.abs(Date.now() - +moment) / 1000)) : 0;
}

/** The seconds to count down, or 0 outside the window. The window opens one second after the hold. */
export function checkTicketTimeOut(date: unknown, time: unknown, window: number): number {
  const left = secondsLeft(date, time, window);
  return left < window ? left : 0;
}

/** Counts down by ticks, and stops with the page that has made it. */
export class RepaymentTimer {
  /** "04:59"; empty until it is started. */
  readonly displayTime = signal('');
  private tick?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  start(remainingTime: number, ended: () => void): void {
    this.displayTime.set(`${twoDigits(Math.floor(remainingTime / 60) % 60)}:${twoDigits(remainingTime % 60)}`);
    if (remainingTime > 0) this.tick = setTimeout(() => this.start(remainingTime - 1, ended), 1000);
    else ended();
  }

  stop(): void {
    clearTimeout(this.tick);
  }
}
