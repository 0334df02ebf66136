import { choose } from './chooser';

/** What the camera and the document scanner share. Both give a picture as a PNG or JPEG data URL. */

/** The data URL of a picture that came as Base64 text. Fails for anything that is no picture. */
export async function pictureOfBase64(text: string): Promise<string> {
  const base64 = text.replace(/[\r\n]/g, '');
  const png = base64.startsWith('iVBOR'); // the first bytes tell the format; a file's name may lie
  const image = new Image();
  const address = `data:image/${png ? 'png' : 'jpeg'};base64,${base64}`;
  await new Promise((resolve, reject) => {
    image.onload = resolve;
    image.onerror = () => reject(new Error('This file is not a picture.'));
    image.src = address;
  });
  return png || base64.startsWith('/9j/') ? address : asJpeg(image);
}

export async function pictureOfFile(file: Blob): Promise<string> {
  const reader = new FileReader();
  await new Promise((resolve, reject) => {
    reader.onload = resolve;
    reader.onerror = () => reject(new Error('The picture could not be read.'));
    reader.readAsDataURL(file);
  });
  const address = reader.result as string;
  return pictureOfBase64(address.slice(address.indexOf(',') + 1));
}

export async function pictureAt(address: string): Promise<string> {
  const response = await fetch(address).catch(() => undefined);
  if (!response?.ok) throw new Error('The picture could not be read.');
  return pictureOfFile(await response.blob());
}

/** The bank takes PNG and JPEG only, and a gallery holds other formats too. */
function asJpeg(image: HTMLImageElement): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: image.width, height: image.height });
  const context = canvas.getContext('2d')!;
  context.fillStyle = '#fff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(image, 0, 0);
  return canvas.toDataURL('image/jpeg', 0.9);
}

interface Offer {
  title: string;
  note: string;
  address?: string;
}

/** In a browser: a file, or one of the stand-in bank's sample documents. Nothing when the choice is called off. */
export async function choosePicture(title: string): Promise<string | undefined> {
  const samples: Offer[] = await fetch('phone/documents')
    .then((response) => (response.ok ? response.json() : []))
    .catch(() => []);
  const offers = [{ title: 'A file of your own', note: 'Any picture on this computer' }, ...samples];
  const chosen = await choose<Offer>(title, offers, (offer) => [offer.title, offer.note]);
  if (!chosen) return undefined;
  if (chosen.address) return pictureAt(chosen.address);
  const file = await chooseFile();
  return file && pictureOfFile(file);
}

function chooseFile(): Promise<File | undefined> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*', hidden: true });
  document.body.append(input);
  return new Promise<File | undefined>((resolve) => {
    input.onchange = input.oncancel = () => resolve(input.files?.[0]);
    input.click();
  }).finally(() => input.remove());
}
