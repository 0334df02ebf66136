import type { Page } from '@playwright/test';
import { chooseFile, chooseSample, photograph, plainMessages } from './support/pictures.ts';
import { compose, logIn, readMessage, tap } from './support/steps.ts';
import { atRest, expect, expectAccessible, screenshot, test } from './support/test.ts';

const kycOf = (page: Page) => page.locator('page-ckyc-page');

async function openKyc(page: Page): Promise<void> {
  await atRest(page);
  await page.getByRole('button', { name: 'KYC Update' }).click();
}

async function scan(page: Page, button: string, sample: string, frame: string): Promise<void> {
  const picture = kycOf(page).getByAltText(frame);
  const before = await picture.getAttribute('src');
  await tap(kycOf(page), button);
  await chooseSample(page, sample);
  await expect(picture).not.toHaveAttribute('src', before!);
}

async function scanAadhaarAndSignature(page: Page): Promise<void> {
  await scan(page, 'Upload Aadhar', "Asha's Aadhaar, front", 'Aadhaar front');
  await scan(page, 'Upload Aadhar', "Asha's Aadhaar, back", 'Aadhaar back');
  await scan(page, 'Upload Sign', "Asha's signature", 'Your signature');
}

test('a customer whose KYC is due has her cards read, completes the form and sends it once', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  const messages = plainMessages(page);
  const kyc = kycOf(page);
  await logIn(page);
  await openKyc(page);
  await expect(kyc).toContainText('KYC not Completed.');
  await tap(kyc, 'Click To Update KYC');

  await scan(page, 'Upload Pancard', "Asha's PAN card", 'PAN card');
  await tap(kyc, 'Verify PAN');
  await expect(kyc.getByLabel('PAN Number')).toHaveValue('ABCPA0101K');
  await scanAadhaarAndSignature(page);
  await tap(kyc, 'Verify AADHAAR');
  await expect(kyc.getByLabel('Aadhaar Number')).toHaveValue('729400100101');
  await scan(page, 'Upload Photo', "Asha's photo", 'Your photo');
  await expectAccessible(page);
  await screenshot(page, 'documents');
  await kyc.getByRole('button', { name: 'NEXT' }).dblclick(); // SUBMIT comes to stand in its place

  await expect(kyc.getByLabel('Mother First Name')).not.toBeEditable();
  await tap(kyc, 'SUBMIT');
  await expect(kyc.getByLabel('Mother Last Name')).toBeFocused();
  await compose(page, 'Kulk2', 'Kulk2');
  await expect(kyc.getByLabel('Mother Last Name')).toHaveValue('Kulk');
  await page.keyboard.type('arni-2');
  await expect(kyc.getByLabel('Mother Last Name')).toHaveValue('Kulkarni');
  await page.keyboard.press('Home');
  await page.keyboard.type('De-sai ', { delay: 30 }); // a dropped character leaves the caret where it was
  await expect(kyc.getByLabel('Mother Last Name')).toHaveValue('Desai Kulkarni');
  await kyc.getByLabel('Mother Middle Name').press('End');
  await page.keyboard.type('rao.'); // the dot that the bank has in it stays
  await kyc.getByRole('button', { name: 'Mother Title' }).click();
  await page.locator('search-modal').getByRole('button', { name: 'Doctor' }).click();
  await expect(page.locator('search-modal')).toBeHidden();
  await kyc.getByRole('button', { name: 'SUBMIT' }).dblclick();
  await expect(page.locator('ion-alert')).toBeVisible();
  await expect(page.getByText('Please wait, we are uploading')).toBeHidden({ timeout: 1000 });
  await readMessage(page, 'Your KYC details have been submitted');
  await expect(kyc).toBeHidden();

  expect(messages).toEqual(['Please upload the same Aadhar back image', 'Enter Mother Last Name']);
  const [, ...saves] = await bank.received('/api/quandimore/GetKyc');
  expect(saves).toMatchObject([
    { body: { Cust_Mother_Pref: 'DR', Cust_Mother_Mname: 'S. Madhavrao', Cust_Mother_Lname: 'Desai Kulkarni' } },
  ]);
  await openKyc(page);
  await expect(kyc).toContainText('Your KYC Application is under Process');
});

test('an unreadable card is typed, and a refused photo stops the upload until it is replaced', async ({ phone }) => {
  const { page, bank } = await phone('asha');
  const messages = plainMessages(page);
  const kyc = kycOf(page);
  await logIn(page);
  await openKyc(page);
  await tap(kyc, 'Click To Update KYC');

  await tap(kyc, 'Upload Pancard');
  await chooseFile(page, Buffer.from('no picture'));
  await expect.poll(() => messages).toEqual(['Error processing the result:This file is not a picture.']);
  await expect(kyc.getByAltText('PAN card')).toHaveAttribute('src', 'assets/imgs/pan.jpg');
  await tap(kyc, 'Upload Pancard');
  await chooseFile(page, await photograph(2800, 2100));
  await expect(kyc.getByAltText('PAN card')).toHaveAttribute('src', /^data:/);
  await tap(kyc, 'Verify PAN');
  await expect.poll(() => messages.at(-1)).toBe('Invalid image');
  await kyc.getByLabel('PAN Number').fill('abcpa0101k');
  await kyc.getByLabel('Aadhaar Number').fill('729400100101');
  await scanAadhaarAndSignature(page);
  await scan(page, 'Upload Photo', 'A blank sheet', 'Your photo');
  await tap(kyc, 'NEXT');
  await kyc.getByLabel('Mother Last Name').fill('Kulkarni');
  await tap(kyc, 'SUBMIT');
  await readMessage(page, 'Failed to upload image: Image rejected');
  const uploads = await bank.received('/api/quandimore/UpdateImage');
  expect(uploads.map(({ body }) => body.Document_Type)).toEqual(['Pan', 'Adhar_Front', 'Adhar_Back', 'Customer_Photo']);

  await tap(kyc, 'Back');
  await expect(kyc.getByLabel('PAN Number')).toHaveValue('ABCPA0101K');
  await scan(page, 'Upload Photo', "Asha's photo", 'Your photo');
  await tap(kyc, 'NEXT');
  await tap(kyc, 'SUBMIT');
  await readMessage(page, 'Success');
});
