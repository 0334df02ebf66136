import { Injectable } from '@angular/core';

/**
 * Keeps the customer where he is while a payment is being authorised: whatever would leave the page waits until the
 * outcome is known.
 */
@Injectable({ providedIn: 'root' })
export class Hold {
  private readonly held = new Set<Promise<unknown>>();

  get active(): boolean {
    return this.held.size > 0;
  }

  /** Holds the page until this work has ended, well or badly. */
  until<T>(work: Promise<T>): Promise<T> {
    this.held.add(work);
    const release = () => this.held.delete(work);
    work.then(release, release);
    return work;
  }

  /** Resolves when nothing is held any more, the handlers of the outcome included. */
  async free(): Promise<void> {
    while (this.active) await Promise.allSettled(this.held);
  }
}
