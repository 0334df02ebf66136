import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { TravelPgEncryptRequest } from '#contract';
import { writeDate } from '../../../core/format/dates';
import { GlobalObjService } from '../../../core/session/global-obj.service';
import { shortAmount, sumOf } from '../../../core/format/money';
import { ApiService, CallingPage } from '../../../core/server/api.service';
import { BankError, CONTACT, nothingDone } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { requireSuccess } from '../../../core/server/replies';
import { settings } from '../../../core/settings';
import { textOf } from '../../../core/format/texts';
import { Order } from './order';

/** What the bus merchant needs before the gateway can open. Each step throws its reason. */
@Injectable({ providedIn: 'root' })
export class TravelGateway {
  private readonly apiService = inject(ApiService);
  private readonly globalObj = inject(GlobalObjService);

  /** The merchant's id at the gateway. */
  async pgMerchantMaster(page: CallingPage): Promise<string> {
    const request = { marchent_mst_id: this.globalObj.MERCHANT_ID, Opflag: 'V' } as const;
    const { data } = requireSuccess(await this.apiService.ask('/api/axisbbps/GetPGMerchantMaster', request, page));
    const id = textOf(listOf(data)[0]?.MARCHENT_MST_ID);
    if (!id) throw new BankError(CONTACT);
    return id;
  }

  /** The gateway's address for this payment. */
  async pgEncryptRequest(
    page: CallingPage,
    merchant: string,
    pgRefNo: string,
    holdId: string,
    { amount, payer }: Order,
  ): Promise<string> {
    const now = new Date();
    const incrdata: TravelPgEncryptRequest['incrdata'] = {
      MERCHANT_ID: this.globalObj.MERCHANT_ID,
      USER_LOGIN_CODE: this.globalObj.USER_LOGIN_CODE,
      USER_LOGIN_PASSWORD: this.globalObj.USER_LOGIN_PASSWORD,
      TRANSACTION_AMOUNT: shortAmount(sumOf([amount])),
      PG_KEYWORD: this.globalObj.PG_KEYWORD,
      REQ_CLIENT_TRAN_REF_NO: pgRefNo,
      ORDER_DETAILS: `${holdId}~${payer.mobile}~MOBILE`,
      PAYER_DETAILS: `${payer.name}~${payer.mobile}~${payer.email}`,
      TRANSACTION_DATE: writeDate(now, 'ddMMyyyy'),
      TRANSACTION_TIME: writeDate(now, 'hhmmss'),
      ORIGINAL_URL: settings.busMerchant.originalUrl,
      RETURN_URL: settings.busMerchant.returnUrl,
    };
    const reply = await firstValueFrom(
      this.apiService.sendToServerForEncrypt('/api/axisbbps/pgEncrypt', { incrdata }, page),
    ).catch(nothingDone);
    const items = listOf(requireSuccess(reply).data);
    return `${this.apiService.concatTravelPaymentUrl()}?${merchant}|${items.slice(1).join('|')}`;
  }
}
