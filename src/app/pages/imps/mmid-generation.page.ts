import { Component, inject, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { MmidAccountRow, MmidGenerationRow, RowsResponse } from '#contract';
import { AccountFieldComponent, ShownAccount } from '../../controls/field/account-field.component';
import { formChecks } from '../../controls/field/form-checks';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { Pick } from '../../controls/pick/pick';
import { Transfers } from '../../controls/transfer/transfers';
import { action, latest, saving } from '../../core/action';
import { translated } from '../../core/format/language';
import { Page } from '../../core/page';
import { requireRecords, requireSuccess } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';
import { dialogs } from '../../device/dialogs';
import { MmidAccounts } from './mmid-accounts';
import { mmidGenerationRequest } from './requests';

const FLAGS = { Create: 'N', Delete: 'C', View: 'V' } as const;
type Tab = keyof typeof FLAGS;
type ListedAccount = ShownAccount & Partial<MmidAccountRow>;

/** Creates, deletes and shows the MMID of an account. */
@Component({
  selector: 'page-MmidGeneration',
  imports: [
    AccountFieldComponent,
    IonButton,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    PageFrameComponent,
    TranslatePipe,
  ],
  templateUrl: './mmid-generation.page.html',
  styles: `
    .mmid {
      text-align: center;
    }
    .mmid b {
      font-size: 24px;
    }
  `,
})
export class MmidGenerationPage extends Page implements OnInit {
  private readonly accounts = inject(MmidAccounts);
  private readonly transfers = inject(Transfers);
  private readonly pick = inject(Pick);
  protected readonly checks = formChecks<'account'>();

  protected readonly tabs = Object.keys(FLAGS) as Tab[];
  protected readonly btnCaption = signal<Tab>('Create');
  protected readonly account = signal<ShownAccount | undefined>(undefined);
  protected readonly Mobile = signal(textOf(this.userlogindata.loginInfo.Mobile_No));
  /** The MMID that has been viewed. */
  protected readonly showid = signal('');

  ngOnInit(): void {
    void this.onload();
  }

  protected Open(tab: Tab): void {
    this.btnCaption.set(tab);
    this.commanParaMeter(undefined);
    void this.onload();
  }

  private readonly onload = latest({
    ask: (): Promise<ListedAccount[]> =>
      this.btnCaption() === 'Create' ? this.transfers.debitAccounts(this) : this.accounts.withMmid(this),
    take: ([first]) => {
      if (!this.account()) this.commanParaMeter(first);
    },
  });

  protected readonly fromAccountChange = action(async () => {
    const row = await (this.btnCaption() === 'Create' ? this.pick.account() : this.pick.mmidAccount());
    if (row) this.commanParaMeter(row);
  });

  private commanParaMeter(row: ListedAccount | undefined): void {
    this.account.set(row && { ...row, AVAIL_BAL: row.AC_BALANCE ?? row.AVAIL_BAL });
    this.Mobile.set(textOf(row?.MOBILE_NO));
    this.showid.set('');
    this.checks.clear();
  }

  protected readonly submit = action(async (tab: Tab) => {
    if (!(await this.checks.pass([['account', !this.account()?.ACCOUNT_NUMBER, 'Select A/c Number.']]))) return;
    if (tab === 'View') await this.view();
    else if (dialogs.confirm(translated('Do You Want To Procced ?'))) await this.change(tab);
  });

  private async view(): Promise<void> {
    const account = this.account();
    this.showid.set('');
    const rows = requireRecords(await this.generate('View'));
    const mmid = rows.length === 1 ? textOf(rows[0].MMID) : '';
    if (!mmid || account !== this.account()) return;
    this.showid.set(mmid);
    void this.alertCtrl.showToastBottom(`Your MMID is = ${mmid}`);
  }

  private readonly change = saving(async (tab: Tab) => {
    requireSuccess(await this.generate(tab));
    void this.alertCtrl.showToastBottom(`MMID ${tab} successfully.`);
  });

  private generate(tab: Tab): Promise<RowsResponse<MmidGenerationRow>> {
    const wish = { Generation_Flag: FLAGS[tab], Account_No: this.account()!.ACCOUNT_NUMBER, Mobile_No: this.Mobile() };
    const request = mmidGenerationRequest(this.userlogindata, this.CBS, wish);
    return this.apiService.ask('/api/quandimore/Get_GenerateMMID', request, this);
  }
}
