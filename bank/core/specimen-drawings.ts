/*
 * Draws the sample documents as SVG text. The kind of a specimen selects the layout: most are a
 * card with title, lines and number, while photo, signature and blank fill a sheet directly. In
 * specimens.ts the drawings become PNGs that are recognised by their hash, so a change to what is
 * drawn here changes which files are recognised, and two samples that look alike could not be told
 * apart.
 */
import { type Holder, printedAadhaar, printedAddress, printedBirthDate } from './id-register.ts';
import { picture } from './identity.ts';
import { clients } from './seed/cast.ts';
import type { Specimen } from './specimens.ts';

const INK = '#1d2733';

/**
 * The sheet sets a white fill and a stroke for everything inside it, so text switches the stroke
 * off. Passing more replaces the ink fill, and it must then bring a fill of its own.
 */
const text = (x: number, y: number, size: number, words: string, more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" stroke="none" ${more || `fill="${INK}"`}>${words}</text>`;

const mark = (x: number, y: number) =>
  text(x, y, 22, 'SPECIMEN', 'fill="#be222f" font-weight="bold" text-anchor="end"');

/**
 * The border is 4 wide and centred on its path, so an inset of 2 keeps it wholly inside the
 * picture.
 */
const sheet = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" font-family="sans-serif" fill="#fff"
    stroke="${INK}" stroke-width="4" stroke-linecap="round" stroke-linejoin="round">
    <rect x="2" y="2" width="${width - 4}" height="${height - 4}" rx="20"/>${content}</svg>`;

/** The holder's photo, or a figure. Each wears another colour, so that the pictures differ even without fonts. */
function portrait({ id, gender }: Holder, transform: string): string {
  // Matches only a client's first customer. A holder with an empty id finds none and gets the
  // figure in grey.
  const photo = Object.values(clients).find(({ customers }) => customers[0] === id)?.photo;
  const drawing = photo && picture(`${photo}.svg`)?.toString();
  if (drawing) {
    const fitted = drawing.replace(/width="\d+"/, 'width="130" height="165" preserveAspectRatio="xMidYMid slice"');
    return `<g transform="${transform}" stroke="none">${fitted}</g>`;
  }
  const clothes = id ? (gender === 'F' ? '#be222f' : '#2f6690') : '#55616e';
  return `<g transform="${transform}"><rect width="130" height="165" rx="8" fill="#e4e9ee"/>
    <circle cx="65" cy="62" r="27"/><path fill="${clothes}" d="M20 165v-18a45 45 0 0 1 90 0v18z"/></g>`;
}

function card(title: string, band: string, lines: string[], number: string, holder?: Holder): string {
  // The portrait spans 28 to 158, so text beside it starts at 182.
  const left = holder ? 182 : 30;
  return sheet(
    540,
    340,
    `<path fill="${band}" d="M2 66V22A20 20 0 0 1 22 2h496a20 20 0 0 1 20 20v44z"/>
    ${text(28, 44, 25, title)}${mark(514, 43)}${holder ? portrait(holder, 'translate(28 92)') : ''}
    ${lines.map((line, row) => text(left, 126 + row * 46, row ? 23 : 28, line)).join('')}
    ${text(28, 308, 34, number, `fill="${INK}" font-weight="bold"`)}`,
  );
}

/** A sample document as SVG: an outline with a portrait, like no real paper. */
export function drawingOf({ kind, holder }: Specimen): string {
  const person = [holder.name, `Born ${printedBirthDate(holder)}`];
  switch (kind) {
    case 'pan':
      return card('PAN card', '#d5e6f5', person, holder.pan, holder);
    case 'aadhaarFront':
      return card('Aadhaar', '#f9e3c8', person, printedAadhaar(holder), holder);
    case 'aadhaarBack':
      // No holder is passed, so the back has no portrait and its lines start at the left.
      return card('Aadhaar', '#f9e3c8', ['Address', printedAddress(holder), holder.state], printedAadhaar(holder));
    case 'licence':
      return card('Driving licence', '#dff0e3', [...person, holder.city], holder.licence!, holder);
    case 'voterId':
      return card('Voter ID', '#e6def2', [...person, holder.city], holder.voterId!, holder);
    case 'passport':
      return card('Passport', '#e4e9ee', [...person, holder.city], holder.passport!, holder);
    case 'photo':
      // Doubled, the portrait measures 260 by 330 and ends at 280, where the mark is aligned too.
      return sheet(300, 400, portrait(holder, 'translate(20 20) scale(2)') + mark(280, 383));
    case 'signature':
      return sheet(
        540,
        170,
        `<path fill="none" stroke="#23408e" d="M70 125 115 35l18 90M84 96l70-10c22-20 26 0 6 8 30 16 12 36-4 26 46 0 66-70
          52-76s-10 80-4 80c10-50 34-44 32 0 22-50 50-36 40-30-24 4-22 40 2 16 10 26 70 4 150-16"/>${mark(516, 152)}`,
      );
    case 'blank':
      return sheet(540, 340, '');
  }
}
