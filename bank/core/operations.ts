import type { BankRow, CommonRequestParams, Path, ReplyOf, RequestOf, RowsResponse } from '#contract';
import type { Context } from './context.ts';
import { type Paise, readAmount } from './money.ts';
import { malformed } from './refusals.ts';

type Keys<R> = R extends unknown ? keyof R : never;

/** A request as it came in: any field may be missing or be anything, so the compiler asks for a check. */
export type Received<R> = { [K in Keys<R> | keyof CommonRequestParams]?: unknown };

export type Handler<P extends Path> = (
  request: Received<RequestOf<P>>,
  context: Context,
) => ReplyOf<P> | Promise<ReplyOf<P>>;

type AnyHandler = (request: Record<string, unknown>, context: Context) => unknown;

/** The path under which the application posts an operation. */
export const sentPath = (path: string): string =>
  (path.startsWith('/api/') ? path.replace('api', 'apiMB') : path.replace('auth', 'authMB')).trim();

/** The operations that this bank carries out, by the contract's paths. */
export class OperationTable {
  readonly #handlers = new Map<string, { path: string; handler: AnyHandler }>();

  on<P extends Path>(path: P, handler: Handler<P>): void {
    if (this.#handlers.has(sentPath(path))) throw new Error(`${path} has two handlers`);
    this.#handlers.set(sentPath(path), { path, handler: handler as AnyHandler });
  }

  find(sent: string): { path: string; handler: AnyHandler } | undefined {
    return this.#handlers.get(sent.trim());
  }
}

/** A reply that went well, with its rows in `cursor1`. */
export const rows = <Row>(cursor1: Row[]): RowsResponse<Row> => ({ code: 1, msg: 'SUCCESS', cursor1 });

/** The row with which the core banking system says that all went well. */
export const approved = (message: string): BankRow => ({ RESPONSE_CODE: '00', RESPONSE_MESSAGE: message });

/** A field that must be there, as text. Numbers are taken as well. */
export function textOf<K extends string>(request: { [F in K]?: unknown }, field: K): string {
  return optionalText(request, field) || malformed(`${field} is missing.`);
}

/** A field as text; "" when it is absent or null. */
export function optionalText<K extends string>(request: { [F in K]?: unknown }, field: K): string {
  const value = request[field] ?? '';
  if (typeof value !== 'string' && typeof value !== 'number') return malformed(`${field} is not a text.`);
  return String(value).trim();
}

/** What a table says about a word from outside. Read as usual, every table would know "constructor". */
export const lookUp = <T extends object>(table: T, word: string): T[keyof T] | undefined =>
  Object.hasOwn(table, word) ? table[word as keyof T] : undefined;

/** An amount above zero. */
export function amountOf<K extends string>(request: { [F in K]?: unknown }, field: K): Paise {
  return readAmount(request[field]) || malformed(`${field} is not an amount.`);
}
