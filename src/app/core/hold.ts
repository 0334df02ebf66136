import { Injectable } from '@angular/core';

/**
 * Keeps the customer where he is while a payment is being authorised: whatever would leave the page waits until the
 * outcome is known. It also sees to it that he learns the outcome.
 */
@Injectable({ providedIn: 'root' })
export class Hold {
  private readonly held = new Set<Promise<unknown>>();
  private waiting = 0;
  private unread?: string;

  get active(): boolean {
    return this.held.size > 0;
  }

  /** Whether something waits to leave the page: what the page showed then would be gone at once. */
  get awaited(): boolean {
    return this.waiting > 0;
  }

  /** Holds the page until this work has ended, well or badly. */
  until<T>(work: Promise<T>): Promise<T> {
    this.held.add(work);
    const release = () => this.held.delete(work);
    work.then(release, release);
    return work;
  }

  /** Resolves when nothing is held any more, by the handlers of the outcome neither. */
  async free(): Promise<void> {
    if (!this.active) return;
    this.waiting++;
    while (this.active) {
      await Promise.allSettled(this.held);
      await new Promise((resolve) => setTimeout(resolve)); // the handlers' turn
    }
    this.waiting--;
  }

  /** What the page in front tells the customer now. It counts as read when he touches the screen. */
  tell(text: string): void {
    this.unread = text;
    const read = new AbortController();
    const touched = () => {
      this.unread = undefined;
      read.abort();
    };
    for (const event of ['pointerdown', 'keydown'])
      document.addEventListener(event, touched, { capture: true, signal: read.signal });
  }

  /** For whoever takes that page away: what has to be said again. */
  takeUnread(): string | undefined {
    const text = this.unread;
    this.unread = undefined;
    return text;
  }
}
