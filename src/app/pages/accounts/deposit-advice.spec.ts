import { adviceLines } from './deposit-advice';

it('prints every line of the advice, with what the bank says last under its caption', () => {
  const rows = [
    ['New Ac Number', '1'],
    ['Depo Period', '24 Months'],
    ['New Ac Number', '2'],
  ].map(([CAPTION, CAPTION_DATA]) => ({ CAPTION, CAPTION_DATA }));
  const lines = adviceLines(rows);
  expect(lines).toHaveLength(17);
  expect(lines.filter(([, value]) => value)).toEqual([
    ['Account Number', '2'],
    ['Deposit Period', '24 Months'],
  ]);
});
