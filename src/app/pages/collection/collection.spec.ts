import { Type } from '@angular/core';
import type { CollectionStatementRequest, CollectionStatementRow } from '#contract';
import { BankError, MAYBE_PAID } from '../../core/server/bank-error';
import { REFUSING, showPage } from '../../core/testing/show-page';
import { BalTransferPage } from './bal-transfer.page';
import { callbackRows, judgeAddress } from './callback-page';
import { ClientSummaryPage } from './client-summary.page';
import { amountProblem, READY_RANGES } from './filters';
import { HintModalPage } from './hint-modal.page';
import { PaymentGatewayPage } from './payment-gateway.page';
import { StateChartPage } from './state-chart.page';
import { StatementDetailsPage } from './statement-details.page';
import { StatementPage } from './statement.page';

it.each([
  ['1 Week', new Date(2019, 2, 3), '25/Feb/2019'],
  ['15 Days', new Date(2019, 2, 20), '5/Mar/2019'],
  ['1 Month', new Date(2019, 2, 31), '28/Feb/2019'],
  ['3 Month', new Date(2019, 1, 10), '10/Nov/2018'],
])('%s before %s begins on %s', (choice, today, first) => {
  expect(READY_RANGES[choice](today)).toBe(first);
});

it.each([
  ['1000.00', '999999', undefined],
  ['.', '5', 'Enter From Amount'],
  ['0', '999999.50', 'Your amount cannot exceed than 999999'],
  ['0', '1000000.00', 'Your amount cannot exceed 6 characters..'],
  ['500.00', '60', 'from amount should not be greater than upto amount'],
])('amounts from %s to %s read %s', (frmamt, toamt, message) => {
  expect(amountProblem({ frmamt, toamt })?.[1]).toBe(message);
});

const lost = new BankError('No connection.', false);

/** Gives these answers one after the other. */
function inTurn(...answers: object[]): () => object {
  return () => answers.shift()!;
}

describe('the statement', () => {
  type Answer = (request: CollectionStatementRequest) => object | Promise<object>;
  const entry = (PARTICULARS: string) => ({
    data: [{ PARTICULARS, TRAN_DATE: null, TRANSAMT: '5' } as CollectionStatementRow],
  });

  const channels = { cursor1: [{ KEY: '5', DESCRIPTION: 'E-Pay', GATEWAY_CODE: 'PAYG' }] };
  const ring = { cursor1: [{ GATEWAY_CODE: 'PAYG', BAL: 7 }] };

  async function statement(
    answer: Answer,
    params: Record<string, unknown> = { KEY: 0, CLIENT: 77 },
    otherwise: object = {},
  ) {
    const shown = await showPage(StatementPage, {
      params,
      bank: {
        '/api/quandimore/HELPMAST': channels,
        '/api/quandimore/GetBal': { result: null },
        '/api/quandimore/spentanalyser': ring,
        '/api/quandimore/GetStatement': answer,
        ...otherwise,
      },
    });
    await shown.settled();
    const after = async (step: () => void) => (step(), await shown.settled());
    const sent = () => shown.asked.filter(([path]) => path.endsWith('GetStatement')).map(([, request]) => request);
    return { ...shown, after, sent, toTab: (position: number) => after(() => shown.page['changeWillSlide'](position)) };
  }

  it('marks each card collection under "Payment" by its own reply', async () => {
    const paid = ['Success', 'No error', 'Settled', null];
    const failed = ['Declined', 'TXN FAILED', 'Unsuccessful', 'Not successful', 'Cancelled by user', 'Error', 'Expired', 'Denied']; // prettier-ignore
    const waiting = ['Approval pending', 'Open', 'Timed out'];
    const data = [...paid, ...failed, ...waiting].map((RESPONSE) => ({ RESPONSE, TRANSAMT: 5 }));
    const { toTab, element } = await statement(() => ({ data }));
    await toTab(4);
    const looks = [...element.querySelectorAll('statement-rows > button')]
      .slice(-data.length)
      .map((row) => [
        row.querySelector('status-mark')!.className.replace('small', '').trim(),
        !!row.querySelector('.debit'),
      ]);
    expect(looks).toEqual([
      ...paid.map(() => ['', false]),
      ...failed.map(() => ['failed', true]),
      ...waiting.map(() => ['waiting', false]),
    ]);
  });

  it('gives a declined card collection the cross in its details too', async () => {
    const params = { statement: { RESPONSE: 'Declined' }, tabindex: '4' };
    const { element } = await showPage(StatementDetailsPage, { params });
    expect(element.querySelector('status-mark')?.className).toBe('failed');
  });

  it('opened with the key 0 lists the latest ten of that client, and asks for each tab by its flags', async () => {
    const { sent, toTab, read, alerts } = await statement(() => entry('Tea'));
    expect(sent()).toMatchObject([{ client_mst_id: 77, gateway_mst_id: 0, fromdate: '', flag: 'S', recpayflag: 'R' }]);
    expect(read()).toMatch(/₹0\.00.*Tea/);
    expect(alerts).toEqual(['SUCCESS']);
    await toTab(2);
    expect(sent()[1]).toMatchObject({ flag: 'x ', recpayflag: 'P', Client_Mst_Id: 77 });
  });

  it.each([
    ['no entries', () => ({ data: [] }), true],
    ['"Record not Found."', () => new BankError('Record not Found.'), true],
    ['a failure', () => new BankError('No connection'), false],
  ])('after %s calls a tab empty, or not', async (_, answer, empty) => {
    const { toTab, read } = await statement(({ flag }) => (flag === 'S' ? entry('Tea') : answer()));
    await toTab(2);
    expect(read().includes('No Record Available')).toBe(empty);
  });

  it('shows received entries as received when the donut is closed on "Failed"', async () => {
    const { page, sent, toTab, after, element, read } = await statement(() => entry('Tea'), {});
    expect(read()).toContain('GATEWAY 7.00');
    await after(() => page['getPie']());
    await toTab(3);
    await after(() => page['openAnalyser']());
    await after(() => page['getPie']('PAYG'));
    expect(sent().slice(2)).toMatchObject([{ gateway_mst_id: 5, flag: 'S', recpayflag: 'R' }]);
    expect(element.querySelector('status-mark')?.className).toBe('small');
    expect(read()).toContain('E-Pay');
  });

  it('asks again for the channels before it lists one of them, and lists none when they are lost again', async () => {
    const HELPMAST = inTurn(lost, lost, channels);
    const shown = await statement(() => entry('Tea'), {}, { '/api/quandimore/HELPMAST': HELPMAST });
    await shown.after(() => shown.page['getPie']('PAYG'));
    expect([shown.alerts, shown.sent()]).toEqual([['No connection.', 'No connection.'], []]);
    await shown.after(() => shown.page['getPie']('PAYG'));
    expect(shown.sent()).toMatchObject([{ gateway_mst_id: 5 }]);
    expect(shown.read()).toContain('E-Pay');
  });

  it('is not disturbed by a refusal of what it asks by itself, and tells it to him who needs the list', async () => {
    const refused = { msg: 'Closed at night.' };
    const banks = { '/api/quandimore/HELPMAST': refused, '/api/quandimore/GetBal': refused };
    const { page, after, alerts, sent, read } = await statement(() => entry('Tea'), {}, banks);
    expect(alerts).toEqual([]);
    await after(() => page['getPie']('PAYG'));
    expect([alerts, sent()]).toEqual([['Closed at night.'], []]);
    await after(() => page['getPie']());
    expect(read()).toMatch(/Total Balance +All/); // no invented zero
  });

  it('names the channels that come beside any sentence', async () => {
    const worded = { ...channels, msg: 'Record found.' };
    const { read, alerts } = await statement(() => entry('Tea'), { KEY: 5 }, { '/api/quandimore/HELPMAST': worded });
    expect([read().includes('E-Pay'), alerts]).toEqual([true, ['SUCCESS']]);
  });

  it('reads a lost balance and a lost ring again when they are to be shown, and then no more', async () => {
    const { page, after, read } = await statement(
      () => entry('Tea'),
      {},
      {
        '/api/quandimore/GetBal': inTurn(lost, { result: 5 }),
        '/api/quandimore/spentanalyser': inTurn(lost, ring),
      },
    );
    for (let visits = 0; visits < 2; visits++) {
      await after(() => page['getPie']());
      expect(read()).toContain('₹5.00');
      await after(() => page['openAnalyser']());
      expect(read()).toContain('GATEWAY 7.00');
    }
  });

  it('takes only the latest answer', async () => {
    let late = (_: object) => {};
    const { toTab, after, read } = await statement(({ flag }) =>
      flag === 'F' ? new Promise((answer) => (late = answer)) : entry('Tea'),
    );
    await toTab(3);
    await toTab(1);
    await after(() => late(entry('Refused')));
    expect(read()).toContain('Tea');
  });

  it.each([
    ['Record not Found.', true],
    ['No connection.', false],
  ])(
    'after "%s" no entry of another day stands under the new one; the day is called empty: %s',
    async (message, empty) => {
      const { page, after, read, sent } = await statement(({ fromdate }) =>
        fromdate ? new BankError(message) : entry('Tea'),
      );
      await after(() => page['step']('1/Jan/2026', -1));
      expect(sent()[1]).toMatchObject({ fromdate: '31/Dec/2025', uptodate: '31/Dec/2025' });
      expect([read().includes('Tea'), read().includes('No Record Available')]).toEqual([false, empty]);
    },
  );
});

it('the gateway filter returns the marked row although it was not tapped', async () => {
  const cursor1 = ['A', 'E-Pay'].map((DESCRIPTION, KEY) => ({ KEY: KEY + 1, DESCRIPTION }));
  const { page, tap, read, settled } = await showPage(HintModalPage, {
    params: { gatewaytext: 'E-Pay' },
    bank: { '/api/quandimore/HELPMAST': { cursor1 } },
  });
  const close = vi.spyOn(page, 'close').mockReturnValue();
  await settled();
  await tap('Submit');
  expect(read()).toContain('All E-Pay A');
  expect(close).toHaveBeenCalledWith({ gateway_id: '2-E-Pay' });
});

it.each<[Type<unknown>, object, string, unknown[]]>([
  [ClientSummaryPage, { msg: 'Closed at night.' }, 'Closed at night.', [['back']]],
  [ClientSummaryPage, REFUSING, 'Core system down', [['back']]],
  [ClientSummaryPage, { cursor1: [] }, '', []],
  [StateChartPage, REFUSING, 'Core system down', []],
  [HintModalPage, REFUSING, 'Core system down', []],
  [HintModalPage, { msg: 'No gateway.' }, '', []],
])('%o says why it is empty after %j: "%s"', async (page, answer, reason, opened) => {
  const shown = await showPage(page, {
    params: page === HintModalPage ? { gatewaytext: 'All' } : {},
    bank: { '/api/quandimore/spentanalyser': answer, '/api/quandimore/HELPMAST': answer },
  });
  await shown.settled();
  expect([shown.alerts, shown.opened]).toEqual([reason ? [reason] : [], opened]);
});

describe('the balance transfer', () => {
  async function transfer(total: string, answer: object = {}) {
    const summary = { cursor1: [{ TOTAL_TRANFER_AMOUNT: total, MINIMUM_AMOUNT_TRANSFER: 100 }] };
    const shown = await showPage(BalTransferPage, {
      login: { CORPORATE_FLAG: 'C' },
      bank: { '/api/quandimore/InstBalanceTransfer': ({ OpFlag }) => (OpFlag === 'S' ? summary : answer) as object },
    });
    await shown.settled();
    return shown;
  }

  it.each([
    ['100.00', 120.5, true],
    ['100.00', 120, false],
    ['99.99', 200, false],
  ])('of %s, pulled by %d px, is armed: %s', async (total, pulled, armed) => {
    const { page, read, settled } = await transfer(total);
    page['trfBalance'](pulled);
    await settled();
    expect(read().includes('Bank Details')).toBe(armed);
    expect(read()).not.toMatch(/null|undefined|NaN|IFSC - 0/);
  });

  it('can be started with a button too, by those who listen to the screen', async () => {
    const { read, tap, element } = await transfer('100.00');
    element.querySelector<HTMLElement>('.lane b')!.click();
    expect(read()).not.toContain('Bank Details');
    await tap('Fund Transfer');
    expect(read()).toContain('Bank Details');
    await tap('Cancel');
    expect(document.activeElement?.textContent).toContain('Fund Transfer'); // the button that was focused is gone
  });

  it('is left when its figures are lost', async () => {
    const bank = { '/api/quandimore/InstBalanceTransfer': new BankError('No connection.', false) };
    const { alerts, opened, settled } = await showPage(BalTransferPage, { login: { CORPORATE_FLAG: 'C' }, bank });
    await settled();
    expect([alerts, opened]).toEqual([['No connection.'], [['back']]]);
  });

  it.each([
    [{ msg: 'Success ' }, '', 'Realisation is subject to Bank'],
    [{ Po_Error: 'Account frozen.' }, 'failed', 'Account frozen.'],
    [new BankError('Not today.'), 'failed', 'Not today.'],
    [{ cursor1: [{ RESPONSE_CODE: '51', RESPONSE_MESSAGE: 'Limit exceeded' }] }, 'failed', 'Limit exceeded'],
    [{ msg: 'Transaction is pending' }, 'waiting', `${MAYBE_PAID}`],
    [{ cursor1: [{ RESPONSE_CODE: '09', RESPONSE_MESSAGE: 'Under process: pending' }] }, 'waiting', `${MAYBE_PAID}`],
    [{ msg: undefined }, 'waiting', `${MAYBE_PAID}`],
    [new BankError('No connection.', false), 'waiting', `${MAYBE_PAID}`],
  ])('answered with %j has the mark "%s"', async (answer, mark, text) => {
    const { page, read, settled, element, asked } = await transfer('500', answer);
    await page.Callback_Clear({ close: 'F' });
    expect(asked).toHaveLength(1);
    await page.Callback_Clear({ otpDetId: 1, otpExpDur: 1, beforeLgnOTP: true, mobile: '' });
    await settled();
    expect(element.querySelector('status-mark')?.className).toBe(mark);
    expect(read()).toContain(text);
    expect(document.activeElement?.closest('.receipt')).toBeTruthy(); // a screen reader goes on with the result
  });
});

describe('collecting through the gateway', () => {
  it.each([
    ['https://host.example/CallBackResponse?failure', 'read'],
    ['https://return.example/CallBackResponse', 'read'],
    ['https://host.example.evil.example/CallBackResponse', undefined],
    ['https://card.example/failure', 'close'],
  ])('at %s: %s', (address, next) => {
    expect(judgeAddress(address, ['https://host.example', 'https://return.example/back', undefined])).toBe(next);
  });

  it('reads the rows of the result page, and none of another', () => {
    const table = '<table><tr><th>Result</th></tr><tr><td> Status</td><td><span>Success</span></td></tr></table>';
    const page = `<main><p></p><p></p><div>${'<p></p>'.repeat(4)}<div><div><hr><div><div>${table}</div></div></div></div></div></main>`;
    expect(callbackRows(page)).toEqual([{ caption: ' Status', value: 'Success' }]);
    expect(callbackRows(table)).toBeUndefined();
  });

  it.each([
    [{ result: null }, { d: '{}' }, 'Data parse error.'],
    [{ result: 'R1' }, { d: 'null' }, 'Data parse error.'],
    [{ result: 'R1' }, { d: '{}' }, 'Not saved.'],
    [{ result: 'R1' }, new BankError('No connection.', false), 'No connection.'],
  ])('with the reference %j and the request %j ends on "%s"', async (reference, encrypted, message) => {
    const { tap, settled, alerts, asked } = await showPage(PaymentGatewayPage, {
      params: { PayBill: { VARCHAR_11: 100 }, PayBillPayOnly: { VARCHAR_9: 15050 } },
      bank: {
        '/api/quandimore/PaymentSettings': { msg: 'Success' },
        '/api/quandimore/ReferenceNo': { msg: 'Success', ...(reference as object) },
        '/api/quandimore/RequestResponse': encrypted,
        '/api/quandimore/SaveRequest': { msg: 'Not saved.' },
      },
    });
    await tap('Pay');
    await settled();
    expect(alerts).toEqual([message]);
    if (reference.result) expect(asked[2][1]).toMatchObject({ TRANSACTION_AMOUNT: '150.50', REFERENCE_NO: 'R1' });
  });

  it('asks again for lost settings at "Pay", and sends nothing without merchant and key', async () => {
    const { tap, settled, asked } = await showPage(PaymentGatewayPage, {
      params: { PayBill: { VARCHAR_11: 100 } },
      bank: {
        '/api/quandimore/PaymentSettings': inTurn(lost, lost, { cursor1: [{ MERCHANT_ID: 7, ENCRY_KEY: 'K' }] }),
        '/api/quandimore/ReferenceNo': { msg: 'Success', result: 'R1' },
        '/api/quandimore/RequestResponse': new BankError('Not today.'),
      },
    });
    const pay = async () => (await tap('Pay'), await settled(), asked.map(([path]) => path.split('/').pop()));
    expect(await pay()).toEqual(['PaymentSettings', 'PaymentSettings']);
    expect(await pay()).toEqual([...Array(3).fill('PaymentSettings'), 'ReferenceNo', 'RequestResponse']);
    expect(asked.at(-1)![1]).toMatchObject({ MERCHANT_ID: 7, ENCRYPTEDKEY: 'K' });
  });
});
