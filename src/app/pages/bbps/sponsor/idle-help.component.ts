import { Component, inject } from '@angular/core';
import { Language } from '../../../core/format/language';

/** The help button of a page for which the bank has no topic: `<idle-help slot="fixed" />`. */
@Component({
  selector: 'idle-help',
  template: `<img src="assets/imgs/help.png" alt="" />`,
  host: { class: 'floating', role: 'button', 'aria-disabled': 'true', '[attr.aria-label]': 'label' },
})
export class IdleHelpComponent {
  protected readonly label = inject(Language).text('Help');
}
