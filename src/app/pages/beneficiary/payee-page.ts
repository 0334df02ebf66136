import { Directive, inject, input, signal } from '@angular/core';
import type { BeneficiarySaveRequest } from '#contract';
import { Hold } from '../../core/hold';
import { Language } from '../../core/format/language';
import { Page } from '../../core/page';
import { CONTACT, isRefusal } from '../../core/server/bank-error';
import { isApproved, reasonAmong, requireSuccess } from '../../core/server/replies';
import { HeldPayee, saveOf } from './requests';

/** The pages that add, change or remove a payee: each sends one request with the transaction PIN. */
@Directive()
export abstract class PayeePage extends Page {
  /** Runs when the bank has taken the request, or may have, before the customer is back on the list. */
  readonly saved = input<() => void>();

  protected readonly tpin = signal('');
  private readonly hold = inject(Hold);
  protected readonly language = inject(Language);

  constructor() {
    super();
    void this.nav.prepare('TransferModelPage'); // it must open even if the network goes after the saving
  }

  /** True once the bank has saved the request and the customer has read so. Call it within a `saving`. */
  protected async save(
    Flag: BeneficiarySaveRequest['Flag'],
    payee: HeldPayee,
    text?: string,
    tpin = this.tpin(),
  ): Promise<boolean> {
    const request = saveOf(this.userlogindata, this.CBS, Flag, payee, tpin);
    const reply = await this.apiService.ask('/api/quandimore/Bene_Save', request, this).catch((error: unknown) => {
      if (!isRefusal(error)) this.saved()?.();
      throw error;
    });
    const [row] = requireSuccess(reply).cursor1;
    if (!isApproved(row)) {
      await this.alertCtrl.showToastBottom(reasonAmong(row?.RESPONSE_MESSAGE) || CONTACT);
      return false;
    }
    const objotp = (!text && reasonAmong(row.RESPONSE_MESSAGE)) || this.language.text(text ?? 'Saved successfully');
    this.hold.tell(objotp);
    const closed = await this.nav.openModal('TransferModelPage', {
      objotp,
      accountNo: payee.BENE_ACCOUNT_NUMBER,
      beneneficiaryName: Flag === 'N' ? payee.BENE_NAME : undefined,
    });
    if (closed !== 'back') return false;
    this.saved()?.();
    return true;
  }
}
