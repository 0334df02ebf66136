import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { BbpsBillerRow, BbpsMethodRequest } from '#contract';
import { OUTSIDE_CBS } from '../../../core/page';
import { BillerPicker, BillerSource } from '../shared/biller-picker';
import { BillerPickerPage } from '../shared/biller-picker-page';
import { BillerPickerComponent } from '../shared/biller-picker.component';
import { AgentBank, BillScope } from '../shared/requests';
import { askList, methodRequest } from './methods';

type ListRequest = BbpsMethodRequest<'GetBillerList' | 'GetSubBillerList'>;

/** The billers of a category at the generic bill service. */
@Component({
  selector: 'page-Billermodal',
  imports: [BillerPickerComponent, TranslatePipe],
  template: `<biller-picker recents="Recents" [heading]="'Select Account' | translate" />`,
  providers: [BillerPicker],
})
export class ProviderModalPage extends BillerPickerPage<BbpsBillerRow> {
  protected sourceOf(scope: BillScope<AgentBank>): BillerSource<BbpsBillerRow> {
    return {
      nameField: 'name',
      fetchBillerList: () =>
        this.billers(
          methodRequest(scope, 'GetBillerList', { VARCHAR_1: scope.category.CATEGORY_KEYWORD, request_from: 'MB' }),
        ),
      fetchSubBillerList: ({ id }) => this.billers(methodRequest(scope, 'GetSubBillerList', { VARCHAR_1: id })),
      adhocFlagOf: ({ ADHOC_FLAG }) => ADHOC_FLAG === 'Y',
      unlinkFields: ({ ADHOC_FLAG }) => ({ Adhoc_Flag: ADHOC_FLAG === 'Y' ? 'Y' : 'N' }),
    };
  }

  protected traceOf({ VARCHAR_1, Sub_Ag_Mst_Id, Bank_Reg_Mst_Id, Method_Name }: ListRequest): string {
    return [VARCHAR_1, 'MB', Sub_Ag_Mst_Id, this.CLIENT_MST_ID(), Bank_Reg_Mst_Id, Method_Name].join('~');
  }

  private billers(request: ListRequest): Promise<BbpsBillerRow[]> {
    return askList(this.ask, { ...request, Actual_String: this.traceOf(request) }, ({ billers }) => billers);
  }
}

/** The same picker under another title, whose requests carry their JSON text. No page opens it. */
@Component({
  selector: 'page-ElectricBill-modal',
  imports: [BillerPickerComponent, TranslatePipe],
  template: `<biller-picker [heading]="'Select Provider' | translate" />`,
  providers: [BillerPicker],
})
export class ElectricBillModalPage extends ProviderModalPage {
  override readonly CBS = OUTSIDE_CBS;

  protected override traceOf(request: ListRequest): string {
    return request.Actual_String;
  }
}
