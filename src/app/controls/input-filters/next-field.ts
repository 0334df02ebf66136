import { Directive } from '@angular/core';

/** Moves on to the next text field with the keyboard's Enter key; behind the last one the keyboard closes. */
@Directive({ selector: 'ion-input[tabindex], amount-field[tabindex]', host: { '(keydown)': 'onInputChange($event)' } })
export class EnterNextInputDirective {
  protected onInputChange(event: KeyboardEvent): void {
    if ((event.keyCode || event.which) !== 13) return;
    event.preventDefault();
    const field = event.target as HTMLElement;
    const fields = reachable('input, textarea', field.closest('.ion-page') ?? document);
    const next = fields[fields.indexOf(field) + 1];
    if (next) next.focus();
    else field.blur();
  }
}

/** The back arrow and the help button: a second Enter would leave the form. */
const LEADS_AWAY = 'ion-header, .floating';

/** On the block around a form: Enter moves on to the next field or button, behind the last one to the first. */
@Directive({
  selector: '[focusDir]',
  host: { '(keydown.enter)': 'pressedIn = $event.target', '(keyup.enter)': 'onKeyupEnter($event)' },
})
export class FocusNextDirective {
  protected pressedIn?: EventTarget | null;

  protected onKeyupEnter({ target }: Event): void {
    // A field with `EnterNextInputDirective` has moved on already.
    if (target === this.pressedIn) this.findNextTabStop(document.activeElement)?.focus();
  }

  protected findNextTabStop(element: Element | null): HTMLElement | undefined {
    const stops = reachable('input, button, select, textarea', document).filter((stop) => !stop.closest(LEADS_AWAY));
    return stops[stops.indexOf(element as HTMLElement) + 1] ?? stops[0];
  }
}

/** What can take the focus: covered pages stay in the document, and their fields with them. */
function reachable(selector: string, within: ParentNode): HTMLElement[] {
  return [...within.querySelectorAll<HTMLElement>(selector)].filter(
    (element) => element.tabIndex >= 0 && !element.matches(':disabled') && (element.checkVisibility?.() ?? true),
  );
}
