import { withLists } from './lists';

it.each([
  ['{"code":1}', []],
  ['{"cursor1":null,"RRN":null}', []],
  ['{"cursor1":{},"code":1}', []],
  ['{"cursor1":{"ID":7,"NAME":null},"code":1}', [{ ID: 7, NAME: null }]],
  ['{"cursor1":[null,{"ID":7}],"cursor2":null}', [{ ID: 7 }]],
])('the reply %s has the rows %j, and is quoted as it came', (text, rows) => {
  const reply = withLists(JSON.parse(text));
  expect([reply.cursor1, JSON.stringify(reply)]).toEqual([rows, text]);
});
