/*
 * Draws a form that does no work of its own, so that opening it costs little beyond the framework
 * and its components. Two lists of labels produce the fields, and each field is bound to the entry
 * of one shared record that has its label as key. The benchmark finds the page by its selector and
 * its content element.
 */
import { Component } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

/** Six inputs and two selects: what the framework alone takes to open a form. */
@Component({
  selector: 'page-form',
  imports: [FormsModule, IonContent, IonHeader, IonInput, IonSelect, IonSelectOption, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar><ion-title>Form</ion-title></ion-toolbar>
    </ion-header>
    <ion-content>
      @for (name of inputs; track name) {
        <ion-input [label]="name" labelPlacement="stacked" [(ngModel)]="values[name]" />
      }
      @for (name of selects; track name) {
        <ion-select [label]="name" labelPlacement="stacked" [(ngModel)]="values[name]">
          <ion-select-option value="1">One</ion-select-option>
          <ion-select-option value="2">Two</ion-select-option>
        </ion-select>
      }
    </ion-content>
  `,
})
export class FormPage {
  protected readonly inputs = ['Name', 'Street', 'Town', 'Pincode', 'Mobile', 'Amount'];
  protected readonly selects = ['Account', 'Purpose'];
  /**
   * Starts empty, and an entry appears once its field is written. Inputs and selects share these
   * keys, so a label used in both lists would tie two fields together.
   */
  protected readonly values: Record<string, string> = {};
}
