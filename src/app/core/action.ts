import { DestroyRef, ElementRef, inject, Signal, signal } from '@angular/core';
import { AlertService } from './alert.service';
import { Hold } from './hold';
import { messageOf, savingFailure } from './server/bank-error';

export interface Action<A extends unknown[]> {
  (...args: A): Promise<void>;
  /** True while the work is under way. */
  readonly running: Signal<boolean>;
}

/**
 * Work that waits for the bank or the phone. While it runs, starting it again does nothing, so a double tap sends
 * money once. If it fails, the customer reads why.
 */
export function action<A extends unknown[]>(work: (...args: A) => void | Promise<void>): Action<A> {
  const life = inject(DestroyRef);
  return oneAtATime(work, (error) => (life.destroyed ? undefined : messageOf(error)));
}

/**
 * An `action` that changes something at the bank. While it waits for a reply, back does nothing and interruptions wait,
 * for 60 seconds at most. It gets its replies and shows its failure even if the page has been left between two steps.
 * A lost answer comes with the warning that the bank may have acted. Send its requests with the page as the caller.
 */
export function saving<A extends unknown[]>(work: (...args: A) => void | Promise<void>): Action<A> {
  const hold = inject(Hold);
  const element: Element = inject(ElementRef).nativeElement;
  return oneAtATime((...args: A) => hold.saving(element, () => work(...args)), savingFailure);
}

interface LookUp<A extends unknown[], Reply> {
  ask: (...args: A) => Promise<Reply>;
  /** Puts the reply on the screen. What it throws is a failure like any other. */
  take: (reply: Reply, ...args: A) => void | Promise<void>;
  /** For a field that can change without a new request: whether it still holds what was asked for. */
  stillWanted?: (...args: A) => boolean;
  /** In place of the usual alert. */
  fail?: (message: string) => void;
}

/**
 * A look-up that may be started again while it is under way: for another tab, account or number. Only the latest one
 * counts. The reply of an earlier one is dropped, and so is its failure.
 */
export function latest<A extends unknown[], Reply>(lookUp: LookUp<A, Reply>): (...args: A) => Promise<void> {
  const life = inject(DestroyRef);
  const alertCtrl = inject(AlertService);
  const { ask, take, stillWanted = () => true, fail = (message) => void alertCtrl.showToastBottom(message) } = lookUp;
  let started = 0;
  return async (...args) => {
    const turn = ++started;
    const counts = () => turn === started && !life.destroyed && stillWanted(...args);
    try {
      const reply = await ask(...args);
      if (counts()) await take(reply, ...args);
    } catch (error) {
      if (counts()) fail(messageOf(error));
    }
  };
}

function oneAtATime<A extends unknown[]>(
  work: (...args: A) => void | Promise<void>,
  failureText: (error: unknown) => string | undefined,
): Action<A> {
  const alertCtrl = inject(AlertService);
  const running = signal(false);
  const run = async (...args: A) => {
    if (running()) return;
    running.set(true);
    try {
      await work(...args);
    } catch (error) {
      const text = failureText(error);
      if (text !== undefined) void alertCtrl.showToastBottom(text);
    } finally {
      running.set(false);
    }
  };
  return Object.assign(run, { running: running.asReadonly() });
}
