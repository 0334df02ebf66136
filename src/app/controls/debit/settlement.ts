import { inject, Injectable } from '@angular/core';
import { AlertService } from '../../core/alert.service';
import { Hold } from '../../core/hold';
import { writeDate } from '../../core/format/dates';
import { translated } from '../../core/format/language';
import { CallingPage, coverWhileOut, outliving } from '../../core/server/api.service';
import { BankError, isRefusal, MAYBE_PAID, messageOf, sentences } from '../../core/server/bank-error';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { Warning } from '../../core/warning';
import { lockForm } from '../../core/lock-form';
import { refusesDebit } from './debit-refusal';
import { callsPaymentPending } from './under-way';

/**
 * What follows a debit. Each step runs at most once, and throws when it fails. It may go on after the page has been left,
 * so it sends its requests with `caller`, and reads the values that were debited, never the form. It must not wait for a
 * page or modal to open: none opens before the plan has ended.
 *
 * The `caller` of `debit` and `ask` has no time limit, because a slow answer may still say that the payment was made.
 * Whatever else these two steps look up is sent with `aside(caller)`, which has one.
 */
export interface Plan<Paid = unknown> {
  /** The debit's reference, which the customer quotes to the bank. */
  reference: string;
  /** The debit itself, where no OTP has authorised one before. */
  debit?(caller: CallingPage): Promise<unknown>;
  /** The steps before the payment. However they fail, nothing has been paid. */
  prepare?(caller: CallingPage): Promise<unknown>;
  /** Asks the provider to pay. A `BankError` that is not `answered`, or says "pending", means that it may have paid. */
  ask(caller: CallingPage): Promise<Paid>;
  /** Asks the bank to return the money; throws unless the bank has accepted. */
  reverse?(caller: CallingPage, why: Failure): Promise<unknown>;
  /** Keeps the records, after any ending. A failure does not change the ending, and is shown only after `paid`. */
  record?(caller: CallingPage, ending: Ending<Paid>): Promise<unknown>;
  /** Shown as an alert when the receipt cannot be. */
  paidText?: string;
  /** Follows the reason after an accepted reversal. */
  reversedText?: string;
  /** Follows the reason after an `unknown` ending, in place of the warning not to pay again. */
  unknownText?: Warning;
}

export interface Failure {
  /** What the failed step threw. */
  error: unknown;
  reason: string;
}

export interface NotPaid extends Failure {
  /**
   * `reversed`: the money is coming back. `debited`: surely not paid, and not returned. `unknown`: perhaps paid.
   * `refused`: the plan's own debit was refused, so no money has moved.
   */
  ended: 'reversed' | 'debited' | 'unknown' | 'refused';
  reversalFailure?: string;
  /** What has become of the money. */
  sentence: string;
  /** Reason, failed reversal and sentence together: what the page shows. */
  text: string;
}

export type Ending<Paid = unknown> = { ended: 'paid'; paid: Paid; text: string } | NotPaid;

/** A failure after which no reversal may be sent. It ends `debited`, or `unknown` when it is not `answered`. */
export class NoReversal extends BankError {}

/** Milliseconds after which the customer may leave the page. */
const HOLD_LIMIT = 120_000;

/** Runs what follows a debit to its end: the provider is asked once, and at most one reversal is sent. */
@Injectable({ providedIn: 'root' })
export class Settlement {
  private readonly alertCtrl = inject(AlertService);
  private readonly hold = inject(Hold);
  private readonly session = inject(UserLoginDataService);
  /** The latest run of each payment, until it has ended. Only the latest tells a late ending. */
  private readonly runs = new Map<unknown, unknown>();

  /** Keeps the customer on the page under one loading layer, and returns the ending for the page to show. */
  async run<Paid>(page: CallingPage, plan: Plan<Paid>): Promise<Ending<Paid>> {
    const uncover = coverWhileOut(page);
    lockForm(page.pageElement, true); // afterwards it must show what was sent
    const ending = await this.hold.until(this.withinLimit(outliving(page), plan)).finally(() => {
      uncover();
      lockForm(page.pageElement, false);
    });
    if (page.life?.destroyed) void this.alertCtrl.showToastBottom(ending.text);
    else this.hold.tell(ending.text);
    return ending;
  }

  /** After the limit the work goes on without the page, and an alert shows how it has ended. */
  private async withinLimit<Paid>(caller: CallingPage, plan: Plan<Paid>): Promise<Ending<Paid>> {
    const payment = plan.reference || plan; // without a reference, each run is a payment of its own
    this.runs.set(payment, plan);
    const begun = writeDate(new Date(), 'h:mm a');
    let timer: ReturnType<typeof setTimeout> | undefined;
    const limit = new Promise<undefined>((resolve) => (timer = setTimeout(() => resolve(undefined), HOLD_LIMIT)));
    let isLatest = false;
    const settled = settle(caller, plan).then((ending) => {
      isLatest = this.runs.get(payment) === plan;
      if (isLatest) this.runs.delete(payment);
      if (ending.ended === 'reversed' || (plan.debit && ending.ended !== 'refused')) this.session.noteDebit();
      return ending;
    });
    const recorded = settled.then((ending) => this.record(caller, plan, ending));

    const ending = await Promise.race([settled, limit]);
    await Promise.race([recorded, limit]);
    clearTimeout(timer);
    if (ending) return ending;
    if (plan.debit) this.session.noteDebit();
    void settled.then(({ text }) => (isLatest ? this.tellLate(begun, text) : undefined));
    const reason = translated('The bank is taking longer than usual.');
    return notPaid(plan, 'unknown', { error: new BankError(reason, false), reason });
  }

  /** Names the payment by its time, for the customer may have made another one since. */
  private tellLate(begun: string, ending: string): void {
    const text = `${translated('Your payment at {{time}}:', { time: begun })} ${ending}`;
    // Told in place of the warning, which a session that times out would repeat as its last word.
    this.hold.tell(text, this.alertCtrl.showToastBottom(text));
  }

  private async record<Paid>(caller: CallingPage, plan: Plan<Paid>, ending: Ending<Paid>): Promise<void> {
    try {
      await plan.record?.(caller, ending);
    } catch (error) {
      // Alone, "try after sometime" would be read as the ending, and a payment that has been made would be made again.
      if (ending.ended === 'paid') void this.alertCtrl.showToastBottom(sentences(ending.text, messageOf(error)));
    }
  }
}

type Step = 'debit' | 'prepare' | 'ask';

async function settle<Paid>(caller: CallingPage, plan: Plan<Paid>): Promise<Ending<Paid>> {
  // Cutting off a slow answer would reverse, or hide, a payment that has been made.
  const patient = { ...caller, timeout: undefined };
  let step: Step = 'debit';
  try {
    await plan.debit?.(patient);
    step = 'prepare';
    await plan.prepare?.(caller);
    step = 'ask';
    const paid = await plan.ask(patient);
    return { ended: 'paid', paid, text: plan.paidText ?? translated('Your payment has been made.') };
  } catch (error) {
    return afterFailure(caller, plan, step, error);
  }
}

async function afterFailure<Paid>(caller: CallingPage, plan: Plan<Paid>, step: Step, error: unknown) {
  const why = { error, reason: messageOf(error) };
  const unreversed = endingWithoutReversal(step, error);
  // A bug of our own in reading the provider's reply says nothing about the payment.
  const ownFault = step === 'ask' && !(error instanceof BankError);
  if (!plan.reverse || error instanceof NoReversal || ownFault) return notPaid(plan, unreversed, why);
  try {
    await plan.reverse(caller, why);
    return notPaid(plan, unreversed === 'refused' ? 'refused' : 'reversed', why);
  } catch (failure) {
    return notPaid(plan, unreversed, why, unreversed === 'refused' ? undefined : messageOf(failure));
  }
}

function endingWithoutReversal(step: Step, error: unknown): NotPaid['ended'] {
  if (step === 'prepare') return 'debited';
  if (step === 'debit') return refusesDebit(error) ? 'refused' : 'unknown';
  return !isRefusal(error) || callsPaymentPending(error.message) ? 'unknown' : 'debited';
}

function notPaid<Paid>(plan: Plan<Paid>, ended: NotPaid['ended'], why: Failure, reversalFailure?: string): NotPaid {
  const { reference, reversedText, unknownText = MAYBE_PAID } = plan;
  const debited = reference
    ? new Warning('The amount has been debited. Please contact the bank with reference {{reference}}.', { reference })
    : new Warning('The amount has been debited. Please contact the bank.');
  const sentence = sentences({ reversed: reversedText, debited, unknown: unknownText, refused: '' }[ended]);
  return { ended, ...why, reversalFailure, sentence, text: sentences(why.reason, reversalFailure, sentence) };
}
