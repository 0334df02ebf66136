import { deleteLeftovers } from './leftovers';
import { choosePicture, pictureOfBase64 } from './pictures';
import { platform } from './platform';

/** Why there is no scan: the phone has no scanner, it could not be started, it failed, or its result is unusable. */
export class ScanError extends Error {
  readonly stage: 'missing' | 'starting' | 'scanning' | 'processing';

  constructor(stage: ScanError['stage'], cause?: unknown) {
    super(cause instanceof Error ? cause.message : String(cause ?? ''));
    this.stage = stage;
  }
}

/** The camera that finds a document's edges and straightens it. */
export const documentScanner = {
  /** One page as a PNG or JPEG data URL; nothing when the customer calls it off. Fails with a `ScanError`. */
  async scan(): Promise<string | undefined> {
    if (!platform.isPhone()) return choosePicture('Scan a document').catch(failed('processing'));
    const { DocumentScanner, ResponseType } = await import('@capgo/capacitor-document-scanner').catch(
      failed('starting'),
    );
    const { status, scannedImages } = await DocumentScanner.scanDocument({
      responseType: ResponseType.Base64,
      maxNumDocuments: 1,
      croppedImageQuality: 90,
    })
      .catch((error: { code?: string }) => failed(error.code === 'UNIMPLEMENTED' ? 'missing' : 'scanning')(error))
      .finally(deleteLeftovers);
    if (status === 'cancel') return undefined;
    return pictureOfBase64(scannedImages?.[0] ?? '').catch(failed('processing'));
  },
};

const failed =
  (stage: ScanError['stage']) =>
  (error: unknown): never => {
    throw new ScanError(stage, error);
  };
