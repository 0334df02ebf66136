import { TitleCasePipe } from '@angular/common';
import {
  afterRenderEffect,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  output,
  viewChild,
  WritableSignal,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { timeOutline } from 'ionicons/icons';
import { Language } from '../../core/format/language';
import { AmountPipe } from '../../core/format/money';
import { focusHeading } from '../../core/shell/page-focus';
import { FieldButtonComponent } from '../field/field-button.component';
import { PinDotsComponent } from '../keypad/pin-dots.component';
import { PinKeypadComponent } from '../keypad/pin-keypad.component';
import { PageFrameComponent } from '../page-frame/page-frame.component';
import { AccountFieldComponent } from '../field/account-field.component';
import { MoneyFieldsComponent } from './money-fields.component';
import { StepHeadingDirective } from './step-heading.directive';
import { TransferLimitsComponent } from './transfer-limits.component';
import { TransferSteps } from './transfer-steps';

/**
 * The whole screen of a page that transfers money in steps, with the page's `TransferSteps` behind it. What the page
 * puts into it stands beside "Last Transactions".
 */
@Component({
  selector: 'transfer-steps',
  imports: [
    AmountPipe,
    AccountFieldComponent,
    FieldButtonComponent,
    IonButton,
    IonIcon,
    MoneyFieldsComponent,
    PageFrameComponent,
    PinDotsComponent,
    PinKeypadComponent,
    StepHeadingDirective,
    TitleCasePipe,
    TransferLimitsComponent,
    TranslatePipe,
  ],
  templateUrl: './transfer-steps.component.html',
  styleUrl: './transfer-steps.component.scss',
})
export class TransferStepsComponent {
  /** As written. */
  readonly heading = input.required<string>();
  /** While the bank is asked, the digits stay as they are. */
  readonly busy = input(false);
  /** The transaction PIN is complete. */
  readonly tpin = output();
  /** The OTP is complete. */
  readonly otp = output();

  protected readonly steps = inject(TransferSteps);
  protected readonly timeOutline = timeOutline;
  private readonly language = inject(Language);
  protected readonly typed = computed(() =>
    this.language.text('{{count}} of 6 digits entered', { count: this.steps.otp().length }),
  );
  private readonly money = viewChild(MoneyFieldsComponent);

  constructor() {
    effect(() => {
      if (this.steps.paysOtherBanks()) this.money()?.focusAmount();
    });
    // "Done" leads back to the first step, and is gone then. The other steps have a heading that takes the focus.
    const page: HTMLElement = inject(ElementRef).nativeElement;
    afterRenderEffect(() => {
      if (this.steps.step() === 'FromAccountNumberDiv' && document.activeElement === document.body) focusHeading(page);
    });
  }

  protected getKey(digits: WritableSignal<string>, digit: string): void {
    if (digits().length === 6) return;
    digits.update((typed) => typed + digit);
    if (digits().length === 6) (digits === this.steps.pin ? this.tpin : this.otp).emit();
  }

  protected clear(digits: WritableSignal<string>): void {
    if (!this.busy()) digits.set('');
  }
}
