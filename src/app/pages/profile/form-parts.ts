import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { ProblemDirective } from '../../controls/field/problem.directive';
import {
  AlphabaticControlDirective,
  AlphanumericControlDirective,
  AlphanumericSpaceControlDirective,
  NumberControlDirective,
  UpperCaseDirective,
} from '../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';

/** What the templates of these forms use. */
export const FORM_PARTS = [
  AlphabaticControlDirective,
  AlphanumericControlDirective,
  AlphanumericSpaceControlDirective,
  NumberControlDirective,
  UpperCaseDirective,
  EnterNextInputDirective,
  FieldButtonComponent,
  FormsModule,
  IonButton,
  IonInput,
  IonSelect,
  IonSelectOption,
  PageFrameComponent,
  ProblemDirective,
  TranslatePipe,
] as const;
