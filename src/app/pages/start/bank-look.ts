/** The bank's colours and tints, as style variables of the document. */
export function setBankLook(): void {
  set('--bank-color', '#be222f');
  set('--tile-ground', '#a3182412');
  set('--text-button', '#a31824');
  set('--tile-tint', tintOf('#82a71b'));
}

/** The logo behind the bank's header. */
export function setBankLogo(address: string): void {
  set('--dynamicImg', `url("${address}")`);
}

/** A filter that turns grey pictures into shades of a colour. */
function tintOf(colour: string): string {
  const parts = [1, 3, 5].map((at) => parseInt(colour.slice(at, at + 2), 16));
  const saturation = (parts.reduce((sum, part) => sum + part) / 765) * 1000;
  const brightness = Math.max(...parts) / 255;
  return `grayscale(100%) sepia(100%) hue-rotate(0deg) saturate(${saturation}%) brightness(${brightness})`;
}

const set = (name: string, value: string) => document.documentElement.style.setProperty(name, value);
