import { textOf } from '../../core/fields.ts';
import { malformed, refuse } from '../../core/refusals.ts';

/** A number of days, months or years. */
export function countOf<K extends string>(request: { [F in K]?: unknown }, field: K): number {
  const text = textOf(request, field);
  if (!/^\d{1,4}$/.test(text)) malformed(`${field} is not a number.`);
  return Number(text) || refuse('The period must be greater than zero.');
}
