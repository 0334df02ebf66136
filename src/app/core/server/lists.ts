import type { Listed } from '#contract';

/** A list as it may come: one record in its place is one row; null, nothing and `{}` are none. */
export function listOf<Row>(sent: Listed<Row> | undefined): Row[] {
  if (Array.isArray(sent)) return sent.filter(Boolean);
  return sent && typeof sent === 'object' && Object.keys(sent).length ? [sent] : [];
}

/** Makes a list of every `cursor`, however it was sent. The reply's JSON text, which some records quote, stays as it came. */
export function withLists<Reply>(reply: Reply): Reply {
  if (!reply || typeof reply !== 'object') return reply;
  const fields = reply as Record<string, unknown>;
  const cursors = Object.entries(fields).filter(([name]) => /^cursor\d$/.test(name));
  for (const [name, sent] of cursors) fields[name] = listOf(sent);
  if (cursors.length)
    Object.defineProperty(reply, 'toJSON', { value: () => ({ ...fields, ...Object.fromEntries(cursors) }) });
  return 'cursor1' in fields ? reply : Object.defineProperty(reply, 'cursor1', { value: [], writable: true });
}

/** For the few replies in which no list at all means something else than an empty one. */
export function cameWithList(reply: object): boolean {
  const asSent = JSON.parse(JSON.stringify(reply)) as { cursor1?: unknown }; // the JSON text is as it came
  return !!asSent.cursor1;
}
