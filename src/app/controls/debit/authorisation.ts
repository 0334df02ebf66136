import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { AuthorizeRequest, AuthorizeRow, BankRow } from '#contract';
import { AlertService } from '../../core/alert.service';
import { Hold } from '../../core/hold';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { BankError, messageOf } from '../../core/server/bank-error';

export type Outcome =
  | { ended: 'done'; row: AuthorizeRow }
  /** The bank has said no; `row` is missing when it said so in another way than with a response code. */
  | { ended: 'refused'; message: string; row?: AuthorizeRow }
  /** No readable answer: the money may have moved. Asking again is safe, the bank debits once for a reference. */
  | { ended: 'unknown'; message: string };

/** Milliseconds until an authorisation counts as unanswered. */
const LIMIT = 60_000;
const MAYBE_PAID = 'Your payment may have been made. Please check your last transactions before you pay again.';

/** Has the bank carry out a pending debit. One at a time, and nothing leaves the page before it is known how it ended. */
@Injectable({ providedIn: 'root' })
export class Authorisation {
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly hold = inject(Hold);

  /**
   * Gives nothing when there is nothing left to do: one is under way already, or the page is being taken away and an
   * alert has told the customer how it ended. `success` is what he reads when the bank has no words of its own.
   */
  async authorise(request: AuthorizeRequest, page: CallingPage, success = ''): Promise<Outcome | undefined> {
    return this.hold.active ? undefined : this.hold.until(this.run(request, page, success));
  }

  private async run(request: AuthorizeRequest, page: CallingPage, success: string): Promise<Outcome | undefined> {
    const outcome = await this.post(request, page);
    const text = outcome.ended === 'done' ? outcome.row.RESPONSE_MESSAGE || success : outcome.message;
    if (page.life?.destroyed) {
      await this.alertCtrl.showToastBottom(text);
      return undefined;
    }
    this.hold.tell(text);
    return outcome;
  }

  private async post(request: AuthorizeRequest, page: CallingPage): Promise<Outcome> {
    try {
      const sent = this.apiService.sendToServer('/api/quandimore/Authorize', request, page, { timeout: LIMIT });
      const { Po_Error, cursor1, msg } = await firstValueFrom(sent);
      if (Po_Error) return { ended: 'refused', message: Po_Error };
      const row = cursor1?.[0];
      if (!row) return { ended: 'unknown', message: MAYBE_PAID };
      return row.RESPONSE_CODE === '00'
        ? { ended: 'done', row }
        : { ended: 'refused', message: reasonOf(row, msg), row };
    } catch (error) {
      const message = messageOf(error);
      const answered = error instanceof BankError && error.answered;
      return answered ? { ended: 'refused', message } : { ended: 'unknown', message: `${message} ${MAYBE_PAID}` };
    }
  }
}

/** The bank's words; its refusals come in replies whose `msg` may say "SUCCESS". */
export function reasonOf(row: BankRow | undefined, msg = ''): string {
  const said = row?.RESPONSE_MESSAGE || msg;
  return said && said.toUpperCase() !== 'SUCCESS' ? said : 'Please Contact to Administrator.';
}
