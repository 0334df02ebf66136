import { Directive } from '@angular/core';
import type { ModalSelectionResult } from '../../../controls/pick/results';
import { ModalPage } from '../../../core/page';

/**
 * A picker whose opener leaves when the customer chooses nothing. Back closes it with null. That tells it from a
 * picker that is closed because another page becomes the root, the login for instance: then the opener must not move.
 */
@Directive()
export abstract class PickerPage<Choice> extends ModalPage<ModalSelectionResult<Choice> | null> {
  protected oncheck(ViewModalData: Choice): void {
    this.close({ ViewModalData });
  }

  override onBack(): void {
    this.close(null);
  }
}
