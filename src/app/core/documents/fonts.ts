import type { TFontDictionary } from 'pdfmake/interfaces';

/** Beside the default font, one for each other script that a name or a remark can be written in. */
const SCRIPTS: Record<string, [letters: string, file: string]> = {
  Devanagari: ['\u0900-\u097f', 'NotoSansDevanagari_400Regular.ttf'],
  Gujarati: ['\u0a80-\u0aff', 'NotoSansGujarati_400Regular.ttf'],
  Kannada: ['\u0c80-\u0cff', 'NotoSansKannada_400Regular.ttf'],
};

const JOINERS = '\u200c\u200d';
const runs = Object.entries(SCRIPTS).map(([font, [letters]]) => ({
  font,
  pattern: new RegExp(`[${letters}][${letters}${JOINERS}]*(?:\\s+[${letters}][${letters}${JOINERS}]*)*`, 'gu'),
}));

/**
 * What no font of ours has, and would print as a box: emoji with all that joins and colours them, and control characters
 * but the line breaks. The joiners of Indian scripts stay.
 */
const UNPRINTABLE =
  /(?![©®™])\p{Extended_Pictographic}|\p{Emoji_Modifier}|\p{Regional_Indicator}|\p{Variation_Selector}|\u20e3|(?![\n\r\t\u200c\u200d])[\p{Cc}\p{Cf}]|(?<![\u0900-\u0cff])[\u200c\u200d]/gu;

const fileOf = (name: string) => new URL(`assets/fonts/${name}`, document.baseURI).href;

export function fonts(): TFontDictionary {
  const [normal, bold] = ['Roboto-Regular.ttf', 'Roboto-Medium.ttf'].map(fileOf);
  const others = Object.entries(SCRIPTS).map(([font, [, name]]) => {
    const file = fileOf(name);
    return [font, { normal: file, bold: file, italics: file, bolditalics: file }];
  });
  return { Roboto: { normal, bold, italics: normal, bolditalics: bold }, ...Object.fromEntries(others) };
}

/** The same content, with each text in a font that has its letters: pdfmake has no font fallback. */
export function inFonts<T>(content: T): T {
  return written(content) as T;
}

function written(part: unknown): unknown {
  if (typeof part === 'string') return inRuns(part.replace(UNPRINTABLE, ''));
  if (Array.isArray(part)) return part.map(written);
  if (typeof part === 'function') return (...given: unknown[]) => written(part(...given));
  if (part?.constructor !== Object) return part;
  return Object.fromEntries(Object.entries(part).map(([name, value]) => [name, written(value)]));
}

function inRuns(text: string): unknown {
  const found = runs
    .flatMap(({ font, pattern }) => [...text.matchAll(pattern)].map((match) => ({ font, match })))
    .sort((one, other) => one.match.index - other.match.index);
  if (!found.length) return text;

  const parts: (string | { text: string; font: string })[] = [];
  let at = 0;
  for (const { font, match } of found) {
    if (match.index > at) parts.push(text.slice(at, match.index));
    parts.push({ text: match[0], font });
    at = match.index + match[0].length;
  }
  if (at < text.length) parts.push(text.slice(at));
  return { text: parts };
}
