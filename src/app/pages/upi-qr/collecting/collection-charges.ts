import { computed, inject, Injectable, signal } from '@angular/core';
import type { MdrSlabRow } from '#contract';
import { CollectionForm } from '../../../controls/collection/collection-form';
import { AlertService } from '../../../core/alert.service';
import { shownDate } from '../../../core/format/dates';
import { amountOf, paiseOf, withPaise } from '../../../core/format/money';
import { ApiService, CallingPage } from '../../../core/server/api.service';
import { messageOf, nothingDone } from '../../../core/server/bank-error';
import { refusal, requireRecords, requireSuccess } from '../../../core/server/replies';

/** What an amount costs. */
interface Charges {
  CRMDR: string;
  CRGST: string;
  totalCharges: string;
  /** What the merchant gets or, where the payer bears the charges, what the payer pays. */
  CREDIT_AMT: string;
  /** What the payer is asked for. */
  TOT_TRAN_AMT: string;
}

const NONE = { CRMDR: '0', CRGST: '0', totalCharges: '0', CREDIT_AMT: '0' };

/** MDR and GST on the amount of the page's form. Figures belong to the amount for which they were asked, to no other. */
@Injectable()
export class CollectionCharges {
  private readonly form = inject(CollectionForm);
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly login = this.apiService.loginuserdata.loginInfo;

  private readonly payerBears = this.login.CHRG_BARE_BY_CUST !== 'N';
  readonly CR_AMT_CAPTION = this.payerBears ? 'Transaction Amount' : 'Credited Amount';

  /** The latest enquiry, until it fails. */
  private enquiry?: { amount: string; charges: Promise<Charges> };
  private readonly answered = signal<{ amount: string; charges: Charges } | undefined>(undefined);
  readonly shown = computed(() => {
    const answered = this.answered();
    return answered?.amount === this.form.AMOUNT() ? answered.charges : NONE;
  });

  /** Asks what the amount in the form costs. */
  async showMDR(page: CallingPage): Promise<void> {
    this.clear();
    const amount = this.form.AMOUNT();
    if (amount === '0' || paiseOf(amount) === undefined) return;
    await this.totalOf(amount, page).catch((error: unknown) => {
      if (amount === this.form.AMOUNT()) void this.alertCtrl.showToastBottom(messageOf(error));
    });
  }

  /** What the payer is asked for. Waits for the enquiry about this amount, or makes one; throws when it fails. */
  async totalOf(amount: string, page: CallingPage): Promise<string> {
    if (this.enquiry?.amount !== amount) this.enquiry = { amount, charges: this.ask(amount, page).catch(nothingDone) };
    const { enquiry } = this;
    try {
      const charges = await enquiry.charges;
      if (enquiry === this.enquiry) this.answered.set({ amount, charges });
      return charges.TOT_TRAN_AMT;
    } catch (error) {
      if (enquiry === this.enquiry) this.enquiry = undefined;
      throw error;
    }
  }

  async slabs(page: CallingPage): Promise<MdrSlabRow[]> {
    const request = { ...this.client(), keyword: 'CHARGESLABM~1' as const };
    return requireRecords(await this.apiService.ask('/api/quandimore/ChargesSlab', request, page));
  }

  clear(): void {
    this.enquiry = undefined;
    this.answered.set(undefined);
  }

  private async ask(Amount: string, page: CallingPage): Promise<Charges> {
    const request = { ...this.client(), Gatewaymstid: 1, Trandate: shownDate(new Date()), Amount, Chrg_Flag: 'A' } as const; // prettier-ignore
    const { result } = requireSuccess(await this.apiService.ask('/api/quandimore/GetMDRamount', request, page));
    return result ? chargesOf(Amount, String(result), this.payerBears) : { ...NONE, TOT_TRAN_AMT: Amount };
  }

  private client() {
    const { CLIENT_MST_ID, INSTI_SUB_MST_ID: Insti_Sub_Mst_Id, CORPORATE_FLAG } = this.login;
    return { Client_Mst_ID: CLIENT_MST_ID, Client_Mst_Id: CLIENT_MST_ID, Insti_Sub_Mst_Id, CORPORATE_FLAG };
  }
}

function chargesOf(amount: string, result: string, payerBears: boolean): Charges {
  const fields = result.split('~');
  if (fields[0] === 'Y') return { ...NONE, CREDIT_AMT: amount, TOT_TRAN_AMT: amount };
  const total = paiseOf(fields[8] || 0);
  if (total === undefined) throw refusal({ msg: 'PE' });
  const CREDIT_AMT = amountOf(paiseOf(amount)! + (payerBears ? total : -total));
  const [CRMDR, CRGST, totalCharges] = [3, 7, 8].map((at) => (fields[at] ? withPaise(fields[at]) : '0'));
  return { CRMDR, CRGST, totalCharges, CREDIT_AMT, TOT_TRAN_AMT: payerBears ? CREDIT_AMT : amount };
}
