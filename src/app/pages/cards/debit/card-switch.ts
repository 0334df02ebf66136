import { inject } from '@angular/core';
import type {
  BankRow,
  CardActionFields,
  CardReference,
  GreenPinApiReply,
  GreenPinCardDetails,
  OtpReply,
  RowsResponse,
} from '#contract';
import { AlertService } from '../../../core/alert.service';
import { ApiService, CallingPage } from '../../../core/server/api.service';
import { BankError } from '../../../core/server/bank-error';
import { isApproved, noneIfSaidSo, reasonAmong, refusalAmong } from '../../../core/server/replies';
import { UserLoginDataService } from '../../../core/session/user-login-data.service';
import type { CardActionRow, CardChangeRow } from './card-actions';
import { changeOf, detailsOf, Method, queryOf } from './switch-requests';

/** A page's way to the card switch, which tells nothing in `msg`. */
export class CardSwitch {
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly session = inject(UserLoginDataService);

  constructor(private readonly page: CallingPage) {}

  /** What an action needs to know. */
  async details({ details, form }: CardActionRow, card: CardReference): Promise<GreenPinCardDetails | undefined> {
    const request = detailsOf(this.session, details, form, card);
    const answer = this.apiService.ask('/api/quandimore/postGP', request, this.page);
    const [row] = await answer.then(({ cursor1 }) => cursor1).catch(noneIfSaidSo);
    return row;
  }

  tellNoDetails({ failures }: CardActionRow): void {
    void this.alertCtrl.showToastBottom(failures.noDetails);
  }

  query(method: Method, card: CardReference, details: GreenPinCardDetails): Promise<GreenPinApiReply> {
    return this.apiService.ask('/api/greenPin/postToApi', queryOf(this.session, method, card, details), this.page);
  }

  /** Has the switch carry out the action. A refusal is thrown: call it within `saving`. */
  async change(
    { change, form, failures }: CardChangeRow,
    card: CardReference,
    fields: CardActionFields,
  ): Promise<void> {
    const request = changeOf(this.session, change, form, card, fields);
    const asked = this.apiService.ask('/api/quandimore/postGP', request, this.page, { judgesItself: true });
    const reply: RowsResponse<Partial<BankRow>> & Pick<OtpReply, 'Po_Error'> = await asked;
    if (reasonAmong(reply.Po_Error)) throw refusalAmong(reply.Po_Error);
    const [row] = reply.cursor1;
    if (!isApproved(row)) throw new BankError(failures.refused(row));
  }
}
