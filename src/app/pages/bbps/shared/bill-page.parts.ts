import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { PayCardComponent } from '../../../controls/debit/pay-card.component';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { OtpControlComponent } from '../../../controls/overlays/otp-control.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { BbpsHeadingComponent } from './bbps-heading.component';
import { BillAmountComponent } from './bill-amount.component';
import { BillLinesComponent } from './bill-lines.component';
import { BillParametersComponent } from './bill-parameters.component';

/** What the three bill pages are made of. */
export const BILL_PAGE_PARTS = [
  BbpsHeadingComponent,
  BillAmountComponent,
  BillLinesComponent,
  BillParametersComponent,
  EnterNextInputDirective,
  FieldButtonComponent,
  FormsModule,
  IonButton,
  IonInput,
  OtpControlComponent,
  PageFrameComponent,
  PayCardComponent,
  TranslatePipe,
] as const;
