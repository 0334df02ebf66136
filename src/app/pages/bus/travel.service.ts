import { inject, Injectable } from '@angular/core';
import type { TravelIdentityParams, TravelListKey, TravelMethod, TravelMethodRequest, TravelMethods } from '#contract';
import { GlobalObjService } from '../../core/session/global-obj.service';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService, CallingPage, SendOptions } from '../../core/server/api.service';
import { UserLoginDataService } from '../../core/session/user-login-data.service';

export type TravelReply<M extends TravelMethod> = TravelMethods[M]['reply'];

/** The way to the travel service, which is asked as before a login, and the way out of the bus pages. */
@Injectable({ providedIn: 'root' })
export class TravelService {
  private readonly apiService = inject(ApiService);
  private readonly session = inject(UserLoginDataService);
  private readonly globalObj = inject(GlobalObjService);
  private readonly nav = inject(Navigation);

  ask<M extends TravelMethod>(
    method: M,
    fields: TravelMethods[M]['request'],
    page: CallingPage,
    options?: SendOptions,
  ): Promise<TravelReply<M>> {
    const request = { ...fields, REQKEYWORD: method, Method_Name: method, ...this.identity() } as TravelMethodRequest;
    return this.apiService.askBeforeLogin(this.apiService.concatUrl(), request, page, options);
  }

  /** The next rows of one of the customer's lists. */
  askList(key: TravelListKey, recordset: number, page: CallingPage) {
    return this.apiService.askBeforeLogin(
      this.apiService.concatHelp(),
      {
        REQKEYWORD: 'TRAVELHELP',
        User_Code: '0',
        Keyword: `${key}|${recordset}`,
        Method_Name: 'TRAVELHELP',
        ...this.identity(),
      },
      page,
    );
  }

  /** Leaves the bus pages for the dashboard. */
  goback(): void {
    this.globalObj.setStatusBarForOtherApp();
    void this.nav.setRoot('BankAccountDetailsPage');
  }

  private identity(): TravelIdentityParams {
    const { CLIENT_MST_ID, BANK_REG_MST_ID, LOGIN_USER_ID } = this.session.loginInfo;
    return {
      Client_Mst_Id: CLIENT_MST_ID,
      BANK_REG_MST_ID,
      Enter_User_Id: LOGIN_USER_ID,
      Enter_Desc: LOGIN_USER_ID,
      enter_User_Type: this.globalObj.userType,
    };
  }
}
