import { BankError } from '../../core/server/bank-error';
import { refusesDebit } from './debit-refusal';

const REFUSALS = [
  'Invalid OTP',
  'Your session expired.',
  'Insufficient funds (response code: 51)',
  'Internal transfer limit exceeded',
  'Electricity connection not found',
  'Electricity connection closed',
  'Error: account is dormant',
  'CBS server is down for day end',
  'Response from CBS: Insufficient funds',
  'ORA-20001: Beneficiary is not active',
  'Transaction declined due to technical reasons',
  'CBS Response - Insufficient Balance',
  'Error occurred: Invalid OTP',
  'Invalid OTP. For technical support call 1800 123 456',
];
const SERVER_ERRORS = [
  'Something went wrong',
  'Unable to get response from CBS',
  'read ECONNRESET',
  'socket hang up',
  'Network Error',
  'fetch failed',
  'The underlying connection was closed',
  'connect ETIMEDOUT 10.0.0.1:443',
  'Internal server error',
  'Technical error',
  'Some error occurred',
  'Request failed with status code 500',
  'Unexpected token < in JSON at position 0',
  "Cannot read properties of undefined (reading 'cursor1')",
  'java.lang.NullPointerException',
  'Connection reset by peer',
  'ORA-03113: end-of-file on communication channel',
  'Something went wrong. If the amount was debited and the transaction declined, it will be refunded',
  'Unable to get response from CBS. Server may be under maintenance',
  'Server returned HTTP response code: 500 for URL: https://10.1.1.5/debit',
  'A task was canceled.',
  'An existing connection was forcibly closed by the remote host',
  'Object reference not set to an instance of an object.',
];

it.each([...REFUSALS.map((text) => [text, true] as const), ...SERVER_ERRORS.map((text) => [text, false] as const)])(
  '"%s" refuses the debit: %s',
  (text, refuses) => expect(refusesDebit(new BankError(text))).toBe(refuses),
);
