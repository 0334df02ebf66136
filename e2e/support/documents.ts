import { readFile, writeFile } from 'node:fs/promises';
import type { Locator, Page } from '@playwright/test';
import jsQR from 'jsqr';
import sharp from 'sharp';
import { test } from './test.ts';

export interface Downloaded {
  name: string;
  bytes: Buffer;
}

/** Taps a button and gives the file that arrives. A copy stays with the test's results, to be looked at. */
export async function download(page: Page, button: Locator): Promise<Downloaded> {
  const [file] = await Promise.all([page.waitForEvent('download'), button.click()]);
  const name = file.suggestedFilename();
  const bytes = await readFile(await file.path());
  await writeFile(test.info().outputPath(name), bytes);
  return { name, bytes };
}

async function open(pdf: Buffer, password?: string) {
  const { getDocument } = await import('pdfjs-dist/legacy/build/pdf.mjs');
  return getDocument({ data: new Uint8Array(pdf), password, verbosity: 0 }).promise;
}

/** The words of a PDF with one blank between them, a line for each page. Rejects when the password is wrong. */
export async function pdfText(pdf: Buffer, password?: string): Promise<string> {
  const document = await open(pdf, password);
  const pages = await Promise.all(Array.from({ length: document.numPages }, (_, at) => document.getPage(at + 1)));
  const contents = await Promise.all(pages.map((page) => page.getTextContent()));
  const words = contents.map(({ items }) => items.map((item) => ('str' in item ? item.str : '')).join(' '));
  return words.map((text) => text.replace(/\s+/g, ' ').trim()).join('\n');
}

interface CanvasFactory {
  create(width: number, height: number): { canvas: { toBuffer(type: 'image/png'): Buffer } };
}

/** The first page of a PDF as a printer would draw it, as a PNG. */
export async function pdfPicture(pdf: Buffer): Promise<Buffer> {
  const document = await open(pdf);
  const page = await document.getPage(1);
  const viewport = page.getViewport({ scale: 1.5 });
  const { canvas } = (document.canvasFactory as CanvasFactory).create(viewport.width, viewport.height);
  await page.render({ canvas: canvas as never, viewport }).promise;
  return canvas.toBuffer('image/png');
}

/** What a scanner reads from the QR code in a picture; nothing when it finds none. */
export async function scanQr(picture: Buffer): Promise<string | undefined> {
  const { data, info } = await sharp(picture).ensureAlpha().raw().toBuffer({ resolveWithObject: true });
  return jsQR.default(new Uint8ClampedArray(data), info.width, info.height)?.data;
}
