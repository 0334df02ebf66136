import { inject, Injectable } from '@angular/core';
import type { Content, ContentTable, Style } from 'pdfmake/interfaces';
import { PdfDelivery, PdfDocument } from '../../../core/documents/pdf-delivery';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { files, safeFileName } from '../../../device/files';
import { platform } from '../../../device/platform';
import { share } from '../../../device/share';
import { TravelLoadingService } from '../travel-loading';
import { Ticket } from './ticket';

const STYLES = {
  header: { fontSize: 18, bold: true, alignment: 'center' },
  ticketIssueDate: { fontSize: 12, margin: [0, 15, 0, 0] },
  busName: { fontSize: 16, bold: true, margin: [0, 0, 0, 15] },
  pnrNo: { fontSize: 16, bold: true, alignment: 'left', color: '#eb5258', margin: [0, 0, 0, 15] },
  departureName: { fontSize: 14, bold: true, alignment: 'left' },
  arrivalName: { fontSize: 14, bold: true, alignment: 'right' },
  departureLeft: { fontSize: 12, alignment: 'left' },
  arrivalRight: { fontSize: 12, alignment: 'right' },
  marginTop: { margin: [0, 15, 0, 0] },
  amountLeft: { fontSize: 14, bold: true, alignment: 'left', color: 'green' },
  amountRight: { fontSize: 14, bold: true, alignment: 'right', color: 'green' },
  passengerDeatil: { fontSize: 14, bold: true, alignment: 'left', color: 'black' },
  passName: { fontSize: 12, alignment: 'left', color: 'black' },
  passAge: { fontSize: 12, alignment: 'center', color: 'black' },
  passSeatNumber: { fontSize: 12, alignment: 'right', color: 'black' },
  passNameCell: { fontSize: 10, alignment: 'left', color: 'black' },
  passAgeCell: { fontSize: 10, alignment: 'center', color: 'black' },
  passSeatNumberCell: { fontSize: 10, alignment: 'right', color: 'black' },
} satisfies Record<string, Style>;
type StyleName = keyof typeof STYLES;

const line = (text: unknown, style: StyleName) => ({ text: textOf(text), style });
const cells = (styles: StyleName[]) => (texts: unknown[]) => texts.map((text, at) => line(text, styles[at]));
/** Equal columns by per cent: a star column would grow with a long word. */
const table = (body: Content[][], layout?: string): ContentTable => ({
  layout,
  table: { widths: body[0].map(() => `${100 / body[0].length}%`), body },
});
const plain = (...body: Content[][]) => table(body, 'noBorders');
const gap = () => line('', 'marginTop');

/** Dates and amounts are printed as they were received. */
export function createPdf(ticket: Ticket): PdfDocument {
  const heads = cells(['departureName', 'arrivalName']);
  const ends = cells(['departureLeft', 'arrivalRight']);
  const travellers = ticket.travellers
    .map(({ name, gender, age, seat }) => [name, `${textOf(gender)}  |  ${textOf(age)}yrs`, seat])
    .map(cells(['passNameCell', 'passAgeCell', 'passSeatNumberCell']));
  return {
    styles: STYLES,
    content: [
      plain([line('BUS E-TICKET', 'header')]),
      line(`Ticket Issue Date : ${textOf(ticket.issued)}`, 'ticketIssueDate'),
      line(ticket.busName, 'busName'),
      line(`PNR No: ${textOf(ticket.pnr)}`, 'pnrNo'),
      plain(heads(['Departure Time', 'Arrival Time'])),
      plain(...ticket.from.map((text, at) => ends([text, ticket.to[at]]))),
      gap(),
      plain(
        heads(['Date of journey', 'Service Charge']),
        ends([ticket.journeyDate, `₹${textOf(ticket.serviceCharge)}`]),
      ),
      gap(),
      plain(cells(['amountLeft', 'amountRight'])(['Total Amount', `₹${textOf(ticket.total)}`])),
      gap(),
      { canvas: [{ type: 'line', x1: 0, y1: -10, x2: 520, y2: -10, lineWidth: 1, lineColor: 'black' }] },
      gap(),
      line('Passenger Details', 'passengerDeatil'),
      plain(cells(['passName', 'passAge', 'passSeatNumber'])(['Name', 'Age | Gender', 'Seat Number'])),
      gap(),
      ...(travellers.length ? [table(travellers)] : []),
    ],
  };
}

const PDF = 'application/pdf';
const fileNameOf = ({ pnr }: Ticket) => safeFileName(`TicketDetails${textOf(pnr)}.pdf`);
const alertFailure = (failure: unknown) => dialogs.alert((failure as Error | undefined)?.message || 'Error in pdf.');

/** Hands a ticket to the customer as a PDF, and tells him when that fails. */
@Injectable({ providedIn: 'root' })
export class ETicket {
  private readonly documents = inject(PdfDelivery);
  private readonly loadingService = inject(TravelLoadingService);

  async download(ticket: Ticket): Promise<void> {
    const fileName = fileNameOf(ticket);
    const bytes = await this.bytesOf(ticket);
    const saved = bytes && (await files.saveToDownloads(fileName, PDF, bytes).catch(alertFailure));
    if (!saved || !platform.isAndroid()) return; // a browser shows its downloads itself
    dialogs.alert(`${fileName} File saved in Download Directory.`);
    await saved.open().catch(() => dialogs.alert('No application found to open pdf.'));
  }

  async share(ticket: Ticket): Promise<void> {
    const fileName = fileNameOf(ticket);
    const bytes = await this.bytesOf(ticket);
    if (bytes) await share.file(fileName, PDF, bytes, { text: fileName }).catch(alertFailure);
  }

  private async bytesOf(ticket: Ticket): Promise<Uint8Array<ArrayBuffer> | undefined> {
    const uncover = this.loadingService.cover();
    const bytes = await this.documents.build(createPdf(ticket), fileNameOf(ticket)).catch(console.error);
    uncover();
    return bytes || void dialogs.alert('Error in pdf.');
  }
}
