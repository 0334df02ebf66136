/**
 * A layer stops fingers only: this keeps the keyboard, too, out of the page's form. The part in which `except` stands
 * stays in reach.
 */
export function lockForm(page: Element | null | undefined, locked: boolean, except: Element | null = null): void {
  for (const part of page?.querySelectorAll('ion-content, ion-footer') ?? [])
    part.toggleAttribute('inert', locked && !part.contains(except));
}

/** Whether a page's form is locked: its payment waits for the bank, or for the OTP. */
export const isFormLocked = (page: Element | undefined): boolean => !!page?.querySelector('ion-content[inert]');
