import { Component, computed, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { AmountFieldComponent } from '../../../controls/field/amount-field.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { ModalPage } from '../../../core/page';

/** The fields are as typed, unchecked, and empty where they were not asked for. */
export interface UpiDetailsModalResult {
  Modaldata: { Orderid: number; Amount: string; IfscCode: string; Account: string; CustVPA: string };
}

/** Collects the details of one payment for its opener. */
@Component({
  selector: 'page-upimodal',
  imports: [AmountFieldComponent, FormsModule, IonButton, IonInput, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame band="N">
      <section class="card">
        @if (toAccount()) {
          <ion-input [label]="'Enter Ifsc Code' | translate" [(ngModel)]="IfscCode" />
          @if (PaymentOption() === 'UPD') {
            <ion-input [label]="'Enter Customer VPA' | translate" [(ngModel)]="CustVPA" />
          }
          <ion-input inputmode="numeric" [label]="'Enter Account No' | translate" [(ngModel)]="Account" />
        }
        <amount-field [label]="'Enter Amount' | translate" [(amount)]="Amount" />
      </section>
      <ion-button pageFooter (click)="Submit()">{{ 'Submit' | translate }}</ion-button>
    </page-frame>
  `,
})
export class UpimodalPage extends ModalPage<UpiDetailsModalResult> {
  /** "MIP" also asks for IFSC and account, "UPD" for the VPA too; any other only for the amount. */
  readonly PaymentOption = input<string>();

  private readonly Orderid = 10_000 + Math.floor(Math.random() * 90_000);
  protected readonly toAccount = computed(() => ['MIP', 'UPD'].includes(this.PaymentOption() ?? ''));
  protected readonly Amount = signal('');
  protected readonly IfscCode = signal('');
  protected readonly Account = signal('');
  protected readonly CustVPA = signal('');

  protected Submit(): void {
    this.close({
      Modaldata: {
        Orderid: this.Orderid,
        Amount: this.Amount(),
        IfscCode: this.IfscCode(),
        Account: this.Account(),
        CustVPA: this.CustVPA(),
      },
    });
  }
}
