import { Component, computed, signal } from '@angular/core';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { SearchFieldComponent } from '../../../controls/field/search-field.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { Page } from '../../../core/page';
import { isRefused, refusal } from '../../../core/server/replies';
import { settings } from '../../../core/settings';
import { textOf } from '../../../core/format/texts';

/** The sheets of schemes and interest rates, which the bank publishes as pictures. */
@Component({
  selector: 'page-InterestRate',
  imports: [EmptyStateComponent, PageFrameComponent, SearchFieldComponent],
  template: `
    <page-frame heading="Bank Scheme" band="N">
      <search-field pageTop class="strip" placeholder="Search by Scheme" [(typed)]="searchTerm" />
      @for (address of Items(); track $index) {
        <img class="card" loading="lazy" [src]="address" [alt]="address.split('/').at(-1)" />
      }
      @if (ItemsAll()?.length === 0) {
        <empty-state spoken="No Record Available" />
      } @else if (Items()?.length === 0) {
        <empty-state text="No Record Available" />
      }
    </page-frame>
  `,
  styles: `
    img.card {
      width: 100%;
      padding: 0;
      box-sizing: border-box;
    }
  `,
})
export class InterestRatePage extends Page {
  protected readonly ItemsAll = signal<string[] | undefined>(undefined); // until the bank has named them
  protected readonly searchTerm = signal('');
  protected readonly Items = computed(() =>
    this.ItemsAll()?.filter((address) => address.toLowerCase().includes(this.searchTerm().toLowerCase())),
  );

  ionViewDidEnter(): void {
    void this.GetFiles();
  }

  protected readonly GetFiles = action(async () => {
    const { LOGIN_USER_ID, BBPS_SET_MST_ID } = this.userlogindata.loginInfo;
    const request = {
      Request_From: 'MB' as const,
      Client_Mst_ID: '',
      login_user_id: LOGIN_USER_ID,
      Bbps_Set_Mst_Id: BBPS_SET_MST_ID,
    };
    const reply = await this.apiService.ask('/api/quandimore/GetFiles', request, this);
    if (isRefused(reply)) throw refusal({ msg: reply.message || reply.msg });
    const names = textOf(reply.fileName).split(',');
    this.ItemsAll.set(names.filter((name) => name).map((name) => `${settings.serviceUrl}/assets/public/${name}`));
  });
}
