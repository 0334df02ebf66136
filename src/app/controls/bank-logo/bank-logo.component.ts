import { Component, computed, inject, input } from '@angular/core';
import { ApiService } from '../../core/server/api.service';
import { UserLoginDataService } from '../../core/session/user-login-data.service';

/** The member bank's whole logo across the page. Only outside the core-banking mode, where a client has several banks. */
@Component({
  selector: 'bank-logo',
  template: `
    @if (logo(); as logo) {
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
  private readonly CBS: string = inject(ApiService).CBS;
  readonly bank = input(this.session.selectedBankData);
  protected readonly logo = computed(() =>
    this.CBS === 'Y' ? undefined : this.session.pictureOf(this.bank()?.BANK_FULL_LOGO),
  );
}
