import { Component, input } from '@angular/core';
import type { YesBillerRow } from '#contract';
import { listOf } from '../../../core/server/lists';
import { isRefused, refusalAmong } from '../../../core/server/replies';
import { BillerPicker, BillerSource } from '../shared/biller-picker';
import { BillerPickerPage } from '../shared/biller-picker-page';
import { BillerPickerComponent } from '../shared/biller-picker.component';
import { AgentBank, agentOf, BillScope } from '../shared/requests';
import { SPONSOR_PICKER, sponsorBillers } from '../sponsor/sponsor-billers';
import { askYes } from './requests';

/** The billers of a category at YES. */
@Component({
  selector: 'page-YESBiller-modal',
  imports: [BillerPickerComponent],
  template: SPONSOR_PICKER,
  providers: [BillerPicker],
})
export class YesProviderModalPage extends BillerPickerPage<YesBillerRow> {
  /** For a complaint only the whole list is offered. */
  readonly complaint = input<boolean>();

  protected sourceOf(scope: BillScope<AgentBank>): BillerSource<YesBillerRow> {
    return {
      ...sponsorBillers(this.ask, scope),
      nameField: 'billerName',
      fetchBillerList: () => this.fetchBillerList(scope),
      listOnly: this.complaint(),
    };
  }

  private async fetchBillerList(scope: BillScope<AgentBank>): Promise<YesBillerRow[]> {
    const { CATEGORY_KEYWORD: reqval, CAT_MST_ID: Cat_Mst_Id } = scope.category;
    const reply = await askYes<'billerList'>(this.ask, {
      Method: 'billerList',
      Method_Name: 'billerList',
      reqval,
      Cat_Mst_Id,
      ...agentOf(scope),
      Actual_String: '',
    });
    if (isRefused(reply)) throw refusalAmong(reply.message, reply.msg);
    return listOf(reply.data);
  }
}
