export interface UpiResultParams {
  upiStatus: string;
  upiStatusCode: string;
  upiApprovalRefNo: string;
  upiTxnId: string;
}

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

/** "paid", "pending", or why the payment has failed. */
function outcomeOf({ upiStatus, upiStatusCode }: UpiResultParams, cancelled: boolean) {
  if (upiStatus === 'success' && upiStatusCode === '00') return 'paid';
  if (upiStatus === 'submitted' || upiStatus === 'pending') return 'pending';
  if (cancelled) return 'Payment cancelled by user.';
  return upiStatusCode === 'zm' ? 'Incorrect PIN' : 'Transaction failed.Please try again';
}
