/*
 * Makes a large JPEG, hands it to the KYC form as a chosen file and reads how long the page takes
 * until the fitted picture has loaded. The page's own clock does the timing, with a mark at the
 * change event and a measure at the image's load.
 */
import sharp from 'sharp';
import { reportTime } from './figures.mjs';
import { besidePlainForm, logIn } from './phone.mjs';

export default async function photograph() {
  reportTime('A photograph of 12 megapixels made small enough', await besidePlainForm(1, compressing), 2000);
}

/** Milliseconds from the choice of a photograph of 12 megapixels until it stands, small enough, in the KYC form. */
async function compressing() {
  // Noise gives the JPEG detail to encode; an even grey would shrink to a very small file.
  const noise = /** @type {const} */ ({ type: 'gaussian', mean: 150, sigma: 12 });
  const photo = sharp({ create: { width: 4000, height: 3000, channels: 3, background: '#888', noise } });
  const buffer = await photo.jpeg({ quality: 90 }).toBuffer();
  const page = await logIn('asha');
  for (const name of ['KYC Update', 'Click To Update KYC', 'Upload Pancard'])
    await page.getByRole('button', { name }).click();
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), page.getByText('A file of your own').click()]);
  await page.evaluate(() => {
    // Capturing on the document comes before the handlers of the file field itself, so their work
    // is counted too.
    document.addEventListener('change', () => performance.mark('chosen'), { capture: true });
    document
      .querySelector('#identityProof img')
      ?.addEventListener('load', () => performance.measure('fitted', 'chosen'));
  });
  await chooser.setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer });
  const taken = await page.waitForFunction(() => performance.getEntriesByName('fitted')[0]?.duration);
  const time = Number(await taken.jsonValue());
  await page.context().close();
  return time;
}
