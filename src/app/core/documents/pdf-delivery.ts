import { inject, Injectable } from '@angular/core';
import type { TDocumentDefinitions } from 'pdfmake/interfaces';
import { files } from '../../device/files';
import { UserLoginDataService } from '../user-login-data.service';
import { fonts, inFonts } from './fonts';
import { documentStyles } from './styles';

/** Makes a PDF and opens it, or downloads it in a browser. A later file of the same name replaces the first. */
@Injectable({ providedIn: 'root' })
export class PdfDelivery {
  private readonly session = inject(UserLoginDataService);

  /** Ends when the document is open. A failure is only logged: the page stays as it was. */
  async deliver(document: TDocumentDefinitions, fileName: string): Promise<void> {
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

/** The library is large, so it is loaded with the first document. */
async function pdfOf(document: TDocumentDefinitions): Promise<Uint8Array<ArrayBuffer>> {
  const { default: pdfmake } = await import('pdfmake/build/pdfmake');
  pdfmake.setFonts(fonts());
  const styles = { ...documentStyles, ...document.styles };
  // Version 1.7, or a password would protect with 40 bits only.
  const pdf = pdfmake.createPdf(inFonts({ version: '1.7', ...document, styles }));
  return new Uint8Array(await pdf.getBuffer());
}
