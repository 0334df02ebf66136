import { computed, Directive, input, linkedSignal, OnInit, signal } from '@angular/core';
import type { BbpsCustomerTxnRow, BbpsLinkedTranRow } from '#contract';
import { formChecks } from '../../../controls/field/form-checks';
import { action } from '../../../core/action';
import { Page } from '../../../core/page';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { DISPOSITIONS } from '../shared/complaints';
import { bankRecordOf, BbpsClientBankRecord, Get_BankList } from '../shared/linked-banks';
import { rupeesOfPaise } from '../shared/paise';
import type { Ask } from '../shared/requests';

/** Raises a complaint at a sponsor bank, through the client's only bank or the one that he picks. */
@Directive()
export abstract class SponsorComplaintPage extends Page implements OnInit {
  /** "401": about a payment. "501": about an agent or a biller. */
  readonly typeComplaintId = input<string>();
  /** The past payment that the complaint is about. */
  readonly billItem = input<BbpsLinkedTranRow>();
  /** The same, as a search at the sponsor has found it. */
  readonly data = input<BbpsCustomerTxnRow | ''>();
  /** Openers hand these on; they change nothing here. */
  readonly resetBillerDetails = input<BbpsLinkedTranRow[]>();

  protected abstract readonly pages: {
    banks: 'DoreBbpsBankModalPage' | 'YesBbpsBankModalPage';
    list: 'DoreTransactionDataModalPage' | 'YesTransactionDataModalPage';
  };

  protected readonly ask: Ask = (path, request) => this.apiService.ask(path, request, this);
  protected readonly login = this.userlogindata.loginInfo;
  protected readonly cateogryList = this.userlogindata.doreBBPSCategoryList;
  protected readonly DispositionData = DISPOSITIONS;
  protected readonly checks = formChecks<string>();
  protected bank?: BbpsClientBankRecord;

  protected readonly payment = computed(() => this.billItem() ?? linkedPaymentOf(this.data()));
  protected readonly TRF_REF_NUMBER = linkedSignal(() => textOf(this.payment()?.BILLER_REF_NUMBER));
  protected readonly DespositionVal = signal('');
  protected readonly MOBILE = signal('');
  protected readonly participationType = signal('');
  protected readonly serv = signal('');
  protected readonly DESC = signal('');

  ngOnInit(): void {
    void this.Get_BankList();
  }

  private readonly Get_BankList = action(async () => {
    const rows = await Get_BankList(this.ask, this.userlogindata);
    const BankList = rows.map((row) => ({
      ...bankRecordOf(row, this.userlogindata),
      CLIENT_MST_ID: row.CLIENT_MST_ID,
    }));
    if (BankList.length > 1) await this.showBankModal(BankList);
    else this.bank = BankList[0];
  });

  private async showBankModal(BankList: BbpsClientBankRecord[]): Promise<void> {
    const picked = await this.nav.openModal(this.pages.banks, { BankList });
    if (picked === null) await this.Back();
    else if (picked?.ViewModalData.SECRET_KEY) this.bank = picked.ViewModalData;
    else if (picked) dialogs.alert('Invalid Data');
  }

  /** Shows a complaint's id on a card. No control calls it. */
  protected async showMessage(data: string): Promise<void> {
    await this.nav.openModal(this.pages.list, { data, page: 'reg' });
  }

  protected Back(): Promise<void> {
    return this.nav.setRoot('BankAccountDetailsPage');
  }

  override onBack(): void {
    void this.Back();
  }
}

function linkedPaymentOf(found: BbpsCustomerTxnRow | '' | undefined) {
  if (!found) return undefined;
  const { txnRefID, billerID, txnDate, amount } = found;
  return { BILLER_REF_NUMBER: txnRefID, BILLER_ID: billerID, TRANDATE: txnDate, BILL_AMOUNT: rupeesOfPaise(amount) };
}
