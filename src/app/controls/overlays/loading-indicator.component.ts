import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { LoadingService } from '../../core/loading.service';

/** Covers the page, and takes every tap, while the bank is asked. */
@Component({
  selector: 'loading-indicator',
  template: `
    @if (isLoading()) {
      <div class="loading-layer" [class.clear]="!isLong()" role="status" aria-label="Loading">
        @if (isLong()) {
          <img src="assets/imgs/loading.gif" alt="" />
        }
      </div>
    }
  `,
})
export class LoadingIndicatorComponent {
  protected readonly isLoading = signal(false);
  /** Most answers come at once: white and picture would only flicker, and keep a slow phone busy. */
  protected readonly isLong = signal(false);
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(LoadingService)
      .loading$.pipe(takeUntilDestroyed())
      .subscribe((value) => typeof value === 'boolean' && this.show(value));
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  private show(loading: boolean): void {
    if (loading === this.isLoading()) return;
    this.isLoading.set(loading);
    clearTimeout(this.timer);
    if (loading) this.timer = setTimeout(() => this.isLong.set(true), 300);
    else this.isLong.set(false);
  }
}
