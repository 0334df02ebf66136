import { bareBase64, calculateSize, compressImage } from '../../core/format/images';
import { documentScanner, ScanError } from '../../device/document-scanner';

export interface Capture {
  /** A PNG or JPEG data URL. */
  picture: string;
  /** The same without the URL's prefix, as the bank takes it. */
  base64: string;
  /** In KB, unrounded. It may still be above the limit: the page decides what happens then. */
  size: number;
}

/** Measures a picture, and compresses it only when it is above the limit in KB. */
export async function fitted(picture: string, limit: number): Promise<Capture> {
  const taken = await measured(picture);
  return taken.size > limit ? measured(await compressImage(picture, 0.7, limit)) : taken;
}

async function measured(picture: string): Promise<Capture> {
  const base64 = bareBase64(picture);
  return { picture, base64, size: await calculateSize(base64, '') };
}

/** Scans one document and fits it to the limit. Nothing when the customer calls it off; fails with a `ScanError`. */
export async function captureDocument(limit: number): Promise<Capture | undefined> {
  const picture = await documentScanner.scan();
  if (!picture) return undefined;
  return fitted(picture, limit).catch((error: unknown) => {
    throw new ScanError('processing', error);
  });
}

const STAGES = {
  starting: 'Error calling the ScanCamera plugin:',
  scanning: 'Error:',
  processing: 'Error processing the result:',
};

/** What the customer reads about a failed scan. Some pages put a blank between the colon and the reason. */
export function scanProblem(error: unknown, gap: '' | ' ' = ''): string {
  const { stage, message } = error instanceof ScanError ? error : new ScanError('processing', error);
  return stage === 'missing' ? 'ScanCamera plugin is not available.' : STAGES[stage] + gap + message;
}
