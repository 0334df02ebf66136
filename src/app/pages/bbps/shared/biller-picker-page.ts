import { Directive, inject, input, OnInit } from '@angular/core';
import type { BbpsId } from '#contract';
import { ModalPage } from '../../../core/page';
import type { BbpsCategoryRecord } from '../../../core/session/user-login-data.service';
import { BillerPicker, BillerPickResult, BillerSource, ListedBiller } from './biller-picker';
import type { AgentBank, Ask, BillScope } from './requests';

/** What a biller picker is opened with. */
export const pickerParamsOf = ({ login, bank, category }: BillScope<AgentBank>) => ({
  CategoryName: category,
  CLIENT_MST_ID: login.CLIENT_MST_ID,
  SUB_AG_MST_ID: bank.SUB_AG_MST_ID,
  BANK_REG_MST_ID: bank.BANK_REG_MST_ID,
  Secret_Key: bank.SECRET_KEY ?? undefined,
  url: bank.URL,
});

/** Lets the customer choose a biller of one category. Back closes it with null, for the reason that `PickerPage` gives. */
@Directive()
export abstract class BillerPickerPage<Row extends ListedBiller>
  extends ModalPage<BillerPickResult<Row> | null>
  implements OnInit
{
  readonly CategoryName = input.required<BbpsCategoryRecord>();
  readonly CLIENT_MST_ID = input<BbpsId>();
  readonly SUB_AG_MST_ID = input<BbpsId>();
  readonly BANK_REG_MST_ID = input<BbpsId>();
  readonly Secret_Key = input<string>();
  readonly url = input<string>();

  private readonly picker = inject<BillerPicker<Row>>(BillerPicker);
  protected readonly ask: Ask = (path, request) => this.apiService.ask(path, request, this);

  protected abstract sourceOf(scope: BillScope<AgentBank>): BillerSource<Row>;

  ngOnInit(): void {
    const bank = {
      SUB_AG_MST_ID: this.SUB_AG_MST_ID(),
      BANK_REG_MST_ID: this.BANK_REG_MST_ID(),
      SECRET_KEY: this.Secret_Key(),
      URL: this.url(),
    };
    const scope = { login: this.userlogindata.loginInfo, bank, category: this.CategoryName() };
    this.picker.open({ scope, ask: this.ask, close: (result) => this.close(result) }, this.sourceOf(scope));
  }

  override onBack(): void {
    this.close(null);
  }
}
