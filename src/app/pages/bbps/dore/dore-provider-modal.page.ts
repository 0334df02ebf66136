import { Component } from '@angular/core';
import type { DoreBillerRow } from '#contract';
import { withActualString } from '../../../core/server/actual-string';
import { listOf } from '../../../core/server/lists';
import { BillerPicker, BillerSource } from '../shared/biller-picker';
import { BillerPickerPage } from '../shared/biller-picker-page';
import { BillerPickerComponent } from '../shared/biller-picker.component';
import { askDore } from '../sponsor/dore-methods';
import type { AgentBank, BillScope } from '../shared/requests';
import { SPONSOR_PICKER, sponsorBillers, sponsorTail } from '../sponsor/sponsor-billers';

/** The billers of a category at Dore. */
@Component({
  selector: 'page-AxixBiller-modal',
  imports: [BillerPickerComponent],
  template: SPONSOR_PICKER,
  providers: [BillerPicker],
})
export class DoreProviderModalPage extends BillerPickerPage<DoreBillerRow> {
  protected sourceOf(scope: BillScope<AgentBank>): BillerSource<DoreBillerRow> {
    const keyword = scope.category.CATEGORY_KEYWORD;
    const request = {
      VARCHAR_1: keyword,
      Cat_Mst_Id: keyword,
      Method_Name: 'getbillernm' as const,
      ...sponsorTail(scope),
    };
    return {
      ...sponsorBillers(this.ask, scope),
      nameField: 'name',
      fetchBillerList: async () => listOf((await askDore(this.ask, withActualString(request))).data),
    };
  }
}
