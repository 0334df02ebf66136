// What a customer does on a page of `showPage`.
import type { showPage } from './show-page';

type Shown = Pick<Awaited<ReturnType<typeof showPage>>, 'element' | 'settled'>;
type Field = HTMLElement & { label?: string; value?: unknown };

/** Fills the input or select with this label, or the select without one that begins with this option. */
export async function fill({ element, settled }: Shown, label: string, value: string): Promise<void> {
  const fields = [...element.querySelectorAll<Field>('ion-input, ion-select')];
  const field = fields.find(
    (each) => (each.label ?? each.querySelector('ion-select-option')?.textContent?.trim()) === label,
  );
  if (!field) throw new Error(`There is no "${label}" to fill`);
  field.value = value;
  field.dispatchEvent(
    new CustomEvent(field.localName === 'ion-input' ? 'ionInput' : 'ionChange', { detail: { value } }),
  );
  await settled();
}

/** Taps the first button that holds these words, and waits for what follows. */
export async function press({ element, settled }: Shown, words: string): Promise<void> {
  const buttons = [...element.querySelectorAll<HTMLElement>('button, ion-button, field-button')];
  const found = buttons.find((button) => `${button.textContent}${button.getAttribute('aria-label')}`.includes(words));
  if (!found) throw new Error(`There is no "${words}" to tap`);
  found.click();
  await settled();
}

/** A reply that the test gives when it wants to. */
export function late<Reply>() {
  let give!: (reply: Reply) => void;
  const reply = new Promise<Reply>((resolve) => (give = resolve));
  return { reply, give };
}
