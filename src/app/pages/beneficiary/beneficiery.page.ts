import { AfterViewInit, Component, computed, inject, input, model, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { add, closeCircleOutline, createOutline, ellipsisVertical, trashOutline } from 'ionicons/icons';
import type { BeneficiaryRecord } from '#contract';
import { EmptyStateComponent } from '../../controls/empty-state/empty-state.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { Language } from '../../core/format/language';
import { AmountPipe } from '../../core/format/money';
import { Page } from '../../core/page';
import { nextPayees } from '../../core/requests/payee';
import { requireRecords } from '../../core/server/replies';
import { isOwnBank } from './own-bank';
import { payeeListOf } from './requests';

/** The customer's payees, at this bank or at others, with the ways to add, change and remove them. */
@Component({
  selector: 'page-beneficiery',
  imports: [AmountPipe, EmptyStateComponent, IonButton, IonIcon, PageFrameComponent, TranslatePipe],
  templateUrl: './beneficiery.page.html',
  styleUrl: './beneficiery.page.scss',
})
export class BeneficieryPage extends Page implements AfterViewInit {
  /** The menu's caption: the title, and which payees are shown. */
  readonly benePageName = input<string>();
  /** Set once a payee has been added, changed or removed: from then on each return asks for the list anew. */
  readonly thing1 = model<string>();

  private readonly language = inject(Language);
  private readonly frame = viewChild.required(PageFrameComponent);
  protected readonly icons = { add, ellipsisVertical };
  protected readonly AccountList = signal<readonly BeneficiaryRecord[]>([]);
  protected readonly own = computed(() => isOwnBank(this.benePageName()));
  protected readonly shown = computed(() =>
    this.AccountList().filter((row) => row.BENE_TYPE_FLAG === (this.own() ? 'S' : 'O')),
  );
  private readonly next = computed(() => nextPayees(this.AccountList()));
  /** Those at this bank stand on one page. Others may fill the pages before it. */
  protected readonly hasNext = computed(() => !!this.next() && !(this.own() && this.shown().length));
  /** The bank has answered: whoever is not in the list is not there. */
  protected readonly answered = signal(false);

  /** "P": the first page, "N": the one behind those that are held. */
  protected readonly Get_BeneficieryList = action(async (mode: 'P' | 'N') => {
    const after = (mode === 'N' && this.next()) || 0;
    const request = payeeListOf(this.userlogindata, this.CBS, after);
    this.AccountList.set(requireRecords(await this.apiService.ask('/api/quandimore/Bene_List', request, this)));
    this.answered.set(true);
    this.frame().toTop();
    if (!this.AccountList().length)
      await this.alertCtrl.showToastBottom(this.language.text('No Beneficiary Record Found'));
  });

  private readonly reload = () => this.thing1.set('back');

  ngAfterViewInit(): void {
    void this.Get_BeneficieryList('P');
  }

  ionViewWillEnter(): void {
    if (!this.thing1()) return;
    // A payee's old details must not stay listed when the reading fails.
    this.AccountList.set([]);
    this.answered.set(false);
    void this.Get_BeneficieryList('P');
  }

  protected async gotoPage(row: BeneficiaryRecord): Promise<void> {
    const text = (key: string) => this.language.text(key);
    const go = await this.alertCtrl.choose(text('Beneficiary Maintenance'), [
      { text: text('Remove Beneficiary'), icon: trashOutline, value: () => this.remove_Beneficiery(row) },
      { text: text('Update Beneficiary'), icon: createOutline, value: () => this.update_Beneficiery(row) },
      { text: text('Cancel'), icon: closeCircleOutline },
    ]);
    go?.();
  }

  protected Add_Beneficiery(): void {
    void this.nav.push('AddBeneficieryPage', { benePageName: this.benePageName(), saved: this.reload });
  }

  protected remove_Beneficiery(AccData: BeneficiaryRecord): void {
    void this.nav.push('RemoveBeneficieryPage', { AccData, saved: this.reload });
  }

  protected update_Beneficiery(AccData: BeneficiaryRecord): void {
    void this.nav.push('UpdateBeneficieryPage', { AccData, saved: this.reload });
  }
}
