import type { ApiResponse } from '#contract';
import { CONTACT, messageOf, UNAVAILABLE } from './bank-error';
import { isApproved, reasonAmong, requireNoError, requireSuccess, rowsOrReason } from './replies';

it.each([
  [[null, ' ', ' success ', '00', 'Closed. ', 'Later'], 'Closed.'],
  [[504], '504'],
  [[{ text: 'Closed.' }, ['Closed.'], 'SUCCESS'], ''],
])('the reason among %j is "%s"', (fields, reason) => expect(reasonAmong(...fields)).toBe(reason));

const DOWN = 'Core system down';
const row = (RESPONSE_CODE?: unknown, RESPONSE_MESSAGE?: unknown) => ({
  cursor1: [{ RESPONSE_CODE, RESPONSE_MESSAGE }],
});
const judges: Record<string, (reply: ApiResponse) => unknown> = { requireNoError, requireSuccess, rowsOrReason };

it.each<[object, Record<string, string>]>([
  [{}, {}],
  [{ msg: ' ' }, {}],
  [{ msg: ' Success ', Po_Error: 'SUCCESS' }, {}],
  [{ msg: 'OTP verified successfully.', Po_Error: ' ' }, { requireSuccess: 'OTP verified successfully.', rowsOrReason: 'OTP verified successfully.' }], // prettier-ignore
  [{ msg: 'Record found', ...row() }, { requireSuccess: 'Record found' }],
  [{ msg: 'Record found', cursor1: [] }, { requireSuccess: 'Record found' }],
  [{ msg: 'Account not found', cursor1: [] }, { requireSuccess: 'Account not found', rowsOrReason: 'Account not found' }], // prettier-ignore
  [{ msg: { text: 'No' } }, { requireSuccess: UNAVAILABLE, rowsOrReason: UNAVAILABLE }],
  [{ Po_Error: DOWN }, { requireNoError: DOWN }],
  [row('91', DOWN), { requireNoError: DOWN }],
  [row(91), { requireNoError: CONTACT }],
  [row('91', { text: 'Down' }), { requireNoError: CONTACT }],
  [row('91', 'Success'), {}],
  [{ cursor1: [...row('91', DOWN).cursor1, ...row('00').cursor1] }, {}], // past transactions, of which one failed
  ...['', null, '00 ', '0', '000', 0].map((code) => [row(code, 'Record saved'), {}] as [object, object]),
])('%j is refused by %j', (reply, refusals) => {
  const said = Object.entries(judges).flatMap(([name, judge]) => {
    try {
      judge({ code: 1, ...reply } as ApiResponse);
      return [];
    } catch (error) {
      return [[name, messageOf(error)]];
    }
  });
  expect(Object.fromEntries(said)).toEqual(refusals);
});

it('only "00" approves a debit', () => {
  const codes = ['00', '0', '000', 0, '', undefined];
  expect(codes.filter((RESPONSE_CODE) => isApproved({ RESPONSE_CODE }))).toEqual(['00']);
});
