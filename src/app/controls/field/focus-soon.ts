import { DestroyRef, ElementRef, inject } from '@angular/core';
import { Stacks } from '../../core/navigation/navigation';

/**
 * Moves the focus a second after an account or payee was chosen: `focusSoon(() => this.amount().setFocus())`. It stays
 * where it is when the customer is in a field by then, the OTP boxes included, or when anything covers the page.
 * A tap meanwhile calls it off: after Submit, he must not be led to change what has been sent.
 */
export function delayedFocus(milliseconds = 1000): (focus: () => unknown) => void {
  const stacks = inject(Stacks);
  const element: HTMLElement = inject(ElementRef).nativeElement;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const callOff = () => {
    clearTimeout(timer);
    document.removeEventListener('click', callOff, true);
  };
  inject(DestroyRef).onDestroy(callOff);
  return (focus) => {
    callOff();
    document.addEventListener('click', callOff, true);
    timer = setTimeout(() => {
      const busy =
        document.activeElement?.matches('input, textarea') ||
        document.querySelector('ion-alert, [role=dialog] digit-boxes');
      if (!busy && stacks.isActive(element)) void focus();
    }, milliseconds);
  };
}
