import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { NumberControlDirective } from '../../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';

/** What the three complaint forms are made of. */
export const COMPLAINT_FORM_PARTS = [
  EnterNextInputDirective,
  FormsModule,
  IonButton,
  IonInput,
  IonSelect,
  IonSelectOption,
  NumberControlDirective,
  PageFrameComponent,
  ProblemDirective,
  TranslatePipe,
] as const;
