/*
 * Checks that complaints and feedback reach the bank and come back in their lists. Messages shown
 * by the app gather in an array that keeps growing during a test, so the assertions compare its
 * contents in order and poll it where a message may still be on its way. The first test relies on
 * that order: three refusals come before the one success. Request counts from the bank show what
 * was really sent, and moving its clock turns a pending complaint into a resolved one.
 */
import { plainMessages } from './support/pictures.ts';
import { logIn } from './support/steps.ts';
import { atRest, expect, expectAccessible, screenshot, test } from './support/test.ts';

const REGISTER = '/api/quandimore/ComplaintRegister';

test('a complaint is refused with a reason, then registered once, and later resolved', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  const said = plainMessages(page);
  const desk = page.locator('page-complaint');
  const reference = desk.getByLabel('Reference Number');
  const submit = desk.getByRole('button', { name: 'Submit' });
  await logIn(page);
  await page.getByRole('button', { name: 'Complaints' }).click();
  await desk.getByRole('button', { name: 'From Account 003011001011' }).click();
  await page.locator('page-DropdownSearchModel').getByRole('button', { name: '003021001011' }).click();
  await atRest(page);
  await desk.getByLabel('Transaction Amount').fill('250.5');
  await desk.getByLabel('Description').fill('The ATM gave no cash.');

  // Both ways of leaving the field, pressing Submit and pressing Enter, must refuse the hyphen in
  // AB-12 and empty the field. Each round adds one message, which is why the list below starts
  // with the same sentence twice.
  for (const leave of [() => submit.click(), () => reference.press('Enter')]) {
    await reference.pressSequentially('AB-12');
    await leave();
    await expect(reference).toHaveValue('');
  }
  await reference.fill('UTR1001');
  await reference.press('Enter');
  const wrong = 'Special Character not allowed in Reference Number.';
  // Polled because the third sentence depends on an answer about UTR1001 that may not have arrived
  // yet.
  await expect.poll(() => said).toEqual([wrong, wrong, 'A complaint about UTR1001 is already pending.']);
  await expectAccessible(page);
  await screenshot(page, 'complaint');

  await reference.fill('UTR1002');
  // The double click must register one complaint. The form closes itself on success, and waiting
  // for that lets the messages be read without polling.
  await submit.dblclick();
  await desk.waitFor({ state: 'detached' });
  // The first three messages are the refusals already checked.
  expect(said.slice(3)).toEqual(['Your complaint has been registered. Its number is 5001.']);
  // Two requests: the refused UTR1001 and the registered UTR1002. The AB-12 attempts were stopped
  // before sending, and the second click sent nothing.
  expect(await bank.received(REGISTER)).toHaveLength(2);

  await page.getByRole('button', { name: 'Complaints' }).click();
  const history = page.locator('page-complaint-history');
  await desk.getByRole('button', { name: 'View Complaints History' }).click();
  // The newest complaint heads the list, and 250.5 is shown with two decimals.
  await expect(history.locator('.card').first()).toContainText(/PENDING.*UTR1002.*₹250\.50.*003021001011/);
  await history.getByRole('button', { name: 'Back' }).click();
  await history.waitFor({ state: 'detached' });
  // The status changes only with the bank's clock, so the history is closed, time is moved, and
  // the list is opened afresh.
  await bank.wait(2);
  await desk.getByRole('button', { name: 'View Complaints History' }).click();
  await expect(history.locator('.card').first()).toContainText(/RESOLVED.*UTR1002.*put the matter right/);
  await expectAccessible(page);
  await screenshot(page, 'history');
});

test('who presses back while the answer is late still reads it, and ends on the dashboard', async ({ phone }) => {
  const { page, bank } = await phone('maker');
  const said = plainMessages(page);
  const desk = page.locator('page-complaint');
  await logIn(page);
  await page.getByRole('button', { name: 'Complaints' }).click();
  await expect(desk).toContainText('003022001061');
  // Other screens may have asked for accounts before, so the last request is the one that belongs
  // to this form.
  expect((await bank.received('/api/quandimore/Get_Account')).at(-1)?.body.request_from).toBe('CP');
  await desk.getByLabel('Description').fill('No cheque book yet.');
  // The delay of 800 ms leaves time to go back before the answer arrives.
  await bank.fault(REGISTER, 'late', { ms: 800 });
  await desk.getByRole('button', { name: 'Submit' }).click();
  await page.goBack();
  await expect.poll(() => said.join()).toContain('has been registered');
  await desk.waitFor({ state: 'detached' });
  // Going back and the form's own closing must not add up to two steps, which would leave the
  // dashboard as well.
  await expect(page.locator('page-bank-account-details')).toBeVisible();
});

test('feedback is sent and then found in the list', async ({ phone }) => {
  const { page } = await phone('asha');
  const said = plainMessages(page);
  const feedback = page.locator('page-Feedback');
  await logIn(page);
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Feedback' }).click();
  await feedback.getByRole('textbox').fill('The statement is easy to read.');
  await expectAccessible(page);
  await screenshot(page, 'feedback');
  await feedback.getByRole('button', { name: 'Save' }).click();
  await expect.poll(() => said).toEqual(['Thank you for getting in touch!']);
  await feedback.getByRole('button', { name: 'View Previous Feedback' }).click();
  // An array here is matched in order against a subset of the cards: first the customer's words,
  // then the reply.
  await expect(feedback.locator('.card')).toContainText(['easy to read', 'We have passed your feedback on']);
  await screenshot(page, 'feedback-list');
  // One step back from the list leads to the dashboard, not to the empty form.
  await page.goBack();
  await expect(page.locator('page-bank-account-details')).toBeVisible();
});
