import { platform } from './platform';

const TEXT_FIELD = 'textarea, input:not([type=checkbox], [type=radio], [inputmode=none], [readonly])';

/** The keyboard on the screen. A browser has none; a played phone shows it while a text field has the focus. */
export const keyboard = {
  /** Tells each time that it is shown or hidden, until `until` is aborted. */
  watch(changed: (shown: boolean) => void, until: AbortSignal): void {
    if (platform.isPhone()) void watchOnPhone(changed, until);
    else if (platform.isAndroid()) {
      const options = { signal: until };
      document.addEventListener('focusin', ({ target }) => changed((target as Element).matches(TEXT_FIELD)), options);
      document.addEventListener('focusout', () => changed(false), options);
    }
  },

  hide(): void {
    if (platform.isPhone()) void import('@capacitor/keyboard').then(({ Keyboard }) => Keyboard.hide());
    else if (document.activeElement?.matches(TEXT_FIELD)) (document.activeElement as HTMLElement).blur();
  },
};

async function watchOnPhone(changed: (shown: boolean) => void, until: AbortSignal) {
  const { Keyboard } = await import('@capacitor/keyboard');
  const listeners = await Promise.all([
    Keyboard.addListener('keyboardDidShow', () => changed(true)),
    Keyboard.addListener('keyboardDidHide', () => changed(false)),
  ]);
  const stop = () => listeners.forEach((listener) => void listener.remove());
  if (until.aborted) stop();
  else until.addEventListener('abort', stop);
}
