/** How PNG and JPEG files begin, and their end marks. The address's own word for its kind is not to be trusted. */
const PRINTABLE = [
  ['\x89PNG', 'IEND'],
  ['\xff\xd8\xff', '\xff\xd9'],
];

/** The same content without the pictures that a PDF cannot hold, such as an empty logo, a cut one or a GIF. */
export function withPrintablePictures<T>(content: T): T {
  return printable(content) as T;
}

function printable(part: unknown): unknown {
  if (Array.isArray(part)) return part.map(printable);
  if (part?.constructor !== Object) return part;
  const { image } = part as { image?: unknown };
  if (typeof image === 'string' && /^(data:|$)/.test(image) && !isPrintable(image)) return { text: '' };
  return Object.fromEntries(Object.entries(part).map(([name, value]) => [name, printable(value)]));
}

function isPrintable(address: string): boolean {
  try {
    const bytes = atob(address.slice(address.indexOf(',') + 1));
    return PRINTABLE.some(([start, end]) => bytes.startsWith(start) && bytes.includes(end));
  } catch {
    return false; // not Base64
  }
}
