/** The folder in our cache where the document scanner writes its pages. */
const SCANS = 'mlkit_docscan_ui_client';

/**
 * Deletes what the camera and the document scanner have left on the phone, for it shows identity papers: the file at
 * `path`, and the photographs in our own cache that the plug-ins do not name (a scanned page, a picture before it was
 * edited). Never fails: the customer has the picture either way.
 */
export async function deleteLeftovers(path?: string): Promise<void> {
  try {
    const { Filesystem, Directory } = await import('@capacitor/filesystem');
    const directory = Directory.Cache;
    if (path) await Filesystem.deleteFile({ path: path.replace(/^\//, 'file:///') }).catch(console.warn);
    for (const { name } of (await Filesystem.readdir({ directory, path: '' })).files) {
      if (name === SCANS) await Filesystem.rmdir({ directory, path: name, recursive: true });
      // The receipts and statements that we share from the cache are PNG and PDF.
      else if (/\.jpe?g$/i.test(name)) await Filesystem.deleteFile({ directory, path: name });
    }
  } catch (error) {
    console.warn(error);
  }
}
