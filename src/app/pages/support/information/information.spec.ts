import { BankError } from '../../../core/server/bank-error';
import { showPage } from '../../../core/testing/show-page';
import { Branch, nearest, placesOf, searchBranches } from './branches';
import { InterestRatePage } from './interest-rate.page';
import { NotificationAlertPage } from './notification-alert.page';

it.each([
  ['CAMP', ['Camp']], // not Fort, which has it in its address
  ['hill', ['Camp']], // not Fort, which has it in its IFSC
  ['hill0', ['Fort']],
  ['X7', ['Fort']],
  ['x7', []],
  ['12', ['Camp']],
  [' fort', []],
  ['  ', ['Camp', 'Fort']],
])('the branch search for "%s" finds %o', (typed, names) => {
  const rows = [
    { BRANCH_NAME: 'Camp', BRANCH_ADDRESS: 'Hill Road', IFSC_CODE: null, BRANCH_CODE: 12 },
    { BRANCH_NAME: 'Fort', BRANCH_ADDRESS: 'Camp Road', IFSC_CODE: 'HILL0003', BRANCH_CODE: 'X7' },
  ];
  expect(searchBranches(rows, typed).map((row) => row.BRANCH_NAME)).toEqual(names);
});

const here = { lat: 19, long: 73 };
// prettier-ignore
it.each<[string, object, Branch['LATITUDE'][][], string | undefined]>([
  ['counts the longitude', here, [[19.01, 80], ['19.10', '73.00']], '1'],
  ['knows that meridians converge', here, [[19.1, 73], [19, 73.103]], '1'],
  ['is the first of two as near', here, [[19.1, 73], [18.9, 73]], '0'],
  ['is the first without a position', {}, [[25, 80], [19, 73]], '0'],
  ['has coordinates', { lat: 0, long: 0 }, [[null, null], ['', ''], ['n/a', 0], [19, 73]], '3'],
  ['may be missing', here, [[null, 73]], undefined],
])('the nearest branch %s', (_, position, coordinates, name) => {
  const rows = coordinates.map(([LATITUDE, LONGITUDE], at) => ({ BRANCH_NAME: String(at), LATITUDE, LONGITUDE }));
  expect(nearest(placesOf(rows), position)?.name).toBe(name);
});

it('shows a sheet for each name, once however often the page is entered', async () => {
  const bank = { '/api/quandimore/GetFiles': { msg: '', fileName: 'a.png,, b.png,' } };
  const { page, read, settled } = await showPage(InterestRatePage, { bank });
  await page['GetFiles']();
  await page['GetFiles']();
  expect(page['Items']()).toEqual(['/assets/public/a.png', '/assets/public/ b.png']);
  page['searchTerm'].set('B.P');
  expect(page['Items']()).toEqual(['/assets/public/ b.png']);
  page['searchTerm'].set('c.png');
  await settled();
  expect(read()).toContain('No Record Available');
});

it.each([
  [
    { cursor1: [{ SMS_SENT_DATE: '2026-03-05T23:10:00', SMS_DESCRIPTION: null }] },
    '05-03-2026 No description available',
  ],
  [{ cursor1: [] }, 'No Alerts.'],
  [{ msg: 'Try later' }, 'Try later'],
  [new BankError('No connection'), 'No connection'],
])('after %o the SMS alerts read "%s", on the page itself', async (answer, text) => {
  const bank = { '/api/quandimore/SMSNotificationList': answer };
  const { read, settled, alerts } = await showPage(NotificationAlertPage, { bank });
  await settled();
  expect(read()).toContain(text);
  expect(alerts).toEqual([]);
});
