/** Why a request failed, as one text that can be shown to the customer. */
export class BankError extends Error {
  /** False when nobody knows what the bank has done: no connection, an error of the server, or no answer in time. */
  readonly answered: boolean;

  constructor(message: string, answered = true) {
    super(message);
    this.answered = answered;
  }

  override toString(): string {
    return this.message;
  }
}

const UNAVAILABLE = 'Service unavailable, Please try after sometime.';
const CONTACT = 'Please Contact to Administrator.';

/** The bank's short codes, and the texts that stand behind them. */
export const ApiErrorCode: Record<string, string> = {
  SE: 'Your session expired.',
  PE: 'Data parse error.',
  SDNULL: 'Send Data Null.',
};

/** A reply that the bank gave but that is no success. */
export function refusal(reply: { msg?: unknown }): BankError {
  const text = typeof reply?.msg === 'string' ? reply.msg : '';
  return new BankError(ApiErrorCode[text] ?? (text || UNAVAILABLE));
}

/** A request that ended with an HTTP error, or without any reply (`status` 0). */
export function failure(status: number, body: unknown): BankError {
  const answered = status > 0 && status < 500;
  let reply: unknown = body;
  if (typeof body === 'string') {
    try {
      reply = JSON.parse(body);
    } catch {
      return new BankError(UNAVAILABLE, answered);
    }
  }
  if (status === 0 || !reply || typeof reply !== 'object') return new BankError(UNAVAILABLE, answered);
  const { message, msg } = reply as { message?: unknown; msg?: unknown };
  const said = message || msg;
  if (!said) return new BankError(typeof body === 'string' && body.trim() ? body : UNAVAILABLE, answered);
  return new BankError(typeof said === 'string' ? said : CONTACT, answered);
}

/** What the customer reads when work has failed. Faults of our own are for the log, not for him. */
export function messageOf(error: unknown): string {
  if (error instanceof BankError) return error.message;
  if (typeof error === 'string') return error;
  console.error(error);
  return UNAVAILABLE;
}
