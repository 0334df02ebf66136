import { Component, inject } from '@angular/core';
import { ApiService } from '../../core/server/api.service';
import { UserLoginDataService } from '../../core/user-login-data.service';

/** The member bank's whole logo across the page. Only outside the core-banking mode, where a client has several banks. */
@Component({
  selector: 'bank-logo',
  template: `
    @if (logo) {
      <img [src]="logo" alt="" />
    }
  `,
  styles: `
    :host {
      display: contents; // without a logo it takes no room
    }
    img {
      width: 100%;
    }
  `,
})
export class BankLogoComponent {
  private readonly session = inject(UserLoginDataService);
  protected readonly logo =
    inject(ApiService).CBS === 'Y' ? undefined : this.session.pictureOf(this.session.selectedBankData?.BANK_FULL_LOGO);
}
