import { application } from './application';
import { base64Of, files, safeFileName } from './files';
import { platform } from './platform';

/** The words that go with a shared file. */
export interface Accompanying {
  text?: string;
  subject?: string;
}

/** Handing something to another application, which the customer chooses. Leaving the choice is no failure. */
export const share = {
  /** Where there is no choice (most desktop browsers) the text goes into a new mail. */
  async text(text: string, subject = '', url?: string): Promise<void> {
    if (platform.isPhone()) {
      const { Share } = await import('@capacitor/share');
      await Share.share({ title: subject, text, url }).catch(unlessLeft);
    } else if (navigator.share) await navigator.share({ title: subject, text, url }).catch(unlessLeft);
    else share.mail('', subject, [text, url].filter(Boolean).join(' '));
  },

  /** A picture or document; where there is no choice it is downloaded. */
  async file(fileName: string, mime: string, bytes: Uint8Array<ArrayBuffer>, words: Accompanying = {}): Promise<void> {
    const name = safeFileName(fileName);
    const { text, subject: title } = words;
    if (!platform.isPhone()) {
      const shared = { files: [new File([bytes], name, { type: mime })], title, text };
      if (!navigator.canShare?.(shared)) return files.deliver(name, mime, bytes);
      return navigator.share(shared).catch(unlessLeft);
    }
    const [{ Filesystem, Directory }, { Share }] = await Promise.all([
      import('@capacitor/filesystem'),
      import('@capacitor/share'),
    ]);
    const data = await base64Of(new Blob([bytes]));
    const { uri } = await Filesystem.writeFile({ path: name, data, directory: Directory.Cache });
    await Share.share({ files: [uri], title, text }).catch(unlessLeft);
  },

  whatsApp(text: string): void {
    application.openAddress(`https://wa.me/?text=${encodeURIComponent(text)}`);
  },

  /** Opens a new mail for the customer to finish and send. */
  mail(to: string, subject: string, text: string): void {
    const query = `subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(text)}`;
    application.openAddress(`mailto:${encodeURIComponent(to)}?${query}`);
  },
};

function unlessLeft(failure: Error) {
  if (failure.name !== 'AbortError' && failure.message !== 'Share canceled') throw failure;
}
