import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { trashOutline } from 'ionicons/icons';
import type { StandingOrderRow, StandingOrderTerms } from '#contract';
import { Debits } from '../../controls/debit/debits';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { AccountFieldComponent } from '../../controls/field/account-field.component';
import { OneLineDirective } from '../../controls/one-line/one-line.directive';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { OtpResult } from '../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action, latest } from '../../core/action';
import { bankUser } from '../../core/session/bank-identity';
import { dateAsRead } from '../../core/format/dates';
import { Language } from '../../core/format/language';
import { aside } from '../../core/server/api.service';
import { noneIfSaidSo, reasonAmong, requireRecords } from '../../core/server/replies';
import { AccountFormPage } from './account-form-page';
import { phonePlaceholders, STANDING_ORDER_OPTIONS, standingOrderRequest } from './requests';

/** The standing orders of an account, each with the way to delete it. */
@Component({
  selector: 'page-standing-order-transaction-det',
  imports: [
    AccountFieldComponent,
    EmptyStateComponent,
    IonButton,
    IonIcon,
    OneLineDirective,
    OtpControlComponent,
    PageFrameComponent,
    TranslatePipe,
  ],
  templateUrl: './standing-order-transaction-det.page.html',
  styles: `
    .order {
      gap: 4px;
      padding-top: 4px;
    }
    header {
      display: flex;
      align-items: center;
      justify-content: space-between;
      margin-inline-end: -12px;
    }
    b {
      min-width: 0;
    }
    b > span {
      display: inline-block;
      max-width: 100%;
      font-size: calc(1em * var(--fit, 1)); // torn apart, the number would read as two
    }
    ion-icon {
      font-size: 24px;
    }
  `,
})
export class StandingOrderTransactionDetPage extends AccountFormPage {
  protected readonly accounts = 'FromAC';
  private readonly debits = inject(Debits);
  private readonly language = inject(Language);
  protected readonly trashOutline = trashOutline;
  /** Unset until the bank has been asked for this account. */
  protected readonly TransactionArray = signal<StandingOrderRow[] | undefined>(undefined);

  protected accountChanged(): void {
    this.TransactionArray.set(undefined);
  }

  protected readonly showTransction = action(async () => {
    const Account_Number = this.FromAccountNumber();
    if (!(await this.checks.pass([['account', !Account_Number, 'Select Account Number.']]))) return;
    await this.readOrders(Account_Number);
  });

  private readonly readOrders = latest<[Account_Number: string, after?: 'deletion'], StandingOrderRow[] | undefined>({
    ask: async (Account_Number, after) => {
      const request = { ...bankUser(this.userlogindata, this.CBS), ...phonePlaceholders, Account_Number };
      const caller = after ? aside(this) : this;
      const answer = this.apiService.ask('/api/quandimore/Standing_Order_Det_Report', request, caller);
      const orders = answer.then(requireRecords).catch(noneIfSaidSo);
      // Then it is silent: the customer is reading how the deletion has ended.
      return after ? orders.catch(() => undefined) : orders;
    },
    take: (rows) => this.TransactionArray.set(rows),
    stillWanted: (Account_Number) => Account_Number === this.FromAccountNumber(),
  });

  protected readonly DeleteTransactionItem = action(async (row: StandingOrderRow) => {
    const question = this.language.text('Do You Want To Procced ? Please Enter Your 6 Digit  TPIN');
    const tpin = await this.alertCtrl.askSecret(question, 'TPIN', { title: this.language.text('Confirm') });
    if (tpin === undefined) return;
    const request = standingOrderRequest(this.userlogindata, deletionOf(row), tpin);
    const options = {
      ...STANDING_ORDER_OPTIONS,
      MainDispMsg: this.language.text('The standing order has been deleted.'),
    };
    await this.debits.start(this, '/api/quandimore/Standing_Order_Request', request, options);
  });

  Callback_Clear(result: OtpResult): void {
    if (result.close && !result.unknown) return;
    this.TransactionArray.set(undefined); // an order that may be gone must not stay listed when the listing fails
    if (!result.close)
      void this.alertCtrl.showToastBottom(reasonAmong(result.RESP?.RESPONSE_MESSAGE, result.MainDispMsg));
    void this.readOrders(this.FromAccountNumber(), 'deletion');
  }

  protected Callbak_Clear(): void {
    this.FromAccountDetails.set(undefined);
    this.accountChanged();
  }
}

export const deletionOf = (row: StandingOrderRow): StandingOrderTerms => ({
  Flag: 'D',
  Account_Number: row.DEBITED_AC_NUMBER ?? '',
  Bene_AcNo: row.CREDITED_AC_NUMBER ?? '',
  STANDING_ORD_DET_ID: row.STANDING_ORD_DET_ID ?? '',
  From_Date: dateAsRead(row.APPLICABLE_FROM_DATE, 'dd/MMM/yyyy'),
  To_Date: dateAsRead(row.APPLICABLE_UPTO_DATE, 'dd/MMM/yyyy'),
  Amount: row.TRANSFER_AMOUNT,
  Transfer_Day: '1', // the list does not name the order's day
  Transfer_Frequency: row.TRANSFER_FREQ ?? '',
});
