/** A field of a reply as text: a number gives its digits; null, a missing field and anything else give nothing. */
export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'bigint' || Number.isFinite(value) ? String(value) : '';
