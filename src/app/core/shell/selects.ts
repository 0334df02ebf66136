/** An inner part of the select, which no style from outside reaches, cuts a long label off. */
const WHOLE_LABEL = '.label-text { display: inline; overflow: visible; white-space: normal }';

/** Mends what Ionic's `ion-select` lacks: labels of more than one line, and a name for its action sheet. */
export function completeSelects(): void {
  void customElements.whenDefined('ion-select').then((select) => {
    const { style } = select as unknown as { style: { md: string } };
    Object.defineProperty(select, 'style', { value: { ...style, md: style.md + WHOLE_LABEL } });
  });

  // In an alert Ionic shows the select's label by itself.
  document.addEventListener('ionActionSheetWillPresent', ({ target }) => {
    const sheet = target as HTMLIonActionSheetElement;
    sheet.header ??= document.querySelector<HTMLIonSelectElement>('ion-select.select-expanded')?.label;
  });
}
