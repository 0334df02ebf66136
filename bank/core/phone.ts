import { randomUUID } from 'node:crypto';
import type { Client, User } from './people.ts';

export interface Sms {
  from: string;
  text: string;
  at: string;
}

/** What can go wrong with a request on its way; tests ask for it. */
export interface Fault {
  operation: string;
  /** Where one path carries many operations: only the request with this method or keyword. */
  method?: string;
  /**
   * `late`: carried out after `ms`; `lostBefore`: never arrives; `lostAfter`: carried out, its answer is lost;
   * `twice`: arrives a second time, whose answer counts; `error`: not carried out, answered with `status`;
   * `reply`: not carried out, answered with `body`.
   */
  kind: 'late' | 'lostBefore' | 'lostAfter' | 'twice' | 'error' | 'reply';
  ms?: number;
  status?: number;
  body?: unknown;
}

/** A logged-in client with the user chosen for this login. */
export interface Session {
  token: string;
  client: Client;
  user: User;
}

/** A token says whose it is, so that it is found without a list of all tokens. */
const newToken = (phoneId: string): string => `${Buffer.from(phoneId).toString('base64url')}.${randomUUID()}`;
export const phoneIdOfToken = (token: string): string => Buffer.from(token.split('.', 1)[0]!, 'base64url').toString();

/** How long a login lasts without a request. The application itself ends it after five minutes without a touch. */
const loginLasts = 30 * 60_000;

/** One phone, known by its device id, with the texts that reach it. */
export class Phone {
  readonly id: string;
  /** The pre-login token, which the device check hands out. */
  readonly token: string;
  session: Session | undefined;
  readonly texts: Sms[] = [];
  readonly faults: Fault[] = [];
  #client: Client | undefined;
  #waiting: Sms[] = [];
  readonly #listeners = new Set<(sms: Sms) => void>();
  #lastRequest = 0;

  constructor(id: string) {
    this.id = id;
    this.token = newToken(id);
  }

  /** Who is registered on this phone. */
  get client(): Client | undefined {
    return this.#client;
  }

  /** A change of the client ends the login. */
  set client(client: Client | undefined) {
    if (client !== this.#client) this.session = undefined;
    this.#client = client;
  }

  /** Ends an earlier login on this phone. */
  logIn(client: Client, user: User): Session {
    this.session = { token: newToken(this.id), client, user };
    this.#lastRequest = Date.now();
    return this.session;
  }

  /** Ends a login that was left alone. The bank's own clock doesn't count: tests let it jump by months. */
  noteRequest(): void {
    if (Date.now() - this.#lastRequest > loginLasts) this.session = undefined;
    this.#lastRequest = Date.now();
  }

  receive(sms: Sms): void {
    this.texts.push(sms);
    if (this.#listeners.size === 0) this.#waiting.push(sms);
    for (const listener of this.#listeners) listener(sms);
  }

  /** Hands over the texts that wait, then each new one, until the returned function is called. */
  listen(listener: (sms: Sms) => void): () => void {
    const waiting = this.#waiting;
    this.#waiting = [];
    waiting.forEach(listener);
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  takeFault(operation: string, request: Record<string, unknown>): Fault | undefined {
    const methods = ['Method', 'Method_Name', 'KEYWORD', 'Keyword'].map((field) => request[field]);
    const next = this.faults.findIndex(
      (fault) => fault.operation === operation && (!fault.method || methods.includes(fault.method)),
    );
    return next < 0 ? undefined : this.faults.splice(next, 1)[0];
  }
}
