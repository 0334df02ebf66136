/*
 * Goes through a merchant's profile and bank accounts as a user would, and then checks what was
 * sent as well as what is shown. `type` fills in fields by their labels, and `tapInFront` follows
 * a chain of buttons from page to page. The requests that the bank received are then compared
 * field by field, or the page is opened again to see what was kept. A fault must be set before the
 * tap that sends the request.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import { chooseFile, chooseSample, photograph, plainMessages } from '../support/pictures.ts';
import { openFlow, readMessage, select, tapInFront, typeOtp } from '../support/steps.ts';
import { atRest, expect, expectAccessible, screenshot, test } from '../support/test.ts';

/**
 * The name must match from start to end, apart from the star of a required field, so "Area" does
 * not find a longer label that contains it. It goes into the pattern unescaped, so it must not
 * hold characters with a meaning there.
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name: new RegExp(`^${name}( \\*)?$`) });

async function type(page: Page, texts: Record<string, string>): Promise<void> {
  // A page still sliding in could otherwise be filled in too early. The fields are filled in the
  // order in which the caller lists them.
  await atRest(page);
  for (const [name, text] of Object.entries(texts)) await field(page, name).fill(text);
}

test('a merchant changes pincode and TAN and replaces a proof; the rest stays as it was', async ({ phone }) => {
  const { page, bank } = await phone('shop', { workshop: true });
  await openFlow(page, 'Client profile');
  await expect(field(page, 'Area')).toHaveValue('Sector 21');
  await expectAccessible(page);
  await screenshot(page, 'personal');
  // Each field gains and loses the focus without being edited, which must not change what is
  // saved.
  for (const input of await page.locator('page-tab').getByRole('textbox').all()) await input.focus();
  await type(page, { Pincode: '400001' });
  // Choosing another kind of proof makes the old picture invalid, so "Next" is refused until a new
  // one has been uploaded.
  await tapInFront(page, /^Identity Proof/, 'Voter ID', 'Next');
  await readMessage(page, 'Identity Proof is Required');
  await screenshot(page, 'proofs');
  await tapInFront(page, 'upload picture: Identity Proof', 'gallery');
  await chooseFile(page, await photograph());
  await readMessage(page, 'Image Updated Successfully');
  await tapInFront(page, 'Next');
  // Typed in small letters on purpose: the reopened profile must show it in capitals.
  await type(page, { 'TAN Number': 'mums12345e' });
  await expectAccessible(page);
  await screenshot(page, 'business');
  await tapInFront(page, 'Submit');
  await readMessage(page, 'Your Profile Updated Successfully');

  const { body } = (await bank.received('/auth/local/addClient')).at(-1)!;
  // Only the pincode was typed, so the city must have followed from it. The bank details were not
  // touched and still have to be sent along.
  expect(body).toMatchObject({
    opflag: 'M',
    city_name: 'Mumbai',
    bank_ac_number: '003021001121',
    bank_ifsc: 'SLVN0000003',
  });
  // The picture travels as a data URL. What follows the comma is decoded and measured, so format
  // and size come from the bytes and not from the label in front.
  const sent = await sharp(Buffer.from(String(body.identity_proof).split(',')[1]!, 'base64')).metadata();
  expect(sent).toMatchObject({ format: 'png', width: 450, height: 338 });

  // Opened afresh, so that the values come from what was saved and not from the form just left.
  await openFlow(page, 'Client profile');
  await expect(field(page, 'Pincode')).toHaveValue('400001');
  await expect(field(page, 'Area')).toHaveValue('Sector 21');
  await expect(page.getByRole('button', { name: 'Identity Proof Voter ID' })).toBeAttached();
  await tapInFront(page, 'Next');
  await expect(field(page, 'TAN Number')).toHaveValue('MUMS12345E');
});

test('a new business goes through the three tabs and sends its request', async ({ phone }) => {
  const { page, bank } = await phone('asha', { workshop: true });
  await openFlow(page, 'Client profile: new');
  await atRest(page);
  await select(page.locator('page-tab'), 'Customer Type', 'Proprietorship');
  await type(page, { 'Merchant Name': 'Asha', 'Merchant Last Name': 'Kulkarni', Address: '7 Paud Road' });
  // The tap asks for the third tab but must end on the second, because the business details are
  // not filled in yet.
  await page.locator('ion-segment-button', { hasText: 'Bank' }).click();
  await expect(page.getByRole('tab', { name: 'Business' })).toHaveAttribute('aria-selected', 'true');
  await tapInFront(page, 'Business line', 'Clothing');
  await type(page, { GSTIN: '27ABCPF0103K1Z5' });
  await expect(page.getByText('ASHA KULKARNI')).toBeAttached();
  // The date is accepted as the calendar offers it, which is why the request below is checked for
  // its form and not for a fixed day.
  await tapInFront(page, 'GST Reg. Date', 'Proceed', 'Next');
  // Nobody has typed this: it is put together from the first and last name on the first tab.
  await expect(field(page, 'Account Name')).toHaveValue('Asha Kulkarni');
  await type(page, { IFSC: 'bhvb0001219', 'Account Number': '123456789' });
  await screenshot(page, 'bank');
  await tapInFront(page, 'Submit');
  await readMessage(page, 'Your Request Send Successfully For Approval');

  const requests = await bank.received('/auth/local/addClient');
  // An array must match in length too, so this also proves that the form was sent once. The IFSC
  // typed in small letters arrives in capitals.
  expect(requests.map(({ body }) => body)).toMatchObject([
    {
      opflag: 'N',
      customer_type: '12',
      bussiness_line: '1',
      bank_ifsc: 'BHVB0001219',
      gst_reg_date: expect.stringMatching(/^\d\d \/ \w{3} \/ \d{4}$/),
    },
  ]);
});

test('an added account becomes the primary one only when the merchant asks and confirms', async ({ phone }) => {
  const { page, bank } = await phone('shop', { workshop: true });
  plainMessages(page);
  // A locator is looked up anew at each use, so it finds whichever account is the primary one at
  // that moment.
  const primary = page.getByRole('button', { name: 'Primary account' });
  await openFlow(page, "Client's bank accounts");
  await tapInFront(page, 'Primary account', 'Back', 'ADD NEW BANK ACCOUNT');
  await screenshot(page, 'chooser');
  // From the bank the choice narrows to state, city and branch, and the branch supplies the IFSC
  // code that is expected below.
  await tapInFront(page, 'Other Bank', 'Search', 'Bharat Vikas Bank', 'Maharashtra', 'Pune', 'Kothrud');
  await screenshot(page, 'trail');
  await tapInFront(page, /^Set$/);
  await expect(field(page, 'IFSC CODE')).toHaveValue('BHVB0001219');
  await select(page.locator('page-setBankDetails'), 'Account Type', 'Current Account');
  await type(page, { 'Account Number': '123456789', 'Account Name': 'Shanti Stores' });
  await tapInFront(page, /^Set bank Proof/, 'Passbook', 'upload picture', 'camera');
  await chooseSample(page, 'A blank sheet');
  await expectAccessible(page);
  await screenshot(page, 'form');
  await tapInFront(page, 'Save');
  await typeOtp(page, bank);
  await readMessage(page, 'Saved successfully');
  // Saving the new account, even with a valid OTP, must leave the old primary account in place.
  await expect(primary).toContainText('Solvane');
  await expectAccessible(page);
  await screenshot(page, 'list');

  await tapInFront(page, 'Bharat Vikas Bank');
  await screenshot(page, 'account');
  await tapInFront(page, 'SET PRIMARY');
  await page.locator('otp-control [back-arrow]').dispatchEvent('click'); // the OTP's banner lies over it
  // Leaving at the OTP counts as no confirmation. Only the second attempt, with the OTP typed, may
  // change the primary account.
  await expect(primary).toContainText('Solvane');

  await tapInFront(page, 'Bharat Vikas Bank', 'SET PRIMARY');
  await typeOtp(page, bank);
  await readMessage(page, 'Bank Account Updated successfully');
  await expect(primary).toContainText('Bharat Vikas Bank');
});

test('a link that has failed once is sent again with the same values', async ({ phone }) => {
  const { page, bank } = await phone('rich', { workshop: true });
  await openFlow(page, "Client's bank accounts: linking");
  await tapInFront(page, 'ADD NEW BANK ACCOUNT');
  await expect(field(page, 'Customer ID')).toBeVisible();
  await type(page, { 'Customer ID': '100107', 'Account Number': '003011001071', 'Mobile Number': '9800000107' });
  await tapInFront(page, 'Date Of Birth');
  const calendar = page.getByRole('dialog', { name: 'SET DATE' });
  // Where several buttons of the calendar bear the same name, the last one in the document is
  // taken.
  const key = (name: string) => calendar.getByRole('button', { name, exact: true }).last();
  await calendar.locator('.year').click();
  const years = calendar.locator('.thirds button');
  while (!(await key('1979').isVisible())) {
    const first = await years.first().innerText();
    await key('Earlier years').click();
    // The loop waits until the years have really changed. Without this it could look at the old
    // ones once more and tap past 1979.
    await expect(years.first()).not.toHaveText(first);
  }
  await key('1979').click();
  // Of the chosen parts at the top, the second opens the months and the first the days. The year
  // is already set by then.
  await calendar.locator('.chosen button').nth(1).click();
  await key('MAY').click();
  await calendar.locator('.chosen button').first().click();
  await key('9').click();
  await tapInFront(page, 'Proceed');
  await screenshot(page, 'link');
  await tapInFront(page, 'Generate OTP');
  await typeOtp(page, bank);

  await select(page.locator('page-set-bbps-account'), 'Select Account', 'Corporate Account');
  await type(page, { 'Inet User ID': '55555' });
  await expectAccessible(page);
  await screenshot(page, 'link-user');
  // The bank receives the first request, but its answer is lost, so the customer sees a failure
  // and has to save again.
  await bank.fault('/api/quandimore/Client_Update', 'lostAfter');
  await tapInFront(page, 'Save');
  await readMessage(page, 'Service unavailable');
  await tapInFront(page, 'Save');
  await readMessage(page, 'Bank Linked Success.');

  const [first, second] = (await bank.received('/api/quandimore/Client_Update')).map(({ body }) => body);
  const link = {
    Cbs_Customer_Id: '100107',
    Cbs_Customer_Mobno: '9800000107',
    Inet_Corp_Id: '200109',
    Inet_User_Id: '55555',
  };
  // Nothing is typed between the two attempts, so both must carry the same values. If the second
  // had not been sent, it would be undefined and fail here.
  expect([first, second]).toMatchObject([link, link]);
});

test("a first bank that is no member makes the profile the application's root", async ({ phone }) => {
  const { page } = await phone('asha', { workshop: true });
  await openFlow(page, "Client's first bank");
  await tapInFront(page, 'Other Bank');
  // The bench must be gone from the document and not merely covered, which shows that the profile
  // has replaced it.
  await expect(page.locator('page-flows-bench')).toHaveCount(0);
  await expect(page.getByText('Personal Information')).toBeVisible();
  // Checked after the profile is visible, since a count of zero would also hold before it has
  // appeared.
  await expect(page.getByRole('button', { name: 'Back' })).toHaveCount(0);
});
