/*
 * Follows a search from the choice of two cities to seats and boarding points, and checks what the
 * pages show when a reply is late, lost or an error. Each fault is set just ahead of the tap whose
 * request it should meet, and messages are collected from the start so that the full list can be
 * compared. Expected dates are reckoned from today, in the different formats used by the page and
 * the requests. The last test also covers what the phone keeps over a reload: the cities and the
 * routes already searched.
 */
import { addDays, format } from 'date-fns';
import { chooseCity, chooseSeats, pressBack, searchTrips } from '../support/bus.ts';
import { knowEveryInstall } from '../support/known-install.ts';
import { plainMessages } from '../support/pictures.ts';
import { openFlow } from '../support/steps.ts';
import { expect, expectAccessible, test } from '../support/test.ts';

/**
 * Cities, trips and seats are all asked for at this address. A fault with a method concerns that
 * kind of request; without one, the tap that follows decides what it meets.
 */
const TRAVEL = '/api/redBus/getRedBusData';
const inDays = (days: number) => addDays(new Date(), days);

test('from two cities to seats on both decks and both points, and back step by step', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: true });
  const alerts = plainMessages(page);
  await openFlow(page, 'Bus tickets');
  await page.getByRole('button', { name: 'SEARCH', exact: true }).click();
  await expect.poll(() => alerts).toEqual(['Please select the source.']);
  // The colour belongs to the flow: it is looked at here inside the bus pages, and again at the
  // end, when the last step back must have restored the other one.
  const statusBar = page.locator('meta[name=theme-color]');
  await expect(statusBar).toHaveAttribute('content', '#001E6C');

  await page.getByRole('button', { name: 'Enter Source' }).click();
  await page.getByRole('searchbox').fill('Atlantis');
  await expect(page.locator('page-select-city-screen')).toContainText('No Record Available');
  await pressBack(page);
  const trips = await searchTrips(page);
  await trips.getByRole('button', { name: 'Sort & Filter' }).click();
  // Without exact, a name matches any part of a label whatever its capitals, so "AC" would also
  // find a button called "Back".
  for (const name of ['Ascending', 'AC', 'Bus Operators'])
    await page.getByRole('button', { name, exact: true }).click();
  await page.getByRole('checkbox', { name: 'Nilvara Travels' }).check();
  // The two operators ticked next stand further down, and the list goes on loading once its
  // loading mark is in view.
  await page.getByRole('status', { name: 'Loading more' }).scrollIntoViewIfNeeded();
  for (const name of ['Yashvel Motors', 'Zenvara Coaches']) await page.getByRole('checkbox', { name }).check();
  await page.getByRole('button', { name: 'Apply', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Bus Operators 3' })).toBeVisible();
  await page.getByRole('button', { name: 'APPLY FILTER' }).click();
  await expect(trips.locator('trip-card')).toHaveCount(3); // Zenvara has no AC, Nilvara two buses
  // "₹1,250" becomes 1250; with the comma left in, Number would give NaN. The texts are read at
  // once without waiting, which works because the count of three cards was awaited first.
  const fares = (await trips.locator('.fare b').allTextContents()).map((fare) => Number(fare.replace(/[₹,]/g, '')));
  // toSorted gives a sorted copy and leaves fares in page order. With sort the array would be
  // compared with itself and always agree.
  expect(fares).toEqual(fares.toSorted((one, other) => one - other));

  const trip = trips.locator('trip-card', { hasText: '6:30 PM' });
  await trip.getByRole('button', { name: 'Cancellation Policy' }).click();
  // The search opens two days ahead, as the date test shows, where one "Next day" leads to the
  // third day. Tomorrow at 6:30 pm is therefore 24 hours before this bus leaves.
  await expect(page.getByRole('row').last()).toHaveText(`Before ${format(inDays(1), 'd/M/yyyy')} 06:30 pm10%`);
  await page.getByRole('row').last().click();
  await trip.getByRole('button', { name: 'Nilvara Travels' }).click();

  await page.getByRole('button', { name: 'Berth L1, available' }).click();
  await page.locator('ion-segment-button', { hasText: 'Upper (11)' }).click();
  await expectAccessible(page);
  // L1 was chosen on the other deck. Both seats must be listed afterwards, so changing the deck
  // may not drop the first choice.
  await chooseSeats(page, 'U2');
  await expect(page.locator('page-passenger-details')).toContainText(/Passenger 1 - L1.*Passenger 2 - U2/);
  await page.getByRole('textbox', { name: 'Contact' }).focus();
  await page.keyboard.insertText('919800000101'); // pasted: cut to ten digits it would be somebody else's number
  await expect(page.getByRole('textbox', { name: 'Contact' })).toHaveValue('9800000101');

  // The names run from the page just beneath down to the bottom of the stack, so their order
  // matters: one step back must uncover exactly the next.
  for (const beneath of ['bp-dp-point-details', 'bus-details', 'all-city-list', 'home-screen', 'flows-bench']) {
    await pressBack(page);
    await expect(page.locator(`page-${beneath}`)).toBeVisible();
    // Back on the seat plan, both chosen seats are still selected.
    if (beneath === 'bus-details') await expect(page.getByText('L1,U2')).toBeVisible();
  }
  await expect(statusBar).toHaveAttribute('content', '#18AF8B');
});

test('each page is covered for its own requests: a list that never comes leaves the search usable', async ({
  phone,
}) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Bus tickets');
  // Held back for longer than the test lasts, so My Booking goes on waiting while the search on
  // the other tab has to work.
  await bank.fault('/apiMB/redBus/getRedBusHelp', 'late', { ms: 200_000 });
  await page.getByRole('tab', { name: 'My Booking' }).click();
  await expect(page.getByRole('status', { name: 'Loading' })).toBeVisible();
  await page.getByRole('tab', { name: 'Home' }).click();
  const trips = await searchTrips(page);
  await bank.fault(TRAVEL, 'late', { method: 'GetTripdetails', ms: 1500 });
  await trips.getByRole('button', { name: 'Nilvara Travels' }).first().click();
  await expect(page.locator('page-bus-details').getByRole('status', { name: 'Loading' })).toBeVisible();
  // The click waits until nothing lies over the seat, so the end of the loading cover needs no
  // check of its own.
  await page.getByRole('button', { name: 'Seat 1, available' }).click();
  await expect(page.getByRole('button', { name: 'Book Now' })).toBeVisible();
});

test('after a late and a failed reply the trips still belong to the date above them', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  const alerts = plainMessages(page);
  await openFlow(page, 'Bus tickets');
  const trips = await searchTrips(page);
  const nextDay = trips.getByRole('button', { name: 'Next day' });

  await bank.fault(TRAVEL, 'late', { ms: 1200 });
  // The wait is set up before the tap, or the reply could pass unseen. The quotation mark after
  // the date closes it: without it "2030-1-3" would also match "2030-1-30".
  const late = page.waitForResponse(
    (reply) =>
      !!reply
        .request()
        .postData()
        ?.includes(`${format(inDays(3), 'yyyy-M-d')}"`),
  );
  await nextDay.click();
  await expect(trips.locator('trip-card')).toHaveCount(0);
  // Tapped while the trips of the third day are still awaited. Their reply arrives after this tap
  // and must not take the place of the fourth day's trips.
  await nextDay.click();
  await late;
  await bank.fault(TRAVEL, 'lostBefore');
  // This would be the fifth day, but its request is lost, so the date and the trips both have to
  // stay at the fourth.
  await nextDay.click();
  await expect.poll(() => alerts).toEqual(['"Service unavailable, Please try after sometime."']);

  await expect(trips).toContainText(format(inDays(4), 'do MMM yyyy'));
  await trips.getByRole('button', { name: 'Nilvara Travels' }).first().click();
  await expect(page.getByRole('button', { name: 'Seat 1, available' })).toBeVisible();
  // The date above the list is not proof enough: the trip last asked for at the bank must carry
  // the fourth day in its id too.
  expect((await bank.received(TRAVEL)).at(-1)?.body['TripId']).toContain(format(inDays(4), 'yyyyMMdd'));
});

test('a phone fetches the cities again after a failed download, and keeps them and its routes', async ({
  phone,
  context,
  baseURL,
}) => {
  await knowEveryInstall(context, baseURL);
  const { page, bank } = await phone('asha', { workshop: true, android: true });
  const alerts = plainMessages(page);
  await openFlow(page, 'Bus tickets');
  await bank.fault(TRAVEL, 'error');
  await page.getByRole('button', { name: 'Enter Source' }).click();
  await expect.poll(() => alerts).toHaveLength(1);
  await pressBack(page);

  await bank.fault(TRAVEL, 'late', { method: 'GetAllSources', ms: 1500 });
  const download = page.waitForResponse((reply) => !!reply.request().postData()?.includes('GetAllSources'));
  await page.getByRole('button', { name: 'Enter Source' }).click();
  await expect(page.getByRole('status', { name: 'Loading' })).toBeVisible();
  await pressBack(page); // it goes on without him
  await download;
  await chooseCity(page, 'From', 'Nashik');
  await page.getByRole('button', { name: 'Enter Destination' }).click();
  await page.getByRole('button', { name: 'Shirdi' }).click(); // the only one needs no typing
  await page.locator('page-home-screen .chips button').last().click(); // today's only bus may have left
  // The same route is searched twice. After the reload the click on "Nashik to Shirdi" accepts
  // just one such button, so the route must have been kept once.
  for (let again = 0; again < 2; again++) {
    await page.getByRole('button', { name: 'SEARCH', exact: true }).click();
    await expect(page.locator('trip-card')).toHaveCount(1);
    await pressBack(page);
  }

  await page.reload();
  await openFlow(page, 'Bus tickets');
  await page.getByRole('button', { name: 'Enter Source' }).click();
  const picker = page.locator('page-select-city-screen');
  // Typed in capitals, and still expected to find "Daman".
  await picker.getByRole('searchbox').fill('DAM');
  await expect(picker.getByRole('button', { name: 'Daman state' })).toBeVisible();
  await picker.getByRole('searchbox').fill('%%%');
  await picker.getByRole('button', { name: 'Nashik to Shirdi' }).click();
  await expect(page.locator('page-home-screen')).toContainText(/Nashik, Maharashtra.*Shirdi, Maharashtra/);
  // Two downloads in all, the failed one and the late one. After the reload the cities come from
  // what the phone has kept.
  const downloads = (await bank.received(TRAVEL)).filter(({ body }) => body.Method_Name === 'GetAllSources');
  expect(downloads.map(({ authorization }) => authorization)).toEqual(['blmQD', 'blmQD']);
});
