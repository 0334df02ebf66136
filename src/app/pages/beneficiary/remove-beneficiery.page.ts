import { Component, computed, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { BeneficiaryRecord } from '#contract';
import { formChecks } from '../../controls/field/form-checks';
import { TpinFieldComponent } from '../../controls/field/tpin-field.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { saving } from '../../core/action';
import { BankTabComponent } from './bank-tab.component';
import { PayeePage } from './payee-page';
import { savedRelation } from './relations';

/** Shows a saved payee and asks the bank to remove him. */
@Component({
  selector: 'page-RemoveBeneficiery',
  imports: [BankTabComponent, IonButton, PageFrameComponent, TpinFieldComponent, TranslatePipe],
  template: `
    <page-frame heading="Remove Beneficiary">
      <bank-tab pageTop [own]="AccData().BENE_TYPE_FLAG === 'S'" />
      <section class="card">
        <dl class="values">
          @for (row of rows(); track row[0]) {
            <div>
              <dt>
                {{ row[0] | translate }}
                @if (row[0] !== 'Nick Name') {
                  <i aria-hidden="true">*</i>
                }
              </dt>
              <dd>{{ row[1] }}</dd>
            </div>
          }
        </dl>
        <tpin-field label="TPIN" [problem]="checks.of('tpin')" [(tpin)]="tpin" />
      </section>
      <ion-button pageFooter (click)="ValidateData()">{{ 'Remove' | translate }}</ion-button>
    </page-frame>
  `,
  styles: `
    i {
      font-style: normal;
      color: var(--bad);
    }
  `,
})
export class RemoveBeneficieryPage extends PayeePage {
  readonly AccData = input.required<BeneficiaryRecord>();

  protected readonly checks = formChecks<'tpin'>();
  protected readonly rows = computed(() => {
    const payee = this.AccData();
    const relation = savedRelation(payee.BENE_RELATION);
    return [
      ['Mobile Number', payee.BENE_MOBNO],
      ['Account Number', payee.BENE_ACCOUNT_NUMBER],
      ['beneneficiary Name', payee.BENE_NAME],
      ['Nick Name', payee.BENE_NICKNAME],
      ['Bene.Relationship', relation && this.language.text(relation)],
      ['Address', payee.BENE_ADDRESS],
      ['Transaction limit', payee.MAX_TRAN_LIMIT],
      ['Pincode', payee.BENE_PINCODE],
    ] as const;
  });

  protected readonly ValidateData = saving(async () => {
    const tpin = this.tpin();
    const ready = await this.checks.pass([
      ['tpin', Number(tpin) === 0, 'Enter TPIN Number.'],
      ['tpin', tpin.length !== 6, 'Enter Valid 6 Digit TPIN.'],
    ]);
    if (!ready) return;
    const text = 'Your Beneficiary remove request  succesfully saved and pending for approval.';
    if (await this.save('R', this.AccData(), text)) await this.nav.pop();
  });
}
