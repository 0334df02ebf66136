import { Directive, signal } from '@angular/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { Page } from '../../../core/page';
import { BbpsHeadingComponent } from './bbps-heading.component';

export const HISTORY = `<page-frame [band]="band"><bbps-heading pageHeading /></page-frame>`;
export const HISTORY_PARTS = [BbpsHeadingComponent, PageFrameComponent];

/** Only a header: the bank has no operation that lists such a history. No control leads to the operations below. */
@Directive()
export abstract class HistoryPage extends Page {
  protected readonly band: string = 'Y';
  protected readonly model = signal({
    userName: '',
    lastLogin: '',
    BUSINESS_DETAILS: '',
    MYQR: '',
    mobile: '',
    client_mst_id: '',
  });

  protected getStorageData(): Promise<void> {
    const {
      CLIENT_NAME,
      LOGIN_DATE,
      BUSINESS_DETAILS = '',
      LOGIN_USER_ID,
      CLIENT_MST_ID,
    } = this.userlogindata.loginInfo;
    const client_mst_id = String(CLIENT_MST_ID);
    this.model.set({
      userName: CLIENT_NAME,
      lastLogin: LOGIN_DATE,
      BUSINESS_DETAILS,
      MYQR: '',
      mobile: LOGIN_USER_ID,
      client_mst_id,
    });
    return this.Get_TransactionHistory();
  }

  protected readonly Get_TransactionHistory = action(async () => {
    const Client_Mst_ID = this.userlogindata.loginInfo.CLIENT_MST_ID;
    await this.apiService.ask('/api/quandimore/Get_KAVUCLIENTBANK', { Client_Mst_ID, Bank_Reg_Mst_Id: '' }, this);
  });

  protected Help(): Promise<void> {
    return this.nav.push('TermsConditionsPage', { TYPE: 69 });
  }

  protected close(): Promise<void> {
    return this.nav.setRoot('BankAccountDetailsPage');
  }

  override onBack(): void {
    void this.close();
  }
}
