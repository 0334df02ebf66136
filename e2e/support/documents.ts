import { readFile, writeFile } from 'node:fs/promises';
import type { Locator, Page } from '@playwright/test';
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

async function pagesOf(pdf: Buffer, password?: string) {
  const { getDocument } = await import('pdfjs-dist/legacy/build/pdf.mjs');
  const document = await getDocument({ data: new Uint8Array(pdf), password, verbosity: 0 }).promise;
  return Promise.all(Array.from({ length: document.numPages }, (_, at) => document.getPage(at + 1)));
}

/** The words of a PDF with one blank between them, a line for each page. Rejects when the password is wrong. */
export async function pdfText(pdf: Buffer, password?: string): Promise<string> {
  const contents = await Promise.all((await pagesOf(pdf, password)).map((page) => page.getTextContent()));
  const words = contents.map(({ items }) => items.map((item) => ('str' in item ? item.str : '')).join(' '));
  return words.map((text) => text.replace(/\s+/g, ' ').trim()).join('\n');
}
