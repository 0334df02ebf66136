/*
 * Shows a fixed greeting inside Ionic's app container, as the root element.
 */
import { Component } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';

@Component({ selector: 'app-root', imports: [IonApp], template: `<ion-app><p>Hello</p></ion-app>` })
export class AppComponent {}
