import { Component, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { FieldButtonComponent } from './field-button.component';

export const FIELD_KINDS = ['input', 'button', 'select', 'field-button', 'segment', 'radio', 'textarea'] as const;

/**
 * One field that nobody sees, reaches or hears. The first field of each kind is slow to draw, because its code and
 * style sheet are compiled then. After this one, a form opens in about half the time.
 */
@Component({
  selector: 'field-sample',
  imports: [
    FieldButtonComponent,
    FormsModule,
    IonButton,
    IonInput,
    IonLabel,
    IonRadio,
    IonRadioGroup,
    IonSegment,
    IonSegmentButton,
    IonSelect,
    IonSelectOption,
    IonTextarea,
  ],
  template: `
    @switch (kind()) {
      @case ('input') {
        <ion-input label="0" required ngModel />
      }
      @case ('button') {
        <ion-button>0</ion-button>
      }
      @case ('select') {
        <ion-select label="0" ngModel><ion-select-option>0</ion-select-option></ion-select>
      }
      @case ('field-button') {
        <field-button label="0" />
      }
      @case ('segment') {
        <ion-segment value="0" ngModel>
          <ion-segment-button value="0"><ion-label>0</ion-label></ion-segment-button>
        </ion-segment>
      }
      @case ('radio') {
        <ion-radio-group ngModel><ion-radio>0</ion-radio></ion-radio-group>
      }
      @case ('textarea') {
        <ion-textarea label="0" ngModel />
      }
    }
  `,
  styles: `
    :host {
      position: fixed;
      top: 0;
      width: 100%;
      opacity: 0;
      visibility: hidden;
      contain: content;
    }
  `,
  host: { inert: '', 'aria-hidden': 'true' },
})
export class FieldSampleComponent {
  readonly kind = input.required<(typeof FIELD_KINDS)[number]>();
}
