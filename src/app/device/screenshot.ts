import { Accompanying, share } from './share';

/** A picture of the screen as it is now. In a browser the plug-in draws it from the page. */
export const screenshot = {
  /** A PNG as a data address. */
  async take(): Promise<string> {
    return `data:image/png;base64,${await capture()}`;
  },

  /** The same picture as the bytes of its file. */
  async bytes(): Promise<Uint8Array<ArrayBuffer>> {
    return Uint8Array.from(atob(await capture()), (letter) => letter.charCodeAt(0));
  },

  /**
   * Offers the picture to other applications; where there is no choice it is downloaded. A page aborts `left` when it
   * leaves: the picture could then show another page, and is dropped.
   */
  async share(name: string, words?: Accompanying, left?: AbortSignal): Promise<void> {
    const bytes = await screenshot.bytes();
    if (!left?.aborted) await share.file(name, 'image/png', bytes, words);
  },
};

async function capture(): Promise<string> {
  const { Screenshot } = await import('capacitor-screenshot');
  return (await Screenshot.take()).base64;
}
