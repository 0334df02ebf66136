import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type {
  AuthorizeRow,
  CompositePayReply,
  CompPayRequestRow,
  QuickTransferOtpRequest,
  RowsResponse,
} from '#contract';
import { Settlement } from '../../controls/debit/settlement';
import { Page } from '../../core/page';
import { BankError } from '../../core/server/bank-error';
import { settings } from '../../core/settings';
import { showPage } from '../../core/testing/show-page';
import { CompositePayExchange, resultOf } from './composite-exchange';
import { impsOrder, upiOrder } from './composite-orders';

@Component({ template: '' })
class AnyPage extends Page {}

const RESP = { RRN_NUMBER: '4711', CBSTRNREFNO: 'S4711' } as AuthorizeRow;
const upiDebit = { Bene_Nickname: 'ravi@upi', Tran_Amount: '25.00', Tran_Remark: 'Tea' } as QuickTransferOtpRequest;
const registered = { cursor1: [{ RESPONSE_CODE: '00', COMPOSITE_PAY_REQ_ID: 7 }] };
const lost = new BankError('No connection', false);

async function pay(
  by: 'IMPSR' | 'UPIR',
  sponsor: Partial<CompositePayReply> | Error,
  { first = registered as Partial<RowsResponse<CompPayRequestRow>> | Error, VPA = '', row = RESP } = {},
) {
  const { page, session, asked, alerts } = await showPage(AnyPage, {
    login: { CLIENT_NAME: 'Asha', SECRET_KEY: 'K', WEBSITE_URL: 'U', VPA },
    bank: {
      '/api/quandimore/CompPayRequest': first,
      '/api/quandimore/CompositePay': sponsor,
      '/api/quandimore/CompPayResponse': {},
    },
  });
  const order =
    by === 'UPIR'
      ? upiOrder(upiDebit, RESP, session.loginInfo)
      : impsOrder({ amount: '25.00', BeneIFSC: 'BHVB0001204', BeneAccNo: '602' }, RESP, session.loginInfo);
  const ending = await TestBed.inject(Settlement).run(page, TestBed.inject(CompositePayExchange).plan(by, row, order));
  const sent: Record<string, unknown>[] = asked.map(([, request]) => JSON.parse(JSON.stringify(request)));
  return { ending, sent, alerts };
}

it('registers an IMPS order as compact text, and pays it with the same values', async () => {
  const { sent } = await pay('IMPSR', { ActCode: 0 });
  const order =
    '{"BeneAccNo":"602","BeneIFSC":"BHVB0001204","amount":"25.00","tranRefNo":"IC4711","paymentRef":"FTTransferP2A",' +
    '"senderName":"Asha","mobile":"9800000101","retailerCode":"rcode"}';
  expect(sent[0]).toMatchObject({
    Keyword: 'IMPSR',
    Actual_Request: order,
    Client_Mst_Id: 5,
    Client_Mst_ID: 5,
    url: 'U',
  });
  expect(sent[1]).toMatchObject({ Keyword: 'IMPSPayment', Secret_Key: 'K', ...JSON.parse(order) });
  expect(sent[1]).not.toHaveProperty('url');
  expect(sent[2]).toMatchObject({ Keyword: 'IMPSR', Request_Id: 7, Transaction_Id: 'S4711' });
});

it.each([
  ['asha@upi', '"payer-va":"asha@upi",', ['Payerva']],
  ['', '', []],
])('registers the UPI order of a payer with the address "%s"', async (VPA, payer, optional) => {
  settings.CompositeUpiSponsorSettings = { channelCode: 'CHANNL', profileId: '1234567', accountProvider: '12' };
  const { sent } = await pay('UPIR', { response: '0' }, { VPA });
  expect(sent[0]['Actual_Request']).toBe(
    '{"device-id":"","mobile":"9800000101","channel-code":"CHANNL","profile-id":"1234567","seq-no":"ICI4711",' +
      `"account-provider":"12","use-default-acc":"D","payee-va":"ravi@upi",${payer}"amount":"25.00","pre-approved":"P",` +
      '"default-debit":"N","default-credit":"N","txn-type":"merchantToPersonPay","remarks":"Tea","mcc":"6011",' +
      '"merchant-type":"ENTITY"}',
  );
  expect(sent[1]).toMatchObject({ Keyword: 'UPIPayment', Seqno: 'ICI4711', Payeeva: 'ravi@upi', Amount: '25.00' });
  expect(['Client_Mst_Id', 'Secret_Key', 'url', 'Payerva'].filter((field) => field in sent[1])).toEqual(optional);
});

it.each<['IMPSR' | 'UPIR', Partial<CompositePayReply> | Error, string, unknown, unknown]>([
  ['IMPSR', { ActCode: 0, Response: 'Paid' }, 'paid', 0, 'Paid'],
  ['IMPSR', { ActCode: '52', Response: 'Closed' }, 'debited', '52', 'Closed'],
  ['IMPSR', { success: 'fail', Message: 'Down' }, 'debited', '1111', 'Down'],
  ['IMPSR', { errorCode: 997 }, 'debited', '1111', { code: 1, msg: 'SUCCESS', errorCode: 997 }],
  ['IMPSR', { ActCode: '', Response: 'Wait' }, 'unknown', '', 'Wait'],
  ['IMPSR', new BankError('Not allowed'), 'debited', '1111', 'Not allowed'],
  ['UPIR', { response: '00', message: 'Paid' }, 'paid', '00', 'Paid'],
  ['UPIR', { ActCode: 0, message: 'Hm' }, 'unknown', '1111', 'Hm'],
  ['UPIR', lost, 'unknown', '1111', 'No connection'],
])('%s answered with %o ends %s, and is recorded', async (by, sponsor, ended, Response_Code, Response_Desc) => {
  const { ending, sent } = await pay(by, sponsor);
  expect([ending.ended, sent.length]).toEqual([ended, 3]);
  const Response_String = JSON.stringify(
    sponsor instanceof Error ? sponsor.message : { code: 1, msg: 'SUCCESS', ...sponsor },
  );
  expect(sent[2]).toMatchObject({ Response_Code, Response_Desc, Response_String });
  expect(sent[2]).not.toHaveProperty('RRN');
});

it('names the debit by its own number when the bank gives it no reference', async () => {
  const { ending } = await pay('IMPSR', new BankError('Not allowed'), { row: { ...RESP, CBSTRNREFNO: '' } });
  expect(ending.text).toBe('Not allowed. The amount has been debited. Please contact the bank with reference 4711.');
});

it('an order is registered by its "00", also when the reply says nothing else', async () => {
  const { ending } = await pay('IMPSR', { ActCode: 0 }, { first: { ...registered, msg: undefined } });
  expect(ending.ended).toBe('paid');
});

it("shows the server's own refusal, and records it all the same", async () => {
  const { ending, sent, alerts } = await pay('IMPSR', { msg: 'Limit reached', BankRRN: '99' });
  expect([ending.ended, alerts, sent[2]['RRN']]).toEqual(['debited', ['Limit reached'], '99']);
});

it.each([
  [{ cursor1: [{ RESPONSE_CODE: '01', RESPONSE_MESSAGE: 'Not now' }] }, 'Not now.'],
  [{ ...registered, msg: 'Busy' }, 'Busy.'],
  [{}, 'Please Contact to Administrator.'],
  [lost, 'No connection.'],
])('an order answered with %o goes no further, and the debit is told', async (first, reason) => {
  const { ending, sent } = await pay('IMPSR', { ActCode: 0 }, { first });
  expect(ending.text).toBe(`${reason} The amount has been debited. Please contact the bank with reference S4711.`);
  expect([sent.length, resultOf(ending)]).toEqual([1, undefined]);
});
