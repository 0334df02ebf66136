/**
 * The record with its own JSON text in `Actual_String`. The text shows the fields in the order of the record, with
 * `Actual_String` empty in its place, and nothing that is added later: neither the envelope nor a PIN.
 * Some services expect `{}` as that empty value.
 */
export function withActualString<R extends { Actual_String: string }>(record: R, empty: '' | object = ''): R {
  return { ...record, Actual_String: JSON.stringify({ ...record, Actual_String: empty }) };
}
