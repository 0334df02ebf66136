import { Component, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { TranslatePipe } from '@ngx-translate/core';
import { arrowForwardOutline } from 'ionicons/icons';
import { NumberControlDirective } from '../input-filters/input-filters';
import { AccountFieldComponent } from './account-field.component';
import { AmountFieldComponent } from './amount-field.component';
import { ProblemDirective } from './problem.directive';
import { TpinFieldComponent } from './tpin-field.component';

export const FIELD_KINDS = [
  'input',
  'button',
  'select',
  'field-button',
  'amount',
  'tpin',
  'segment',
  'radio',
  'textarea',
] as const;

/**
 * One field that nobody sees, reaches or hears. The first field of each kind is slow to draw, because its code and
 * style sheet are compiled then. After this one, a form opens in about half the time.
 */
@Component({
  selector: 'field-sample',
  imports: [
    AccountFieldComponent,
    AmountFieldComponent,
    FormsModule,
    IonButton,
    IonIcon,
    IonInput,
    IonLabel,
    IonRadio,
    IonRadioGroup,
    IonSegment,
    IonSegmentButton,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    NumberControlDirective,
    ProblemDirective,
    TpinFieldComponent,
    TranslatePipe,
  ],
  template: `
    <section class="card">
      @switch (kind()) {
        @case ('input') {
          <ion-input required number-control problem [label]="text | translate" [placeholder]="text" ngModel />
        }
        @case ('button') {
          <ion-button fill="outline">{{ text }}<ion-icon slot="end" [icon]="icon" /></ion-button>
        }
        @case ('select') {
          <ion-select required problem [label]="text" [placeholder]="text" ngModel>
            @for (option of text.split(' '); track $index) {
              <ion-select-option [value]="option">{{ option }}</ion-select-option>
            }
          </ion-select>
        }
        @case ('field-button') {
          <account-field required [label]="text" [placeholder]="text" [account]="undefined" />
        }
        @case ('amount') {
          <amount-field required [label]="text" [placeholder]="text" />
          <amount-field small [label]="text" [placeholder]="text" />
        }
        @case ('tpin') {
          <tpin-field [placeholder]="text" />
        }
        @case ('segment') {
          <ion-segment value="0" ngModel>
            <ion-segment-button value="0"
              ><ion-label>{{ text }}</ion-label></ion-segment-button
            >
          </ion-segment>
        }
        @case ('radio') {
          <ion-radio-group ngModel
            ><ion-radio>{{ text }}</ion-radio></ion-radio-group
          >
        }
        @case ('textarea') {
          <ion-textarea [label]="text" ngModel />
        }
      }
    </section>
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

  /** Letters and figures: each size of the typeface measures them when it first meets them. */
  protected readonly text = 'ABCDEFGHIJKLM NOPQRSTUVWXYZ abcdefghijklm nopqrstuvwxyz 0123456789 /*';
  protected readonly icon = arrowForwardOutline;
}
