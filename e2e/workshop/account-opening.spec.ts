/*
 * Takes an account application from the photographed PAN card through the proof of address to the
 * preview, and in the first test on to the bank. The helpers act on the page that is in front, so
 * they have to run in the order of the form. The first test sends two applications from one phone
 * and compares the bodies the bank received. The second follows the way round an unreadable card
 * and stops at the preview.
 */
import type { Page } from '@playwright/test';
import { chooseSample } from '../support/pictures.ts';
import { readMessage, select, tapInFront } from '../support/steps.ts';
import { expect, expectAccessible, screenshot, test } from '../support/test.ts';

const applicant = { workshop: 'before', page: 'PanOcrPage' };

async function photograph(page: Page, sample: string): Promise<void> {
  await tapInFront(page, 'Camera');
  await chooseSample(page, sample);
}

const chooseProof = (page: Page, title: string) => select(page.locator('page-address-proof'), 'Address Proof', title);

async function apply(page: Page, mobile: string, branch: string): Promise<void> {
  await page.getByLabel('mobile Number').fill(mobile);
  await tapInFront(page, 'Select Branch');
  await page.locator('page-bankSelector').getByRole('button', { name: branch }).click();
  // The branch page must be gone before submit is tapped, since that button belongs to the page
  // beneath it.
  await expect(page.locator('page-bankSelector')).toBeHidden();
  await tapInFront(page, 'submit');
  // Waiting for this message means the bank has the request when apply returns, so its body can be
  // read afterwards.
  await readMessage(page, 'We have received your application.');
}

test('two people apply on one phone, and nothing of the first goes into the second application', async ({ phone }) => {
  const { page, bank } = await phone('new', applicant);
  await tapInFront(page, 'SKIP');
  await photograph(page, "Asha's PAN card");
  await expect(page.getByText('PAN Holder Name: Asha Kulkarni')).toBeVisible();
  await tapInFront(page, 'Next');
  await chooseProof(page, 'Aadhar Card');
  await photograph(page, 'Asha Kulkarni');
  await expect(page.getByText('729400100101')).toBeVisible();
  await tapInFront(page, 'Process');
  await expect(page.getByLabel('Aadhar Number')).toBeDisabled();
  await expectAccessible(page);
  await screenshot(page, 'preview');
  await apply(page, '9800000101', 'Hadapsar');

  // The pages are left from the top down, preview before proof. Waiting for a count of 0 makes
  // sure that the second application gets new pages and that no locator matches a field of the
  // first.
  for (const left of ['page-preview-detail', 'page-address-proof']) {
    await tapInFront(page, 'Back');
    await expect(page.locator(left)).toHaveCount(0);
  }
  await photograph(page, "Nikhil's PAN card");
  await expect(page.getByText('PAN Holder Name: Nikhil Joshi')).toBeVisible();
  await tapInFront(page, 'Next');
  await chooseProof(page, 'Voter ID');
  await photograph(page, "Nikhil's voter ID");
  await tapInFront(page, 'Process');
  // The number is typed with country code and spaces, and the bank must still receive 9800000102.
  await apply(page, '+91 98000 00102', 'Laxmi Road');

  const [hers, his] = (await bank.received('/api/quandimore/Account_Open_Request')).map(({ body }) => body);
  expect(hers).toMatchObject({ Customer_FName: 'Asha Kulkarni', PAN: 'ABCPA0101K', Branch_Id: 7 });
  expect(his).toMatchObject({
    Customer_FName: 'Nikhil Joshi',
    PAN: 'ABCPN0102K',
    Branch_Id: 3,
    Mobile_No: '9800000102',
  });
  // Searching the whole body as text also catches a leftover in a field not named above. The
  // pictures need the separate comparison below, as they hold no such readable text.
  expect(JSON.stringify(his)).not.toMatch(/Asha Kulkarni|729400100101|14-03-1988/);
  expect(his?.IdentityProof).not.toBe(hers?.IdentityProof);
});

test('a PAN card that cannot be read is typed, and a licence proves the address', async ({ phone }) => {
  const { page } = await phone('new', applicant);
  await tapInFront(page, 'SKIP');
  await photograph(page, 'A blank sheet');
  // Both alerts are open at once, so they are told apart by their text and closed one by one
  // before the page under them is used.
  await expect(page.locator('ion-alert')).toHaveCount(2);
  for (const text of ['"Invalid Value for id_image"', 'Could not Scan photo']) {
    const alert = page.locator('ion-alert', { hasText: text });
    await alert.getByRole('button', { name: 'Ok' }).click();
    await expect(alert).toBeHidden();
  }
  await expectAccessible(page);
  await tapInFront(page, 'Click Here');
  // Typed in small letters on purpose: the preview has to show ABCPN0102K.
  await page.getByLabel('PAN number').fill('abcpn0102k');
  await tapInFront(page, 'Verify');
  await chooseProof(page, 'Driving Licence');
  await photograph(page, "Nikhil's driving licence");
  await tapInFront(page, 'Process');
  await expect(page.locator('page-preview-detail').getByLabel('PAN Card')).toHaveValue('ABCPN0102K');
});
