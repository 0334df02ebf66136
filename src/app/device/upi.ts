import { choose } from './chooser';
import { platform } from './platform';

export interface UpiIntentRequest {
  /** The address that receives the payment. */
  upiId: string;
  name: string;
  txRefId: number;
  remark: string;
  amount: string;
}

/** The payment could not be handed over ("3333"), or came back with an unknown result and no text ("2222"). */
export class UpiFailure extends Error {
  constructor(readonly code: '2222' | '3333') {
    super(code);
  }
}

/** Android's results for "done" and for "left without an answer". */
const KNOWN_RESULTS = [-1, 0];

/** The UPI applications of the phone. */
export const upi = {
  /** Returns the text with which the chosen application answers; it is empty when the customer has just come back. */
  async startActivityForResult(request: UpiIntentRequest): Promise<string> {
    if (!platform.isPhone()) return played(request);
    const { resultCode, extra } = await import('@capgo/capacitor-intent-launcher')
      .then(({ IntentLauncher }) =>
        IntentLauncher.startActivityAsync({ action: 'android.intent.action.VIEW', data: upiAddress(request) }),
      )
      .catch(() => Promise.reject(new UpiFailure('3333')));
    const text = (extra as { response?: unknown } | undefined)?.response;
    if (typeof text === 'string' && text) return text;
    if (!KNOWN_RESULTS.includes(resultCode)) throw new UpiFailure('2222');
    return '';
  },
};

/** The values are encoded, so that no name can change the payee or the amount. */
export function upiAddress({ upiId, name, txRefId, remark, amount }: UpiIntentRequest): string {
  const values = Object.entries({ pa: upiId, pn: name, tr: txRefId, tn: remark, am: amount, cu: 'INR' });
  return `upi://pay?${values.map(([key, value]) => `${key}=${encodeURIComponent(value)}`).join('&')}`;
}

async function played({ upiId, amount, txRefId }: UpiIntentRequest): Promise<string> {
  const answer = (code: string, status: string) =>
    `txnId=UPI${txRefId}&responseCode=${code}&Status=${status}&txnRef=${txRefId}`;
  const choices: [name: string, note: string, answer: string][] = [
    ['Pay', 'The money is sent', answer('00', 'SUCCESS')],
    ['Wrong PIN', 'Nothing is sent', answer('ZM', 'FAILURE')],
    ['Leave pending', 'Nobody knows yet', answer('01', 'SUBMITTED')],
    ['Cancel', 'Back without an answer', ''],
  ];
  return (await choose(`UPI: ₹${amount} to ${upiId}`, choices, ([name, note]) => [name, note]))?.[2] ?? '';
}
