import { Component } from '@angular/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { spendAnalyserRequest } from './channels';
import { NamedSummaryPage } from './named-summary-page';
import { SummaryComponent } from './summary.component';

/** An institution's collections by sub-institution. */
@Component({
  selector: 'page-corporate-summary',
  imports: [PageFrameComponent, SummaryComponent],
  template: `
    <page-frame heading="Statement" help="13">
      <collection-summary [total]="total()" [tiles]="tiles()" (open)="OpenClientSummary($event?.INSTI_SUB_MST_ID)" />
    </page-frame>
  `,
})
export class CorporateSummaryPage extends NamedSummaryPage {
  protected readonly nameField = 'SUB_INSTI_NAME';

  protected request() {
    return spendAnalyserRequest(this.userlogindata.loginInfo, 'A');
  }

  protected OpenClientSummary(INSTI_SUB_MST_ID?: number | string): void {
    void this.nav.push('ClientSummaryPage', { INSTI_SUB_MST_ID });
  }
}
