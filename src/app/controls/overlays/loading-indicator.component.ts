import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { LoadingService } from '../../core/loading.service';

/** Covers the page, and takes every tap, while the bank is asked. */
@Component({
  selector: 'loading-indicator',
  template: `
    @if (isLoading()) {
      <div class="loading-layer" role="status" aria-label="Loading">
        <img src="assets/imgs/loading.gif" alt="" />
      </div>
    }
  `,
})
export class LoadingIndicatorComponent {
  /** The last switch value: it holds no count. */
  protected readonly isLoading = signal(false);

  constructor() {
    inject(LoadingService)
      .loading$.pipe(takeUntilDestroyed())
      .subscribe((value) => typeof value === 'boolean' && this.isLoading.set(value));
  }
}
