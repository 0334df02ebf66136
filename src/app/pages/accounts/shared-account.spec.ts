import { sharedText } from './shared-account';

const asha = { bank: 'City Bank', number: 'CB003011', name: 'ASHA', branch: 'Camp' };

it.each([
  [
    { ...asha, ifsc: '', rtgsNumber: '77' },
    'Bank Name:-\n City Bank \n\n Account Number:- \n CB003011 \n\n Account Name:- \n ASHA \n\n Branch Name:- \n Camp',
  ],
  [
    { ...asha, ifsc: 'CB01', rtgsNumber: '77' },
    'Bank Name:- \n City Bank \n\n Account Number:- \n CB003011 \n\n RTGS A/c Number:- \n 77 \n\n Account Name:- \n ASHA \n\n Branch Name:- \n Camp \n\n IFSC Code:- \n CB01',
  ],
  [
    { ...asha, ifsc: 'CB01' },
    'Bank Name:- \n City Bank \n\n Account Number:- \n CB003011 \n\n Account Name:- \n ASHA \n\n Branch Name:- \n Camp \n\n IFSC Code:- \n CB01',
  ],
])('others are told %o', (account, text) => {
  expect(sharedText(account)).toBe(text);
});
