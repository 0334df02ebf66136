import { platform } from './platform';

/** Documents for the customer. */
export const files = {
  /** Writes a file, in place of an older one of that name, and opens it. In a browser it is downloaded. */
  async deliver(name: string, mime: string, bytes: Uint8Array<ArrayBuffer>): Promise<void> {
    const safeName = safeFileName(name);
    const file = new Blob([bytes], { type: mime });
    if (!platform.isPhone()) return download(safeName, file);

    const [{ Filesystem, Directory }, { FileOpener }] = await Promise.all([
      import('@capacitor/filesystem'),
      import('@capacitor-community/file-opener'),
    ]);
    const { uri } = await Filesystem.writeFile({
      path: safeName,
      data: await base64Of(file),
      directory: Directory.Data,
    });
    await FileOpener.open({ filePath: uri, contentType: mime });
  },

  /** Writes a file into the phone's own "Download" folder, where it outlives the application. A browser downloads it. */
  async saveToDownloads(
    name: string,
    mime: string,
    bytes: Uint8Array<ArrayBuffer>,
  ): Promise<{ open(): Promise<void> }> {
    const file = new Blob([bytes], { type: mime });
    if (!platform.isPhone()) {
      download(safeFileName(name), file);
      return { open: () => Promise.resolve() };
    }
    const { Filesystem, Directory } = await import('@capacitor/filesystem');
    const { uri } = await Filesystem.writeFile({
      path: `Download/${safeFileName(name)}`,
      data: await base64Of(file),
      directory: Directory.ExternalStorage,
      recursive: true,
    });
    return {
      async open() {
        const { FileOpener } = await import('@capacitor-community/file-opener');
        await FileOpener.open({ filePath: uri, contentType: mime });
      },
    };
  },
};

/** A name made from data must not be read as a path. */
export const safeFileName = (name: string): string => name.replace(/[\\/:*?"<>|\p{Cc}]/gu, '_');

function download(name: string, file: Blob) {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000); // the browser may still be reading it
}

/** Files reach a plug-in as text. */
export function base64Of(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve((reader.result as string).replace(/^.*,/, ''));
    reader.onerror = () => reject(reader.error ?? new Error('The file cannot be read.'));
    reader.readAsDataURL(file);
  });
}
