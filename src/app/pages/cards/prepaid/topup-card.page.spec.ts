import type { PdRequest } from '#contract';
import { BankError, MAYBE_PAID } from '../../../core/server/bank-error';
import { showPage } from '../../../core/testing/show-page';
import { dialogs } from '../../../device/dialogs';
import { SuccessPopPage } from './success-pop.page';
import { chooseCard } from './testing';
import { TopupCardPage } from './topup-card.page';

const STEPS = ['PAYDRREQ', 'PDINSTAPAY', 'InstaPayment', 'PAYDRRESP', 'INSTAPAYRESP', 'CARDTOPUP', 'Load_Card', 'CARDTOPUPRESP']; // prettier-ignore
const REVERSAL = 'INSTAREVERSAL';
const vendor = { PD_VENDOR_MST_ID: 4, MERCHANT_ID: 'M', CUSTOMER_ID: 'V', MERCHANT_PASSWORD: 'secret' };
const usual: Record<string, object> = {
  GETPDAC: { cursor1: [{ ACCOUNT_NUMBER: 'B', SUBACNO: 1, CARD_NUMBER: '7301' }, { ACCOUNT_NUMBER: 'B', SUBACNO: 2, CARD_NUMBER: '8412' }] }, // prettier-ignore
  GETPDSET: { cursor1: [vendor] },
  PAYDRREQ: { Po_Pd_Req_Det_Id: 'ID' },
  PDINSTAPAY: { cursor1: [{ DEBIT_NARRATION: 'D', CREADIT_NARRATION: 'C' }] },
  InstaPayment: { bankReferenceNumber: 'REF' },
  CARDTOPUP: { cursor1: [{}] },
  Load_Card: { RRN: 'R', RespData: 0.29 },
};
const filled = { amount: '0.29', debitNarration: 'Travel', tpin: '445566' };

/** Fills the form and taps "Pay". `sent` holds the top-up's requests by their step. */
async function pay(answers: Record<string, object> = {}, typed: Partial<typeof filled> = {}) {
  const sent: [step: string, request: Record<string, unknown>][] = [];
  const answer = (name?: string) => (request: object) => {
    const step = name ?? (request as PdRequest).KEYWORD;
    if (!step.startsWith('GET')) sent.push([step, { ...request }]);
    return answers[step] ?? usual[step] ?? {};
  };
  const shown = await showPage(TopupCardPage, {
    login: { CBS_CUSTOMER_ID: '101', INET_CORPORATE_FLAG: 'C' },
    bank: {
      '/api/topupcard/PD_REQUEST': answer(),
      '/api/topupcard/PD_Request_Process': answer(),
      '/api/topupcard/PD_Response_Process': answer(),
      '/api/topupcard/InstaPayment': answer('InstaPayment'),
      '/api/topupcard/Load_Card': answer('Load_Card'),
    },
  });
  const { page, settled, tap } = shown;
  await chooseCard(shown, 1);
  for (const [field, text] of Object.entries({ ...filled, ...typed })) page[field as keyof typeof filled].set(text);
  await settled();
  await tap('Pay');
  await settled();
  return { ...shown, steps: sent.map(([step]) => step), sent: Object.fromEntries(sent) };
}

beforeEach(() => vi.spyOn(dialogs, 'confirm').mockReturnValue(true));
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('loads the chosen one of two cards with one account number, under one reference', async () => {
  const { steps, sent, opened, page, alerts } = await pay();
  const rrn = sent['PAYDRREQ']!['RRN'];
  const who = (customer: string) =>
    `"Client_Mst_Id":5,"Customer_ID":"${customer}","CORPORATE_FLAG":"I","Inet_Corporate_Flag":"C"`;
  const head = '"Pd_Vendor_Mst_Id":4,"New_Ac_Number":"B","Sub_Ac_Number":2';
  const dataSuccess = { code: 1, msg: 'SUCCESS', RRN: 'R', RespData: 0.29 };
  expect([steps, alerts, page['amount']()]).toEqual([STEPS, [], '']);
  expect(sent).toMatchObject({
    PAYDRREQ: {
      TPIN: '445566',
      Actual_String: `{${head},"KEYWORD":"PAYDRREQ","Actual_String":"","RRN":${rrn},${who('101')},"TranAmount":"0.29","Narration":"Travel","Method_Name":"PAYDRREQ","Card_Number":"8412"}`,
    },
    PDINSTAPAY: { Request_RRN: rrn },
    InstaPayment: { RRN_Number: rrn, customerReferenceNumber: rrn, transactionAmount: '0.29', creditNarration: 'C' },
    PAYDRRESP: { RRN: rrn, Pd_Req_Det_ID: 'ID', Customer_ID: 'V', Actual_String: expect.stringContaining('"REF"') },
    INSTAPAYRESP: { Request_RRN: rrn, Pd_Vendor_Mst_Id: 'M', Customer_ID: 'V', Response: '00' },
    CARDTOPUP: { Request_RRN: rrn, Customer_ID: '101' },
    Load_Card: { RRN: 'REF', TranAmt: 29, CardNumber: '8412' },
  });
  const record = sent['CARDTOPUPRESP']!;
  expect(JSON.parse(record['Req_Response'] as string)).toMatchObject(dataSuccess);
  expect(record['Actual_String']).toBe(
    `{${head},"Pd_Req_Det_ID":"ID","KEYWORD":"CARDTOPUPRESP","Actual_String":"",${who('V')},"PD_Req_ID":"ID","Req_Response":${JSON.stringify(record['Req_Response'])},"Request_RRN":${rrn},"TranAmt":"0.29"}`,
  );
  expect(opened).toMatchObject([
    ['SuccessPopPage', { dataSuccess, customerReferenceNumber: rrn, bankReferenceNumber: 'REF' }],
  ]);
});

const no = new BankError('No');
const upTo = (step: string) => STEPS.slice(0, STEPS.indexOf(step) + 1);
const declined = { cursor1: [{ RESPONSE_CODE: '05', RESPONSE_MESSAGE: 'Declined' }] };

it.each<[string, Record<string, object>, string[], string]>([
  ['no settings', { GETPDSET: { msg: 'Record found.', cursor1: [] } }, [], 'Setting Not Found'],
  ['a wrong PIN', { PAYDRREQ: { msg: 'Wrong PIN' } }, upTo('PAYDRREQ'), 'Wrong PIN'],
  ['the first answer lost', { PAYDRREQ: new BankError('Lost', false) }, upTo('PAYDRREQ'), 'Lost'],
  ['no payment details', { PDINSTAPAY: { cursor1: [] } }, upTo('PDINSTAPAY'), 'Insta Pay details not found.'],
  ['the debit refused', { InstaPayment: no }, [...upTo('PAYDRRESP'), REVERSAL], 'No'],
  [
    'the debit answered with a sentence in place of its reference',
    { InstaPayment: { msg: 'Request noted' } },
    upTo('PAYDRRESP'),
    `Request noted. ${MAYBE_PAID}`,
  ],
  ['the debit refused by its row', { InstaPayment: declined }, [...upTo('PAYDRRESP'), REVERSAL], 'Declined'],
  ['the debit refused by `Po_Error`', { InstaPayment: { Po_Error: 'No' } }, [...upTo('PAYDRRESP'), REVERSAL], 'No'],
  [
    'the debit refused, and all that follows',
    { InstaPayment: no, PAYDRRESP: new BankError('Down'), [REVERSAL]: declined },
    [...upTo('PAYDRRESP'), REVERSAL],
    'No',
  ],
  ["the debit's record refused", { PAYDRRESP: no }, [...upTo('PAYDRRESP'), REVERSAL], 'No'],
  ["the payment's record refused", { INSTAPAYRESP: no }, [...upTo('INSTAPAYRESP'), REVERSAL], 'No'],
  ['the top-up refused', { CARDTOPUP: { msg: 'Closed' } }, [...upTo('CARDTOPUP'), REVERSAL], 'Closed'],
  ['the load refused', { Load_Card: no }, [...upTo('Load_Card'), REVERSAL], 'No'],
  ['the load refused by its row', { Load_Card: declined }, [...upTo('Load_Card'), REVERSAL], 'Declined'],
  ['the load refused, the reversal declined', { Load_Card: no, [REVERSAL]: declined }, [...upTo('Load_Card'), REVERSAL], 'No. Declined. The amount has been debited. Please contact the bank with reference 9.'], // prettier-ignore
  [
    'the load refused, the reversal accepted in a sentence',
    { Load_Card: no, [REVERSAL]: { msg: 'Amount returned.' } },
    [...upTo('Load_Card'), REVERSAL],
    'No',
  ],
  ["the load's answer lost, the reversal declined", { Load_Card: new BankError('Lost', false), [REVERSAL]: declined }, [...upTo('Load_Card'), REVERSAL], `Lost. Declined. ${MAYBE_PAID}`], // prettier-ignore
])('stops, and reverses once from the debit on: %s', async (_, answers, expected, text) => {
  vi.spyOn(Date, 'now').mockReturnValue(9);
  const { steps, alerts, opened, page } = await pay(answers);
  expect([steps, alerts.at(-1), opened, page['amount']()]).toEqual([expected, text, [], '0.29']);
});

it.each([
  [{ msg: 'Card load failed' }, `Card load failed. ${MAYBE_PAID}`],
  [{ msg: 'Card load un-successful' }, `Card load un-successful. ${MAYBE_PAID}`],
  [{ msg: 'Card loaded.', RRN: '9' }, undefined],
  [{ msg: 'SUCCESS' }, undefined],
])('a load answered with %j is never reversed', async (reply, text) => {
  const { steps, alerts, opened } = await pay({ Load_Card: reply });
  expect([steps, alerts[0], opened.map(([page]) => page)]).toEqual([STEPS, text, text ? [] : ['SuccessPopPage']]);
});

it.each([
  ['Reversed. Notification sent.', true],
  ['No failure', true],
  ['Failed transaction has been reversed', true],
  ['Reversal successful. If not credited within 24 hours, contact the branch', true],
  ['Transaction could not be reversed', false],
  ['Unable to reverse', false],
  ['Reversal not allowed', false],
  ['Invalid reference', false],
  ['Reversal un-successful', false],
  ['No record found', false],
])('a reversal answered with "%s" has returned the money: %s', async (msg, returned) => {
  vi.spyOn(Date, 'now').mockReturnValue(9);
  const { alerts } = await pay({ Load_Card: no, [REVERSAL]: { msg } });
  const debited = `No. ${msg}. The amount has been debited. Please contact the bank with reference 9.`;
  expect(alerts).toEqual([returned ? 'No' : debited]);
});

it('records a failed payment with its text, and names it in the reversal', async () => {
  vi.spyOn(Date, 'now').mockReturnValue(9);
  const { sent } = await pay({ InstaPayment: no });
  expect([sent['PAYDRRESP']!['Actual_String'], sent[REVERSAL]!['Actual_String']]).toEqual([
    '"No"',
    '{"Client_Mst_Id":5,"Actual_String":"","Customer_ID":"101","CORPORATE_FLAG":"I","Inet_Corporate_Flag":"C","KEYWORD":"INSTAREVERSAL","TranAmount":"0.29","Account_Number":"B","Narration":"Travel","Request_RRN":9}',
  ]);
});

it('reads the balances again when a load is refused after the page was released', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true });
  let refuse!: (reason: BankError) => void;
  const { asked, alerts, settled } = await pay({ Load_Card: new Promise((_, reject) => (refuse = reject)) });
  const readings = () => asked.filter(([, request]) => (request as PdRequest).KEYWORD === 'GETPDAC').length;
  await vi.advanceTimersByTimeAsync(120_000);
  expect([readings(), alerts]).toEqual([2, [expect.stringContaining(`${MAYBE_PAID}`)]]);
  refuse(no);
  await settled();
  expect([readings(), alerts[1]]).toEqual([3, expect.stringContaining('No')]);
});

it('takes no reply without a `msg` for a refusal', async () => {
  const silent = Object.entries(usual).filter(([step]) => !step.startsWith('GET'));
  const { opened } = await pay(Object.fromEntries(silent.map(([step, reply]) => [step, { ...reply, msg: null }])));
  expect(opened[0]?.[0]).toBe('SuccessPopPage');
});

it.each([{}, { msg: 'Loaded', RRN: 'R' }, { msg: 'Loaded', RespData: 0.29 }])(
  'a load answered with %o is paid',
  async (Load_Card) => {
    const { steps, opened } = await pay({ Load_Card });
    expect([steps, opened[0]?.[0]]).toEqual([STEPS, 'SuccessPopPage']);
  },
);

it('is paid even when the last record fails', async () => {
  const { steps, alerts, opened, page } = await pay({ CARDTOPUPRESP: no });
  expect([steps, alerts, opened[0]?.[0], page['tpin']()]).toEqual([
    STEPS,
    ['Your card has been topped up. No'],
    'SuccessPopPage',
    '',
  ]);
});

it.each([
  [{ amount: '0.00', tpin: '' }, 'Please Enter Amount.'],
  [{ amount: '.' }, 'Please Enter Amount.'],
  [{ debitNarration: '   ' }, 'Please Enter Debit Narration.'],
  [{ tpin: '' }, 'Enter Your TPIN .'],
  [{ tpin: '44556' }, 'Enter Valid 6 Digit TPIN.'],
])('with %o sends nothing', async (typed, text) => {
  const { steps, alerts } = await pay({}, typed);
  expect([steps, alerts]).toEqual([[], [text]]);
});

it('the receipt invents no amount; "Close" returns to the form, the back key to the dashboard', async () => {
  const params = { dataSuccess: { RRN: 'R', RespData: null }, customerReferenceNumber: 9 };
  const { page, tap, read, opened } = await showPage(SuccessPopPage, { params });
  expect(read()).toContain('Amount: Close');
  await tap('Close');
  page.onBack();
  expect(opened).toEqual([['back'], ['BankAccountDetailsPage']]);
});
