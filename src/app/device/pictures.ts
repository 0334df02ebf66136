// What the camera and the document scanner share. Both give a picture as a PNG or JPEG data URL.
import { choose } from './chooser';
import { base64Of } from './files';

/** Above this many bytes a picture is scaled down at once: a slow phone needs seconds to load it as a data URL. */
const LARGE = 1024 * 1024;
const LONGEST_SIDE = 1600;

export async function pictureOfBase64(text: string): Promise<string> {
  const letters = atob(text); // skips line breaks
  const bytes = new Uint8Array(letters.length);
  for (let at = 0; at < bytes.length; at++) bytes[at] = letters.charCodeAt(at);
  return pictureOfFile(new Blob([bytes]));
}

export function imageOf(address: string): Promise<HTMLImageElement> {
  const image = new Image();
  return new Promise((resolve, reject) => {
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error('This file is not a picture.'));
    image.src = address;
  });
}

/** A small PNG or JPEG keeps its bytes. Fails for anything that is no picture. */
async function pictureOfFile(file: Blob): Promise<string> {
  const image = await createImageBitmap(file).catch(() => undefined); // decodes off the main thread
  if (!image) throw new Error('This file is not a picture.');
  try {
    // The first bytes tell the format; a file's name may lie.
    const base64 = file.size > LARGE ? '' : await base64Of(file).catch(unreadable);
    if (base64.startsWith('iVBOR')) return `data:image/png;base64,${base64}`;
    if (base64.startsWith('/9j/')) return `data:image/jpeg;base64,${base64}`;
    return redrawn(image, 'jpeg', { quality: 0.85, within: LONGEST_SIDE });
  } finally {
    image.close();
  }
}

function unreadable(): never {
  throw new Error('The picture could not be read.');
}

export async function pictureAt(address: string): Promise<string> {
  const response = await fetch(address).catch(() => undefined);
  if (!response?.ok) unreadable();
  return pictureOfFile(await response.blob());
}

/** The picture in one of the two formats that the bank takes, shrunk until no side is longer than `within` pixels. */
export function redrawn(
  image: HTMLImageElement | ImageBitmap,
  format: 'png' | 'jpeg',
  { quality = 0.9, within = Infinity } = {},
) {
  const scale = Math.min(1, within / Math.max(image.width, image.height));
  const [width, height] = [image.width, image.height].map((side) => Math.max(1, Math.round(side * scale)));
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d')!;
  context.fillStyle = '#fff';
  context.fillRect(0, 0, width, height);
  // Fine smoothing of a whole photograph is slow, and only a small result needs it.
  context.imageSmoothingQuality = within < LONGEST_SIDE ? 'high' : 'low';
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
