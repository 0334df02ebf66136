import { Directive, OnInit, signal } from '@angular/core';
import { action } from '../../../core/action';
import { opening } from '../../../core/opening';
import { Page } from '../../../core/page';
import { bankRecordOf, BbpsClientBankRecord, Get_BankList, requireAccounts } from '../shared/linked-banks';
import type { AgentBank, Ask } from '../shared/requests';

/** A page that asks the bill service through one of the client's banks: the only one, or the one that he picks. */
@Directive()
export abstract class EnquiryPage extends Page implements OnInit {
  protected readonly ask: Ask = (path, request) => this.apiService.ask(path, request, this);
  protected readonly login = this.userlogindata.loginInfo;
  private BankList: BbpsClientBankRecord[] = [];
  /** The bank that is shown. The page has no form without one. */
  protected readonly banklistData = signal<[BbpsClientBankRecord] | undefined>(undefined);
  /** Whose ids are sent. A picked bank without a key is shown, but not taken. */
  protected bank: AgentBank = {};

  ngOnInit(): void {
    void this.Get_BankList();
  }

  private readonly Get_BankList = action(async () => {
    const rows = await opening(this, async () => requireAccounts(await Get_BankList(this.ask, this.userlogindata)));
    this.BankList = rows.map((row) => bankRecordOf(row, this.userlogindata));
    const [first, second] = this.BankList;
    if (second) return this.showBankModal();
    this.banklistData.set([first!]);
    this.bank = first!;
  });

  protected readonly showBankModal = action(async () => {
    const bank = (await this.nav.openModal('BbpsComplaintBankModalPage', { BankList: this.BankList }))?.ViewModalData;
    if (bank === 'Back') return this.nav.setRoot('BankAccountDetailsPage');
    if (!bank) return;
    this.banklistData.set([bank]);
    if (bank.SECRET_KEY) this.bank = bank;
  });
}
