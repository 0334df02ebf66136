import { Component, computed, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonApp } from '@ionic/angular/ion-app';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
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
import { IonToggle } from '@ionic/angular/ion-toggle';
import { searchOutline, timeOutline } from 'ionicons/icons';
import { DigitBoxesComponent } from '../controls/digit-boxes/digit-boxes.component';
import { EmptyStateComponent } from '../controls/empty-state/empty-state.component';
import { AmountFieldComponent } from '../controls/field/amount-field.component';
import { FieldButtonComponent } from '../controls/field/field-button.component';
import { ProblemDirective } from '../controls/field/problem.directive';
import { PageFrameComponent } from '../controls/page-frame/page-frame.component';
import { PinDotsComponent } from '../controls/keypad/pin-dots.component';
import { PinKeypadComponent } from '../controls/keypad/pin-keypad.component';
import { StatusMarkComponent } from '../controls/status-mark/status-mark.component';

/** For whoever works on the looks: the blocks in their states, each sheet at its own address, such as `/#form`. */
@Component({
  selector: 'page-gallery',
  imports: [
    AmountFieldComponent,
    DigitBoxesComponent,
    EmptyStateComponent,
    FieldButtonComponent,
    FormsModule,
    IonButton,
    IonCheckbox,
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
    IonToggle,
    PageFrameComponent,
    PinDotsComponent,
    PinKeypadComponent,
    ProblemDirective,
    StatusMarkComponent,
  ],
  templateUrl: './gallery.page.html',
  host: { class: 'ion-page', '(window:hashchange)': 'show()' },
})
class GalleryPage {
  protected readonly icons = { searchOutline, timeOutline };
  protected readonly sheet = signal(location.hash.slice(1));
  protected readonly account = signal('60214478990');
  protected readonly again = signal('60214478909');
  protected readonly mismatch = computed(() =>
    this.account() === this.again() ? '' : 'Account numbers do not match.',
  );
  protected readonly pin = signal('1234');
  protected readonly otp = signal('417');
  protected readonly tiles = ['Transaction A/c', 'Deposit A/c', 'Loan A/c', 'Other A/c', 'Electricity Bill'];
  protected readonly entries = [
    { text: 'UPI/CR/418820931127/RAJESH PATIL/Rent March', date: 'Mar 5, 2024', amount: '₹12,000.00', credit: true },
    { text: 'ATM WDL SHIVAJI NAGAR PUNE', date: 'Mar 4, 2024', amount: '₹2,000.00', credit: false },
    { text: 'NEFT/N063240091872/SAHYADRI ELECTRIC', date: 'Mar 2, 2024', amount: '₹1,486.00', credit: false },
  ];

  protected show(): void {
    this.sheet.set(location.hash.slice(1));
  }
}

/** The root that shows the gallery in place of the application. */
@Component({
  selector: 'app-root',
  imports: [IonApp, GalleryPage],
  template: `<ion-app><page-gallery /></ion-app>`,
})
export class Gallery {
  constructor() {
    const { classList, style } = document.documentElement;
    const light = location.search.includes('light');
    classList.add(light ? 'light-theme' : 'bank-theme');
    if (light) return;
    style.setProperty('--bank-color', '#be222f');
    style.setProperty('--tile-ground', '#a3182412');
    style.setProperty('--text-button', '#a31824');
    style.setProperty('--dynamicImg', 'url(assets/imgs/icon.png)');
  }
}
