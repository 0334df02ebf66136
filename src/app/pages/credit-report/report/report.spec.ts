import { expect, it } from 'vitest';
import type { BureauAccount, BureauReport } from '#contract';
import { showPage } from '../../../core/testing/show-page';
import { accountsOf } from '../bureau-report';
import { replyWith } from '../testing';
import { CibilDataPage } from './cibil-data.page';
import { CibilModalPage } from './cibil-modal.page';
import { accountAgeOf, delaysOf, figuresOf, utilizationOf } from './figures';
import { LISTINGS } from './listings';
import { bandOf, scoreOf } from './score';

const now = new Date(2026, 2, 15, 10);
const open = (account: BureauAccount): BureauAccount => ({ Open: 'Yes', ...account });
const card = (Balance: string | number | null, CreditLimit?: string | number) =>
  open({ AccountType: 'Credit Card', Balance, CreditLimit });
const months = (...statuses: string[]) => statuses.map((PaymentStatus) => ({ PaymentStatus }));

it.each([
  ['Very Poor', ['0', '579']],
  ['Poor', ['580', '619']],
  ['Fair', ['620', '659']],
  ['Good', ['660', '670', '699']],
  ['Very Good', ['700', ' 0750', '759']],
  ['Excellent', ['760', '851']],
  ['', ['', 'NH']],
])('"%s" is the band of %j', (band, scores) => {
  for (const score of scores) expect(bandOf(scoreOf(score))).toBe(band);
});

it('a report without a score has a dash and no needle', async () => {
  const { element } = await showPage(CibilDataPage, { params: { cibilData: replyWith({}) } });
  expect([element.querySelector('.score')?.textContent, element.querySelector('.needle')]).toEqual(['-', null]);
});

it('counts the delays of each open account by itself', () => {
  const accounts = [
    open({ History48Months: months('000', '000', '030') }),
    open({ History48Months: Object.fromEntries(months('STD', 'XXX').entries()) }),
    open({ History48Months: null }),
    { History48Months: months('000', '090') },
  ];
  expect(figuresOf(accounts, now)).toMatchObject({ onTimePay: 3, DelayPay: 2, secureAcc: 3, noOfTotalAcc: 4 });
  expect(accounts.slice(0, 3).map(delaysOf)).toEqual([1, 1, 0]);
});

it('counts open accounts with a readable date by their age', () => {
  const accounts = ['2024-03-16', '2024-03-15', 'never'].map((DateOpened) => open({ DateOpened }));
  expect(accounts.map((account) => accountAgeOf(account, now))).toEqual(['1Y,11M', '2Y,0M', '-']);
  expect(figuresOf([...accounts, { DateOpened: '2020-01-01' }], now)).toMatchObject({ lessthan2yr: 1, above2Yr: 1 });
});

it('works out how much of each card is used', () => {
  const cards = [card(5000, '10000'), card('201', 20000), card(1, 3), card(5, '0'), card(5), card(null, 100)];
  expect(cards.map(utilizationOf)).toEqual(['50 (high)', '1.01 (low)', '33.33 (low)', '-', '-', '-']);
  const figures = figuresOf([open({ Balance: 9, CreditLimit: 10 }), card(101, 1000), card(5), card(202, 1000)], now);
  expect(figures).toMatchObject({ avgCUtilize: 15.15, lessthan50Score: 2, above50Score: 0, UnSecuredAcc: 3 });
});

const Enquiries = [{ Institution: 'Orvel' }];

it.each<[string, BureauReport, RegExp]>([
  ['Card Utilization', { RetailAccountDetails: [{ ...card(1, 2), Open: 'No' }] }, /don't have an active credit card/],
  [
    'Card Utilization',
    { RetailAccountDetails: [card(1)] },
    /Utilization is - .* -XXXX Credit Card Utilization - Close/,
  ],
  ['Enquiries', { Enquiries, EnquirySummary: { Total: '0' } }, /Total Enquiries 0 .* below 3 Close/],
  ['Enquiries', { Enquiries }, /Enquiries Made:- .* Institution :- Orvel/],
  ['Payment History', {}, /On-time Payments 0 Delayed Payments 0/],
  [
    'Personal Info',
    { IDAndContactInfo: { PersonalInfo: { Age: { Age: 38 }, PlaceOfBirthInfo: '' } } },
    /Age :- 38 .* Full Name :- Close/,
  ],
  [
    'Score Details',
    { ScoreDetails: [{ Value: '0750', ScoringElements: { a: { Description: 'Age' } } }] },
    /Description :- Age Type :- Value :- 0750/,
  ],
])('"%s" of %j', async (pageName, report, text) => {
  const { read } = await showPage(CibilModalPage, { params: { pageName, cibilData: replyWith(report) } });
  expect(read()).toMatch(text);
});

it('the listings of an empty report keep the labels of single records, and invent no value', () => {
  const lines = [...LISTINGS].flatMap(([name, [, blocks]]) =>
    blocks(replyWith({})).flatMap((block) => (block.lines ?? []).map(([label, value]) => ({ name, label, value }))),
  );
  expect(lines.filter(({ value }) => value)).toEqual([]);
  const labelsOf = (listing: string) => lines.filter(({ name }) => name === listing).map(({ label }) => label);
  expect(labelsOf('Score')).toEqual(['Type\u00a0:-', 'Version\u00a0:-']);
  expect(['Personal Info', 'Recent Activities', 'ID And Contact Info'].map((name) => labelsOf(name).length)).toEqual([
    6, 4, 0,
  ]);
});

it.each<[object, number]>([
  [card(10, 20), 1],
  [{ a: card(10), b: card(20), c: null }, 2],
  [{}, 0],
])('the accounts %j are %i, also in an entry that comes without its list', (RetailAccountDetails, count) => {
  const entry = { CIRReportData: { RetailAccountDetails } };
  for (const CIRReportDataLst of [[entry], entry])
    expect(accountsOf({ CCRResponse: { CIRReportDataLst } } as never)).toHaveLength(count);
});
