import type { MediaResult } from '@capacitor/camera';
import { choosePicture, pictureAt } from './pictures';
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
};

async function pictureOf(answer: Promise<MediaResult | undefined>): Promise<string | undefined> {
  try {
    const result = await answer;
    return result && (await pictureAt(result.webPath ?? ''));
  } catch (error) {
    if (CALLED_OFF.includes((error as { code?: string }).code ?? '')) return undefined;
    throw error;
  }
}
