/**
 * The bank sends an empty list as null, or not at all: pages get an empty one. A list that was not sent does not show
 * in the reply's JSON text, which some records quote.
 */
export function withLists<Reply>(reply: Reply): Reply {
  if (!reply || typeof reply !== 'object') return reply;
  const fields = reply as Record<string, unknown>;
  for (const name of Object.keys(fields)) if (/^cursor\d$/.test(name)) fields[name] ??= [];
  return 'cursor1' in fields ? reply : Object.defineProperty(reply, 'cursor1', { value: [], writable: true });
}

/** For the few replies in which no list at all means something else than an empty one. */
export const cameWithList = (reply: object): boolean => Object.keys(reply).includes('cursor1');
