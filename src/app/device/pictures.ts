import { choose } from './chooser';

/** What the camera and the document scanner share. Both give a picture as a PNG or JPEG data URL. */

/** The data URL of a picture that came as Base64 text. Fails for anything that is no picture. */
export async function pictureOfBase64(text: string): Promise<string> {
  const base64 = text.replace(/[\r\n]/g, '');
  const png = base64.startsWith('iVBOR'); // the first bytes tell the format; a file's name may lie
  const address = `data:image/${png ? 'png' : 'jpeg'};base64,${base64}`;
  const image = await imageOf(address);
  return png || base64.startsWith('/9j/') ? address : redrawn(image, 'jpeg');
}

export function imageOf(address: string): Promise<HTMLImageElement> {
  const image = new Image();
  return new Promise((resolve, reject) => {
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error('This file is not a picture.'));
    image.src = address;
  });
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

/** The picture in one of the two formats that the bank takes, shrunk until no side is longer than `within` pixels. */
export function redrawn(image: HTMLImageElement, format: 'png' | 'jpeg', { quality = 0.9, within = Infinity } = {}) {
  const scale = Math.min(1, within / Math.max(image.width, image.height));
  const [width, height] = [image.width, image.height].map((side) => Math.max(1, Math.round(side * scale)));
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d')!;
  context.fillStyle = '#fff';
  context.fillRect(0, 0, width, height);
  context.imageSmoothingQuality = 'high';
  context.drawImage(image, 0, 0, width, height);
  return canvas.toDataURL(`image/${format}`, quality);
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
