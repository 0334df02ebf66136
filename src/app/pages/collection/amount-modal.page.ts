import { Component, signal, WritableSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import { AmountFieldComponent } from '../../controls/field/amount-field.component';
import { formChecks } from '../../controls/field/form-checks';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { withPaise } from '../../core/format/money';
import { ModalPage } from '../../core/page';
import { ALL_AMOUNTS, type AmountFilterResult, amountProblem } from './filters';

/** The statement's amount filter. The arrow submits; only the back key closes it without a choice. */
@Component({
  selector: 'page-amount-modal',
  imports: [AmountFieldComponent, EnterNextInputDirective, IonButton, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="Get Amount" band="N" arrow="own" (arrowTap)="onsubmit()">
      <section class="card">
        <amount-field
          small
          required
          tabindex="0"
          maxlength="9"
          [label]="'Enter From Amount' | translate"
          [problem]="checks.of('from')"
          [(amount)]="fromamount"
          (ionChange)="ConverToDecimal(fromamount)"
        />
        <amount-field
          small
          required
          tabindex="0"
          maxlength="9"
          [label]="'Enter Upto Amount' | translate"
          [problem]="checks.of('to')"
          [(amount)]="toamount"
          (ionChange)="ConverToDecimal(toamount)"
        />
      </section>
      <ion-button pageFooter (click)="onsubmit()">{{ 'Submit' | translate }}</ion-button>
    </page-frame>
  `,
})
export class AmountModalPage extends ModalPage<AmountFilterResult> {
  protected readonly checks = formChecks<'from' | 'to'>();
  protected readonly fromamount = signal(ALL_AMOUNTS.frmamt);
  protected readonly toamount = signal(ALL_AMOUNTS.toamt);

  protected ConverToDecimal(field: WritableSignal<string>): void {
    field.update((typed) => (typed === '0' ? typed : withPaise(typed)));
  }

  protected readonly onsubmit = action(async () => {
    (document.activeElement as HTMLElement | null)?.blur(); // a changed field gets its decimals first
    const amounts = { frmamt: this.fromamount(), toamt: this.toamount() };
    const problem = amountProblem(amounts);
    if (await this.checks.pass(problem ? [[problem[0], true, problem[1]]] : [])) this.close(amounts);
  });
}
