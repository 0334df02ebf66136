export interface UpiResultParams {
  upiStatus: string;
  upiStatusCode: string;
  upiApprovalRefNo: string;
  upiTxnId: string;
}

/** What has become of the payment; with a failure, what the customer reads. */
export type UpiOutcome = { state: 'paid' | 'pending' } | { state: 'failed'; reason: string };

/** When the customer just comes back, some applications fill each field with "undefined", or repeat our reference. */
export const isAnswer = (text: string): boolean =>
  /\w/.test(text.replace(/\w*(id|ref|refno)=[^&]*|\w+=|\b(null|undefined)\b/gi, ''));

/** Reads what a UPI application has answered: "txnId=T1&responseCode=00&Status=SUCCESS". */
export function readUpiResult(text: string) {
  const values: UpiResultParams = { upiStatus: '', upiStatusCode: '', upiApprovalRefNo: '', upiTxnId: '' };
  let cancelled = false;
  for (const part of text.split('&')) {
    const [name, value] = part.split('=') as [string, string?];
    const key = name.toLowerCase();
    if (value === undefined) cancelled = true;
    else if (key === 'status') values.upiStatus = value.toLowerCase();
    else if (key === 'responsecode') values.upiStatusCode = value.toLowerCase();
    else if (key === 'approvalrefno' || key === 'txnref') values.upiApprovalRefNo = value;
    else if (key === 'txnid') values.upiTxnId = value;
  }
  return { values, outcome: outcomeOf(values, cancelled) };
}

function outcomeOf({ upiStatus, upiStatusCode }: UpiResultParams, cancelled: boolean): UpiOutcome {
  if (upiStatus === 'success' && upiStatusCode === '00') return { state: 'paid' };
  // Without an error code a "success" is no failure, and the customer must not pay again at once.
  const maybePaid = upiStatus === 'success' && /^((up)?0*|null|undefined)$/.test(upiStatusCode);
  if (maybePaid || upiStatus === 'submitted' || upiStatus === 'pending') return { state: 'pending' };
  if (cancelled) return { state: 'failed', reason: 'Payment cancelled by user.' };
  return { state: 'failed', reason: upiStatusCode === 'zm' ? 'Incorrect PIN' : 'Transaction failed.Please try again' };
}
