import type { Content, TDocumentDefinitions } from 'pdfmake/interfaces';
import { textOf } from '../format/texts';

export interface Advice {
  /** The bank's logo as a picture address; without one the advice begins with its title. */
  logo?: string;
  title: string;
  content: Content[];
}

/** The one-page advice of the bank: logo, title, content, and the note that it needs no signature. */
export function advice({ logo, title, content }: Advice): TDocumentDefinitions {
  const picture: Content[] = logo ? [{ image: logo, width: 300, alignment: 'center', marginBottom: 10 }] : [];
  return {
    info: { title },
    content: [...picture, { text: title, style: 'title' }, ...content],
    footer: { text: 'This is a system generated advice and does not require a signature', style: 'note' },
    defaultStyle: { columnGap: 20 },
  };
}

/** Captions and values in two equal columns. */
export function captionTable(rows: [caption: string, value: unknown][], captionStyle = 'caption'): Content {
  const body = rows.map(([caption, value]) => [{ text: caption, style: captionStyle }, textOf(value)]);
  // Not '*': such a column grows with its longest word, and leaves the paper.
  return { table: { widths: ['50%', '50%'], body }, color: '#000' };
}

export const notNegotiable: Content = {
  text: '(This is not a negotiable document)',
  alignment: 'center',
  margin: [0, 5, 0, 1],
};
