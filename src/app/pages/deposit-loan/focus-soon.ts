import { DestroyRef, inject } from '@angular/core';
import type { IonInput } from '@ionic/angular/ion-input';

/** Gives a function that puts the focus into a field a second later, unless the customer has gone on by then. */
export function focusSoon(field: () => IonInput | undefined): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  inject(DestroyRef).onDestroy(() => clearTimeout(timer));
  const focus = () => {
    const busy = document.activeElement?.closest('input, ion-alert, ion-action-sheet, ion-modal');
    if (!busy) void field()?.setFocus();
  };
  return () => {
    clearTimeout(timer);
    timer = setTimeout(focus, 1000);
  };
}
