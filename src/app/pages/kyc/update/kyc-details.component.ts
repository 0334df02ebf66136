import { Component, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/ion-input';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { AlphabaticControlDirective } from '../../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { action } from '../../../core/action';
import { Navigation } from '../../../core/navigation/navigation';
import { KycForm, NAME_PARTS, PEOPLE, TitleKind } from './kyc-form';
import { arrayPreference } from './titles';

/** The second slide of the KYC form: place of birth, three names with their titles, e-mail address. */
@Component({
  selector: 'kyc-details',
  imports: [
    AlphabaticControlDirective,
    EnterNextInputDirective,
    FieldButtonComponent,
    FormsModule,
    IonInput,
    IonRadio,
    IonRadioGroup,
    ProblemDirective,
  ],
  templateUrl: './kyc-details.component.html',
  styleUrl: './kyc-slide.scss',
})
export class KycDetailsComponent {
  private readonly nav = inject(Navigation);
  protected readonly form = inject(KycForm);
  protected readonly people = PEOPLE;
  protected readonly nameParts = NAME_PARTS;

  protected readonly openSearchModal = action(async (kind: TitleKind) => {
    const title = await this.nav.openModal('SearchModalComponent', { items: arrayPreference });
    if (title) this.form.updateSelectedTitle(kind, title);
  });
}
