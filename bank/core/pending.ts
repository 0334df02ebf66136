import type { AuthorizeRow, BankOtpRow, BankRegistrationRow } from '#contract';
import type { Context } from './context.ts';
import type { Otp } from './otps.ts';
import { decline } from './refusals.ts';

/** What a pending request answers when it has been carried out. */
type Answer = AuthorizeRow & BankRegistrationRow;

/** A request that waits for its OTP. */
export interface PendingPlan {
  /** What the customer confirms, as the SMS says it: "your transfer of Rs. 500.00 to Anil Shinde". */
  purpose: string;
  /**
   * Carries it out, when the OTP was right. Runs to its end once; `decline('…')` in it leaves everything as it was,
   * and the customer may try again. Its result goes into the row that the application gets.
   */
  execute: (reference: string) => Partial<Answer>;
  /** "Y", or "R" when the approver of a company confirms that he rejects something. */
  decision?: 'Y' | 'R';
  minutes?: number;
  /** A registration is confirmed without a login. */
  kind?: 'debit' | 'registration';
}

interface Authorisation {
  kind: 'debit' | 'registration';
  reference: string;
  otp: string;
  /** The decision in the request. It must be the one for which the OTP was sent. */
  decision?: string;
}

interface Pending extends PendingPlan {
  reference: string;
  otp: Otp;
  answer?: Answer;
}

/**
 * Debits and everything else that the bank confirms with an OTP, by their retrieval reference numbers.
 *
 *   context.checkTransactionPin(request.TPIN);
 *   return rows([
 *     context.bank.pending.create(context, {
 *       purpose: `your transfer of ${amountText(amount)} to ${payee.name}`,
 *       execute: () => {
 *         ledger.transfer({ from, to, amount, narration });
 *         return { RESPONSE_MESSAGE: 'Amount transferred.' };
 *       },
 *     }),
 *   ]);
 *
 * The page then shows the OTP control; its "Authorize" ends up in `authorise`. Nothing else is needed.
 */
export class PendingRequests {
  readonly #pending = new Map<string, Pending>();
  #last = Math.floor(Date.now() / 1000) * 100;

  /** Sends the OTP and gives the row that says so. */
  create(context: Context, plan: PendingPlan): BankOtpRow {
    const otp = context.bank.otps.send(context, plan);
    const reference = String(++this.#last);
    this.#pending.set(reference, { ...plan, reference, otp });
    return {
      RESPONSE_CODE: '00',
      RESPONSE_MESSAGE: 'An OTP has been sent to your mobile number.',
      RRN_NUMBER: reference,
      OTP_EXPDURATION: otp.minutes,
      OTP_EXPIRE_DURATION: otp.minutes,
    };
  }

  /** The OTP that belongs to a reference number of this phone. */
  otp(context: Context, reference: unknown): Otp | undefined {
    return this.#find(context, reference)?.otp;
  }

  /**
   * Exactly once for each reference number: a debit's OTP is used up afterwards, while a repeated registration gets
   * its first answer again. Without a reference number the phone's latest request is meant.
   */
  authorise(context: Context, { kind, reference, otp, decision = 'Y' }: Authorisation): Answer {
    const pending = this.#find(context, reference, kind) ?? decline('The bank does not know this request.', '12');
    if (pending.answer) return kind === 'debit' ? decline('Invalid OTP', '05') : pending.answer;

    const refusal = context.bank.otps.refusal(context, pending.otp, otp);
    if (refusal) decline(refusal, '05');
    if (decision !== (pending.decision ?? 'Y')) decline('This OTP was sent for another decision.', '09');

    pending.answer = {
      RESPONSE_CODE: '00',
      RESPONSE_MESSAGE: 'Success',
      CBSTRNREFNO: `S${pending.reference}`,
      RRN_NUMBER: pending.reference,
      ...pending.execute(pending.reference),
    };
    return pending.answer;
  }

  #find({ phone }: Context, reference: unknown, kind?: PendingPlan['kind']): Pending | undefined {
    const own = [...this.#pending.values()].filter(
      (pending) => pending.otp.phone === phone && (!kind || kind === (pending.kind ?? 'debit')),
    );
    return reference ? own.find((pending) => pending.reference === String(reference)) : own.at(-1);
  }
}
