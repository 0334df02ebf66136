import { Component, computed, inject, input } from '@angular/core';
import type { SelectedBankRecord } from '#contract';
import { ApiService } from '../../core/server/api.service';
import { UserLoginDataService } from '../../core/user-login-data.service';

/** The member bank's full logo, where the header does not carry the application's mark. */
@Component({
  selector: 'full-logo',
  template: `
    @if (address(); as address) {
      <img [src]="address" alt="" />
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class FullLogoComponent {
  readonly bank = input<SelectedBankRecord>();
  private readonly CBS: string = inject(ApiService).CBS;
  private readonly userlogindata = inject(UserLoginDataService);
  protected readonly address = computed(() =>
    this.CBS === 'N' ? this.userlogindata.pictureOf(this.bank()?.BANK_FULL_LOGO) : undefined,
  );
}
