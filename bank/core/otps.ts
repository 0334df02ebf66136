import { randomInt } from 'node:crypto';
import type { Context } from './context.ts';
import type { Phone } from './phone.ts';
import { refuse } from './refusals.ts';
import { perPhone } from './state.ts';

const minute = 60_000;
const triesAllowed = 3;
/** A new OTP brings new tries. So a phone has this many for all its OTPs of an hour. */
const triesInAnHour = 9;
const wrongTriesOf = perPhone((): number[] => []); // when they were made
const maxAttempts = 'Max attempts reached. Please ask for a new OTP.';
/** How long an OTP that was checked stays the proof for the request that follows it. */
const proofMinutes = 15;

export interface Otp {
  id: number;
  code: string;
  /** What it confirms, as the SMS says it: "your new login PIN". */
  purpose: string;
  phone: Phone;
  minutes: number;
  digits: number;
  endsAt: number;
  wrongTries: number;
  /** 0 until it was checked. */
  checkedAt: number;
}

interface OtpWish {
  purpose: string;
  minutes?: number;
  digits?: number;
  /** A code that the customer has already, from the branch: no SMS is sent. */
  code?: string;
}

/**
 * One-time passwords. Each is good for one phone, a few minutes and one check. `check` is for a typed OTP;
 * the request that follows a checked one asks for `proof`.
 */
export class Otps {
  readonly #otps = new Map<number, Otp>();
  #lastId = 7000;

  /** Sends an OTP to the phone that asks. */
  send(context: Context, { purpose, minutes = 10, digits = 6, code }: OtpWish): Otp {
    const otp = {
      id: 0,
      code: '',
      purpose,
      phone: context.phone,
      minutes,
      digits,
      endsAt: 0,
      wrongTries: 0,
      checkedAt: 0,
    };
    return this.#issue(context, otp, code);
  }

  /** The same OTP with a new id, code and time. */
  resend(context: Context, otp: Otp): Otp {
    const { id } = otp;
    this.#issue(context, otp);
    this.#otps.delete(id);
    return otp;
  }

  #issue(context: Context, otp: Otp, code?: string): Otp {
    if (guessesOn(context)) refuse('Too many wrong OTPs. Please try again after an hour.');
    otp.id = ++this.#lastId;
    otp.code = code ?? String(randomInt(10 ** (otp.digits - 1), 10 ** otp.digits));
    otp.endsAt = context.now().getTime() + otp.minutes * minute;
    otp.wrongTries = 0;
    otp.checkedAt = 0;
    this.#otps.set(otp.id, otp);
    if (!code)
      context.sms(
        `${otp.code} is the OTP for ${otp.purpose}. It is valid for ${otp.minutes} minutes. Never share it with anyone.`,
      );
    return otp;
  }

  /** An OTP that was sent to this phone. */
  find(phone: Phone, id: unknown): Otp | undefined {
    const otp = this.#otps.get(Number(id));
    return otp?.phone === phone ? otp : undefined;
  }

  /** Why the typed code is refused, or nothing when it is right. "Max" in the text ends the customer's tries. */
  refusal(context: Context, otp: Otp | undefined, code: unknown): string | undefined {
    if (!otp) return 'This OTP is not valid. Please ask for a new one.';
    if (otp.checkedAt) return 'This OTP has been used already. Please ask for a new one.';
    if (otp.wrongTries >= triesAllowed || guessesOn(context)) return maxAttempts;
    if (context.now().getTime() > otp.endsAt) return 'This OTP has expired. Please ask for a new one.';
    if (String(code) === otp.code) return undefined;
    otp.wrongTries++;
    wrongTriesOf(context.phone).push(context.now().getTime());
    return otp.wrongTries < triesAllowed ? 'Wrong OTP. Please try again.' : maxAttempts;
  }

  /** Checks a typed OTP, once. The reason of a refusal comes back as text. */
  check(context: Context, id: unknown, code: unknown): string | undefined {
    const otp = this.find(context.phone, id);
    const refusal = this.refusal(context, otp, code);
    if (otp && !refusal) otp.checkedAt = context.now().getTime();
    return refusal;
  }

  /**
   * Refuses the operation unless an OTP for this purpose was checked on this phone a moment ago. A request that
   * carries the OTP's code must carry the right one; a phone's first requests have nothing else to show.
   */
  proof(context: Context, purpose: string, code?: unknown): void {
    const since = context.now().getTime() - proofMinutes * minute;
    const proven = [...this.#otps.values()].some(
      (otp) =>
        otp.phone === context.phone &&
        otp.purpose === purpose &&
        otp.checkedAt > since &&
        (code || context.access === 'first' ? String(code) === otp.code : true),
    );
    if (!proven) refuse('Please verify the OTP first.');
  }

  /** Like `proof`, but the OTP confirms this one request only. */
  spend(context: Context, purpose: string): void {
    this.proof(context, purpose);
    for (const otp of this.#otps.values())
      if (otp.phone === context.phone && otp.purpose === purpose && otp.checkedAt) this.#otps.delete(otp.id);
  }
}

/** Whether somebody is guessing on this phone. */
function guessesOn(context: Context): boolean {
  const anHourAgo = context.now().getTime() - 60 * minute;
  return wrongTriesOf(context.phone).filter((at) => at > anHourAgo).length >= triesInAnHour;
}
