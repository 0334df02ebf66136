import { TitleCasePipe } from '@angular/common';
import { Component, effect, inject, output, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { TranslatePipe } from '@ngx-translate/core';
import { timeOutline } from 'ionicons/icons';
import { BankLogoComponent } from '../../controls/bank-logo/bank-logo.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { TpinFieldComponent } from '../../controls/field/tpin-field.component';
import { FocusNextDirective } from '../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { AccountFieldComponent } from '../../controls/field/account-field.component';
import { MoneyFieldsComponent } from '../../controls/transfer/money-fields.component';
import { TransferLimitsComponent } from '../../controls/transfer/transfer-limits.component';
import { AmountPipe } from '../../core/format/money';
import { TransferForm } from './transfer-form';

/** The whole screen of a page that transfers money on one screen, with the page's `TransferForm` behind it. */
@Component({
  selector: 'transfer-form',
  imports: [
    AmountPipe,
    BankLogoComponent,
    AccountFieldComponent,
    FieldButtonComponent,
    FocusNextDirective,
    FormsModule,
    IonButton,
    IonIcon,
    IonRadio,
    IonRadioGroup,
    MoneyFieldsComponent,
    PageFrameComponent,
    TitleCasePipe,
    TpinFieldComponent,
    TransferLimitsComponent,
    TranslatePipe,
  ],
  templateUrl: './transfer-form.component.html',
  styles: `
    :host {
      display: contents;
    }
    ion-radio-group {
      padding-block: 4px;
    }
    small {
      display: block;
    }
  `,
})
export class TransferFormComponent {
  /** The customer wants to send the money. */
  readonly send = output();

  protected readonly form = inject(TransferForm);
  protected readonly timeOutline = timeOutline;
  private readonly money = viewChild.required(MoneyFieldsComponent);

  constructor() {
    effect(() => {
      if (this.form.payee() ?? this.form.account()) this.money().focusAmount();
    });
  }
}
