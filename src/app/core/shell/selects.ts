import { translated } from '../format/language';

/** An inner part of the select, which no style from outside reaches, cuts a long label off. */
const WHOLE_LABEL = '.label-text { display: inline; overflow: visible; white-space: normal }';

type Buttons = HTMLIonAlertElement['buttons'];

/** "Cancel" and "OK", which Ionic writes in English. */
const inLanguage = (buttons: Buttons): Buttons =>
  buttons.map((button) => (typeof button === 'string' ? button : { ...button, text: translated(button.text) }));

/** Mends what Ionic's `ion-select` lacks: labels of more than one line, a name for its action sheet, its buttons' language. */
export function completeSelects(): void {
  void customElements.whenDefined('ion-select').then((select) => {
    const { style } = select as unknown as { style: { md: string } };
    Object.defineProperty(select, 'style', { value: { ...style, md: style.md + WHOLE_LABEL } });
  });

  document.addEventListener('ionAlertWillPresent', ({ target }) => {
    const alert = target as HTMLIonAlertElement;
    if (alert.classList.contains('select-alert')) alert.buttons = inLanguage(alert.buttons);
  });
  // In an alert Ionic shows the select's label by itself.
  document.addEventListener('ionActionSheetWillPresent', ({ target }) => {
    const sheet = target as HTMLIonActionSheetElement;
    sheet.header ??= document.querySelector<HTMLIonSelectElement>('ion-select.select-expanded')?.label;
  });
}
