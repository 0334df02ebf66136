import { Component, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { cardOutline } from 'ionicons/icons';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { Page } from '../../../core/page';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { ID_VERIFICATION, panByNumber } from '../id-verification';

/** Lets an applicant type the PAN when the card could not be read. */
@Component({
  selector: 'page-manuallypan-verify',
  imports: [FormsModule, IonButton, IonIcon, IonInput, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="ManuallypanVerify">
      <section class="card">
        <ion-input
          required
          [label]="'PAN number' | translate"
          [(ngModel)]="panNumber"
          (ionInput)="invalidCard.set(false)"
          (keyup.enter)="VerifyProcess()"
        >
          <ion-icon slot="start" aria-hidden="true" [icon]="icons.cardOutline" />
        </ion-input>
        @if (invalidCard()) {
          <div class="invalid" role="alert">
            <b>{{ 'INVALID!' | translate }}</b>
            <b>{{ 'Please Enter Valid PAN Card Details' | translate }}</b>
          </div>
        }
      </section>
      <ion-button pageFooter (click)="VerifyProcess()">{{ 'Verify' | translate }}</ion-button>
    </page-frame>
  `,
  styleUrl: './opening.scss',
})
export class ManuallypanVerifyPage extends Page {
  protected readonly icons = { cardOutline };
  readonly panNumber = signal<string | undefined>(undefined);
  protected readonly invalidCard = signal(true);

  protected readonly VerifyProcess = action(async () => {
    const typed = this.panNumber();
    if (typed === undefined) return dialogs.alert('please enter valid number');
    const pan = typed.trim().toUpperCase();
    if (!/^[A-Z]{5}\d{4}[A-Z]$/.test(pan)) return this.invalidCard.set(true);

    const reply = await this.apiService
      .askBeforeLogin(ID_VERIFICATION, panByNumber(pan), this)
      .catch((error: unknown) => {
        this.invalidCard.set(true);
        throw error;
      });
    if (this.panNumber() !== typed) return;
    this.invalidCard.set(textOf(reply.response_code) !== '1');
    if (this.invalidCard()) return;
    this.apiService.verifyPANDetail = { pan_number: { API: pan } };
    this.apiService.IdentityProof = undefined; // a card accepted earlier may be somebody else's
    await this.nextProcess();
  });

  private async nextProcess(): Promise<void> {
    await this.nav.push('AddressProofPage');
  }
}
