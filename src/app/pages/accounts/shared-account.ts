/** What a customer tells others so that they can pay him. */
export interface SharedAccount {
  bank?: string;
  number?: string;
  rtgsNumber?: string;
  name?: string;
  branch?: string;
  ifsc?: string;
}

/** Each caption and each value has a line of its own. The RTGS number goes only with an IFSC code. */
export function sharedText({ bank, number, rtgsNumber, name, branch, ifsc }: SharedAccount): string {
  const captions = {
    'Bank Name': bank ?? '',
    'Account Number': number ?? '',
    'RTGS A/c Number': (ifsc && rtgsNumber) || undefined,
    'Account Name': name ?? '',
    'Branch Name': branch ?? '',
    'IFSC Code': ifsc || undefined,
  };
  const pairs = Object.entries(captions).filter(([, value]) => value !== undefined);
  const text = pairs.map(([caption, value]) => `${caption}:- \n ${value}`).join(' \n\n ');
  return ifsc ? text : text.replace(' \n', '\n');
}
