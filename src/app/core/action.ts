import { DestroyRef, inject, Signal, signal } from '@angular/core';
import { AlertService } from './alert.service';
import { messageOf } from './server/bank-error';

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
  const alertCtrl = inject(AlertService);
  const life = inject(DestroyRef);
  const running = signal(false);
  const run = async (...args: A) => {
    if (running()) return;
    running.set(true);
    try {
      await work(...args);
    } catch (error) {
      if (!life.destroyed) void alertCtrl.showToastBottom(messageOf(error));
    } finally {
      running.set(false);
    }
  };
  return Object.assign(run, { running: running.asReadonly() });
}
