const JPEG = 'data:image/jpeg;base64,';
const PNG = 'data:image/png;base64,';

/** Base64 text without its line breaks. */
export const sanitizeBase64 = (text: string) => text.replace(/[\r\n]/g, '');

/** A picture as the bank takes it: the data URL without its prefix. */
export const bareBase64 = (image: string) => image.replace(PNG, '').replace(JPEG, '');

/** Size in kilobytes of what a data address holds. */
export async function calculateSize(image: string, prefix: string): Promise<number> {
  if (typeof image !== 'string') throw new Error('Failed to calculate size');
  return (image.replace(prefix, '').length * 3) / 4 / 1024;
}

export async function checkSizeIsValid(image: string): Promise<boolean> {
  return (await calculateSize(image, PNG)) <= 50;
}

/** A landscape picture fits 800 in width, any other 600 in height; smaller ones stay. */
export function fittedSize(width: number, height: number): { width: number; height: number } {
  const [side, limit] = width > height ? [width, 800] : [height, 600];
  if (side <= limit) return { width, height };
  // Multiplied first, or 4624 pixels would become 799.
  return { width: Math.trunc((width * limit) / side), height: Math.trunc((height * limit) / side) };
}

/** A smaller JPEG of the picture: quality falls until it fits the limit in kilobytes, or cannot fall any more. */
export async function compressImage(image: string, quality = 0.7, limit = Infinity): Promise<string> {
  if (![JPEG, PNG].some((prefix) => image.startsWith(prefix))) throw new Error('Invalid base64 image format');
  const picture = new Image();
  await new Promise((resolve, reject) => {
    picture.onload = resolve;
    picture.onerror = () => reject(new Error('Failed to load image'));
    picture.src = image;
  });
  const canvas = Object.assign(document.createElement('canvas'), fittedSize(picture.width, picture.height));
  const context = canvas.getContext('2d');
  if (!context) throw new Error('Could not get canvas context');
  context.fillStyle = '#fff'; // a JPEG shows what is transparent as black, which would swallow a signature
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return smallEnough((at) => canvas.toDataURL('image/jpeg', at), quality, limit);
}

/** The first encoding within the limit, or the last one tried. Below 0.1 there is one more try, at quality 0. */
export function smallEnough(encode: (quality: number) => string, quality: number, limit: number): string {
  for (let at = quality; ; at -= 0.1) {
    const encoded = encode(Math.max(0, at));
    const size = Math.ceil(((encoded.length - JPEG.length) * 3) / 4) / 1024;
    console.log(`Compressed Image Size: ${size} KB`);
    if (size <= limit || at <= 0.1) return encoded;
  }
}
