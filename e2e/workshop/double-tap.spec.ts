/*
 * Taps twice in quick succession and checks what becomes of the second tap. Keypad digits, days
 * and seats must take both, while a button that changes what lies under the finger must not pass
 * the second tap on to its successor. For those buttons `doubleTap` is also given a function that
 * waits for the changed screen. The results are read from the page and, for the deletion, from the
 * requests that the bank received.
 */
import type { Locator } from '@playwright/test';
import { chooseSeats, enterPassengers, searchTrips } from '../support/bus.ts';
import { closeGateway } from '../support/gateway.ts';
import { button, chooseFlow, doubleTap, openFlow, tap, typePin } from '../support/steps.ts';
import { atRest, expect, test } from '../support/test.ts';

test('a keypad takes "11"; the bin deletes one consumer, and "New" chooses no biller', async ({ phone }) => {
  const { page, bank } = await phone('rich', { workshop: true });
  // Three double taps make the six digits 112233. A pad that dropped the second taps would hold
  // just 123.
  for (const digit of '123') await doubleTap(button(page.locator('pin-keypad'), digit));
  await chooseFlow(page, 'Pay a bill: generic');
  await tap(page.locator('page-moreCategory'), 'Electricity');
  const picker = page.locator('biller-picker');
  await tap(picker, 'Sahyadri Electric');
  const bins = button(picker, 'Delete');
  await expect(bins).toHaveCount(2);
  await doubleTap(bins.first(), () =>
    expect(bins)
      .toHaveCount(1)
      .then(() => atRest(page)),
  );
  // Had the second tap reached the remaining bin, there would be two requests and no consumer
  // left.
  expect(await bank.received('/api/axisbbps/BBPSACLINK')).toHaveLength(1);

  const biller = button(picker, 'Ujvalika Power');
  await doubleTap(button(picker, 'New'), () => biller.waitFor().then(() => atRest(page)));
  await biller.press('Enter'); // a key is no second tap
  await picker.waitFor({ state: 'detached' });
  await expect(page.getByText('Ujvalika Power').first()).toBeVisible();
});

test('bus: days and seats take fast taps; "Retry Payment" does not pay at once', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: true });
  await openFlow(page, 'Bus tickets');
  const trips = await searchTrips(page);
  const day = trips.locator('.date b');
  const chosen = await day.innerText();
  // Both taps count: from the 10th to the 12th, and the two single taps back end on the 10th. With
  // one tap swallowed the loop would end a day too early.
  await doubleTap(button(trips, 'Next day'), () => atRest(page));
  for (let step = 0; step < 2; step++) await tap(trips, 'Previous day');
  await expect(day).toHaveText(chosen);

  await trips.getByRole('button', { name: 'Nilvara Travels' }).first().click();
  await doubleTap(button(page, / 1, available/)); // taken, and given back
  // Picks the very seat that was just tapped twice, so it has to be free again by now.
  await chooseSeats(page, '1');
  const summary = await enterPassengers(page, ['Asha']);
  await tap(page, 'PAY NOW');
  await expect(page.locator('.payment-browser')).toBeVisible();
  await page.waitForTimeout(500); // a hold of this very second counts as outside its window
  await closeGateway(page);
  const retry = page.locator('page-preview-ticket-for-payment');
  await doubleTap(button(retry, /Retry Payment/), () => retry.waitFor({ state: 'detached' }));
  await page.waitForTimeout(1000); // "PAY NOW" has come under the finger
  // A count of zero is true at once, so without the wait above, a payment page that opens a little
  // later would go unnoticed.
  await expect(page.locator('.payment-browser')).toHaveCount(0);
  await expect(summary).toBeVisible();
});

test('a finger that has just missed a day or a box of the OTP may tap its neighbour at once', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: 'debit' });
  await expect(page.getByRole('log')).toContainText('logged in');
  const missAndHit = async (target: Locator) => {
    await target.waitFor();
    // The position is measured once and used for two taps, so the target must have stopped moving.
    await atRest(page);
    const { x, y, height } = (await target.boundingBox())!;
    // For a target whose left edge is at 100, the taps fall at 84, which is outside it, and at
    // 110, which is inside, both at half its height.
    for (const aside of [-16, 10]) await page.touchscreen.tap(x + aside, y + height / 2);
  };

  await tap(page, 'Set date');
  const day = page.locator('.days > :nth-child(17)'); // in the middle of the second week
  await missAndHit(day);
  await expect(day).toHaveAttribute('aria-pressed', 'true');
  await tap(page, 'Cancel');

  await tap(page, 'Pay');
  const box = page.getByLabel('Digit 3 of 6');
  await missAndHit(box);
  await expect(box).toBeFocused();
});

test('"Accept" on the PIN pad does not answer the next prompt too', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: 'debit' });
  await expect(page.getByRole('log')).toContainText('logged in');
  await tap(page, /Change/);
  await typePin(page, '112233');
  // The wait is for the prompt that follows, which has an "Accept" of its own.
  await doubleTap(button(page, 'Accept'), () => page.getByRole('dialog', { name: 'Enter New MPIN' }).waitFor());
  // An alert would mean that the second tap had accepted the new prompt while it was still empty.
  await expect(page.locator('ion-alert')).toHaveCount(0);
});
