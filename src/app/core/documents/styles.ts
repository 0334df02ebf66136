import type { StyleDictionary } from 'pdfmake/interfaces';

/** What all our documents have in common. Sizes are points. */
export const documentStyles: StyleDictionary = {
  small: { fontSize: 9 },
  details: { fontSize: 10 },
  /** Of an advice or a receipt. */
  title: { fontSize: 15, alignment: 'center', decoration: 'underline', lineHeight: 1.5, marginBottom: 5 },
  caption: { bold: true },
  note: { fontSize: 10, alignment: 'center', margin: 5 },
  table: { fontSize: 9, margin: [0, 5, 0, 15] },
  tableHeader: { fontSize: 10, bold: true, color: '#ffffff', alignment: 'center' },
  closing: { fontSize: 10, bold: true, margin: [0, 15, 0, 0] },
};
