// What the credit report's pages are made of. Lengths are points.
import type { Column, Content, ContentText, Size, Style } from 'pdfmake/interfaces';
import { asText } from '../bureau-report';

export const BLUE = '#4185ff';
export const INK = '#3c3939';

/** A value of the report; a missing one is a dash. */
export const printed = (value: unknown): string => asText(value) || '-';

export const blue = (text: string, style: Style = {}): ContentText => ({ text, color: BLUE, ...style });
export const centred = (content: ContentText | string): ContentText => ({
  ...(typeof content === 'string' ? { text: content } : content),
  alignment: 'center',
});

export const emptyLine = (): Content => ' ';

export const rule = (lineColor = BLUE, lineWidth = 0.3): Content => ({
  canvas: [{ type: 'line', x1: 0, y1: 0, x2: 530, y2: 0, lineWidth, lineColor }],
  margin: [0, 5, 0, 5],
});

/** Columns of equal width. In percent, for a "*" column grows with a long word and leaves the paper. */
export const row = (...cells: (ContentText | string)[]): Content => ({
  columns: cells.map((cell): Column => ({
    ...(typeof cell === 'string' ? { text: cell } : cell),
    width: `${100 / cells.length}%`,
  })),
  marginBottom: 2,
});

export const banner = (title: string): Content => ({
  table: { widths: ['*'], body: [[{ text: title, fontSize: 10, color: 'white', fillColor: BLUE, margin: [4, 1] }]] },
  layout: 'noBorders',
  marginBottom: 4,
});

/** Stays on one page, so that no banner is left alone at the foot of one. */
export const together = (...stack: Content[]): Content => ({ stack, unbreakable: true });

export function table(widths: Size[], heads: string[], rows: unknown[][]): Content {
  const cells = (texts: string[], style: Style) =>
    texts.map((text, at): ContentText => ({ text, ...style, alignment: at ? 'center' : 'left' }));
  const body = [cells(heads, { color: BLUE }), ...rows.map((values) => cells(values.map(printed), { fontSize: 8 }))];
  return { table: { widths, headerRows: 1, body }, layout: 'noBorders' };
}
