import { TestBed } from '@angular/core/testing';
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { BbpsLinkListRequest, DoreBillerRow } from '#contract';
import { Hold } from '../../../core/hold';
import { Navigation } from '../../../core/navigation/navigation';
import { BankError, MAYBE_DONE } from '../../../core/server/bank-error';
import { REFUSING, showPage } from '../../../core/testing/show-page';
import { dialogs } from '../../../device/dialogs';
import { screenshot } from '../../../device/screenshot';
import { share } from '../../../device/share';
import { storage } from '../../../device/storage';
import type { BillerPickResult } from '../shared/biller-picker';
import { LOST, scope } from '../shared/testing';
import { DoreBbpsTransactionPage } from './dore-bbps-transaction.page';
import { DoreBbpsPage } from './dore-bbps.page';
import { DoreProviderModalPage } from './dore-provider-modal.page';
import { DoreRegisterComplaintPage } from './dore-register-complaint.page';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('the biller picker', () => {
  async function recents(consumers: string[], unlinked: object = {}, payments: object[] | Error | null = [{}]) {
    const list = ({ Flag }: BbpsLinkListRequest): object => {
      if (Flag === 'T' && payments instanceof Error) return payments;
      const rows = {
        B: [{ BILLER_ID: 'B1', BILLER_NAME: 'Power' }],
        C: consumers.map((CONSUMER_NUMBER) => ({ CONSUMER_NUMBER })),
        T: payments,
      };
      return consumers.length ? { data: rows[Flag] } : { msg: 'Record not Found.' };
    };
    const shown = await showPage(DoreProviderModalPage, {
      params: { CategoryName: scope.category },
      bank: {
        '/api/axisbbps/GETBBPSTRAN': list,
        '/api/axisbbps/BBPSACLINK': () => ('msg' in unlinked || consumers.pop(), unlinked),
        '/api/axisbbps/GetBBPSRequest': {
          message: 'SUCCESS',
          data: [{ name: 'Gram Urja', corpCode: 'B2', adhocFlag: 1 }],
        },
      },
    });
    const tap = (words: string) => shown.settled().then(() => shown.tap(words)).then(shown.settled); // prettier-ignore
    await tap('Power');
    vi.spyOn(dialogs, 'confirm').mockReturnValue(true);
    return { ...shown, tap };
  }

  it('refreshes and pays the consumer who is shown', async () => {
    const { page, tap, asked } = await recents(['111', '222']);
    const closed = vi.spyOn(page, 'close').mockReturnValue();
    for (const words of ['222', 'Refresh', 'Pay']) await tap(words);
    expect(asked.at(-1)![1]).toMatchObject({ Flag: 'T', Data: '222', Cat_Mst_Id: 'Power' });
    expect(closed.mock.calls).toMatchObject([
      [{ ViewBiilerData: { corpCode: 'B1', inputObj: { CONSUMER_NUMBER: '222' } } }],
    ]);
  });

  it('prints a past payment without a date as it is, not with that of today', async () => {
    const { page, tap } = await recents(['111']);
    const closed = vi.spyOn(page, 'close').mockReturnValue();
    for (const words of ['111', 'Print Reciept']) await tap(words);
    const [{ ViewPrintModalData: params }] = closed.mock.calls[0] as [BillerPickResult<DoreBillerRow>];
    TestBed.resetTestingModule();
    const { read } = await showPage(DoreBbpsTransactionPage, { params: { ...params } });
    expect(read()).toMatch(/Date - - /);
  });

  it('chooses a consumer at once whose list of payments is missing', async () => {
    const { page, tap } = await recents(['111'], {}, null);
    const closed = vi.spyOn(page, 'close').mockReturnValue();
    await tap('111');
    expect(closed.mock.calls).toMatchObject([[{ ViewBiilerData: { inputObj: { CONSUMER_NUMBER: '111' } } }]]);
  });

  it('says why the payments of a consumer cannot be shown', async () => {
    const { tap, alerts } = await recents(['111'], {}, LOST);
    await tap('111');
    expect(alerts).toEqual(['No connection.']);
  });

  it('offers the whole list when the recent billers are lost', async () => {
    const { settled, read } = await showPage(DoreProviderModalPage, {
      params: { CategoryName: scope.category },
      bank: {
        '/api/axisbbps/GETBBPSTRAN': LOST,
        '/api/axisbbps/GetBBPSRequest': {
          message: 'SUCCESS',
          data: { name: 'Gram Urja', corpCode: 'B2', adhocFlag: 1 },
        },
      },
    });
    await settled();
    expect(read()).toBe('Electricity Gram Urja');
  });

  it('falls back to the whole list when the last consumer is deleted', async () => {
    const { tap, read, element, asked } = await recents(['111']);
    const push = asked.push.bind(asked);
    const partOfSaving: boolean[] = [];
    vi.spyOn(asked, 'push').mockImplementation((request) => {
      partOfSaving.push(TestBed.inject(Hold).isSaving(element));
      return push(request);
    });
    await tap('Delete');
    expect(read()).toBe('Electricity Gram Urja');
    expect(partOfSaving).toEqual([true, false, false, false]); // he can go back while the lists are read
  });

  it('says so when a consumer cannot be deleted', async () => {
    const { tap, alerts } = await recents(['111'], { msg: 'Not deleted.' });
    await tap('Delete');
    expect(alerts).toEqual(['Not deleted.']);
  });
});

describe('the bill page', () => {
  const consumer = (INPUT_OBJECT: string) => ({
    ViewBiilerData: { name: 'Power', corpCode: 'B1', adhocFlag: '1', inputObj: { INPUT_OBJECT } },
  });

  async function pick(...picks: unknown[]) {
    const bank = { '/api/quandimore/Get_TranAccount': { cursor1: [{ ACCOUNT_NUMBER: '003' }] } };
    const shown = await showPage(DoreBbpsPage, { params: { CategoryName: scope.category }, bank });
    await shown.settled();
    vi.spyOn(TestBed.inject(Navigation), 'openModal').mockImplementation(async () => picks.shift() as never);
    shown.opened.length = 0;
    await shown.page['showBiller']();
    return shown;
  }

  it('opens the picker again when a saved consumer cannot be read, and leaves when it is closed', async () => {
    expect(await pick(consumer('{'), null)).toMatchObject({ alerts: ['Invalid Data'], opened: [['back']] });
  });

  it('leaves when the bank refuses to name the accounts that could pay', async () => {
    const bank = { '/api/quandimore/Get_TranAccount': REFUSING };
    const shown = await showPage(DoreBbpsPage, { params: { CategoryName: scope.category }, bank });
    await shown.settled();
    expect(shown).toMatchObject({ alerts: ['Core system down'], opened: [['back']] });
  });

  it('does not move when the picker is closed by another page becoming the root', async () => {
    expect((await pick(undefined)).opened).toEqual([]);
  });

  it.each([
    ['', '445566', 'Enter Amount'],
    ['.', '445566', 'Enter Valid Amount'],
    ['12.5', '000000', 'Please enter your TPIN.'],
    ['12.5', '44556', 'Please enter your 6 digit TPIN.'],
  ])('does not debit %j with the PIN %s', async (amount, pin, message) => {
    const { page, alerts, asked } = await pick(consumer('[{"fieldDesc":"Number","value":17}]'));
    page['bill']()!.Amount.set(amount);
    page['entry'].TPIN.set(pin);
    await page['validateTranotp'](page['bill']()!);
    expect([alerts, asked.length]).toEqual([[message], 1]);
  });
});

describe('"Process"', () => {
  async function process(answers: Record<string, object>) {
    const sponsor: Record<string, object> = {
      getregistrationform: { data: [{ fieldDesc: 'Number', value: '17' }] },
      biller: { data: { extRefNum: 'R1' } },
      billerregenquiry: { data: [{ status: 2 }] },
      ...answers,
    };
    const shown = await showPage(DoreBbpsPage, {
      params: { CategoryName: scope.category },
      bank: {
        '/api/quandimore/Get_TranAccount': { cursor1: [{ ACCOUNT_NUMBER: '003' }] },
        '/api/axisbbps/BBPSACLINK': {},
        '/api/axisbbps/GetBBPSRequest': ({ Method_Name }) => {
          const answer = sponsor[Method_Name];
          return answer instanceof BankError ? answer : { message: 'SUCCESS', ...answer };
        },
      },
    });
    await shown.page['takeBiller']({ name: 'Power', corpCode: 'B1', adhocFlag: '2' });
    vi.useFakeTimers();
    void shown.page['Biller'](shown.page['bill']()!);
    await vi.advanceTimersByTimeAsync(500);
    return shown;
  }

  it('keeps the customer on the page until he has read how the registration has ended', async () => {
    const { element, alerts, asked } = await process({ billerregenquiry: { data: [{ status: 502 }] } });
    const isKept = () => TestBed.inject(Hold).stopsBack(element);
    expect([isKept(), asked.at(-1)![1]]).toMatchObject([true, { Method_Name: 'biller' }]);
    await vi.advanceTimersByTimeAsync(1000);
    expect([isKept(), alerts]).toEqual([false, ['Rejected']]);
    expect(asked.map(([path]) => path)).not.toContain('/api/axisbbps/BBPSACLINK'); // such a consumer could not be paid
  });

  it.each([
    ['biller', `No connection. ${MAYBE_DONE}`],
    ['billdueenquiry', 'No connection.'],
  ])('with a lost answer to "%s" reads "%s"', async (method, text) => {
    const { alerts } = await process({ [method]: LOST });
    await vi.advanceTimersByTimeAsync(1000);
    expect(alerts).toEqual([text]);
  });
});

describe('sharing the receipt', () => {
  async function shared(capture: () => Promise<Uint8Array<ArrayBuffer>>, meanwhile?: string) {
    const shown = await showPage(DoreBbpsTransactionPage, {
      params: { BillPaymentResp: { errorId: 'ERR999' }, billstatus: {} },
    });
    const captured = vi.spyOn(screenshot, 'bytes').mockImplementation(capture);
    const handed = vi.spyOn(share, 'file').mockResolvedValue();
    vi.useFakeTimers();
    const taps = [shown.page['Share'](), shown.page['Share']()];
    if (meanwhile) shown.page.onBack();
    await vi.advanceTimersByTimeAsync(3100);
    await Promise.all(taps);
    return {
      captures: captured.mock.calls.length,
      shares: handed.mock.calls.length,
      alerts: shown.alerts,
      moves: shown.opened.length,
    };
  }
  const picture = async () => new Uint8Array(1);

  it('happens once and leads to the dashboard', async () => {
    expect(await shared(picture)).toEqual({ captures: 1, shares: 1, alerts: [], moves: 1 });
  });

  it('captures nothing once the receipt has been left', async () => {
    expect(await shared(picture, 'back')).toEqual({ captures: 0, shares: 0, alerts: [], moves: 1 });
  });

  it('stays on the receipt when the capture fails', async () => {
    expect(await shared(() => Promise.reject(new Error('No')))).toEqual({
      captures: 1,
      shares: 0,
      alerts: ['Share failed'],
      moves: 0,
    });
  });
});

describe('a complaint', () => {
  async function form(
    params: Record<string, unknown>,
    billers: () => object = () => ({ message: 'SUCCESS', data: [] }),
  ) {
    storage.set('complaintsEnquiry', '{not readable');
    const shown = await showPage(DoreRegisterComplaintPage, {
      params,
      login: { BBPS_USER_ID: 'AG1', BANK_REG_MST_ID: 17 },
      bank: {
        '/api/quandimore/Get_KAVUCLIENTBANK': {},
        '/api/axisbbps/GetBBPSRequest': billers,
        '/api/axisbbps/GETBBPS': { message: 'Success', data: { extRefNum: 'C1', response: 'Taken.' } },
        '/api/quandimore/BbpsComplentDetails': {},
      },
    });
    shown.page['lblOrderDate'].set('05/Mar/2026');
    shown.page['DESC'].set('Twice');
    return { ...shown, lastTwo: () => shown.asked.slice(-2).map(([, request]) => request) };
  }

  it.each([
    { typeComplaintId: '401', billItem: { BILLER_REF_NUMBER: 'P1', BILLER_ID: 'B1', TRANDATE: '2026-03-01' } },
    { data: { txnRefID: 'P1', billerID: 'B1', txnDate: '2026-03-01', amount: 50010 } }, // found by a search
  ])('about a payment sends no days and no reason, and is kept on the phone', async (payment) => {
    const { page, lastTwo } = await form(payment);
    page['DespositionVal'].set('5');
    await page['Submit']();
    expect(lastTwo()).toMatchObject([
      { VARCHAR_4: '401', VARCHAR_6: 'P1', VARCHAR_7: '', VARCHAR_8: '', VARCHAR_12: '', VARCHAR_16: '' },
      { Complent_ID: 'C1', Complent_Reason: '5', Biller_Id: 'B1', Trandate: '01-Mar-2026', Bank_Reg_Mst_Id: 17 },
    ]);
    expect([storage.get('complaintsEnquiry'), page['DespositionVal']()]).toEqual(['[{"ref":"C1"}]', '']);
  });

  it('about a service sends no biller that the form has hidden', async () => {
    const { page, lastTwo } = await form({});
    page['setCategory']('Water');
    page['setServiceReason']('2');
    page['biller'].set('B1');
    page['setServiceReason']('1');
    page['MOBILE'].set('980');
    page['serv'].set('2');
    await page['Submit']();
    expect(lastTwo()).toMatchObject([
      { VARCHAR_4: '501', VARCHAR_14: '', VARCHAR_15: 'Water', VARCHAR_16: 'AG1' },
      { Biller_Id: '', Bbps_Agent_Id: 'AG1', Type_Of_Complent: 'SERVICE' },
    ]);
  });

  it('asks again for billers whose list was lost', async () => {
    const lists: object[] = [LOST, { message: 'SUCCESS', data: { name: 'Jal Board', corpCode: 'B1' } }];
    const { page, settled, alerts } = await form({}, () => lists.shift()!);
    page['setCategory']('Water');
    page['setServiceReason']('2');
    await settled();
    page['MOBILE'].set('980');
    await page['Submit']();
    expect([alerts, page['BillerDataArray']()]).toMatchObject([
      ['No connection.', 'Select Biller Name.'],
      [{ corpCode: 'B1' }],
    ]);
  });
});
