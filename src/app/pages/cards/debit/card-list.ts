import { inject, signal } from '@angular/core';
import type { CardAccountRecord, CardListRequest } from '#contract';
import { latest } from '../../../core/action';
import { AlertService } from '../../../core/alert.service';
import { bankUser } from '../../../core/session/bank-identity';
import { Navigation } from '../../../core/navigation/navigation';
import { ApiService, CallingPage } from '../../../core/server/api.service';
import { isRefused } from '../../../core/server/replies';
import { UserLoginDataService } from '../../../core/session/user-login-data.service';

export const cardListOf = (session: UserLoginDataService): CardListRequest => ({
  ...bankUser(session),
  Customer_ID: session.loginInfo.CBS_CUSTOMER_ID,
});

/** The customer's debit cards, for a page that lists them. */
export class CardList {
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly session = inject(UserLoginDataService);
  private readonly nav = inject(Navigation);

  readonly Items = signal<CardAccountRecord[]>([]);

  constructor(
    private readonly page: CallingPage,
    private readonly showFailure: (text: string) => unknown,
  ) {}

  readonly GetCardDet = latest({
    ask: () => {
      this.Items.set([]); // a card may have changed, and its old state must not outlast a lost reading
      return this.apiService.ask('/api/quandimore/Get_CardAcDetails', cardListOf(this.session), this.page);
    },
    take: async (reply) => {
      if (isRefused(reply)) {
        await this.alertCtrl.presentAlert('No Card Issue ', 'Alert');
        if (!this.page.life?.destroyed) await this.nav.pop();
      } else if (reply.cursor1.length) this.Items.set(reply.cursor1);
      else void this.alertCtrl.showToastBottom('No ATM Card Data Found.');
    },
    fail: (message) => void this.showFailure(message),
  });
}
