import { Component, computed, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { callOutline, mailOutline } from 'ionicons/icons';
import type { ContactRecord } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { clientIdentity } from '../../core/session/bank-identity';
import { Page } from '../../core/page';
import { requireRecords } from '../../core/server/replies';

/** How to reach the service, by phone and by mail. */
@Component({
  selector: 'page-contact-us',
  imports: [IonIcon, PageFrameComponent, TranslatePipe],
  templateUrl: './contact-us.page.html',
  styles: `
    .card {
      gap: 4px;
      text-align: center;
    }
    h2:first-child {
      margin-bottom: 8px;
    }
    h2:not(:first-child) {
      margin-top: 20px;
      text-decoration: underline;
      text-decoration-thickness: 1px;
      text-underline-offset: 4px;
    }
    .link {
      justify-content: center;
      gap: 8px;
      overflow-wrap: anywhere;
    }
    ion-icon {
      flex: none;
      font-size: 22px;
    }
  `,
})
export class ContactUsPage extends Page {
  protected readonly icons = { callOutline, mailOutline };
  /** The line of the address that stands out. */
  protected readonly company = 'Tromk Softlabs Pvt Ltd ';
  /** The bank's rows, in their order. */
  protected readonly groups = ['', 'Customer Care', 'Sales'];
  protected readonly contacts = signal<ContactRecord[]>([]);
  protected readonly Items = computed(() => this.contacts()[0]?.ADDRESS_1?.split('|') ?? []);

  constructor() {
    super();
    if (this.userlogindata.loginInfo.token) void this.GetTC();
  }

  protected readonly GetTC = action(async () => {
    const identity = clientIdentity(this.userlogindata);
    const request = { client_mst_id: identity.Client_Mst_Id, ...identity, Device_Id: 'SID' };
    this.contacts.set(requireRecords(await this.apiService.ask('/api/quandimore/getContactus', request, this)));
  });
}
