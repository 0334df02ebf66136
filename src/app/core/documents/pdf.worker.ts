import pdfmake from 'pdfmake/build/pdfmake';
import type { Content, CustomTableLayout } from 'pdfmake/interfaces';
import { inFonts } from './fonts';
import type { PageNumber, PdfOrder } from './pdf-delivery';
import { withPrintablePictures } from './pictures';
import { documentStyles } from './styles';

// Builds one document and ends. A long one takes a phone a minute, during which the page goes on.

addEventListener('message', ({ data }: MessageEvent<PdfOrder>) => {
  build(data).then(
    (pdf) => postMessage(pdf, { transfer: [pdf.buffer] }),
    (error) => postMessage(String(error)),
  );
});

const PAGE_NUMBER: PageNumber = { text: '{page} of {pages}', alignment: 'center' };

const pageNumber =
  (wording: PageNumber) =>
  (page: number, pages: number): Content => ({
    ...wording,
    text: wording.text.replace('{page}', String(page)).replace('{pages}', String(pages)),
  });

/** Table layouts hold functions, so documents name them. */
const LAYOUTS: Record<string, CustomTableLayout> = {
  /** Dotted rules above the first row and below the second, and no others. */
  dottedHead: {
    hLineWidth: (line) => (line === 0 || line === 2 ? 1 : 0),
    vLineWidth: () => 0,
    hLineColor: '#444',
    hLineStyle: () => ({ dash: { length: 1, space: 1 } }),
  },
};

async function build(order: PdfOrder): Promise<Uint8Array<ArrayBuffer>> {
  const { numbered, laterHeader, ...document } = withPrintablePictures(order.document);
  pdfmake.setFonts(order.fonts);
  pdfmake.addTableLayouts(LAYOUTS);
  const styles = { ...documentStyles, ...document.styles };
  const footer = numbered ? pageNumber(numbered === true ? PAGE_NUMBER : numbered) : document.footer;
  const header = laterHeader ? (page: number) => (page > 1 ? laterHeader : '') : document.header;
  // Version 1.7, or a password would protect with 40 bits only.
  const kind = { version: '1.7', language: 'en', displayTitle: true } as const;
  const pdf = pdfmake.createPdf(inFonts({ ...kind, ...document, header, footer, styles }));
  return new Uint8Array(await pdf.getBuffer());
}
