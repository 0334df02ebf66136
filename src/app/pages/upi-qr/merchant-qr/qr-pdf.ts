/*
 * Builds the printable A4 sheet with a merchant's QR code, and the name of its file.
 */
import type { LoginInfoRecord } from '#contract';
import type { PdfDocument } from '../../../core/documents/pdf-delivery';
import { safeFileName } from '../../../device/files';

/** The sheet that a merchant hangs up at the counter. `code` and `logo` are data addresses. */
export function qrPdf(login: LoginInfoRecord, address: string, code: string, logo?: string): PdfDocument {
  // The logo is placed absolutely across the full 595 points of an A4 page and takes no room in
  // the flow. The page margin of 60 and the bank name's own 120 start the text at about 180, clear
  // of the logo's 100. Without a logo an empty list takes its place.
  return {
    pageSize: 'A4',
    pageMargins: [0, 60, 0, 60],
    defaultStyle: { alignment: 'center' },
    content: [
      logo ? { image: logo, width: 595, height: 100, absolutePosition: { x: 0, y: 0 }, marginBottom: 20 } : [],
      { text: login.BANKNAME ?? '', style: 'header', margin: [0, 120, 0, 20] },
      { image: code, width: 300, height: 300, marginBottom: 20 },
      { text: login.CLIENT_NAME ?? '', style: 'name', margin: [0, 20, 0, 10] },
      { text: address, style: 'subheader', margin: [0, 10, 0, 20] },
      { text: 'Scan and pay with any UPI app', style: 'subheader' },
    ],
    styles: { header: { fontSize: 24, bold: true }, name: { fontSize: 22, bold: true }, subheader: { fontSize: 20 } },
  };
}

/** Only the first blank becomes an underscore. */
export const qrFileName = (client?: string | null): string => safeFileName(`${(client || 'QR').replace(' ', '_')}.pdf`);
