// The bank reads no picture. It knows these sample documents by their bytes, and answers with what they print.
import { createHash } from 'node:crypto';
import { type Holder, holderOf } from './id-register.ts';
import { drawingOf } from './specimen-drawings.ts';

export type SpecimenKind =
  'pan' | 'aadhaarFront' | 'aadhaarBack' | 'licence' | 'voterId' | 'passport' | 'photo' | 'signature' | 'blank';

export interface Specimen {
  /** In its address: `/phone/documents/asha-pan`. */
  name: string;
  title: string;
  kind: SpecimenKind;
  /** What is printed on it. The register need not know it. */
  holder: Holder;
}

const asha = holderOf('pan', 'ABCPA0101K')!;
const nikhil = holderOf('pan', 'ABCPN0102K')!;
const stranger: Holder = { ...nikhil, id: '', name: 'Vikram Sethi', birthDate: '1990-03-05', pan: 'ZZZPS9999Z' };

const table: [name: string, title: string, kind: SpecimenKind, holder: Holder][] = [
  ['asha-pan', "Asha's PAN card", 'pan', asha],
  ['asha-aadhaar-front', "Asha's Aadhaar, front", 'aadhaarFront', asha],
  ['asha-aadhaar-back', "Asha's Aadhaar, back", 'aadhaarBack', asha],
  ['asha-photo', "Asha's photo", 'photo', asha],
  ['asha-signature', "Asha's signature", 'signature', asha],
  ['asha-licence', "Asha's driving licence", 'licence', asha],
  ['nikhil-pan', "Nikhil's PAN card", 'pan', nikhil],
  ['nikhil-licence', "Nikhil's driving licence", 'licence', nikhil],
  ['nikhil-voter-id', "Nikhil's voter ID", 'voterId', nikhil],
  ['nikhil-passport', "Nikhil's passport", 'passport', nikhil],
  ['unknown-pan', 'An unregistered PAN card', 'pan', stranger],
  ['blank', 'A blank sheet', 'blank', stranger],
];

export const specimens: Specimen[] = table.map(([name, title, kind, holder]) => ({ name, title, kind, holder }));

const hashOf = (bytes: Buffer): string => createHash('sha256').update(bytes).digest('hex');

let drawn: Promise<{ specimen: Specimen; png: Buffer; hash: string }[]> | undefined;

/** Drawn when the first one is asked for: most runs of the bank need none. */
const pictures = () =>
  (drawn ??= import('sharp').then(({ default: sharp }) =>
    Promise.all(
      specimens.map(async (specimen) => {
        const drawing = sharp(Buffer.from(drawingOf(specimen)));
        const png = await drawing.png({ palette: true, colours: 64, effort: 1 }).toBuffer();
        return { specimen, png, hash: hashOf(png) };
      }),
    ),
  ));

export async function specimenPicture(name: string): Promise<Buffer | undefined> {
  return (await pictures()).find(({ specimen }) => specimen.name === name)?.png;
}

/** The sample that this Base64 text shows; nothing for any other picture. */
export async function specimenOf(base64: string): Promise<Specimen | undefined> {
  const hash = hashOf(Buffer.from(base64, 'base64'));
  return (await pictures()).find((picture) => picture.hash === hash)?.specimen;
}
