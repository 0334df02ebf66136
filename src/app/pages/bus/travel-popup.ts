import { Directive } from '@angular/core';
import { ModalPage } from '../../core/page';

/** A card over the dimmed bus page that is only there to be read. */
@Directive()
export abstract class TravelPopup extends ModalPage {
  static override readonly overPage = true;

  protected dismissPopup(): void {
    this.close();
  }
}
