import { signal } from '@angular/core';
import { isRefusal } from '../../core/server/bank-error';

/**
 * Something that the dashboard asks the bank for at the login, and shows or needs later. What the bank has not answered,
 * or what is outdated, is asked for again when the customer comes back to the page or needs it.
 */
export class Reading {
  readonly running = signal(false);
  /** The next return asks for it. */
  isDue = false;
  private underWay?: Promise<void>;

  constructor(
    private readonly work: () => Promise<void>,
    private readonly failed: (error: unknown) => void = () => undefined,
  ) {}

  /** Asks the bank. A call while it is being asked waits for the same answer. */
  start(): Promise<void> {
    return (this.underWay ??= this.ask().finally(() => (this.underWay = undefined)));
  }

  private async ask(): Promise<void> {
    this.running.set(true);
    this.isDue = false;
    try {
      await this.work();
    } catch (error) {
      this.isDue ||= !isRefusal(error);
      this.failed(error);
    } finally {
      this.running.set(false);
    }
  }
}
