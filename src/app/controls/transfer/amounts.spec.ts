import { ConverToDecimal, isAboveZero, isCovered } from './amounts';

it.each([
  ['1500', '1500.00'],
  ['12.5', '12.50'],
  ['.5', '0.50'],
  ['1234567', '1234567.00'],
  ['12345678', '12345678'], // with decimals it would no longer fit into the field
  ['0', '0'],
  ['', ''],
  ['.', '.'],
])('the amount %o becomes %o when the field is left', (typed, shown) => {
  expect(ConverToDecimal(typed)).toBe(shown);
});

it('knows which amounts can be sent', () => {
  expect(['0', '0.00', '.', '', '0.01'].filter(isAboveZero)).toEqual(['0.01']);
  expect(['184250.75', '184250.76'].map((amount) => isCovered(amount, 184250.75))).toEqual([true, false]);
  expect(isCovered('1', undefined)).toBe(true);
});
