import { inject, Injectable } from '@angular/core';
import type { TDocumentDefinitions, TFontDictionary } from 'pdfmake/interfaces';
import { files } from '../../device/files';
import { UserLoginDataService } from '../user-login-data.service';
import { fonts } from './fonts';

/** Plain data only, without functions: it is built beside the page. */
export interface PdfDocument extends TDocumentDefinitions {
  /** At the foot of each page stands which one it is, and of how many. */
  numbered?: boolean;
}

/** What the worker is given. */
export interface PdfOrder {
  document: PdfDocument;
  fonts: TFontDictionary;
}

/** Makes a PDF and opens it, or downloads it in a browser. A later file of the same name replaces the first. */
@Injectable({ providedIn: 'root' })
export class PdfDelivery {
  private readonly session = inject(UserLoginDataService);

  /** Ends when the document is open. A failure is only logged: the page stays as it was. */
  async deliver(document: PdfDocument, fileName: string): Promise<void> {
    this.session.showloader();
    try {
      await files.deliver(fileName, 'application/pdf', await pdfOf(document));
    } catch (error) {
      console.error('No document', error);
    } finally {
      this.session.HideLoader();
    }
  }
}

/** One worker a document: with it goes all the memory that a long one took. */
async function pdfOf(document: PdfDocument): Promise<Uint8Array<ArrayBuffer>> {
  const worker = new Worker(new URL('./pdf.worker', import.meta.url), { type: 'module' });
  try {
    return await new Promise((resolve, reject) => {
      worker.onmessage = ({ data }) => (typeof data === 'string' ? reject(new Error(data)) : resolve(data));
      worker.onerror = ({ message }) => reject(new Error(message));
      worker.postMessage({ document, fonts: fonts() } satisfies PdfOrder);
    });
  } finally {
    worker.terminate();
  }
}
