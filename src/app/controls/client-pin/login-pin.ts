import { inject, Injectable } from '@angular/core';
import { AlertService } from '../../core/alert.service';
import { clientIdentity } from '../../core/session/bank-identity';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { requireSuccess } from '../../core/server/replies';
import { askNewPin, askPin } from '../overlays/ask-pin';
import type { PinPage } from '../overlays/pin-control.component';

/** The PIN with which the customer logs in. */
@Injectable({ providedIn: 'root' })
export class LoginPin {
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly nav = inject(Navigation);

  /** Asks for the PIN and a new one, on the page's PIN pad. The customer then logs in with the new one. */
  async change(page: CallingPage & PinPage, otp: string): Promise<void> {
    const oldPassword = await askPin(page, 'Current MPIN');
    const new_password = oldPassword && (await askNewPin(page, 'New MPIN'));
    if (!new_password) return;
    const request = {
      ...clientIdentity(this.apiService.loginuserdata),
      otp,
      oldPassword,
      old_conf_pass: '',
      new_password,
      new_slt_pass: '',
      new_conf_pass: '',
      new_slt_conf_pas: '',
      flag: 'L',
    } as const;
    requireSuccess(await this.apiService.ask('/auth/local/passwordChange', request, page));
    void this.alertCtrl.showToastBottom('Password changed successfully..');
    await this.nav.setRoot('FirstPage');
  }
}
