import { Directive, inject } from '@angular/core';
import { masked } from '../../controls/client-pin/pin-start.component';
import { askBankOtp } from '../../controls/overlays/ask-otp';
import { OtpPage, OtpProcessRecord, OtpResult } from '../../controls/overlays/otp-record';
import { clientIdentity } from '../../core/session/bank-identity';
import { Language } from '../../core/format/language';
import { Page } from '../../core/page';
import { BankError } from '../../core/server/bank-error';

/** The pages about the transaction PIN: the bank first sends an OTP to the client who is logged in. */
@Directive()
export abstract class TransactionPinPage extends Page implements OtpPage {
  protected readonly language = inject(Language);
  protected readonly client = clientIdentity(this.userlogindata);
  protected readonly mobileNo = masked(this.client.login_user_id);

  abstract Callback_Clear(result: OtpResult): Promise<void>;

  protected async askOtp(
    Flag: 'C' | 'U',
    record: Pick<OtpProcessRecord, 'beforeLgnOTP' | 'MainDispMsg'>,
    withoutNumber: string,
  ): Promise<void> {
    const { Insti_Sub_Mst_Id, CORPORATE_FLAG, login_user_id } = this.client;
    if (!login_user_id) throw new BankError(withoutNumber);
    const bank = this.userlogindata.selectedBankData;
    const wish = { Insti_Sub_Mst_Id, CORPORATE_FLAG, mobile: String(login_user_id), Flag, bank };
    await askBankOtp(this, this.apiService, wish, record);
  }
}
