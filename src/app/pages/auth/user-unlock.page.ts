import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import { OtpResult } from '../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Language } from '../../core/format/language';
import { CustomerCheckComponent } from './customer-check.component';
import { CustomerCheckPage } from './customer-check-page';

/** Unlocks a login that was locked after wrong PINs. */
@Component({
  selector: 'user-unlock',
  imports: [CustomerCheckComponent, IonButton, OtpControlComponent, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Unlock User" help="24">
      <customer-check [latestBirth]="today" />
      <div pageFooter class="buttons">
        <ion-button fill="outline" (click)="Cleardata()">{{ 'Clear' | translate }}</ion-button>
        <ion-button (click)="ValidationData()">{{ 'Generate OTP' | translate }}</ion-button>
      </div>
    </page-frame>
    <otp-control [page]="this" />
  `,
})
export class UserUnlockPage extends CustomerCheckPage {
  protected readonly Flag = 'U';
  protected readonly MainDispMsg = 'User unlock successfully.';
  private readonly language = inject(Language);

  async Callback_Clear(result: OtpResult): Promise<void> {
    if (result.close) return;
    const request = { otp: result.otp!, ...this.identity, Flag: 'M' } as const;
    await this.apiService.askBeforeLogin('/auth/local/userUnlock', request, this);
    await this.alertCtrl.showToastBottom(this.language.text('User unlock successfully'));
  }
}
