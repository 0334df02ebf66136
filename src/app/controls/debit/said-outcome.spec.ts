import { saidOutcome } from './said-outcome';

it.each([
  ['underWay', 'Transaction is pending'],
  ['underWay', 'Your transaction is under process.'],
  ['underWay', 'Your request is being processed'],
  ['underWay', 'No response from CBS'],
  ['underWay', 'Request time-out'],
  ['underWay', 'Error: No response from CBS'],
  ['underWay', 'Timeout error'],
  ['underWay', 'Transaction pending. In case of failure the amount will be returned.'],
  ['failed', 'Pending request was cancelled'],
  ['failed', 'Payment has not been initiated'],
  ['failed', 'Unable to initiate the payment'],
  ['failed', 'Error in processing the request'],
  ['failed', 'Transaction declined. If debited, the amount will be returned while in process.'],
  [undefined, 'Unable to process the request'],
  [undefined, 'Transaction completed with no error'],
  [undefined, 'Your OTP has timed out'],
])('takes as %s: "%s"', (outcome, text) => expect(saidOutcome(text)).toBe(outcome));
