import type { LoginInfoRecord } from '#contract';
import { qrFileName } from './merchant-qr/qr-pdf';
import { readDescription } from './collecting/result-description';
import { staticPayUri } from './upi-pay-uri';

const V = { VPA_MAINTAIN_BY_FLAG: 'V', VPA: 'shop@bank', MERCHANT_NAME: 'City Traders', LOGIN_USER_ID: 27, CLIENT_MST_ID: 608, TERMINAL_ID: 'T1' }; // prettier-ignore
const B = (VPA: string) => ({ VPA_MAINTAIN_BY_FLAG: 'B', showQr: true, CLIENT_NAME: 'Green Stores', logTriData: [{ VPA, MCC_CODE_MST_ID: 5411 }] }); // prettier-ignore
const textOf = (login: object) => staticPayUri(login as LoginInfoRecord);

it.each([
  [V, 'upi://pay?pa=shop@bank&pn=City Traders&tr=ATCFQ27608&am=0&cu=INR&mc=T1'],
  [B('shop.one@bank'), 'upi://pay?pa=shop.one@bank&pn=Green Stores&tr=shopone&am=0&cu=INR&mc=5411'],
  [
    { ...V, MERCHANT_NAME: 'Patel & Sons #4 5%' },
    'upi://pay?pa=shop@bank&pn=Patel %26 Sons %234 5%25&tr=ATCFQ27608&am=0&cu=INR&mc=T1',
  ],
  [{ ...V, MERCHANT_NAME: null, TERMINAL_ID: undefined }, 'upi://pay?pa=shop@bank&pn=&tr=ATCFQ27608&am=0&cu=INR&mc='],
  [{ ...B('shop@bank'), showQr: false }, ''],
])('the standing code of %o is "%s"', (login, text) => expect(textOf(login)).toBe(text));

it.each([
  ['one.two.three@bank', 'onetwo'],
  ['shop@bank', 'shop@bank'],
  ['shop@my.bank.in', 'shop@mybank'],
])('the address %s has the reference %s', (address, reference) =>
  expect(textOf(B(address))).toContain(`&tr=${reference}&`),
);

it.each([
  ['A B C', 'A_B C.pdf'],
  ['M/S City Traders', 'M_S_City Traders.pdf'],
])('the PDF of %s is called %s', (client, name) => expect(qrFileName(client)).toBe(name));

it.each([
  ['N-B-Sent--Sent|1|2-3|Y', { STATUS: 'Pending', STATUS_MESSAGE: 'Sent', RRN: '1', DATE: '2-3', outcome: 'waiting' }],
  ['N-B-No--Why|1|2|N', { STATUS: 'Pending', STATUS_MESSAGE: 'No,Why', outcome: 'failed' }],
  ['N-B-Wait-pending|1|2|N', { STATUS_MESSAGE: 'Wait', outcome: 'waiting' }],
  ['N', { MERCHANT_NAME: 'N', STATUS: undefined, STATUS_MESSAGE: '', RRN: undefined, outcome: undefined }],
])('the description %s reads %o', (description, read) => expect(readDescription(description)).toMatchObject(read));
