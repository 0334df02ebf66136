import { Directive, inject, OnInit } from '@angular/core';
import type { TranOtpRequest } from '#contract';
import { Debits } from '../../controls/debit/debits';
import { DebitResult } from '../../controls/overlays/otp-record';
import { tranOtpRequest } from '../../controls/transfer/requests';
import { action } from '../../core/action';
import { translated } from '../../core/format/language';
import { Page } from '../../core/page';
import { FormChannel, TransferForm } from './transfer-form';

/** The template of each page below. */
export const FORM = `<transfer-form (send)="submit()" /><otp-control [page]="this" />`;

/** A page that transfers money on one screen. Each has a channel of its own; all else is the same. */
@Directive()
export abstract class TransferFormPage extends Page implements OnInit {
  protected abstract readonly channel: FormChannel;
  /** How a value goes out that the page does not have. */
  protected readonly gaps: 'absent' | 'empty' = 'empty';
  protected readonly form = inject(TransferForm);
  private readonly debits = inject(Debits);

  ngOnInit(): void {
    void this.nav.prepare('TranViewDetailPage'); // it must open even if the network goes after the debit
    this.form.open(this.channel);
  }

  /** Back from paying somebody who is no saved payee. */
  ionViewWillEnter(): void {
    if (this.form.BeneType() === 'quickPay') this.form.selectBeneType('existBene');
  }

  protected readonly submit = action(async () => {
    if (!(await this.form.ValidateData())) return;
    if (
      !(await this.alertCtrl.ask(translated('Do You Want To Procced ?'), {
        title: translated('Confirm'),
        life: this.life,
      }))
    )
      return;
    const { MainDispMsg, payees, anyMsg } = this.channel;
    const payment = { ...this.form.payment(), ...(payees === 'own' && { Bene_ID: '' }) };
    const request = tranOtpRequest(this.userlogindata, this.CBS, payment, this.gaps);
    await this.debits.start(this, '/api/quandimore/GetTranOTPRequest', request, { MainDispMsg, anyMsg });
  });

  async Callback_Clear(result: DebitResult<TranOtpRequest>): Promise<void> {
    if (result.close) return;
    const previousPageData = {
      fromAccDetails: this.form.account(),
      toAccDetails: this.form.payee()?.row,
      pageName: this.channel.pageName,
    };
    await this.nav.push('TranViewDetailPage', { transferData: result, previousPageData });
    this.form.Callbak_Clear();
  }
}
