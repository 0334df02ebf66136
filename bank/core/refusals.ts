import type { BankRow } from '#contract';

/** The server says no: the customer reads `message`. */
export class Refusal extends Error {
  readonly status: 200 | 400 | 404 | 413 | 500;

  constructor(message: string, status: Refusal['status'] = 200) {
    super(message);
    this.status = status;
  }
}

/** An outside service says no, and the bank hands on its text as a bare JSON string with HTTP status 400. */
export class ServiceRefusal extends Error {}

/** The core banking system says no, in the first row of a reply that itself went well. */
export class Decline extends Error {
  readonly row: BankRow;

  constructor(message: string, code = '01') {
    super(message);
    this.row = { RESPONSE_CODE: code, RESPONSE_MESSAGE: message };
  }
}

/** Ends the operation with `code` 0 and this text. "SE" reads "Your session expired." */
export function refuse(message: string): never {
  throw new Refusal(message);
}

/** Ends the operation with a row whose `RESPONSE_CODE` is not "00". */
export function decline(message: string, code?: string): never {
  throw new Decline(message, code);
}

/** Ends the operation with HTTP status 500, which leaves the application in doubt about what was done. */
export function breakDown(): never {
  throw new Refusal('Service unavailable, Please try after sometime.', 500);
}

/** Ends the operation with HTTP status 400: the application would never send this. */
export function malformed(message: string): never {
  throw new Refusal(message, 400);
}
