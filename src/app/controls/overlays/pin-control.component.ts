import { Component, inject, input, signal } from '@angular/core';
import { AlertService } from '../../core/alert.service';
import type { ControlSwitchRecord, LoadingService } from '../../core/loading.service';
import { Navigation } from '../../core/navigation/navigation';
import { PinDotsComponent } from '../keypad/pin-dots.component';
import { PinKeypadComponent } from '../keypad/pin-keypad.component';
import { OverlayControl } from './overlay-control';

/** What a page hands to the PIN pad. `askPin` and `askNewPin` send it. */
export interface PinRequestRecord extends ControlSwitchRecord {
  /** What is asked for: "MPIN" reads "Enter MPIN". Without it the prompt before stays. */
  pinType?: string;
  /** The first entry, when this is its confirmation. */
  checkConfirmPin?: string;
  callback?: (page: object, pin: string) => void;
}

/** A page with a PIN pad: `<pin-control [page]="this" />`. */
export interface PinPage {
  readonly loadingService: LoadingService;
}

const LENGTH = 6;

/** A keypad over the whole page, for a new or changed PIN. It closes only with six digits, or with its page. */
@Component({
  selector: 'pin-control',
  imports: [PinDotsComponent, PinKeypadComponent],
  templateUrl: './pin-control.component.html',
  styleUrl: './pin-control.component.scss',
})
export class PinControlComponent extends OverlayControl<PinRequestRecord> {
  private readonly alertCtrl = inject(AlertService);
  private readonly nav = inject(Navigation);

  readonly page = input.required<PinPage>();
  protected readonly ctrl = 'PIN';
  protected readonly pinType = signal('');
  protected readonly pin = signal('');
  private obj?: PinRequestRecord;

  protected open(request: PinRequestRecord): void {
    this.obj = request;
    if (request.pinType) this.pinType.set('Enter ' + request.pinType);
  }

  protected getKey(digit: string): void {
    this.pin.update((pin) => (pin.length < LENGTH ? pin + digit : pin));
  }

  protected clear(): void {
    this.pin.set('');
  }

  protected go(): void {
    const pin = this.pin();
    const first = this.obj?.checkConfirmPin?.trim();
    if (pin.length !== LENGTH) return void this.alertCtrl.showToastBottom('Please Enter 6 Digit Pin');
    if (first && first !== pin) {
      this.clear();
      return void this.alertCtrl.showToastBottom('PIN and Confirm PIN are not same');
    }
    this.shown.set(false);
    this.obj?.callback?.(this.page(), pin); // may open the pad again, for the confirmation
    this.clear();
  }

  protected help(): void {
    void this.nav.push('TermsConditionsPage', { TYPE: 38 });
  }
}
