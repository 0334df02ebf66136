import { pause } from '../../../core/timing/pause';
import { screenshot } from '../../../device/screenshot';

/** Pixels below the card. */
const MARGIN = 16;
/** Milliseconds until the phone has drawn the change. */
const REDRAW = 100;

/**
 * A screenshot with the whole receipt. On a small phone, or with large text, its reference and date lie below the edge
 * or under the help button, so for a moment the receipt shrinks to fit and the button goes.
 */
export async function receiptPicture(page: HTMLElement): Promise<Uint8Array<ArrayBuffer>> {
  const content = page.querySelector('ion-content')!;
  const [body, card, help] = ['.page-body', '.receipt', 'idle-help'].map((part) =>
    page.querySelector<HTMLElement>(part)!,
  );
  const height = card.getBoundingClientRect().bottom - body.getBoundingClientRect().top + MARGIN;
  void content.scrollToTop();
  body.style.transformOrigin = 'top';
  body.style.transform = `scale(${Math.min(1, content.clientHeight / height)})`;
  help.style.display = 'none';
  try {
    await pause(REDRAW);
    return await screenshot.bytes();
  } finally {
    body.style.transform = help.style.display = '';
  }
}
