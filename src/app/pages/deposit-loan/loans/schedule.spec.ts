import type { LoanEmiRow } from '#contract';
import { afterTap, Column, columnSum, sortedBy, SortKey } from './schedule';

const rowsOf = (emis: LoanEmiRow['EMI'][]) => emis.map((EMI, at) => ({ SRNO: at + 1, EMI }) as LoanEmiRow);

describe('the instalments of a loan', () => {
  it.each([
    [Array(12).fill(8791.59), '105499.08'],
    [[0.1, '0.20', null], '0.3'],
    [['60000.50', 39999.5], '100000'],
    [[null], '0'],
  ])('%o add up to %s', (emis, sum) => {
    expect(columnSum(rowsOf(emis), 'EMI')).toBe(sum);
  });

  it.each<[Column[], number[]]>([
    [['EMI'], [5, 4, 2, 1, 3]],
    [
      ['EMI', 'EMI'],
      [1, 3, 2, 4, 5],
    ],
    [
      ['EMI', 'EMI', 'EMI'],
      [1, 2, 3, 4, 5],
    ],
    [
      ['SRNO', 'SRNO', 'EMI'],
      [5, 4, 2, 3, 1],
    ],
  ])('after taps on %o stand as %o', (taps, order) => {
    const keys = taps.reduce<SortKey[]>(afterTap, []);
    expect(sortedBy(rowsOf(['10.5', '10.25', 10.5, '9', null]), keys).map(({ SRNO }) => SRNO)).toEqual(order);
  });
});
