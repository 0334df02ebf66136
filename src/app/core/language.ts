import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

/** The client's language letter, and the file that holds its texts. */
const FILES: Record<string, string> = { E: 'en', H: 'hr', M: 'mr', G: 'gr', K: 'kn' };

@Injectable({ providedIn: 'root' })
export class Language {
  private readonly translate = inject(TranslateService);

  /** Shows the application in the client's language. Until then every text shows as its key, which is English. */
  use(letter: string | undefined): void {
    const file = FILES[letter ?? ''];
    if (!file) return;
    this.translate.setFallbackLang(file);
    this.translate.use(file);
  }

  /** The text in the current language. */
  text(key: string, values?: Record<string, unknown>): string {
    return this.translate.instant(key, values);
  }
}
