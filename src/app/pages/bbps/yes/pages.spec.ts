import { expect, it } from 'vitest';
import { showPage } from '../../../core/testing/show-page';
import { YesBbpsTransactionPage } from './yes-bbps-transaction.page';
import { YesRegisterComplaintPage } from './yes-register-complaint.page';
import { YesUserHistoryPage } from './yes-user-history.page';

const code = (responseCode: string) => ({ response: { responseCode, responseReason: 'Said', txnReferenceId: 'P1' } });

it.each([
  [code('N000'), 'Y', /Process Done.*Bill Proccess Success.*P1/],
  [code('000'), 'N', /Said.*Not Paid/], // reversed
  [code('009'), 'N', /^(?!.*Status: Said).*Said.*Not Paid/],
  [{ response: { responseCode: '000', responseReason: 'SUCCESS' } }, 'N', /^(?!.*SUCCESS).*Not Paid/],
  [{ errorId: 'ERR999', errorDesc: 'SUCCESS', string2: 'P2' }, 'SUCCESS', /Status:SUCCESS.*Bill Proccess Success.*P2/],
  [{ errorId: 'ERROR', errorDesc: 'FAILED' }, 'FAILED', /Status:FAILED FAILED.*Not Paid/],
])('the receipt of %j with the status %s', async (BillPaymentResp, status, text) => {
  const { read } = await showPage(YesBbpsTransactionPage, {
    params: { BillPaymentResp, billstatus: { status, resp: '' } },
  });
  expect(read()).toMatch(text);
});

it('a query about a past payment can be left before a biller is chosen', async () => {
  const bank = { '/api/quandimore/Get_KAVUCLIENTBANK': {} };
  const { tap, opened } = await showPage(YesRegisterComplaintPage, { params: { billItem: {} }, bank });
  await tap('Close');
  expect(opened).toEqual([['BankAccountDetailsPage']]);
});

it.each([
  [
    'Agent',
    { respCode: '1', response: { txnStatusComplainResp: { complaintId: 'C1' } } },
    'Complaint Registered successfully. Compliant Id: C1',
  ],
  ['Agent', { respCode: 0, response: { errorList: [{ errorDtl: 'Unknown.' }] } }, 'Unknown.'],
  ['Agent', { respCode: 0, response: {} }, 'Something went wrong, Please try again.'],
  ['Biller', {}, 'Select Service Reason'], // the chosen reason is an agent's
])('a complaint about the %s, answered %j, reads %s', async (participant, answer, message) => {
  const bank = {
    '/api/quandimore/Get_KAVUCLIENTBANK': {},
    '/api/yesbankbbps/GetBBPSRequest': answer,
    '/api/quandimore/BbpsComplentDetails': {},
  };
  const { page, alerts } = await showPage(YesRegisterComplaintPage, {
    params: { billItem: { BILLER_REF_NUMBER: 'P1' } },
    bank,
  });
  page['serv'].set('Agent misbehaved Agent');
  page['DESC'].set('Rude');
  page['services'](participant);
  await page['Submit']({ billerId: 'B1', billerName: 'Power' });
  expect(alerts).toEqual([message]);
});

it.each([
  ['a failed payment', { TRANDATE: '05-Mar-2024' }, [], 1],
  ['a payment without a date', { BILLER_NAME: 'Power', RESPONSE_CODE: null }, [], 1],
  ['no refusal', {}, ['Core system down'], 0],
  ['no row that only says so', { RESPONSE_MESSAGE: 'No Record Found' }, [], 0],
])('the history lists %s', async (_, row, said, count) => {
  const cursor1 = [{ RESPONSE_CODE: '91', RESPONSE_MESSAGE: 'Core system down', ...row }] as never[];
  const bank = { '/api/yesbankbbps/BBPSTransHistory': { cursor1 } };
  const { alerts, element, settled } = await showPage(YesUserHistoryPage, { bank });
  await settled();
  expect([alerts, element.querySelectorAll('fact-card').length]).toEqual([said, count]);
});
