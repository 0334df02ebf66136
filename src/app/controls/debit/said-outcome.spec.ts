import { saidOutcome } from './said-outcome';

it.each([
  ['underWay', 'Transaction is pending'],
  ['underWay', 'Your transaction is under process.'],
  ['underWay', 'Your request is being processed'],
  ['underWay', 'No response from CBS'],
  ['underWay', 'Request time-out'],
  ['underWay', 'Transaction pending. In case of failure the amount will be returned.'],
  ['failed', 'Pending request was cancelled'],
  ['failed', 'Payment has not been initiated'],
  ['failed', 'Transaction declined. If debited, the amount will be returned while in process.'],
  [undefined, 'Unable to process the request'],
  [undefined, 'Transaction completed with no error'],
])('takes as %s: "%s"', (outcome, text) => expect(saidOutcome(text)).toBe(outcome));
