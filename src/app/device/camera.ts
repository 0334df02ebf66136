import type { MediaResult, TakePhotoOptions } from '@capacitor/camera';
import { deleteLeftovers } from './leftovers';
import { choosePicture, imageOf, pictureAt, redrawn } from './pictures';
import { platform } from './platform';

/** The plug-in's codes for a customer who has left the camera, the editor or the gallery. */
const CALLED_OFF = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0013', 'OS-PLUG-CAMR-0020'];

/**
 * The phone's camera and gallery. Each gives a PNG or JPEG data URL, or nothing when the customer calls it off, and
 * fails with an `Error` whose message can be shown.
 */
export const camera = {
  take(): Promise<string | undefined> {
    return platform.isPhone() ? photograph({ quality: 90 }).catch(unlessCalledOff) : choosePicture('Camera');
  },

  pick(): Promise<string | undefined> {
    return platform.isPhone() ? fromGallery(90).catch(unlessCalledOff) : choosePicture('Gallery');
  },

  /**
   * A JPEG at quality 70. It asks for the front camera, but on Android the plug-in ignores that: the customer turns
   * the camera round in the phone's camera application.
   */
  async takeSelfie(): Promise<string | undefined> {
    const picture = platform.isPhone() ? await selfie() : await choosePicture('Camera');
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

/** The camera's file is deleted once it is read. */
async function photograph(options: TakePhotoOptions): Promise<string> {
  const { Camera } = await import('@capacitor/camera');
  let photo: MediaResult | undefined;
  try {
    photo = await Camera.takePhoto({ ...options, correctOrientation: true, saveToGallery: false });
    return await pictureAt(photo.webPath ?? '');
  } finally {
    await deleteLeftovers(photo?.uri);
  }
}

/** The file may be the customer's original, so it stays. */
async function fromGallery(quality: number): Promise<string | undefined> {
  const { Camera } = await import('@capacitor/camera');
  const chosen = (await Camera.chooseFromGallery({ quality, correctOrientation: true })).results.at(0);
  return chosen && pictureAt(chosen.webPath ?? '');
}

async function selfie(): Promise<string | undefined> {
  const { CameraDirection } = await import('@capacitor/camera');
  return photograph({ quality: 70, cameraDirection: CameraDirection.Front }).catch(unlessCalledOff);
}

function fullPicture(source: 'camera' | 'gallery'): Promise<string | undefined> {
  return source === 'camera' ? photograph({ quality: 100, editable: 'in-app' }) : fromGallery(100);
}

function unlessCalledOff(error: Error & { code?: string }): undefined {
  if (!CALLED_OFF.includes(error.code ?? '')) throw error;
}
