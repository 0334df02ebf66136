import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Page } from '../../core/page';

/** The IMPS menu, with its one tile. */
@Component({
  selector: 'page-Imps',
  imports: [PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="IMPS Transfer">
      <section class="card">
        <div class="tiles three">
          <button type="button" (click)="Transaction()">
            <span><img src="assets/imgs/BankAccImages/P2A.png" alt="" /></span>{{ 'Transaction (P2A)' | translate }}
          </button>
        </div>
      </section>
    </page-frame>
  `,
})
export class ImpsPage extends Page {
  /** Some openers give it; the transfer takes its accounts from the session. */
  readonly accountlist = input<readonly AccountRecord[]>();

  protected Transaction(): void {
    void this.nav.push('ImpsEntryPage');
  }
}
