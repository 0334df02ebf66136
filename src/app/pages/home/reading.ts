import { signal } from '@angular/core';
import { isRefusal } from '../../core/server/bank-error';

/**
 * Something that the dashboard asks the bank for at the login, and shows or needs later. When the customer comes back,
 * the page repeats those that are due.
 */
export class Reading {
  readonly running = signal(false);
  /** The bank has not answered, or its answer is out of date. */
  isDue = false;
  private underWay?: Promise<void>;

  constructor(
    private readonly work: () => Promise<void>,
    private readonly failed: (error: unknown) => void = () => undefined,
  ) {}

  /** Asks the bank. A call while it is being asked waits for the same answer. Never rejects. */
  start(): Promise<void> {
    return (this.underWay ??= this.ask().finally(() => (this.underWay = undefined)));
  }

  /** Asks for what has changed at the bank: an answer that is on its way may still be the old one. */
  async renew(): Promise<void> {
    await this.underWay;
    await this.start();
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
