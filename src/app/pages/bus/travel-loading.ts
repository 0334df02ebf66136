import { Component, Injectable } from '@angular/core';
import { LoadingIndicatorComponent } from '../../controls/overlays/loading-indicator.component';
import { LoadingService } from '../../core/loading.service';

/**
 * The switch of the bus pages, apart from that of the banking pages. A page that can wait for an answer while another
 * page opens provides its own, or the other one would be covered too.
 */
@Injectable({ providedIn: 'root' })
export class TravelLoadingService extends LoadingService {}

/** Covers a bus page's content while the travel service is asked. The header stays in reach. */
@Component({
  selector: 'loader-tavel-app',
  providers: [{ provide: LoadingService, useExisting: TravelLoadingService }],
  template: `
    @if (isLoading()) {
      <div
        class="loading-layer loading-indicator-container-tavel-app"
        [class.clear]="!isLong()"
        role="status"
        aria-label="Loading"
      >
        @if (isLong()) {
          <img src="assets/imgs/loading.gif" alt="" />
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class TravelLoadingIndicatorComponent extends LoadingIndicatorComponent {}
