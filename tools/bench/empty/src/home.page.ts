/*
 * Offers a counter to tap and a plain button that leads to the form, whose opening serves as the
 * measure for other timings. The benchmark finds that button by its id, form, and the route must
 * match the one registered at startup.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';

/** One page with one button: the least that an application on this framework can be. */
@Component({
  selector: 'page-home',
  imports: [IonButton, IonContent, IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar><ion-title>Empty</ion-title></ion-toolbar>
    </ion-header>
    <ion-content>
      <ion-button (click)="taps.set(taps() + 1)">Tap</ion-button>
      <output [attr.data-taps]="taps() || null">{{ taps() }}</output>
      <button id="form" (click)="router.navigateByUrl('/form')">Form</button>
    </ion-content>
  `,
})
export class HomePage {
  protected readonly router = inject(Router);
  /**
   * At 0 the template passes null and the data-taps attribute is absent; the first tap makes it
   * appear with the value 1.
   */
  protected readonly taps = signal(0);
}
