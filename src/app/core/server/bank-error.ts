import { hasWarning, Warning } from '../warning';

/** Why a request failed, as one text that can be shown to the customer. */
export class BankError extends Error {
  /** False when nobody knows what the bank has done: no connection, a server error, a reply without a reason. */
  readonly answered: boolean;

  constructor(message: string, answered = true) {
    super(message);
    this.answered = answered;
  }

  override toString(): string {
    return this.message;
  }
}

export const UNAVAILABLE = 'Service unavailable, Please try after sometime.';
export const CONTACT = 'Please Contact to Administrator.';

/** The warnings after a payment, or another request, whose outcome is unknown. */
export const MAYBE_PAID = new Warning(
  'Your payment may have been made. Please check your last transactions before you pay again.',
);
export const MAYBE_DONE = new Warning(
  'Your request may have been carried out. Please check with the bank before you send it again.',
);

/** Joins messages into one. The bank's own often lack their full stop. */
export function sentences(...texts: (string | Warning | undefined)[]): string {
  const given = [...new Set(texts.map((text) => text?.toString().trim() ?? ''))].filter(Boolean);
  return given.map((text, at) => (at === given.length - 1 || /[.!?।]$/.test(text) ? text : `${text}.`)).join(' ');
}

/** Whether the bank has clearly said no, so that nothing was done. */
export const isRefusal = (error: unknown): error is BankError => error instanceof BankError && error.answered;

/** The bank's short codes, and the texts that stand behind them. */
export const ApiErrorCode: Record<string, string> = {
  SE: 'Your session expired.',
  PE: 'Data parse error.',
  SDNULL: 'Send Data Null.',
};

/** What the customer reads when work has failed. Faults of our own are for the log, not for him. */
export function messageOf(error: unknown): string {
  if (error instanceof BankError) return error.message;
  if (typeof error === 'string') return error;
  console.error(error);
  return UNAVAILABLE;
}

/** The same for work that changes something at the bank: without a clear refusal, it may have been carried out. */
export function savingFailure(error: unknown): string {
  const text = messageOf(error);
  return error instanceof BankError && !error.answered && !hasWarning(text) ? sentences(text, MAYBE_DONE) : text;
}

/** For the `catch` of a request within a saving that changes nothing, so that its lost answer needs no warning. */
export function nothingDone(error: unknown): never {
  throw isRefusal(error) ? error : new BankError(messageOf(error));
}
