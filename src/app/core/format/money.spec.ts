import { amountOf, isAboveZero, isCovered, paiseOf, shownAmount } from './money';

describe('amounts', () => {
  it.each([
    ['1234567.5', '₹1,234,567.50'],
    [0.1, '₹0.10'],
    ['-250', '-₹250.00'],
    ['1,00,000.00', '₹100,000.00'],
    ['9007199254740993.01', '₹9,007,199,254,740,993.01'], // beyond what floating point can hold
    ['2.675', '₹2.68'],
    ['', ''],
    [null, ''],
    [NaN, ''],
    ['12abc', '12abc'],
    ['12,345,678', '₹12,345,678.00'],
    ['120,50', '120,50'],
    ['0,500', '0,500'],
    ['1,234,56,789', '1,234,56,789'],
  ])('%o is shown as %s', (value, shown) => {
    expect(shownAmount(value)).toBe(shown);
  });

  it('adds without losing a paisa', () => {
    expect(amountOf(paiseOf('0.1')! + paiseOf('0.2')!)).toBe('0.30');
    expect(amountOf(paiseOf('5')! - paiseOf('5.07')!)).toBe('-0.07');
  });
});

it('knows which amounts can be sent', () => {
  expect(['0', '0.00', '.', '', '0.01'].filter(isAboveZero)).toEqual(['0.01']);
  expect(['184250.75', '184250.76'].map((amount) => isCovered(amount, 184250.75))).toEqual([true, false]);
  expect(isCovered('1', undefined)).toBe(true);
});
