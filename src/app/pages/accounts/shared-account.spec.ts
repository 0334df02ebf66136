import { sharedText } from './shared-account';

const asha = { bank: 'City Bank', number: 'CB003011', name: 'ASHA', branch: 'Camp', rtgsNumber: '77' };

it('a caption and its value stand below each other, and a blank line follows', () => {
  expect(sharedText({ bank: 'City Bank', ifsc: 'CB01' })).toMatch(
    /^Bank Name:- \n City Bank \n\n .* \n\n IFSC Code:- \n CB01$/s,
  );
  expect(sharedText({ bank: 'City Bank' })).toMatch(/^Bank Name:-\n City Bank \n\n /);
});

it.each([
  [{ ...asha, ifsc: '' }, 'City Bank, CB003011, ASHA, Camp'],
  [{ ...asha, ifsc: 'CB01' }, 'City Bank, CB003011, 77, ASHA, Camp, CB01'],
  [{ ...asha, ifsc: 'CB01', rtgsNumber: undefined }, 'City Bank, CB003011, ASHA, Camp, CB01'],
])('of %o others are told %s', (account, values) => {
  const pairs = sharedText(account).split(' \n\n ');
  expect(pairs.map((pair) => pair.split('\n ')[1]).join(', ')).toBe(values);
});
