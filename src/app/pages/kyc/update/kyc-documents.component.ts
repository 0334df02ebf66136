import { Component, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { CaptureFrameComponent } from '../../../controls/capture/capture-frame.component';
import { LeavingDirective } from '../../../controls/field/leaving.directive';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { NumberControlDirective } from '../../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { KycDocuments } from './kyc-documents';
import { KycForm } from './kyc-form';

/** The first slide of the KYC form: who the customer is, the five pictures and the two numbers. */
@Component({
  selector: 'kyc-documents',
  imports: [
    CaptureFrameComponent,
    EnterNextInputDirective,
    FormsModule,
    IonButton,
    IonInput,
    IonRadio,
    IonRadioGroup,
    LeavingDirective,
    NumberControlDirective,
    ProblemDirective,
  ],
  templateUrl: './kyc-documents.component.html',
  styleUrl: './kyc-slide.scss',
})
export class KycDocumentsComponent {
  protected readonly form = inject(KycForm);
  protected readonly documents = inject(KycDocuments);
}
