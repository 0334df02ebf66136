import { panelOf } from './account-panels';

const lines = (ACTYPE: string, fields = {}) => panelOf({ ACNAME: 'ASHA', ACTYPE, ...fields });

describe('the card of an account', () => {
  it.each([
    ['7', '7.00'],
    ['7.25', '7.25'],
    ['', ''],
  ])('shows the rate %o of a deposit as %o', (INTRATE, value) => {
    expect(lines('RD', { INTRATE })).toContainEqual({ caption: 'Interest Rate', value });
  });

  it('shows amounts with the rupee sign, and missing ones empty', () => {
    const deposit = lines('FD', { DEPOAMT: '1500' });
    expect(deposit).toContainEqual({ caption: 'Deposite Amount', value: '₹1,500.00' });
    expect(deposit).toContainEqual({ caption: 'Maturity Amount', value: '' });
  });

  it.each([
    ['SB', 6],
    ['OL', 6],
    ['FD', 12],
    ['LN', 12],
    ['CC', 15],
    ['CA', 7],
    ['sb', 0],
    ['', 0],
  ])('of type %o has %i lines', (type, count) => expect(lines(type)).toHaveLength(count));
});
