/*
 * Lets a merchant choose among his UPI addresses and open the transactions of the one shown. The
 * component does not change the address itself: it emits the choice, and the parent answers by
 * passing a new address in.
 */
import { Component, inject, input, output } from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import { Pick } from '../../../controls/pick/pick';
import { UserLoginDataService } from '../../../core/session/user-login-data.service';

/** The choice among a merchant's UPI addresses, and the way to what was paid to the chosen one. */
@Component({
  selector: 'address-choice',
  imports: [IonSelect, IonSelectOption, TranslatePipe],
  template: `
    <ion-select [label]="'Change QR' | translate" [value]="address()" (ionChange)="chosen.emit($event.detail.value)">
      @for (address of addresses; track address) {
        <ion-select-option [value]="address">{{ address }}</ion-select-option>
      }
    </ion-select>
    <button class="link" type="button" (click)="pick.vpaTransactions(address())">
      {{ 'View Transaction' | translate }}
    </button>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: end;
      justify-content: end;
      gap: 0 16px;
      padding-bottom: 4px;
    }
    ion-select {
      flex: 1 1 16em;
    }
  `,
  host: { class: 'card' },
})
export class AddressChoiceComponent {
  readonly address = input.required<string>();
  readonly chosen = output<string>();

  protected readonly pick = inject(Pick);
  /**
   * Must stay above the list of addresses, which reads it while the fields are being initialised.
   */
  private readonly login = inject(UserLoginDataService).loginInfo;
  /**
   * Without logTriData the login's own address is the only candidate; an empty logTriData gives an
   * empty list. Blanks and repeats are dropped: a@bank, none, b@bank, a@bank becomes a@bank,
   * b@bank.
   */
  protected readonly addresses = [
    ...new Set((this.login.logTriData ?? [this.login]).map(({ VPA }) => VPA).filter(Boolean)),
  ];
}
