import { Component } from '@angular/core';
import { Page } from '../../../core/page';

/** A picture that gives way to the bus pages. */
@Component({
  selector: 'page-splash-screen',
  template: `
    <img class="scene" src="assets/travel-app/imgs/flash_screen.png" alt="" />
    <img class="logo" src="assets/travel-app/icon/kavu_logo.svg" alt="" width="100" height="100" />
  `,
  styles: `
    .scene {
      height: 100%;
      object-fit: cover;
    }
    .logo {
      position: absolute;
      inset: 24% auto auto calc(50% - 50px);
    }
  `,
})
export class SplashScreenPage extends Page {
  private readonly splashTimeOut = 3000;

  constructor() {
    super();
    const timer = setTimeout(() => void this.nav.setRoot('HomeMainPage'), this.splashTimeOut);
    this.life.onDestroy(() => clearTimeout(timer));
  }
}
