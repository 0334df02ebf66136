import { inject, Injectable } from '@angular/core';
import type { SaveRegisterRequest } from '#contract';
import { AlertService } from '../../core/alert.service';
import { Language } from '../../core/language';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { isSuccess } from '../../core/server/replies';

/** The last step of an activation: the bank notes the phone and its new PIN. */
@Injectable({ providedIn: 'root' })
export class Activation {
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly language = inject(Language);
  private readonly nav = inject(Navigation);

  /** Whatever the bank answers, the first page finds out what this phone may do now. */
  async save(request: SaveRegisterRequest, page: CallingPage): Promise<void> {
    const reply = await this.apiService
      .askBeforeLogin('/auth/local/SaveRegister', request, page)
      .catch(() => undefined);
    if (reply) {
      const done = this.language.text('Your account has been activated.');
      void this.alertCtrl.showToastBottom(isSuccess(reply) ? done : reply.msg);
    }
    await this.nav.setRoot('FirstPage');
  }
}
