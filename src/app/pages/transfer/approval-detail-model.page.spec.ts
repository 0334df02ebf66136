import type { DepositPayoutRecord } from '#contract';
import { showPage } from '../../core/testing/show-page';
import { ApprovalDetailModelPage } from './approval-detail-model.page';

it('shows what a deposit pays out in place of the request to close it', async () => {
  const captions = { 'Account Number': '1', 'Credit Account Number': '2', Remark: 'Old' };
  const rows = Object.entries(captions).map(([CAPTION_NAME, CAPTION_DATA]) => ({ CAPTION_NAME, CAPTION_DATA }));
  const payout = { TOTAL_PAYABLE: 1234567.5, TOTAL_TDS: 12, DEPOSIT_DATE: '05-Mar-2025' } as DepositPayoutRecord;
  const { asked, read } = await showPage(ApprovalDetailModelPage, {
    params: { item: { SHORT_CODE: 'DEPOMATU', REF_MST_ID: 7, TRANSACTION_DATE: '2026-01-02', TRANSACTION_TIME: '' } },
    bank: {
      '/api/quandimore/getApprovalDetails': {
        cursor1: [...rows, { CAPTION_NAME: 'Account Number', CAPTION_DATA: '3' }],
      },
      '/api/quandimore/DepositPrematurity': { cursor1: [payout] },
    },
  });
  expect(asked.at(-1)![1]).toMatchObject({ Debit_Ac_Number: '3', Credit_Ac_Number: '2', OPFlag: 'C', Ref_ID: 7 });
  expect(read()).toContain('₹1,234,567.50');
  expect(read()).toContain('05/03/2025');
  expect(read()).not.toContain('Old');
});
