import { Component } from '@angular/core';

/** A page's title with the plate of the bill-payment system at its end: `<bbps-heading pageHeading>Water</bbps-heading>`. */
@Component({
  selector: 'bbps-heading',
  template: `<span><ng-content /></span><img src="assets/imgs/Bharat_pay.png" alt="" />`,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 12px;
    }
    span {
      min-width: 0;
      overflow-wrap: anywhere;
    }
    img {
      flex: none;
      height: 32px;
      margin-top: 6px;

      @media (max-height: 660px) {
        height: 22px;
        margin-top: 0;
      }
    }
  `,
})
export class BbpsHeadingComponent {}
