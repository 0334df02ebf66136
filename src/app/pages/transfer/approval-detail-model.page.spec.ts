import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import type { DepositPayoutRecord } from '#contract';
import { Hold } from '../../core/hold';
import { Navigation } from '../../core/navigation/navigation';
import { BankError, MAYBE_DONE, MAYBE_PAID } from '../../core/server/bank-error';
import { inFront, typeOtp } from '../../core/testing/otp-and-pin';
import { showPage } from '../../core/testing/show-page';
import { ApprovalDetailModelPage } from './approval-detail-model.page';

afterEach(() => vi.restoreAllMocks());

it('shows what a deposit pays out in place of the request to close it', async () => {
  const captions = { 'Account Number': '1', 'Credit Account Number': 'A2', Remark: 'Old' };
  const rows = Object.entries(captions).map(([CAPTION_NAME, CAPTION_DATA]) => ({ CAPTION_NAME, CAPTION_DATA }));
  const payout = {
    TOTAL_PAYABLE: 1234567.5,
    TOTAL_TDS: 12,
    DEPOSIT_DATE: '05-Mar-2025',
    INTEREST_TRANSFER_TOAC: 'B',
  } as DepositPayoutRecord;
  const { asked, read } = await showPage(ApprovalDetailModelPage, {
    params: { item: { SHORT_CODE: 'DEPOMATU', REF_MST_ID: 7, TRANSACTION_DATE: '2026-01-02', TRANSACTION_TIME: '' } },
    bank: {
      '/api/quandimore/getApprovalDetails': {
        cursor1: [...rows, { CAPTION_NAME: 'Account Number', CAPTION_DATA: '3' }],
      },
      '/api/quandimore/DepositPrematurity': { cursor1: [payout] },
    },
  });
  expect(asked.at(-1)![1]).toMatchObject({ Debit_Ac_Number: '3', Credit_Ac_Number: 'A2', OPFlag: 'C', Ref_ID: 7 });
  expect(read()).toContain('₹1,234,567.50');
  expect(read()).toContain('05/03/2025');
  expect(read()).toContain('Interest Transfer To Account A2');
  expect(read()).not.toContain('Old');
});

describe('an approval', () => {
  const details = [{ CAPTION_NAME: 'Amount', CAPTION_DATA: '5,000.00' }];

  async function show(SHORT_CODE: string, ...answers: (Error | object)[]) {
    const item = { SHORT_CODE, REF_MST_ID: 7, TRANSACTION_DATE: '2026-01-02', TRANSACTION_TIME: '' };
    const shown = await showPage(ApprovalDetailModelPage, {
      params: { item },
      bank: {
        '/api/quandimore/getApprovalDetails': () => answers.shift()!,
        '/api/quandimore/DepositPrematurity': () => answers.shift()!,
        '/api/quandimore/Pending_Auth_OTP': new BankError('Wrong TPIN'),
      },
    });
    shown.page['tpin'].set('445566');
    const approve = () => shown.tap('Approve').then(shown.settled);
    return { ...shown, approve, sent: () => shown.asked.filter(([path]) => path.endsWith('Pending_Auth_OTP')).length };
  }

  it('is not sent before the approver has seen the details, if their answer was lost', async () => {
    const lost = [new BankError('Lost.', false), new BankError('Still lost.', false)];
    const { approve, sent, read, alerts } = await show('FUND_NEFT', ...lost, { cursor1: details });
    await approve();
    await approve();
    expect([sent(), read().includes('5,000.00'), alerts]).toEqual([0, true, ['Lost.', 'Still lost.']]);
    await approve();
    expect(sent()).toBe(1);
  });

  it.each<[kind: string, ...answers: (Error | object)[]]>([
    ['FUND_NEFT', { msg: 'No Record Found' }],
    ['BENE_M', { msg: 'Details are not kept for this request.' }],
    ['BENE_M', new BankError('Unknown Short_Name')],
    ['DEPOMATU', { cursor1: details }, { msg: 'Not calculated' }],
  ])('of a %s for which the bank has only the answer %j is sent', async (kind, ...answers) => {
    const { approve, sent, alerts } = await show(kind, ...answers);
    expect([sent(), alerts.length]).toEqual([0, 1]);
    await approve();
    expect(sent()).toBe(1);
  });
});

it('repeats the words of the bank after an interruption, not its record', async () => {
  inFront();
  const row = { RESPONSE_CODE: '00', RESPONSE_MESSAGE: 'Success-The request has been approved.-S2210' };
  const sent = { cursor1: [{ RESPONSE_CODE: '00', RRN_NUMBER: 'R1' }] as never[] };
  const shown = await showPage(ApprovalDetailModelPage, {
    params: { item: { SHORT_CODE: 'FUND_NEFT', REF_MST_ID: 7, TRANSACTION_DATE: '2026-01-02', TRANSACTION_TIME: '' } },
    api: { sendToServer: () => of({ code: 1, msg: 'SUCCESS', cursor1: [row] }) as never },
    bank: { '/api/quandimore/getApprovalDetails': { cursor1: [] }, '/api/quandimore/Pending_Auth_OTP': sent },
  });
  Object.assign(TestBed.inject(Navigation), { closeModal: async () => undefined });
  shown.page['tpin'].set('445566');
  await shown.tap('Approve').then(shown.settled);
  await typeOtp(shown, '123456');
  expect(await TestBed.inject(Hold).beforeInterruption()).toBe('The request has been approved.');
});

it.each([
  ['Approve', 'FUND_NEFT', MAYBE_PAID],
  ['Approve', 'DEPOOPEN', MAYBE_PAID],
  ['Approve', 'BENE_M', MAYBE_DONE],
  ['Reject', 'FUND_NEFT', MAYBE_DONE],
])('when the answer to "%s" of a %s is lost, warns: %s', async (decision, SHORT_CODE, warning) => {
  inFront();
  const sent = { cursor1: [{ RESPONSE_CODE: '00', RRN_NUMBER: 'R1' }] as never[] };
  const shown = await showPage(ApprovalDetailModelPage, {
    params: { item: { SHORT_CODE, REF_MST_ID: 7, TRANSACTION_DATE: '2026-01-02', TRANSACTION_TIME: '' } },
    api: { sendToServer: () => throwError(() => new BankError('Lost.', false)) },
    bank: { '/api/quandimore/getApprovalDetails': { cursor1: [] }, '/api/quandimore/Pending_Auth_OTP': sent },
  });
  vi.spyOn(TestBed.inject(Navigation), 'openModal').mockResolvedValue('Paid twice');
  shown.page['tpin'].set('445566');
  await shown.tap(decision);
  await shown.settled();
  await typeOtp(shown, '123456');
  expect(shown.alerts).toEqual([`Lost. ${warning}`]);
});
