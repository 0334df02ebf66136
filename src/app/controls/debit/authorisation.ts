import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { AuthorizeRequest, AuthorizeRow } from '#contract';
import { AlertService } from '../../core/alert.service';
import { Hold } from '../../core/hold';
import { ANSWER_LIMIT, ApiService, CallingPage } from '../../core/server/api.service';
import { CONTACT, MAYBE_DONE, MAYBE_PAID, messageOf, sentences } from '../../core/server/bank-error';
import { isApproved, isRefusing, reasonAmong, soundsSuccessful } from '../../core/server/replies';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import type { Warning } from '../../core/warning';
import { namesRefusal, refusesDebit } from './debit-refusal';

export type Outcome =
  | { ended: 'done'; row: AuthorizeRow }
  /** `row` is set when the refusal came as a response code. */
  | { ended: 'refused'; message: string; row?: AuthorizeRow }
  /** The money may have moved. Another try sends the same reference; only the bank can rule out a second debit. */
  | { ended: 'unknown'; message: string };

export interface AuthoriseOptions {
  /** Shown after a success for which the bank sends no message. */
  success?: string;
  /** Makes a sentence of a success message that is a record. */
  inWords?: (message: string) => string;
  /** The request is no payment (a cheque book, a standing order): changes the warning after an unknown outcome. */
  noPayment?: boolean;
  /** Runs after the debit, even if the page is gone, and then reports the result in place of the authorisation. */
  settle?: (row: AuthorizeRow) => Promise<void>;
}

/** Sends the OTP of a pending debit. One at a time, and the customer stays on the page until it has ended. */
@Injectable({ providedIn: 'root' })
export class Authorisation {
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly hold = inject(Hold);
  private readonly session = inject(UserLoginDataService);
  /** The references whose outcome is unknown, each with its warning. */
  private readonly unknown = new Map<string, Warning>();

  /** Returns nothing when another one is under way, or when the page is gone and an alert has shown the outcome. */
  async authorise(
    request: AuthorizeRequest,
    page: CallingPage,
    options: AuthoriseOptions = {},
  ): Promise<Outcome | undefined> {
    return this.hold.active ? undefined : this.hold.until(this.run(request, page, options));
  }

  isUnknown(reference = ''): boolean {
    return this.unknown.has(reference);
  }

  /** The customer gives up on this reference. If it may have been debited, warns him again and returns true. */
  abandon(reference = ''): boolean {
    const warning = this.unknown.get(reference);
    if (warning) void this.alertCtrl.showToastBottom(sentences(warning));
    return this.unknown.delete(reference);
  }

  private async run(request: AuthorizeRequest, page: CallingPage, options: AuthoriseOptions) {
    const outcome = this.withWarning(await this.post(request, page), request.RRN_Number ?? '', page, options);
    if (outcome.ended !== 'refused') this.session.noteDebit();
    if (outcome.ended === 'done' && options.settle) await options.settle(outcome.row);
    else {
      const text = outcome.ended === 'done' ? successText(outcome.row, options) : outcome.message;
      if (page.life?.destroyed) void this.alertCtrl.showToastBottom(text);
      else this.hold.tell(text);
    }
    return page.life?.destroyed ? undefined : outcome;
  }

  private async post(request: AuthorizeRequest, page: CallingPage): Promise<Outcome> {
    try {
      const sent = this.apiService.sendToServer('/api/quandimore/Authorize', request, page, { timeout: ANSWER_LIMIT });
      const reply = await firstValueFrom(sent);
      const complaint = reasonAmong(reply.Po_Error); // some banks write "SUCCESS" there
      if (complaint) return { ended: namesRefusal(complaint) ? 'refused' : 'unknown', message: complaint };
      const row = reply.cursor1?.[0];
      // What follows the debit names it by this number, also when the bank does not repeat it.
      if (row && isApproved(row))
        return { ended: 'done', row: { ...row, RRN_NUMBER: row.RRN_NUMBER || (request.RRN_Number ?? '') } };
      const said = reasonAmong(row?.RESPONSE_MESSAGE, reply.msg);
      if (!refuses(row) || !namesRefusal(said)) return { ended: 'unknown', message: said };
      // Beside a row without words `msg` may sound like a success.
      return { ended: 'refused', message: reasonAmong(row?.RESPONSE_MESSAGE) || CONTACT, row };
    } catch (error) {
      const message = messageOf(error);
      return { ended: refusesDebit(error) ? 'refused' : 'unknown', message };
    }
  }

  /** After an unknown outcome only a success settles it: the bank may refuse a repetition because it has paid. */
  private withWarning(outcome: Outcome, reference: string, page: CallingPage, options: AuthoriseOptions): Outcome {
    if (outcome.ended === 'done') {
      this.unknown.delete(reference);
      return outcome;
    }
    if (outcome.ended === 'refused' && !this.unknown.has(reference)) return outcome;
    const warning = options.noPayment ? MAYBE_DONE : MAYBE_PAID;
    this.unknown.set(reference, warning);
    if (!page.life?.destroyed) page.life?.onDestroy(() => this.abandon(reference));
    return { ended: 'unknown', message: sentences(outcome.message, warning) };
  }
}

/** Whether the row has an error code, and no words of success beside it: "0" and "1" may mean either. */
const refuses = (row: AuthorizeRow | undefined): boolean => isRefusing(row) && !soundsSuccessful(row?.RESPONSE_MESSAGE);

function successText({ RESPONSE_MESSAGE }: AuthorizeRow, { success = '', inWords }: AuthoriseOptions): string {
  const told = reasonAmong(RESPONSE_MESSAGE);
  return told ? (inWords?.(told) ?? told) : success;
}
