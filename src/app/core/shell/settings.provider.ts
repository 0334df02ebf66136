import { Injectable, signal } from '@angular/core';

export type Theme = 'light-theme' | 'bank-theme';

/** The colour theme: light until the bank is known, then the bank's own. */
@Injectable({ providedIn: 'root' })
export class SettingsProvider {
  private readonly theme = signal<Theme>('light-theme');

  setActiveTheme(name: Theme): void {
    this.theme.set(name);
  }

  /** The current theme, as a signal. */
  getActiveTheme() {
    return this.theme.asReadonly();
  }
}
