import { inject, Injectable } from '@angular/core';
import type { ApiResponse, DeactivateClientRequest, SaveRegisterRequest } from '#contract';
import { askOtp } from '../../controls/overlays/ask-otp';
import type { OtpPage } from '../../controls/overlays/otp-record';
import { AlertService } from '../../core/alert.service';
import { BankOtpWish, requestBankOtp, SentOtp } from '../../core/requests/bank-otp';
import { Language } from '../../core/format/language';
import { Navigation } from '../../core/navigation/navigation';
import { ApiService, CallingPage } from '../../core/server/api.service';
import { savingFailure } from '../../core/server/bank-error';
import { requireSuccess } from '../../core/server/replies';

/** How a phone gets its client: an OTP for his number, then the bank notes the phone and its new PIN. */
@Injectable({ providedIn: 'root' })
export class Activation {
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly language = inject(Language);
  private readonly nav = inject(Navigation);

  /** Opens the page's OTP control once the bank has sent an OTP; a refusal without a reason gives nothing. */
  async sendOtp(wish: BankOtpWish, callfrom: 'A' | 'R', page: OtpPage & CallingPage): Promise<SentOtp | undefined> {
    const otp = await requestBankOtp(this.apiService, wish, page);
    if (!otp) return undefined;
    void askOtp(page, {
      otpDetId: otp.Po_Otp_Det_ID,
      otpExpDur: otp.OTP_ExpDur,
      beforeLgnOTP: true,
      MainDispMsg: 'Now Create Login PIN.',
      callfrom,
      mobile: wish.mobile,
    });
    return otp;
  }

  save(request: SaveRegisterRequest, page: CallingPage): Promise<void> {
    const answer = this.apiService.askBeforeLogin('/auth/local/SaveRegister', request, page);
    return this.end(answer, 'Your account has been activated.');
  }

  /** Frees the phone for another mobile number. */
  free(request: DeactivateClientRequest, page: CallingPage): Promise<void> {
    const answer = this.apiService.askBeforeLogin('/auth/local/DeactiveClient', request, page);
    return this.end(answer, 'Your account has been de-activated.');
  }

  /** The end of a `saving`. Whatever the bank answers, the first page finds out what this phone may do now. */
  private async end(answer: Promise<ApiResponse>, done: string): Promise<void> {
    const outcome = await answer.then(requireSuccess).then(() => this.language.text(done), savingFailure);
    void this.alertCtrl.showToastBottom(outcome);
    await this.nav.setRoot('FirstPage');
  }
}
