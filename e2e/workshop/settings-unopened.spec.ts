import { answerPinPad, LOGIN_PIN, openFlow, readMessage, typeOtp, typePin } from '../support/steps.ts';
import { expect, expectAccessible, screenshot, test } from '../support/test.ts';

// No control leads to these pages, so the workshop opens them.

test('the login PIN also changes with an OTP of the server itself', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, "Login PIN, changed with the server's OTP");
  await page.getByRole('button', { name: 'Generate OTP' }).dblclick();
  await typeOtp(page, bank);
  await answerPinPad(page, {
    'Enter Current MPIN': LOGIN_PIN,
    'Enter New MPIN': '246810',
    'Enter Confirm MPIN': '246810',
  });
  await readMessage(page, 'Password changed successfully..');
  await typePin(page, '246810');
  await expect(page.locator('page-flows-bench')).toBeVisible();
  expect(await bank.received('/auth/local/GetOTP')).toHaveLength(1);
});

test('the fingerprint login can be switched on, and off again', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: 'open', page: 'SetFingerprintPage' });
  await typePin(page, LOGIN_PIN);
  await expect(page.getByText('login in Banking Application.Do you want to Unable ?')).toBeVisible();
  await expectAccessible(page);
  await screenshot(page, 'fingerprint');
  for (const answer of ['Y', 'N']) {
    await bank.fault('/api/quandimore/ActivateFingureprint', 'late', { ms: 1000 });
    await page.getByRole('button', { name: 'Proceed' }).dblclick();
    await page.goBack();
    await readMessage(page, 'Fingureprint data update successfully.');
    const requests = await bank.received('/api/quandimore/ActivateFingureprint');
    expect(requests.at(-1)?.body.Enable_Flag).toBe(answer);
    await page.getByRole('button', { name: 'Open' }).click();
  }
  expect(await bank.received('/api/quandimore/ActivateFingureprint')).toHaveLength(2);
});
