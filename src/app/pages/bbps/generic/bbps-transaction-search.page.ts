import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { BankBannerComponent } from '../shared/bank-banner.component';
import { agentOf, complainantOf } from '../shared/requests';
import { SearchFieldsComponent } from '../shared/search-fields.component';
import { inOrder, SearchForm } from '../shared/search-form';
import { EnquiryPage } from './enquiry-page';
import { askList, operands } from './methods';

/** Finds the customer's bill payments, by reference or by mobile number and days. */
@Component({
  selector: 'page-bbps-transaction-search',
  imports: [BankBannerComponent, IonButton, PageFrameComponent, SearchFieldsComponent, TranslatePipe],
  template: `
    @let bank = banklistData()?.[0];
    <page-frame heading="Transaction Search" help="31">
      <div class="plates">
        <img src="assets/imgs/dizad_azuv.png" alt="" /><img src="assets/imgs/Bharat_pay.png" alt="" />
      </div>
      @if (bank && CBS === 'N') {
        <button type="button" [attr.aria-label]="'Select Bank' | translate" (click)="showBankModal()">
          <bank-banner [logo]="bank.BANK_LOGO || 'assets/imgs/bank.png'" class="below" />
        </button>
      }
      @if (bank) {
        <search-fields or="OR" [latestDay]="inAYear" />
      }
      @if (bank) {
        <div pageFooter class="buttons">
          <ion-button fill="outline" (click)="form.clearPage()">{{ 'Clear' | translate }}</ion-button>
          <ion-button (click)="Submit()">{{ 'Submit' | translate }}</ion-button>
        </div>
      }
    </page-frame>
  `,
  styles: `
    .plates {
      display: flex;
      justify-content: space-between;

      img {
        height: 32px;
      }
    }
  `,
  providers: [SearchForm],
})
export class BbpsTransactionSearchPage extends EnquiryPage {
  private readonly language = inject(Language);
  protected readonly form = inject(SearchForm);
  protected readonly inAYear = new Date(new Date().setFullYear(new Date().getFullYear() + 1));

  protected readonly Submit = action(async () => {
    const { form, login, bank } = this;
    if (!form.MOBILE() && form.MOBILE() === form.TRF_REF_NUMBER()) form.clearPage();
    const [fromdate, uptodate] = [form.lblFDate(), form.lblTDate()];
    const search = await form.checked(inOrder(fromdate, uptodate));
    if (!search) return;
    const request = {
      ...complainantOf(login),
      ...agentOf({ login, bank }),
      fromdate,
      uptodate,
      ...operands(1, [search.mobile || search.reference, search.from, search.upto]),
      Method_Name: 'GetCustomerTransactions' as const,
      Actual_String: '',
    };
    const data = await askList(this.ask, request, ({ txnDetails }) => txnDetails);
    if (!data.length) return this.alertCtrl.showToastBottom(this.language.text('No Data Found'));
    await this.nav.openModal('BbpsTransactionDataModalPage', {
      data,
      page: 'ser',
      bankdata: this.banklistData(),
      FROM: search.from,
    });
  });
}
