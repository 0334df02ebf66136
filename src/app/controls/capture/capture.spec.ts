import { documentScanner, ScanError } from '../../device/document-scanner';
import { captureDocument, scanProblem } from './capture';
import { pictureOfSize, playCompression } from './testing';

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

it.each([
  [40, 30, 40, 'png'],
  [50, 30, 50, 'png'],
  [300, 30, 30, 'jpeg'],
  [300, 60, 60, 'jpeg'],
])('a scan of %i KB that compresses to %i KB is kept with %i KB as %s', async (scanned, compressed, size, format) => {
  vi.spyOn(documentScanner, 'scan').mockResolvedValue(pictureOfSize(scanned));
  playCompression(compressed);
  const capture = await captureDocument(50);
  expect(capture?.size).toBeCloseTo(size, 2);
  expect(capture?.picture).toBe(`data:image/${format};base64,${capture?.base64}`);
});

it('gives nothing when the scan is called off', async () => {
  vi.spyOn(documentScanner, 'scan').mockResolvedValue(undefined);
  expect(await captureDocument(50)).toBeUndefined();
});

it.each([
  [new ScanError('missing', 'not implemented'), 'ScanCamera plugin is not available.'],
  [new ScanError('scanning', new Error('No camera')), 'Error:No camera'],
  [new Error('Failed to load image'), 'Error processing the result:Failed to load image'],
])('says why a scan has failed: %s', (error, text) => expect(scanProblem(error)).toBe(text));
