import { headingOf, returnFocusAfter } from '../shell/page-focus';

/** Shows a modal that has been created: under a name for screen readers, and beneath any alert. */
export async function presentModal(modal: HTMLIonModalElement): Promise<void> {
  modal.addEventListener('ionViewDidEnter', ({ target }) => nameAfter(modal, target as Element), { capture: true });
  // Ionic keeps the focus within the overlay that stands last in the document, and gives it to the one just opened.
  document.querySelector('ion-alert')?.before(modal);
  // A select's list that was tapped open meanwhile would lie unseen beneath, and take the first press of the back key.
  const lists = document.querySelectorAll<HTMLIonAlertElement>('.select-alert, .select-action-sheet');
  for (const list of lists) void list.dismiss();
  returnFocusAfter(modal);
  await modal.present();
  [...document.querySelectorAll<HTMLElement>('ion-alert:not(.overlay-hidden)')].at(-1)?.focus();
}

/** Ionic reads an `aria-label` only before the page is built, so the name goes straight to its dialog element. */
function nameAfter(modal: HTMLIonModalElement, page: Element): void {
  const dialog = modal.shadowRoot?.querySelector('[part="content"]');
  if (modal.classList.contains('over-page') && page.querySelector('[aria-modal]')) {
    // The card is a dialog with a name of its own, and would be announced twice.
    for (const attribute of ['role', 'aria-modal']) dialog?.removeAttribute(attribute);
    return;
  }
  dialog?.setAttribute('aria-label', headingOf(page)?.textContent.trim() ?? document.title);
}
