import { photograph } from '../support/pictures.ts';
import { logIn, openFlow, readMessage } from '../support/steps.ts';
import { atRest } from '../support/test.ts';
import { refuse } from './java.ts';
import { type AndroidPhone, expect, test } from './test.ts';

const webPath = 'https://localhost/_capacitor_file_/cache/photo.jpg';

/** The camera leaves a file, and names it by its path. */
function taken(phone: AndroidPhone) {
  phone.files.set('file:///photos/photo.jpg', Buffer.from('photo'));
  return { type: 0, saved: false, uri: '/photos/photo.jpg', webPath };
}

test('the profile photo is taken with the camera, and its file is deleted', async ({ androidPhone }) => {
  const phone = await androidPhone('asha');
  phone.java['Camera.takePhoto'] = () => taken(phone);
  const page = await phone.start();
  const body = await photograph();
  await page.route(webPath, (route) => route.fulfill({ body, contentType: 'image/jpeg' }));
  await logIn(page);
  for (const name of ['Menu', 'Profile', 'Change Photo']) {
    await atRest(page);
    await page.getByRole('button', { name }).click();
  }
  await readMessage(page, 'Your Profile Picture Updated Successfully');
  expect(phone.called('Camera.takePhoto')).toMatchObject([{ quality: 70, saveToGallery: false }]);
  expect([...phone.files.keys()]).toEqual([]);
});

test("a proof goes as a PNG and leaves no photograph behind; a cancelled camera shows the phone's text", async ({
  androidPhone,
}) => {
  const phone = await androidPhone('asha', { workshop: true });
  const answers = [() => refuse('The process was canceled.', 'OS-PLUG-CAMR-0006'), () => taken(phone)];
  phone.java['Camera.takePhoto'] = () => {
    phone.files.set('file:///CACHE/unedited.jpg', Buffer.from('photo'));
    return answers.shift()!();
  };
  phone.files.set('file:///CACHE/statement.pdf', Buffer.from('shared'));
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
  expect([...phone.files.keys()]).toEqual(['file:///CACHE/statement.pdf']);
});
