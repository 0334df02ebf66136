import { Component, input } from '@angular/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { spendAnalyserRequest } from './channels';
import { NamedSummaryPage } from './named-summary-page';
import { SummaryComponent } from './summary.component';

/** An institution's collections by client. */
@Component({
  selector: 'page-client-summary',
  imports: [PageFrameComponent, SummaryComponent],
  template: `
    <page-frame heading="Client Summary" help="13">
      <collection-summary [total]="total()" [tiles]="tiles()" (open)="OpenTransactionSummary($event?.CLIENT_MST_ID)" />
    </page-frame>
  `,
})
export class ClientSummaryPage extends NamedSummaryPage {
  /** Without it the clients of all sub-institutions are listed. */
  readonly INSTI_SUB_MST_ID = input<number | string>();
  protected readonly nameField = 'CLIENT_NAME';

  protected request() {
    return spendAnalyserRequest(this.userlogindata.loginInfo, 'S', { Insti_Sub_Mst_Id: this.INSTI_SUB_MST_ID() ?? '' });
  }

  protected OpenTransactionSummary(CLIENT?: number | string): void {
    void this.nav.push('StateChartPage', { CLIENT: CLIENT ?? undefined });
  }
}
