import { CONTACT, UNAVAILABLE } from './bank-error';
import { reasonAmong, requireApproved, requireFirstRow, requireNoError, requireRecord } from './replies';

const replyWith = (row: object) => ({ code: 1, msg: 'SUCCESS', cursor1: [row] });

it.each([
  [[null, ' ', ' success ', 'Closed. ', 'Later'], 'Closed.'],
  [[504], '504'],
  [[{ text: 'Closed.' }, ['Closed.'], 'SUCCESS'], ''],
])('the reason among %j is "%s"', (fields, reason) => expect(reasonAmong(...fields)).toBe(reason));

it.each([
  [{ RESPONSE_CODE: '91', RESPONSE_MESSAGE: 'Core system down' }, 'Core system down'],
  [{ RESPONSE_CODE: 91, RESPONSE_MESSAGE: 'SUCCESS' }, CONTACT],
  [{ RESPONSE_CODE: '91', RESPONSE_MESSAGE: { text: 'Down' } }, CONTACT],
])('the row %j is a refusal that reads "%s"', (row, text) => {
  const judges: ((reply: ReturnType<typeof replyWith>) => unknown)[] = [
    requireApproved,
    requireRecord,
    requireFirstRow,
  ];
  for (const judge of judges) expect(() => judge(replyWith(row))).toThrow(text);
});

it.each([undefined, null, '', '00'])('a row with the code %j is a record', (RESPONSE_CODE) => {
  expect(requireRecord(replyWith({ RESPONSE_CODE, NAME: 'Asha' }))).toMatchObject({ NAME: 'Asha' });
});

it('a `msg` that is no text is a refusal, not a crash', () => {
  expect(() => requireNoError({ code: 1, msg: { text: 'No' } } as never)).toThrow(UNAVAILABLE);
});
