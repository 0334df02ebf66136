import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountFieldComponent } from '../../controls/field/account-field.component';
import { ProblemDirective } from '../../controls/field/problem.directive';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';

/** What the templates of all these forms use. */
export const FORM_PARTS = [
  AccountFieldComponent,
  FormsModule,
  IonButton,
  IonInput,
  PageFrameComponent,
  ProblemDirective,
  TranslatePipe,
] as const;
