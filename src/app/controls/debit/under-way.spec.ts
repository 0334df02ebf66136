import { callsPaymentPending } from './under-way';

it.each([
  'Pending',
  'Transaction is pending',
  'Your transaction is under process.',
  'Your request is being processed',
  'Your payment of Rs. 500 has been initiated',
  'No response from CBS',
  'Request time-out',
  'Error: No response from CBS',
  'Timeout error',
  'Unable to process your request. Request timed out',
  'Transaction could not be completed, no response from beneficiary bank',
  'Remitter bank timed out',
  'Transaction pending. In case of failure the amount will be returned.',
])('the money may have gone after "%s"', (text) => expect(callsPaymentPending(text)).toBe(true));

it.each([
  'Payment has not been initiated',
  'Unable to initiate the payment',
  'Error in processing the request',
  'Transaction declined. If debited, the amount will be returned while in process.',
  'Unable to process the request',
  'Transaction completed with no error',
  'Your OTP has timed out',
  'Payment failed: session timed out',
  'Your KYC is pending. Please visit your branch.',
  'Beneficiary activation is in process',
  'Loan overdue pending. Debit not allowed',
  'Day end is in progress. Please try the transaction again.',
  'Maximum attempts exceeded. Please initiate the transaction again.',
  'Account can not be opened',
])('nothing was paid after "%s"', (text) => expect(callsPaymentPending(text)).toBe(false));
