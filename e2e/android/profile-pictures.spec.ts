import { photograph } from '../support/pictures.ts';
import { logIn, openFlow, readMessage } from '../support/steps.ts';
import { atRest } from '../support/test.ts';
import { refuse } from './java.ts';
import { expect, test } from './test.ts';

const webPath = 'https://localhost/_capacitor_file_/cache/photo.jpg';
const taken = () => ({ type: 0, saved: false, webPath });

test('the profile photo comes from the front camera', async ({ androidPhone }) => {
  const phone = await androidPhone('asha');
  phone.java['Camera.takePhoto'] = taken;
  const page = await phone.start();
  const body = await photograph();
  await page.route(webPath, (route) => route.fulfill({ body, contentType: 'image/jpeg' }));
  await logIn(page);
  for (const name of ['Menu', 'Profile', 'Change Photo']) {
    await atRest(page);
    await page.getByRole('button', { name }).click();
  }
  await readMessage(page, 'Your Profile Picture Updated Successfully');
  expect(phone.called('Camera.takePhoto')).toMatchObject([{ cameraDirection: 'FRONT', quality: 70 }]);
});

test("a proof goes as a PNG, and a cancelled camera shows the phone's text", async ({ androidPhone }) => {
  const phone = await androidPhone('asha', { workshop: true });
  const answers = [() => refuse('The process was canceled.', 'OS-PLUG-CAMR-0006'), taken];
  phone.java['Camera.takePhoto'] = () => answers.shift()!();
  const page = await phone.start();
  const body = await photograph();
  await page.route(webPath, (route) => route.fulfill({ body, contentType: 'image/jpeg' }));
  await openFlow(page, 'Client profile');
  for (const message of ['The process was canceled.', 'Image Updated Successfully']) {
    await atRest(page);
    await page.getByRole('button', { name: 'upload picture: Address Proof' }).click();
    await page.getByRole('button', { name: 'camera' }).click();
    await readMessage(page, message);
  }
  const [upload] = await phone.bank.received('/api/quandimore/UpdateDocument');
  expect(upload!.body.Document).toMatch(/^data:image\/png;base64,iVBOR/);
});
