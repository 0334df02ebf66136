import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { CollectionForm } from '../../../controls/collection/collection-form';
import { ApiService } from '../../../core/server/api.service';
import { BankError, MAYBE_DONE } from '../../../core/server/bank-error';
import { showPage } from '../../../core/testing/show-page';
import { TranViewPage } from './tran-view.page';
import { UpiQrPage } from './upi-qr.page';
import { UpiStatusCheckPage } from './upi-status-check.page';
import { UpiStatusResultPage } from './upi-status-result.page';
import { UpiStatusPage } from './upi-status.page';
import { UpiTranPage } from './upi-tran.page';

const ids = { MERCHANT_ID: 'M', MERCHANT_NAME: 'Shop', SUB_MERCHANT_ID: 'S', SUB_MERCHANT_NAME: null, TERMINAL_ID: 'T', MERCHANT_TRAN_ID: 'X', UPI_REQ_ID: 9 }; // prettier-ignore
const usual = {
  BeneficiaryData: {},
  GetMDRamount: { result: 'N~~~1.5~~~~0.27~1.77' },
  tranreq: { data: [ids] },
  qrcodetoService: { refId: 'R1' },
  tranreqtoService: { msg: 'Whatever', BankRRN: '77' },
  TransactionStatus: { d: '{"status":"SUCCESS"}' },
  tranresponse: { po_res_desc: 'Shop-Shop-Sent--Sent|77|today|Y' },
};

async function show<P>(type: Type<P>, { answers = {}, login = {}, params = {} } = {}) {
  const bank = Object.fromEntries(Object.entries({ ...usual, ...answers }).map(([name, answer]) => [`/api/quandimore/${name}`, answer])); // prettier-ignore
  const merchant = { VPA: 'shop@bank', CLIENT_NAME: 'Shop', CHRG_BARE_BY_CUST: 'N', ...login };
  const shown = await showPage(type, { bank, params, login: merchant });
  const inside = shown.page as { form: CollectionForm; setPayer?(address: string): void };
  const typeAmount = async (amount: string) => {
    inside.form.AMOUNT.set(amount);
    shown.element.querySelector('ion-input.money')!.dispatchEvent(new Event('ionChange', { bubbles: true }));
    await shown.settled();
  };
  const press = async (words: string) => {
    await shown.tap(words);
    await shown.settled();
  };
  return {
    ...shown,
    form: inside.form,
    typeAmount,
    press,
    sent: (name: string) => shown.asked.filter(([path]) => path.endsWith(`/${name}`)).map(([, request]) => request),
    async process(amount = '100') {
      inside.setPayer?.('payer@bank');
      inside.form.BILLNUMBER.set('B1');
      await typeAmount(amount);
      await press('Process');
    },
  };
}

describe('the charges', () => {
  it.each([
    ['N', usual.GetMDRamount.result, 'MDR 1.50 GST 0.27 TOTAL 1.77 Credited Amount ₹98.23', '100.00'],
    [undefined, usual.GetMDRamount.result, 'TOTAL 1.77 Transaction Amount ₹101.77', '101.77'],
    ['Y', 'Y~~~1.5~~~~0.27~1.77', 'MDR 0 GST 0 TOTAL 0 Transaction Amount ₹100.00', '100.00'],
    ['N', 'N~~~1.505', 'MDR 1.51 GST 0 TOTAL 0 Credited Amount ₹100.00', '100.00'],
    ['Y', null, 'TOTAL 0 Transaction Amount ₹0.00', '100.00'],
  ])(
    'with bearer flag %s and the result %s show "%s" and collect %s',
    async (CHRG_BARE_BY_CUST, result, panel, amount) => {
      const page = await show(UpiQrPage, { login: { CHRG_BARE_BY_CUST }, answers: { GetMDRamount: { result } } });
      await page.typeAmount('100');
      expect(page.read()).toContain(panel);
      await page.process();
      expect(page.sent('tranreq')).toMatchObject([{ amount }]);
      expect(page.read()).toContain('₹100.00 PayTo');
      expect(document.activeElement?.closest('.code')).toBeTruthy(); // "Process", which had the focus, is gone
    },
  );

  it('of an earlier amount count for nothing, and "Process" waits for those of the present one', async () => {
    const page = await show(UpiQrPage, { login: { CHRG_BARE_BY_CUST: 'Y' } });
    const replies: ((reply: object) => void)[] = [];
    const late = () => new Promise<never>((resolve) => replies.push(resolve as never));
    vi.spyOn(TestBed.inject(ApiService), 'ask').mockImplementationOnce(late).mockImplementationOnce(late);
    await page.typeAmount('100');
    await page.process('500');
    replies[0]({ msg: 'SUCCESS', result: 'N~~~1~~~~1~2' });
    await page.settled();
    expect([page.sent('tranreq'), page.read()]).toEqual([[], expect.stringContaining('TOTAL 0')]);
    replies[1]({ msg: 'SUCCESS', result: 'N~~~7~~~~1~8' });
    await page.settled();
    expect(page.sent('tranreq')).toMatchObject([{ amount: '508.00' }]);
  });
});

describe('a code for one amount', () => {
  it.each([
    ['', {}, 'Enter Amount'],
    ['.', {}, 'Enter Amount greater than 0'],
    ['1000000', {}, 'Amount not exceed  6 digit'],
    ['5', { login: { VPA: undefined } }, 'QR Code not available'],
    ['5', { answers: { GetMDRamount: { msg: 'No rates' } } }, 'No rates'],
    ['5', { answers: { GetMDRamount: new BankError('Lost', false) } }, 'Lost'],
  ])('of "%s" with %o is not asked for: %s', async (amount, circumstances, message) => {
    const page = await show(UpiQrPage, circumstances);
    await page.process(amount);
    expect([page.alerts.at(-1), page.sent('tranreq')]).toEqual([message, []]);
  });

  it.each([
    [{ tranreq: { data: null } }, 'Data parse error.', 0],
    [{ qrcodetoService: { msg: 'Closed' } }, 'Closed', 0],
    [{ qrcodetoService: { refId: '', message: 'Refused' } }, 'Refused', 1],
    [{ tranresponse: new BankError('Lost', false) }, 'Lost', 1],
  ])('is not shown after %o', async (answers, message, stored) => {
    const page = await show(UpiQrPage, { answers });
    await page.process();
    expect([page.alerts, page.sent('tranresponse').length]).toEqual([[message], stored]);
    expect([page.element.querySelector('qr-code'), page.form.AMOUNT()]).toEqual([null, '100.00']);
  });

  it('is stored with ten pieces', async () => {
    const page = await show(UpiQrPage);
    await page.process();
    const stored = { request_string: 'B1|100.00|Shop-|M|Shop|S||T|X|9', reference_id: 'R1', merchant_id: '', sub_merchant_id: 'S' }; // prettier-ignore
    expect(page.sent('tranresponse')).toMatchObject([stored]);
  });
});

describe('a collect request', () => {
  it.each([
    ['a|b|c|Y', undefined, true, ''],
    ['a|b|c|N', undefined, true, '100.00'],
    ['a|b|c|Y', 'UPI Pay', false, ''],
    ['Shop-Shop-Sent--Sent|b|c|Y', 'UPI Pay', true, ''], // the payer has been asked, and has not paid yet
    ['Shop-Shop-Sent-Initiated-Sent|b|c|Y', 'UPI Pay', true, ''],
    ['a|b|c|N', 'UPI Pay', true, '100.00'],
  ])(
    'answered "%s" in the mode %s opens its result (%s) and leaves the amount "%s"',
    async (RESDESC, paymentMode, opens, left) => {
      const page = await show(UpiTranPage, {
        params: { paymentMode },
        answers: { tranresponse: { po_res_desc: RESDESC } },
      });
      await page.process();
      const result = ['TranViewPage', { RESDESC, VPANAME: 'payer@bank', AMOUNT: '100.00', CUST_NAME: '' }];
      expect([page.opened, page.form.AMOUNT()]).toEqual([opens ? [result] : [], left]);
      const request_string = 'B1|payer@bank|100.00|Shop-|M|Shop|S||T|X|9';
      expect(page.sent('tranresponse')).toMatchObject([{ request_string, orig_bank_rrn: '77' }]);
    },
  );

  it.each([
    [{ tranreq: new BankError('Lost', false) }, 'Lost'],
    [{ tranreqtoService: new BankError('No such payer') }, 'No such payer'],
    [{ tranreqtoService: new BankError('Lost', false) }, `Lost. ${MAYBE_DONE}`],
    [{ tranresponse: { po_res_desc: null } }, `Data parse error. ${MAYBE_DONE}`],
    [{ tranresponse: new BankError('Not stored') }, `Not stored. ${MAYBE_DONE}`],
  ])('that ends with %o warns only when the payer may have been asked', async (answers, message) => {
    const page = await show(UpiTranPage, { answers });
    await page.process();
    expect([page.alerts, page.opened, page.form.AMOUNT()]).toEqual([[message], [], '100.00']);
  });

  it('suggests a saved payer whose address comes as a number, and none without an address', async () => {
    const cursor1 = [{ VPA_ADDRESS: null, ACCOUNT_NAME: 'Nobody' }, { VPA_ADDRESS: 9800000102, ACCOUNT_NAME: 'Ravi' }]; // prettier-ignore
    const { page, read, press, settled } = await show(UpiTranPage, { answers: { BeneficiaryData: { cursor1 } } });
    await settled();
    page['search']('');
    await settled();
    expect(read()).not.toContain('Nobody');
    await press('9800000102-Ravi');
    expect(page['VPA']()).toBe('9800000102');
  });

  it("keeps a bill's amount and charges at the first entry only", async () => {
    const { page, form, read, settled } = await show(UpiTranPage, { params: { PayBill: { VARCHAR_11: 1 }, PayBillPayOnly: { VARCHAR_9: '15050' } } }); // prettier-ignore
    page.ionViewWillEnter();
    await settled();
    expect([form.AMOUNT(), read()]).toEqual(['150.50', expect.stringContaining('₹148.73')]);
    page.ionViewWillEnter();
    expect(form.AMOUNT()).toBe('');
  });

  it('goes out with a GST number that its field finds fault with', async () => {
    const page = await show(UpiTranPage);
    page.form.otherInfo.set(true);
    page.form.gst_number.set('27ABCDE1234F1Z0');
    await page.settled();
    page.element.querySelector('ion-input[UpperCase]')!.dispatchEvent(new Event('ionBlur'));
    await page.settled();
    expect(page.read()).toContain('Invalid GST number Format. ex:(11XXXXX1111XXXX)');
    await page.process();
    expect(page.sent('tranreq')).toMatchObject([{ gst_number: '27ABCDE1234F1Z0' }]);
  });
});

describe('the status', () => {
  const params = { TRANSAMT: 100, MERCHANT_TRAN_ID: 'EARLIER' };

  it('of a row without a status text is checked under its id, outside the core-banking mode', async () => {
    const { press, sent, opened, page } = await show(UpiStatusCheckPage, { params });
    await press('Check Status');
    expect(page.CBS).not.toBe('Y');
    expect(sent('tranreq')).toMatchObject([{ merchant_tran_id: 'EARLIER', amount: '100.00' }]);
    expect(sent('tranresponse')).toMatchObject([
      { request_string: '5|M|S|T|EARLIER', upi_req_id: 9, status: 'SUCCESS' },
    ]);
    expect(opened).toEqual([['UpiStatusResultPage', { RESDESC: usual.tranresponse.po_res_desc, AMOUNT: '100.00' }]]);
  });

  it.each([
    [{ TransactionStatus: { msg: 'Busy' } }, ['Busy']],
    [{ TransactionStatus: { d: '<html>' } }, ['Data parse error.']],
    [{ tranresponse: {} }, ['Data parse error.']],
  ])('check ends after %o, saying %o', async (answers, said) => {
    const { press, alerts, opened } = await show(UpiStatusCheckPage, { params, answers });
    await press('Check Status');
    expect([alerts, opened]).toEqual([said, []]);
  });

  it('list shows untidy rows, and keeps them when the next search finds nothing or is refused', async () => {
    const UPIStatus = { cursor1: [{ FLAG: 'Y', TRAN_DATE: '2024-03-05T09:05:00', TRANSAMT: '2500.5' }, { TRAN_DATE: 'soon', TRANSAMT: 7 }] }; // prettier-ignore
    const { press, read, alerts } = await show(UpiStatusPage, { answers: { UPIStatus } });
    await press('Submit');
    UPIStatus.cursor1 = [];
    await press('Submit');
    for (const msg of ['No Record Found', 'Try later']) {
      Object.assign(UPIStatus, { msg });
      await press('Submit');
    }
    expect([alerts, read()]).toEqual([
      ['No Data Found', 'No Data Found', 'Try later'],
      expect.stringMatching(/VPA - 05 Mar 2024 9:05 ₹2,500.50 VPA - soon$/),
    ]);
  });

  it.each([
    [{ TRAN_DATE: '2024-03-05T09:05:00' }, [], '05 Mar 2024'], // a failed collection
    [{ RESPONSE_CODE: '', PAYER_VA: 'asha@bank' }, [], 'asha@bank'],
    [{}, ['Core system down'], ''],
    [{ RESPONSE_CODE: null }, ['Core system down'], ''],
    [{ RESPONSE_CODE: null, RESPONSE_MESSAGE: null, PAYER_VA: null }, ['No Data Found'], ''],
    [{ RESPONSE_MESSAGE: 'No Record Found' }, ['No Data Found'], ''],
    [{ RESPONSE_CODE: '00', RESPONSE_MESSAGE: 'Transaction successful' }, ['No Data Found'], ''],
    [{ RESPONSE_CODE: '00' }, ['Core system down'], ''],
  ])('list takes an only row with %j for a collection unless it refuses: %j', async (row, said, text) => {
    const UPIStatus = { cursor1: [{ RESPONSE_CODE: '91', RESPONSE_MESSAGE: 'Core system down', ...row }] };
    const { press, read, alerts } = await show(UpiStatusPage, { answers: { UPIStatus } });
    await press('Submit');
    expect([alerts, read().includes('VPA -')]).toEqual([said, !!text]);
    expect(read()).toContain(text);
  });

  it.each([
    [TranViewPage, 'Merchant : N RRN: 1 Status: Done sent Amount: ₹5.00'],
    [UpiStatusResultPage, 'Business : Merchant : N RRN : 1 Status : Done sent,SENT Amount: ₹5.00'],
  ])('is worded by each result page in its own way', async (page, words) => {
    const { read } = await show<unknown>(page, { params: { RESDESC: 'N--sent-Done-SENT|1|2|Y', AMOUNT: 5 } });
    expect(read()).toContain(words);
  });
});
