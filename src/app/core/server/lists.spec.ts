import { withLists } from './lists';

it('reads a list that is null or missing as empty, and adds nothing to the text of a reply', () => {
  expect(withLists({ cursor1: null, cursor2: null, RRN: null })).toEqual({ cursor1: [], cursor2: [], RRN: null });
  const reply = withLists<{ code: number; cursor1?: unknown[] }>({ code: 1 });
  expect([reply.cursor1, JSON.stringify(reply)]).toEqual([[], '{"code":1}']);
});
