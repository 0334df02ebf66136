import { DestroyRef, inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { whenIdle } from '../timing/idle';

/** The client's language letter, and the file that holds its texts. */
const FILES: Record<string, string> = { E: 'en', H: 'hr', M: 'mr', G: 'gr', K: 'kn' };
/** What a screen reader calls the languages whose files have other names. */
const TAGS: Record<string, string> = { hr: 'hi', gr: 'gu' };

/** What stands in a text in place of `{{name}}`. */
type Values = Record<string, unknown>;

let lookUp: ((key: string) => string) | undefined;

/** `Language.text` without the service, which plain functions cannot inject. */
export const translated = (key: string, values: Values = {}): string =>
  // ngx-translate leaves the placeholders of a text without a translation as they are.
  (lookUp?.(key) ?? key).replace(/{{(\w+)}}/g, (placeholder, name) => String(values[name] ?? placeholder));

@Injectable({ providedIn: 'root' })
export class Language {
  private readonly translate = inject(TranslateService);
  private file?: string;

  constructor() {
    lookUp = (key) => this.translate.instant(key);
    inject(DestroyRef).onDestroy(() => (lookUp = undefined));
  }

  /**
   * Shows the application in the client's language. Until then every text shows as its key, which is English: so the
   * English file, with the few texts that differ from their keys, can wait until the phone is idle.
   */
  use(letter: string | undefined): void {
    const file = FILES[letter ?? ''];
    if (!file) return;
    this.file = file;
    document.documentElement.lang = TAGS[file] ?? file;
    if (file === 'en') void whenIdle().then(() => this.load(file));
    else this.load(file);
  }

  private load(file: string): void {
    if (file !== this.file) return; // another language was chosen meanwhile
    this.translate.setFallbackLang(file);
    this.translate.use(file);
  }

  /** The text in the current language. */
  text(key: string, values?: Values): string {
    return translated(key, values);
  }
}
