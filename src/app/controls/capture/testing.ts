import { vi } from 'vitest';

/** A data URL that holds at most this many KB. Pictures differ by their letter. */
export const pictureOfSize = (size: number, letter = 'A', format = 'png') =>
  `data:image/${format};base64,${letter.repeat(Math.floor((size * 1024 * 4) / 3))}`;

/** Unit tests have no canvas: every picture loads, and compresses to this many KB. */
export function playCompression(size: number): void {
  vi.stubGlobal(
    'Image',
    class {
      width = 4000;
      height = 3000;
      onload?: () => void;
      set src(_address: string) {
        queueMicrotask(() => this.onload?.());
      }
    },
  );
  const context = { fillRect: () => undefined, drawImage: () => undefined };
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(context as never);
  vi.spyOn(HTMLCanvasElement.prototype, 'toDataURL').mockReturnValue(pictureOfSize(size, 'J', 'jpeg'));
  vi.spyOn(console, 'log').mockReturnValue();
}
