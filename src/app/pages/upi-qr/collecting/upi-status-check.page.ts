import { Component, computed, inject, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { action } from '../../../core/action';
import { DayPipe } from '../../../core/format/dates';
import { Language } from '../../../core/format/language';
import { AmountPipe, withPaise } from '../../../core/format/money';
import { OUTSIDE_CBS, Page } from '../../../core/page';
import { CollectionChain } from './collection-chain';
import { outcomeOf } from './result-description';

/** One collection of the list, and the button that asks the sponsor bank how it stands now. */
@Component({
  selector: 'page-STATUSVIEW',
  imports: [
    AmountPipe,
    DayPipe,
    FormsModule,
    IonButton,
    IonCheckbox,
    PageFrameComponent,
    StatusMarkComponent,
    TranslatePipe,
  ],
  template: `
    <page-frame heading="UPI Status">
      <section class="card receipt">
        @if (outcome(); as outcome) {
          <status-mark [ok]="outcome === 'succeeded'" [waiting]="outcome === 'waiting'" />
        }
        <p class="strong">{{ RESPONSE() }}</p>
        <dl class="values">
          <div>
            <dt>{{ 'Date' | translate }}:</dt>
            <dd>{{ TRAN_DATE() | day: 'dd MMM yyyy H:mm' }}</dd>
          </div>
          <div class="total">
            <dt>{{ 'Amount' | translate }}:</dt>
            <dd>{{ TRANSAMT() | amount }}</dd>
          </div>
        </dl>
        <div class="terms">
          <ion-checkbox [attr.aria-label]="'Accept Term&Conditions.' | translate" [(ngModel)]="chkTerm" />
          <button class="link" type="button" (click)="T_C()">{{ 'Accept Term&Conditions.' | translate }}</button>
        </div>
      </section>
      <ion-button pageFooter (click)="getRequestID()">{{ 'Check Status' | translate }}</ion-button>
    </page-frame>
  `,
  styles: `
    .terms {
      display: flex;
      align-items: center;
      text-align: start;
    }
    ion-checkbox {
      flex: 0 0 48px;
    }
    .link {
      min-width: 0;
      overflow-wrap: anywhere;

      @container (width < 20ch) {
        font-size: 13px;
      }
    }
  `,
})
export class UpiStatusCheckPage extends Page {
  readonly TRAN_DATE = input<string | number | null>();
  readonly RESPONSE = input<string | null>();
  readonly TRANSAMT = input<string | number | null>();
  readonly MERCHANT_TRAN_ID = input<string | number | null>();
  readonly PFLAG = input<string | null>();

  override readonly CBS = OUTSIDE_CBS;
  private readonly language = inject(Language);
  protected readonly chkTerm = signal(true);
  protected readonly outcome = computed(() => outcomeOf(this.PFLAG(), this.RESPONSE()));

  protected readonly getRequestID = action(async () => {
    if (!this.chkTerm()) return this.alertCtrl.showToastBottom(this.language.text('Please accept Terms & Conditions'));
    const AMOUNT = withPaise(this.TRANSAMT());
    const RESDESC = await new CollectionChain(this.apiService, this).status(this.MERCHANT_TRAN_ID() ?? '', AMOUNT);
    await this.nav.push('UpiStatusResultPage', { RESDESC, AMOUNT });
  });

  protected T_C(): void {
    void this.nav.push('TermsConditionsPage');
  }
}
