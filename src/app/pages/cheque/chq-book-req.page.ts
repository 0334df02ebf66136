import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import type { ChequeBookOtpRequest, ChequeLeavesRow } from '#contract';
import { Debits } from '../../controls/debit/debits';
import type { Check } from '../../controls/field/form-checks';
import { LeavingDirective } from '../../controls/field/leaving.directive';
import { TpinFieldComponent } from '../../controls/field/tpin-field.component';
import { FocusNextDirective } from '../../controls/input-filters/next-field';
import { OtpControlComponent } from '../../controls/overlays/otp-control.component';
import type { OtpResult } from '../../controls/overlays/otp-record';
import { action, latest } from '../../core/action';
import { bankIdentityId } from '../../core/session/bank-identity';
import { Language } from '../../core/format/language';
import { OUTSIDE_CBS } from '../../core/page';
import { rowsOrReason } from '../../core/server/replies';
import { AccountFormPage, isMissing } from './account-form-page';
import { FORM_PARTS } from './form-parts';
import { CHEQUE_OPTIONS, otpParams, phonePlaceholders } from './requests';

/** Orders up to three cheque books. */
@Component({
  selector: 'page-ChqBookReq',
  imports: [
    FORM_PARTS,
    FocusNextDirective,
    IonSelect,
    IonSelectOption,
    LeavingDirective,
    OtpControlComponent,
    TpinFieldComponent,
  ],
  templateUrl: './chq-book-req.page.html',
})
export class ChqBookReqPage extends AccountFormPage {
  override readonly CBS = OUTSIDE_CBS;
  protected readonly accounts = 'CHQAC';
  private readonly debits = inject(Debits);
  private readonly language = inject(Language);
  private readonly inputTpin = viewChild.required(TpinFieldComponent);

  protected readonly NoChequebook = signal('');
  /** Unset until the bank has answered. */
  protected readonly checkBookList = signal<ChequeLeavesRow[] | undefined>(undefined);
  protected readonly checkbookLeaves = signal<ChequeLeavesRow | undefined>(undefined);
  private readonly NoLeaves = computed(() => this.checkbookLeaves()?.CHEQUE_LEAVES ?? '');
  protected readonly tranpwd = signal('');

  protected accountChanged(): void {
    this.checkBookList.set(undefined);
    this.checkbookLeaves.set(undefined);
    void this.ChequeBookLeaves(this.FromAccountNumber());
    this.focusSoon(() => this.inputTpin().focus());
  }

  /** The choice of leaves opens: after a lost answer it fills as soon as they are there. */
  protected needLeaves(): void {
    if (this.FromAccountNumber() && !this.checkBookList()) void this.ChequeBookLeaves(this.FromAccountNumber());
  }

  private readonly ChequeBookLeaves = latest({
    ask: (Account_No: string) => {
      const request = {
        Request_From: 'MB' as const,
        ...bankIdentityId(this.userlogindata),
        ...phonePlaceholders,
        Account_No,
      };
      return this.apiService.ask('/api/quandimore/GetCheque_Leaves', request, this);
    },
    stillWanted: (Account_No) => Account_No === this.FromAccountNumber(),
    take: (reply) => this.checkBookList.set(rowsOrReason(reply)),
  });

  private readonly ValidateData = (): Check<string>[] => [
    ['account', isMissing(this.FromAccountNumber()), 'Select Your Account.'],
    ['books', isMissing(this.NoChequebook()), 'Select number of Cheque Book.'],
    ['leaves', isMissing(this.NoLeaves()), 'Select Number of leaves.'],
    ['tpin', !this.tranpwd(), 'Enter Your TPIN .'],
    ['tpin', this.tranpwd().length !== 6, 'Enter Valid 6 Digit TPIN.'],
  ];

  protected readonly submit = action(async () => {
    if (await this.confirmed(this.ValidateData)) await this.chqBookOTP();
  });

  private async chqBookOTP(): Promise<void> {
    const request: ChequeBookOtpRequest = {
      ...otpParams(this.userlogindata, this.tranpwd()),
      Bene_ID: '',
      Request_Mode: '',
      Trancode: '',
      Tran_Mode: 'All',
      New_Ac_Number: this.FromAccountNumber(),
      No_Of_Leaves: this.NoLeaves(),
      No_Of_Book: this.NoChequebook(),
    };
    const MainDispMsg = this.language.text('Cheque Book Request done successfully.');
    await this.debits.start(this, '/api/quandimore/Get_ChequbookOTP', request, { ...CHEQUE_OPTIONS, MainDispMsg });
  }

  Callback_Clear(result: OtpResult): void {
    if (result.close) return;
    void this.alertCtrl.showToastBottom(result.MainDispMsg!);
    this.Calback_Clear();
  }

  protected Calback_Clear(): void {
    this.FromAccountDetails.set(undefined);
    this.checkbookLeaves.set(undefined);
    this.NoChequebook.set('');
    this.tranpwd.set('');
    this.checks.clear();
  }
}
