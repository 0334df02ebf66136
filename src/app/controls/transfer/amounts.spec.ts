import { ConverToDecimal } from './amounts';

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
