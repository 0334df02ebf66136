// Readers for the fields of a request. Anybody can send anything, so each of them checks what it reads.
import { readDate } from './dates.ts';
import { type Paise, readAmount } from './money.ts';
import { malformed } from './refusals.ts';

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

/** Looks up own keys only, so "constructor" finds nothing. */
export const lookUp = <T extends object>(table: T, word: string): T[keyof T] | undefined =>
  Object.hasOwn(table, word) ? table[word as keyof T] : undefined;

/** An amount above zero. */
export function amountOf<K extends string>(request: { [F in K]?: unknown }, field: K): Paise {
  return readAmount(request[field]) || malformed(`${field} is not an amount.`);
}

/** A field that must be a date. */
export const dayOf = <K extends string>(request: { [F in K]?: unknown }, field: K): Date =>
  readDate(textOf(request, field)) ?? malformed(`${field} is not a date.`);
