/** How PNG and JPEG files begin in Base64. The address's own word for its kind is not to be trusted. */
const PRINTABLE = /^data:[^,]*,(iVBORw0KGgo|\/9j\/)/;

/** The same content without the pictures that a PDF cannot hold, such as an empty logo or a GIF. */
export function withPrintablePictures<T>(content: T): T {
  return printable(content) as T;
}

function printable(part: unknown): unknown {
  if (Array.isArray(part)) return part.map(printable);
  if (part?.constructor !== Object) return part;
  const { image } = part as { image?: unknown };
  if (typeof image === 'string' && /^(data:|$)/.test(image) && !PRINTABLE.test(image)) return { text: '' };
  return Object.fromEntries(Object.entries(part).map(([name, value]) => [name, printable(value)]));
}
