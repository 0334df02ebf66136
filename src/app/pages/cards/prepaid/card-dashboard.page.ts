import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Page } from '../../../core/page';

const ENTRIES = [
  { text: 'Card Topup', picture: 'topup', page: 'TopupCardPage' },
  { text: 'Card Info Enquiry', picture: 'enquiry', page: 'CardEnquiryPage' },
  { text: 'A/c Statement', picture: 'statement', page: 'CardStatementPage' },
  { text: 'Card Block/Unblock', picture: 'block', page: 'CardBlockUnblockPage' },
] as const;

/** The menu of the prepaid card. */
@Component({
  selector: 'page-card-dashboard',
  imports: [PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Topup Card">
      <div class="rows menu">
        @for (entry of entries; track entry) {
          <button type="button" (click)="OpenPage(entry)">
            <img alt="" [src]="'assets/imgs/prepaid-card/' + entry.picture + '.svg'" />
            <b>{{ entry.text | translate }}</b>
            <span class="soft" aria-hidden="true">&gt;&gt;</span>
          </button>
        }
      </div>
    </page-frame>
  `,
  styles: `
    .rows.menu:first-child {
      margin-top: -17px;

      > button {
        min-height: 80px;
      }
      img {
        width: 48px;
        height: 48px;
      }
    }
    b {
      flex: 1;
      min-width: 0;
    }
    /* Enlarged, "Block/Unblock" needs the room. */
    @container (width < 16ch) {
      span {
        display: none;
      }
    }
  `,
})
export class CardDashboardPage extends Page {
  protected readonly entries = ENTRIES;

  protected OpenPage({ page }: (typeof ENTRIES)[number]): void {
    void this.nav.push(page);
  }
}
