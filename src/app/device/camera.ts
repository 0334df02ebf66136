import type { MediaResult } from '@capacitor/camera';
import { choosePicture, imageOf, pictureAt, redrawn } from './pictures';
import { platform } from './platform';

/** The plug-in's codes for a customer who has left the camera, the editor or the gallery. */
const CALLED_OFF = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0013', 'OS-PLUG-CAMR-0020'];

/**
 * The phone's camera and gallery. Each gives a PNG or JPEG data URL, or nothing when the customer calls it off, and
 * fails with an `Error` whose message can be shown.
 */
export const camera = {
  async take(): Promise<string | undefined> {
    if (!platform.isPhone()) return choosePicture('Camera');
    const { Camera } = await import('@capacitor/camera');
    return pictureOf(Camera.takePhoto({ quality: 90, correctOrientation: true, saveToGallery: false }));
  },

  async pick(): Promise<string | undefined> {
    if (!platform.isPhone()) return choosePicture('Gallery');
    const { Camera } = await import('@capacitor/camera');
    const chosen = Camera.chooseFromGallery({ quality: 90, correctOrientation: true });
    return pictureOf(chosen.then(({ results }) => results[0]));
  },

  /** A JPEG at quality 70 from the front camera. */
  async takeSelfie(): Promise<string | undefined> {
    const picture = platform.isPhone() ? await frontPicture() : await choosePicture('Camera');
    if (!picture || picture.startsWith('data:image/jpeg')) return picture;
    return redrawn(await imageOf(picture), 'jpeg', { quality: 0.7 });
  },

  /** A PNG within 450 by 450 pixels. Unlike the others it also fails when the customer calls it off. */
  async smallPicture(source: 'camera' | 'gallery'): Promise<string> {
    const picture = platform.isPhone()
      ? await fullPicture(source)
      : await choosePicture(source === 'camera' ? 'Camera' : 'Gallery');
    if (!picture) throw new Error('No picture was chosen.');
    return redrawn(await imageOf(picture), 'png', { within: 450 });
  },
};

async function frontPicture(): Promise<string | undefined> {
  const { Camera, CameraDirection } = await import('@capacitor/camera');
  const options = { quality: 70, correctOrientation: true, saveToGallery: false };
  return pictureOf(Camera.takePhoto({ ...options, cameraDirection: CameraDirection.Front }));
}

async function fullPicture(source: 'camera' | 'gallery'): Promise<string | undefined> {
  const { Camera } = await import('@capacitor/camera');
  const options = { quality: 100, correctOrientation: true };
  const result =
    source === 'camera'
      ? await Camera.takePhoto({ ...options, editable: 'in-app', saveToGallery: false })
      : (await Camera.chooseFromGallery(options)).results[0];
  return result && pictureAt(result.webPath ?? '');
}

async function pictureOf(answer: Promise<MediaResult | undefined>): Promise<string | undefined> {
  try {
    const result = await answer;
    return result && (await pictureAt(result.webPath ?? ''));
  } catch (error) {
    if (CALLED_OFF.includes((error as { code?: string }).code ?? '')) return undefined;
    throw error;
  }
}
