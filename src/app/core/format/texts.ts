/** A field of a reply as text: a number gives its digits; null, a missing field and anything else give nothing. */
export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'bigint' || Number.isFinite(value) ? String(value) : '';

/** Whether two documents name different people, whatever their capitals and blanks. A missing name says nothing. */
export function namesDiffer(one: unknown, other: unknown): boolean {
  const [first, second] = [one, other].map((name) => textOf(name).replace(/\s+/g, ' ').trim().toUpperCase());
  return !!first && !!second && first !== second;
}
