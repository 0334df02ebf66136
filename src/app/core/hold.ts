import { Injectable } from '@angular/core';

/**
 * Keeps the customer on the page while the bank carries out a payment or saves something, and makes sure that he
 * learns the result.
 *
 * A payment (`until`) stops all navigation. A guard is weaker: it stops only the back key and interruptions (network,
 * location, idleness), so the page can still open its result.
 */
@Injectable({ providedIn: 'root' })
export class Hold {
  private readonly payments = new Set<Promise<unknown>>();
  /** Each guard with the page on which it stops the back key; without a page it stops it everywhere. */
  private readonly guards = new Map<Promise<void>, Element | undefined>();
  /** How many saving actions are running on each page. */
  private readonly savings = new WeakMap<Element, number>();
  private unread?: string;

  /** True while a payment is under way. */
  get active(): boolean {
    return this.payments.size > 0;
  }

  /** Stops all navigation until this work has ended. The work itself must not wait for a page: it would hang. */
  until<T>(work: Promise<T>): Promise<T> {
    this.payments.add(work);
    const release = () => this.payments.delete(work);
    work.then(release, release);
    return work;
  }

  /** Stops the back key and interruptions until the returned function is called. */
  guard(within?: Element): () => void {
    let ended!: () => void;
    const guard = new Promise<void>((resolve) => (ended = resolve));
    this.guards.set(guard, within && pageOf(within));
    return () => {
      this.guards.delete(guard);
      ended();
    };
  }

  /** Marks the element's page as saving while the work runs. Its requests and navigation are guarded meanwhile. */
  async saving<T>(within: Element, work: () => T | Promise<T>): Promise<T> {
    const page = pageOf(within);
    const count = (change: number) => this.savings.set(page, (this.savings.get(page) ?? 0) + change);
    count(1);
    try {
      return await work();
    } finally {
      count(-1);
    }
  }

  isSaving(within: Element | undefined): boolean {
    return !!within && !!this.savings.get(pageOf(within));
  }

  /** Whether the back key must do nothing on this page. */
  stopsBack(page: Element | undefined): boolean {
    return this.active || [...this.guards.values()].some((guarded) => !guarded || guarded === page);
  }

  /** Resolves once no payment is under way and the callers have handled the result. */
  free(): Promise<void> {
    return ended(() => [...this.payments]);
  }

  /** Waits until the page may be taken away. Returns the result that the customer has not read yet, to be repeated. */
  async beforeInterruption(): Promise<string | undefined> {
    await ended(() => [...this.payments, ...this.guards.keys()]);
    const text = this.unread;
    this.unread = undefined;
    return text;
  }

  /**
   * Remembers the result that the page is about to show. It counts as read at the next touch or key, or once `closed`
   * resolves: an alert may have to wait until another has been closed.
   */
  tell(text: string, closed?: Promise<unknown>): void {
    const read = new AbortController();
    const markRead = () => {
      if (this.unread === text) this.unread = undefined;
      read.abort();
    };
    this.unread = text;
    if (closed) return void closed.then(markRead);
    for (const event of ['pointerdown', 'keydown'])
      document.addEventListener(event, markRead, { capture: true, signal: read.signal });
  }
}

const pageOf = (element: Element): Element => element.closest('.ion-page') ?? element;

async function ended(running: () => Promise<unknown>[]): Promise<void> {
  while (running().length) {
    await Promise.allSettled(running());
    await new Promise((resolve) => setTimeout(resolve)); // lets the callers start their next step
  }
}
