/*
 * Makes payments and one PIN change on the debit bench of the workshop, and judges the payments by
 * the balances at the bank as well as by the page's log and messages. A payment test lets `pay`
 * stop with the OTP typed but unsent, sets a fault or a canned reply for the authorising request,
 * and then submits. `pay` hands back a function that tells how much has moved since just before
 * "Pay" was pressed. The fault has to be set between these two steps, or the request would go out
 * without it.
 */
import type { Page } from '@playwright/test';
import type { BankProbe } from '../support/bank.ts';
import { plainMessages } from '../support/pictures.ts';
import { answerPinPad, readMessage } from '../support/steps.ts';
import { expect, expectAccessible, test } from '../support/test.ts';

const AUTHORIZE = '/api/quandimore/Authorize';
const [SAVINGS, CURRENT] = ['003011001011', '003021001011'];
/**
 * The separator changes nothing: this is 10000, compared as it stands with differences between the
 * bank's balances.
 */
const AMOUNT = 100_00;
const MAYBE_PAID = 'Your payment may have been made. Please check your last transactions before you pay again.';

/** What has moved from one account to the other; everything else must have stayed. */
async function watchMoney(bank: BankProbe) {
  // The snapshot belongs to the moment of this call, so it must be awaited before the payment
  // starts. The returned function can be called later and reads the balances afresh against the
  // same snapshot.
  const before = await bank.balances();
  return async () => {
    const after = await bank.balances();
    const moved = before[SAVINGS]! - after[SAVINGS]!;
    // With 50000 and 20000 before and 40000 after in savings, `moved` is 10000 and the current
    // account must hold 30000. A change in a third account fails here too. Nothing moved also
    // passes, so the caller has to compare the sum.
    expect(after).toEqual({ ...before, [SAVINGS]: before[SAVINGS]! - moved, [CURRENT]: before[CURRENT]! + moved });
    return moved;
  };
}

/** Up to the OTP, which is typed but not yet sent. */
async function pay(page: Page, bank: BankProbe) {
  await expect(page.getByRole('log')).toContainText('logged in');
  const moved = await watchMoney(bank);
  // Two quick clicks on purpose: the first test then expects the bank to have had a single request
  // for an OTP.
  await page.getByRole('button', { name: 'Pay' }).dblclick();
  await expect(page.getByRole('dialog')).toContainText('xxxxxx0101');
  // The OTP is read after the dialog has appeared, so that it is the one for this payment and not
  // an earlier one.
  await typeOtp(page, await bank.lastOtp());
  return moved;
}

async function typeOtp(page: Page, otp: string) {
  // Focus is set on the first box alone. Moving on from box to box is left to the page.
  await page.getByLabel('Digit 1 of 6').focus();
  await page.keyboard.type(otp);
}

test('a debit is made once, however often it is tapped', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: 'debit' });
  const moved = await pay(page, bank);
  await expectAccessible(page);
  // Half a second without an answer keeps the first request open while the second Enter arrives.
  await bank.fault(AUTHORIZE, 'late', { ms: 500 });
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('log')).toContainText('paid S');
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(await moved()).toBe(AMOUNT);
  expect(await bank.received('/api/quandimore/GetTranOTPRequest')).toHaveLength(1);
  // The first request is taken apart and the rest gathered in `others`, which must be empty: the
  // second Enter has sent nothing.
  const [{ body }, ...others] = await bank.received(AUTHORIZE);
  expect(body).toMatchObject({ Request_Mode: 26, Trancode: 200, Accept_Reject: 'Y' });
  expect(others).toEqual([]);
});

test('a debit whose answer is lost is neither paid nor refused, and asking again does not pay twice', async ({
  phone,
}) => {
  for (const fault of ['lostBefore', 'lostAfter', 'error'] as const) {
    const { page, bank } = await phone('asha', { workshop: 'debit' });
    // Measured anew in each round, so that what an earlier round has moved does not count.
    const moved = await pay(page, bank);
    await bank.fault(AUTHORIZE, fault);
    await page.getByRole('button', { name: 'Verify OTP' }).click();
    await expect(page.getByRole('alertdialog')).toContainText(MAYBE_PAID);
    await expect(page.getByRole('log')).not.toContainText('paid');
    await readMessage(page, MAYBE_PAID);

    // The same OTP goes out again without being retyped. After `lostBefore` and `error` this
    // second request is the one that pays; after `lostAfter` the money has already moved.
    await page.getByRole('button', { name: 'Verify OTP' }).click();
    if (fault === 'lostAfter') {
      // The bank has paid, and refuses the used OTP.
      await readMessage(page, `Invalid OTP. ${MAYBE_PAID}`);
      // Has to come before "Cancel", which asks a question of its own first, as the refusal test
      // shows.
      plainMessages(page);
      await page.getByRole('button', { name: 'Cancel' }).click();
      await readMessage(page, MAYBE_PAID);
      await expect(page.getByRole('log')).toContainText('perhaps debited');
    } else await expect(page.getByRole('log')).toContainText('paid S');
    // In all three rounds the sum is 10000, not 0 and not 20000. The name of the fault is passed
    // along so that a failure tells which round it was.
    expect(await moved(), fault).toBe(AMOUNT);
    await page.close();
  }
});

test('nothing leaves the page before the customer knows how his debit has ended', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: 'debit' });
  const moved = await pay(page, bank);
  // The answer takes longer than the step back that follows, so that step meets a payment still
  // under way.
  await bank.fault(AUTHORIZE, 'late', { ms: 1500 });
  await page.getByRole('button', { name: 'Verify OTP' }).click();
  await page.goBack();
  // The pattern covers the whole log, so a "back." between the two entries would fail: the first
  // step back has not left the page. The second one, made once the result is known, does.
  await expect(page.getByRole('log')).toHaveText(/^ ?logged in\. paid S\d+\.$/);
  await page.goBack();
  await expect(page.getByRole('log')).toContainText('back.');
  expect(await moved()).toBe(AMOUNT);

  // The network goes, which brings another root page, while the customer is still reading.
  await page.evaluate(() => window.dispatchEvent(new Event('offline')));
  await readMessage(page, 'Amount transferred.');
  await expect(page.locator('page-debit-bench')).toHaveCount(0);
});

test('a network that goes during a payment brings another page only once it is known how it ended', async ({
  phone,
}) => {
  const { page, bank } = await phone('asha', { workshop: 'debit' });
  const moved = await pay(page, bank);
  await bank.fault(AUTHORIZE, 'late', { ms: 1500 });
  await page.getByRole('button', { name: 'Verify OTP' }).click();
  // A made-up event: the page hears that it is offline, but the connection stays, so the late
  // answer can still arrive.
  await page.evaluate(() => window.dispatchEvent(new Event('offline')));
  await expect(page.locator('page-debit-bench')).toHaveCount(0);
  expect(await moved()).toBe(AMOUNT); // the late bank has answered before the page went
  await readMessage(page, 'Amount transferred.');
});

test('a refusal is never a success', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: 'debit' });
  // The array goes on filling as messages come, which is why it is polled further down.
  const dialogs = plainMessages(page);
  await expect(page.getByRole('log')).toContainText('logged in');
  const pin = page.getByLabel('TPIN');
  await pin.fill('000000');
  await page.getByRole('button', { name: 'Pay' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Wrong transaction PIN. Tries left: 2');
  await page.getByRole('button', { name: 'Ok' }).click();
  // The right PIN has to stand in the field before `pay`, which presses "Pay" but types no PIN.
  await pin.fill('445566');

  const moved = await pay(page, bank);
  const otp = await bank.lastOtp();
  const verify = page.getByRole('button', { name: 'Verify OTP' });
  // `pay` has typed the valid OTP, so it is typed over here. The choice between two values
  // guarantees a wrong one: should the bank have sent 111111, 222222 is used.
  await typeOtp(page, otp === '111111' ? '222222' : '111111');
  await verify.click();
  await expect.poll(() => dialogs).toEqual(['Wrong OTP. Please try again.']);

  // The envelope reports success while the row inside carries another response code. The page must
  // go by the row, and the cast gets this row past the declared type.
  await bank.reply(AUTHORIZE, { code: 1, msg: 'SUCCESS', cursor1: [{ RESPONSE_CODE: '57' } as never] });
  await verify.click();
  await expect.poll(() => dialogs.at(-1)).toBe('Please Contact to Administrator.');

  await page.getByRole('button', { name: 'Cancel' }).click();
  // A plain string must match the whole log, so this also proves that no "paid" was written in
  // between.
  await expect(page.getByRole('log')).toHaveText('logged in. cancelled.');
  expect(dialogs.at(-1)).toBe('Do You Want To Cancel?');
  expect(await moved()).toBe(0);
});

test('a new PIN is typed twice, and differently typed ones are asked for again', async ({ phone }) => {
  const { page } = await phone('asha', { workshop: 'debit' });
  const log = page.getByRole('log');
  await expect(log).toContainText('logged in');
  await page.getByRole('button', { name: 'Change PIN' }).click();
  await answerPinPad(page, {
    'Enter Current MPIN': '111111',
    'Enter New MPIN': '222222',
    'Enter Confirm MPIN': '333333',
  });
  await readMessage(page, 'PIN and Confirm PIN are not same');
  await expect(page.getByLabel('0 of 6 digits entered')).toBeVisible();
  // Only the confirmation is asked for again. The log line below shows that the current and the
  // new PIN from the first round were kept.
  await answerPinPad(page, { 'Enter Confirm MPIN': '222222' });
  await expect(log).toContainText('PIN changed from 111111 to 222222');
});
