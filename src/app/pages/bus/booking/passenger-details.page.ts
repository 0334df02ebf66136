import { Component, computed } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { manOutline, womanOutline } from 'ionicons/icons';
import { UpperCaseDirective } from '../../../controls/input-filters/input-filters';
import { action } from '../../../core/action';
import { dialogs } from '../../../device/dialogs';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { EntryFieldComponent } from './entry-field.component';
import { ID_TYPES, PassengerForm } from './passenger-form';

/** A passenger for each chosen seat, and one contact for them all. */
@Component({
  selector: 'page-passenger-details',
  imports: [
    EntryFieldComponent,
    FormsModule,
    IonButton,
    IonIcon,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    TravelFrameComponent,
    UpperCaseDirective,
  ],
  templateUrl: './passenger-details.page.html',
  styleUrl: './passenger-details.page.scss',
})
export class PassengerDetailsPage extends TravelPage {
  protected readonly form = new PassengerForm(this.homeObjProvider);
  protected readonly genders = [
    { value: 'MALE', text: 'Male', icon: manOutline },
    { value: 'FEMALE', text: 'Female', icon: womanOutline },
  ];
  protected readonly titles = ['Mr', 'Mrs', 'Miss'];
  protected readonly idTypes = Object.keys(ID_TYPES);
  protected readonly idType = computed(() => ID_TYPES[this.form.commonIdType()]);

  protected readonly btnContinue = action(async () => {
    const problem = this.form.problem();
    if (problem) return dialogs.alert(problem);
    const paramObj = this.form.configureObjectInput();
    await this.nav.push('PaymentModeSelectionPage', { paramObj, isFromTicketDetails: false });
  });
}
