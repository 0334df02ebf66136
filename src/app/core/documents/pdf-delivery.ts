import { inject, Injectable } from '@angular/core';
import type { Content, ContentText, TDocumentDefinitions, TFontDictionary } from 'pdfmake/interfaces';
import { files } from '../../device/files';
import { Accompanying, share } from '../../device/share';
import { AlertService } from '../alert.service';
import { Language } from '../format/language';
import { UserLoginDataService } from '../session/user-login-data.service';
import { fonts } from './fonts';

export type PageNumber = ContentText & { text: string };

/** Plain data only, no functions: it is sent to a web worker. */
export interface PdfDocument extends TDocumentDefinitions {
  /**
   * At the foot of each page stands which one it is, and of how many. A wording of the document's own holds
   * "{page}" and "{pages}".
   */
  numbered?: boolean | PageNumber;
  /** Stands at the head of every page but the first. */
  laterHeader?: Content;
}

/** What the worker is given. */
export interface PdfOrder {
  document: PdfDocument;
  fonts: TFontDictionary;
}

const PDF = 'application/pdf';

/** Makes a PDF and hands it to the customer. A later file of the same name replaces the first. */
@Injectable({ providedIn: 'root' })
export class PdfDelivery {
  private readonly session = inject(UserLoginDataService);
  private readonly alertCtrl = inject(AlertService);
  private readonly language = inject(Language);

  /** Opens the document, or downloads it in a browser. The customer reads when that fails. */
  async deliver(document: PdfDocument, fileName: string): Promise<void> {
    const bytes = await this.bytes(document, fileName);
    if (bytes) await files.deliver(fileName, PDF, bytes).catch(this.tell('The document could not be opened.'));
  }

  /** Offers the document to other applications. The customer reads when that fails. */
  async share(document: PdfDocument, fileName: string, words?: Accompanying): Promise<void> {
    const bytes = await this.bytes(document, fileName);
    if (bytes) await share.file(fileName, PDF, bytes, words).catch(this.tell('Share failed'));
  }

  /** Builds the document under the spinner. Gives nothing when it cannot be built; the customer has then been told. */
  async bytes(document: PdfDocument, fileName: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
    this.session.showloader();
    try {
      return await pdfOf(document, fileName).catch(this.tell('The document could not be made.'));
    } finally {
      this.session.HideLoader();
    }
  }

  /** Only builds the document, for a page that shows its own loader and its own message. */
  build(document: PdfDocument, fileName: string): Promise<Uint8Array<ArrayBuffer>> {
    return pdfOf(document, fileName);
  }

  private tell(message: string): (error: unknown) => undefined {
    return (error) => {
      console.error(message, error);
      void this.alertCtrl.showToastBottom(this.language.text(message));
    };
  }
}

/** One worker per document, so that its memory is freed afterwards. */
async function pdfOf(given: PdfDocument, fileName: string): Promise<Uint8Array<ArrayBuffer>> {
  // Without a title of its own it is called like its file.
  const document = { ...given, info: { title: fileName.replace(/\.pdf$/i, '').replaceAll('_', ' '), ...given.info } };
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
