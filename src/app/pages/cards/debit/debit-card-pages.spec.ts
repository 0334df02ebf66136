import { Type } from '@angular/core';
import type { AccountRecord, BankOtpRow, CardManageRequest, GreenPinApiReply, GreenPinRequest } from '#contract';
import { BankError, MAYBE_DONE } from '../../../core/server/bank-error';
import { REFUSING, showPage } from '../../../core/testing/show-page';
import { dialogs } from '../../../device/dialogs';
import { NO_CARD_DETAILS } from '../card-texts';
import { AtmcardPage } from './atmcard.page';
import type { CardActionPage } from './card-action-page';
import { GpActivateCardPage } from './gp-activate-card.page';
import { GpApplyCardPage } from './gp-apply-card.page';
import { GpChangeStatusPage } from './gp-change-status.page';
import { GpReplaceCardPage } from './gp-replace-card.page';
import { GpUpdateContactlessUsagePage } from './gp-update-contactless-usage.page';
import { GpUpdateIntUsgPage } from './gp-update-int-usg.page';
import { GpUpdateLimitPage } from './gp-update-limit.page';
import { optionsOf } from './green-pin.page';

const GP = '/api/quandimore/postGP';
const itemData = { ACCOUNT_NUMBER: '011', CARD_DET_ID: 7, CARD_NO: '6079990010114821', DEBIT_CARD_FLAG: 'Y' };
const known = { CARDTOKEN: 'T', EXPIRYDATE: '3012', DATEOFBIRTH: '1985-02-14', CARD_PRODUCT: 'P', USAGE: 'Y' };
const changesIn = (asked: [string, unknown][]) =>
  asked.map(([, request]) => request as CardManageRequest).filter(({ REQKEYWORD }) => REQKEYWORD === 'GCARDMANAGE');

let questions: string[];
let agrees: boolean;
beforeEach(() => {
  [questions, agrees] = [[], true];
  vi.spyOn(dialogs, 'confirm').mockImplementation((text) => questions.push(text) > 0 && agrees);
});
afterEach(() => vi.restoreAllMocks());

interface Answers {
  details?: object[] | Error | { msg: string };
  query?: Partial<GreenPinApiReply> | Error;
  change?: object[] | Error | { msg?: string; Po_Error?: string; cursor1?: object[] };
}

async function showAction<P extends CardActionPage>(page: Type<P>, answers: Answers = {}) {
  const { details = [known], query = { result: { status: 'Y' }, cursor1: [{}] }, change = [{ RESPONSE_CODE: '00' }] } = answers; // prettier-ignore
  const postGP = ({ REQKEYWORD }: GreenPinRequest) => {
    const answer = REQKEYWORD === 'GCARDDET' ? details : change;
    return Array.isArray(answer) ? { cursor1: answer } : answer;
  };
  const shown = await showPage(page, {
    params: { itemData },
    bank: { [GP]: postGP, '/api/greenPin/postToApi': query },
  });
  await shown.settled();
  const act = async () => {
    await shown.tap(shown.page.row.button.trim());
    await shown.settled();
  };
  return { ...shown, act, changes: () => changesIn(shown.asked) };
}

it.each([
  [{}, 1, 'ACTIVATE CARD'],
  [{ CARD_STATUS: 'A', SET_PIN_FLAG: 'Y' }, 1, 'ACTIVATE CARD'],
  [{ CARD_STATUS: 'I', SET_PIN_FLAG: null }, 6, 'SET PIN'],
  [{ CARD_STATUS: 'I', SET_PIN_FLAG: 'Y' }, 6, 'RE-SET PIN'],
])('the menu of a card with %o has %i entries, the last one "%s"', (card, count, last) => {
  const options = optionsOf({ ...itemData, ...card });
  expect([options.length, options.at(-1)![0]]).toEqual([count, last]);
});

describe('an action on a card', () => {
  const down = new BankError('Down');
  const refused = [{ RESPONSE_CODE: '000', RESPONSE_MESSAGE: 'Not now' }];

  it.each<[string, Type<CardActionPage>, Answers, string, left: boolean]>([
    ['the details for an activation', GpActivateCardPage, { details: down }, 'Down', true],
    ['the details for the international usage', GpUpdateIntUsgPage, { details: down }, 'Down', true],
    ["the switch's answer", GpUpdateIntUsgPage, { query: down }, 'Down', true],
    [
      'a usage that the switch leaves out',
      GpUpdateIntUsgPage,
      { query: { result: null } },
      'International Usage status not found',
      false,
    ],
    ['no details for an activation', GpActivateCardPage, { details: [] }, 'No Record Found', false],
    ['no details for a replacement', GpReplaceCardPage, { details: [] }, 'Record not found.', false],
    [
      'no details, told in a sentence',
      GpReplaceCardPage,
      { details: { msg: 'Request processed' } },
      'Record not found.',
      false,
    ],
    ['limits that the switch does not know', GpUpdateLimitPage, { query: { msg: 'Done' } }, 'No Record Found', false],
  ])('tells what it cannot read: %s', async (_, page, answers, text, left) => {
    const { alerts, opened } = await showAction(page, answers);
    expect([alerts, opened.flat()]).toEqual([[text], left ? ['back'] : []]);
  });

  it.each<[string, Type<CardActionPage>, Answers, string, sent: object[]]>([
    ['an activation done', GpActivateCardPage, {}, 'Your card activation request processed successfully.', [{ Field_2: '3012', Date_1: '14/Feb/1985' }]], // prettier-ignore
    ['an activation refused with a reason', GpActivateCardPage, { change: refused }, 'Not now', [{}]],
    [
      'an activation refused without one',
      GpActivateCardPage,
      { change: [{ RESPONSE_CODE: '01' }] },
      'No record found',
      [{}],
    ],
    ['an activation answered without a row', GpActivateCardPage, { change: [] }, 'No Record Found', [{}]],
    [
      "a replacement's answer lost",
      GpReplaceCardPage,
      { change: new BankError('Lost.', false) },
      `Lost. ${MAYBE_DONE}`,
      [{}],
    ],
    ['a replacement refused', GpReplaceCardPage, { change: refused }, 'No record found', [{ Field_2: 'P' }]],
    [
      'an activation refused beside a friendly sentence',
      GpActivateCardPage,
      { change: { msg: 'Request processed', cursor1: refused } },
      'Not now',
      [{}],
    ],
    ['an activation refused by `Po_Error`', GpActivateCardPage, { change: { Po_Error: 'Not now' } }, 'Not now', [{}]],
    [
      'an activation refused beside an approving row',
      GpActivateCardPage,
      { change: { Po_Error: 'Not now', cursor1: [{ RESPONSE_CODE: '00' }] } },
      'Not now',
      [{}],
    ],
    ['a replacement without a card token', GpReplaceCardPage, { details: [{ CARDTOKEN: null }] }, NO_CARD_DETAILS, []],
  ])('tells how it has ended: %s', async (_, page, answers, text, sent) => {
    const { act, alerts, changes } = await showAction(page, answers);
    await act();
    expect([alerts, changes()]).toMatchObject([[text], sent]);
  });

  it('sends nothing after Cancel', async () => {
    agrees = false;
    const { act, alerts, changes } = await showAction(GpReplaceCardPage);
    await act();
    expect([questions, alerts, changes()]).toEqual([['Do you want to replace card ?'], [], []]);
  });

  it.each([
    ['LC', 'Locked Card', 'Please select the other change card status'],
    ['XX', 'Normal Card', 'Please select the other change card status'],
    [null, '', 'Please select the change card status'],
  ])('shows the status %s as "%s" and does not send it again', async (status, caption, text) => {
    const { act, alerts, changes, element } = await showAction(GpChangeStatusPage, { query: { result: { status } } });
    await act();
    expect([element.querySelector('[role=status] b')!.textContent, alerts, changes()]).toEqual([caption, [text], []]);
  });

  it.each([
    [new BankError('Lost.', false), `Lost. ${MAYBE_DONE}`],
    [[{ RESPONSE_CODE: '00' }], 'Your change card status request processed successfully.'],
  ])('after a change answered with %o it reads the status again, and says once: %s', async (change, text) => {
    const query = { result: { status: 'NM' } };
    const { act, alerts, page, read } = await showAction(GpChangeStatusPage, { query, change });
    page['selectCardStat'].set('LC');
    query.result = { status: 'LC' };
    await act();
    expect(alerts).toEqual([text]);
    expect(read()).toContain('Your Card status is Locked Card');
  });

  it.each<[string, Type<CardActionPage>, string]>([
    ['status', GpChangeStatusPage, 'Normal Card'],
    ['international usage', GpUpdateIntUsgPage, 'Active'],
    ['contactless usage', GpUpdateContactlessUsagePage, 'Unabled'],
  ])('neither shows nor acts on the old %s when a change and the new details are lost', async (_, type, old) => {
    const details: object[] = [known];
    const query = { result: { status: type === GpChangeStatusPage ? 'NM' : 'Y' }, cursor1: [{}] };
    const { act, page, read, tap } = await showAction(type, { details, query, change: new BankError('Lost.', false) });
    expect(read()).toContain(old);
    if (page instanceof GpChangeStatusPage) page['selectCardStat'].set('LC');
    details.pop();
    await act();
    expect(read()).not.toContain(old);
    await expect(tap(page.row.button.trim())).rejects.toThrow('to tap');
  });

  it.each([
    [{ cursor1: [] }, ['No Record Found']],
    [{ result: { status: 'Y' } }, []],
    [{ cursor1: null }, []],
  ])('takes %j from the switch about contactless usage with the messages %j', async (query, texts) => {
    expect((await showAction(GpUpdateContactlessUsagePage, { query })).alerts).toEqual(texts);
  });

  it('asks for the international usage that the question named, also against the flag of the bank', async () => {
    const { act, changes, opened } = await showAction(GpUpdateIntUsgPage, { query: { result: { status: 'N' } } });
    await act();
    expect(questions).toEqual(['Do you want to  Active International Usage card?']);
    expect([changes(), opened]).toMatchObject([[{ Field_3: 'Y' }], [['back']]]);
  });

  it('switches contactless usage off and on again', async () => {
    const { act, changes, read } = await showAction(GpUpdateContactlessUsagePage);
    await act();
    expect(read()).toContain('Contactless Usage is Not Unabled');
    await act();
    expect(changes().map(({ Field_3 }) => Field_3)).toEqual(['N', 'Y']);
  });
});

describe('the limits', () => {
  const pertrxnlimit = { CashWithdrawalAmount: '5000.10', POSPurchaseAmount: 120.1 };
  const perdaylimit = {
    CashWithdrawalCount: '5',
    CashWithdrawalAmount: 0.1,
    POSPurchaseCount: 10,
    POSPurchaseAmount: 0.2,
  };
  const monthlylimit = { CashWithdrawalAmount: '1,00,000', POSPurchaseAmount: 7 };

  it('go as eleven numbers, with exact totals; an emptied amount as null, but no emptied count', async () => {
    const query = { result: { limit: { pertrxnlimit, perdaylimit, monthlylimit } } };
    const { act, alerts, changes, page } = await showAction(GpUpdateLimitPage, { query });
    await act();
    page['set']('ptlPOSPurchaseAmount', '');
    await act();
    page['set']('pdlNumberofCashWithdrawal', '');
    await act();
    expect(alerts.at(-1)).toBe('Please enter proper Number of Cash Withdrawal');
    const numbers = changes().map((change) =>
      Object.entries(change).flatMap(([name, n]) => (/^Number_/.test(name) ? [n] : [])),
    );
    expect(numbers).toEqual([
      [5000.1, 120.1, 5120.2, 5, 0.1, 10, 0.2, 0.3, 100000, 7, 100007],
      [5000.1, null, null, 5, 0.1, 10, 0.2, 0.3, 100000, 7, 100007],
    ]);
  });

  it.each([
    null,
    { pertrxnlimit, perdaylimit },
    { pertrxnlimit, perdaylimit: { ...perdaylimit, CashWithdrawalCount: null }, monthlylimit },
    { pertrxnlimit, perdaylimit: { ...perdaylimit, POSPurchaseCount: undefined }, monthlylimit },
  ])('are not overwritten when the switch has told %o', async (limit) => {
    const { act, alerts, changes } = await showAction(GpUpdateLimitPage, { query: { result: { limit } } });
    await act();
    expect([alerts, changes()]).toEqual([['No Record Found', NO_CARD_DETAILS], []]);
  });
});

it('an application carries only what belongs to the chosen account', async () => {
  const accounts = ['A', 'B', 'C'].map((name) => ({ ACCOUNT_NUMBER: name, AC_CUST_ID: `of ${name}` }) as AccountRecord);
  const postGP = ({ REQKEYWORD, New_Ac_Number }: GreenPinRequest) => {
    if (REQKEYWORD === 'GCARDMANAGE') return { cursor1: [{ RESPONSE_CODE: '00' }] };
    return { cursor1: New_Ac_Number === 'C' ? [] : [{ CUSTOMER_FNAME: New_Ac_Number, CUSTOMER_LNAME: null }] };
  };
  const bank = { '/api/quandimore/Get_Account': { cursor1: accounts }, [GP]: postGP };
  const { page, tap, alerts, asked, settled } = await showPage(GpApplyCardPage, { bank });
  await tap('Apply');
  for (const account of accounts.slice(1)) {
    page['FromAccountchange'](account);
    await settled();
    await tap('Apply');
    await settled();
  }
  expect(alerts).toEqual([
    'Please select account',
    'Your card apply request processed successfully.',
    'No Record Found',
    'No Record Found',
  ]);
  expect(changesIn(asked)).toMatchObject([
    { New_Ac_Number: 'B', Sub_Ac_Number: 1, cl_customerid: 'of B', Field_5: 'B' },
  ]);
  expect(page['embossingName']()).toBe('');
});

it('an applicant whose details were lost gets them with "Apply", and sends them with the next tap', async () => {
  const account = { ACCOUNT_NUMBER: 'A' } as AccountRecord;
  const answers = [new BankError('Lost.', false), { cursor1: [{ CUSTOMER_FNAME: 'Asha' }] }];
  const { page, tap, alerts, asked, settled, read } = await showPage(GpApplyCardPage, {
    bank: { '/api/quandimore/Get_Account': { cursor1: [account] }, [GP]: () => answers.shift() ?? {} },
  });
  page['FromAccountchange'](account);
  await settled();
  page['embossingName'].set('A KULKARNI');
  await tap('Apply');
  await settled();
  expect([alerts, changesIn(asked)]).toEqual([['Lost.'], []]);
  expect(read()).toContain('Asha');
  await tap('Apply');
  await settled();
  expect(changesIn(asked)).toMatchObject([{ Field_2: 'Asha', Field_5: 'A KULKARNI' }]);
});

describe('blocking a card', () => {
  const OTP = '/api/quandimore/CardOTPRequest';
  const refused = { cursor1: [{ RESPONSE_CODE: '41', RESPONSE_MESSAGE: 'Lost' } as BankOtpRow] };

  it.each([
    ['the switch is unchanged', true, '445566', refused, 'Please change the switch', 0, '445566'],
    ['the TPIN is all zeros', false, '000000', refused, 'Please enter your TPIN.', 0, '000000'],
    ['the bank refuses', false, '445566', refused, 'Lost', 1, '445566'],
    ['the TPIN is wrong', false, '445566', { msg: 'Wrong PIN' }, 'Wrong PIN', 1, ''],
  ])('ends in a message when %s', async (_, checked, tpin, reply, text, sent, kept) => {
    const bank = { '/api/quandimore/Get_CardAcDetails': { msg: undefined, cursor1: [itemData] }, [OTP]: reply };
    const { page, tap, alerts, asked, read, settled } = await showPage(AtmcardPage, { bank });
    await settled();
    page['updateItem']({ checked }, page['rows']()[0]!);
    page['tpin'].set(tpin);
    await settled();
    await tap('Process');
    await settled();
    expect([alerts, asked.length - 1, page['tpin']()]).toEqual([[text], sent, kept]);
    expect(read()).toContain('Your Card is Active');
  });

  it.each([
    [{ close: 'F' }, 'Your Card is Active'],
    [{ close: 'F', unknown: true }, 'Your Card is Temporary Block'],
  ] as const)('after an OTP step that ended with %o reads "%s"', async (result, text) => {
    const list = { cursor1: [itemData] };
    const { page, read, settled } = await showPage(AtmcardPage, {
      bank: { '/api/quandimore/Get_CardAcDetails': list },
    });
    await settled();
    list.cursor1 = [{ ...itemData, DEBIT_CARD_FLAG: 'N' }];
    page.Callback_Clear(result);
    await settled();
    expect(read()).toContain(text);
  });

  it('shows no state of a card that may have changed when the new list is lost', async () => {
    vi.spyOn(dialogs, 'alert').mockReturnValue();
    const lists = [{ cursor1: [itemData] }, new BankError('Lost.', false)];
    const { page, read, settled, opened } = await showPage(AtmcardPage, {
      bank: { '/api/quandimore/Get_CardAcDetails': () => lists.shift()! },
    });
    await settled();
    page.Callback_Clear({ close: 'F', unknown: true });
    await settled();
    expect(read()).not.toContain('Your Card is');
    expect(opened).toEqual([['back']]); // nothing could be done on the empty page
  });

  it('makes no card up of a refusing row', async () => {
    const told = vi.spyOn(dialogs, 'alert').mockReturnValue();
    const { page, settled } = await showPage(AtmcardPage, { bank: { '/api/quandimore/Get_CardAcDetails': REFUSING } });
    await settled();
    expect([told.mock.calls, page['rows']()]).toEqual([[['Core system down']], []]);
  });

  it('leaves the page when the bank issues no cards', async () => {
    const bank = { '/api/quandimore/Get_CardAcDetails': { msg: 'None' } };
    const { alerts, opened, settled } = await showPage(AtmcardPage, { bank });
    await settled();
    expect([alerts, opened]).toEqual([['No Card Issue '], [['back']]]);
  });
});
