import { Component, ElementRef, inject, input, model, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { bookOutline, callOutline, personOutline } from 'ionicons/icons';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { formChecks } from '../../controls/field/form-checks';
import { ProblemDirective } from '../../controls/field/problem.directive';
import { NumberControlDirective } from '../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { Navigation } from '../../core/navigation/navigation';
import { UserLoginDataService } from '../../core/session/user-login-data.service';

/** By these the bank knows a customer who is not logged in: account, mobile number, date of birth, customer id. */
@Component({
  selector: 'customer-check',
  imports: [
    EnterNextInputDirective,
    FieldButtonComponent,
    FormsModule,
    IonIcon,
    IonInput,
    NumberControlDirective,
    ProblemDirective,
    TranslatePipe,
  ],
  templateUrl: './customer-check.component.html',
})
export class CustomerCheckComponent {
  /** False hides mobile number and date of birth, which are checked all the same. */
  readonly whole = input(true);
  readonly latestBirth = input<Date>();

  readonly Customer_ID = signal('');
  readonly AC_NUMBER = signal('');
  readonly Mobile_Number = model('');
  readonly DOB = signal('');

  private readonly nav = inject(Navigation);
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  readonly asksCustomerId = inject(UserLoginDataService).beforeLoginInfo.CUSTID_REQ_FLAG === 'Y';
  protected readonly icons = { bookOutline, callOutline, personOutline };
  protected readonly checks = formChecks<'Customer_ID' | 'AC_NUMBER' | 'Mobile_Number' | 'DOB'>();

  /** The customer id as the bank wants it: 0 where it does not ask for one. */
  get customerId(): string | number {
    return this.asksCustomerId ? this.Customer_ID() : 0;
  }

  /** Whether all is there. If not, the customer reads what is missing. */
  isComplete(): Promise<boolean> {
    const mobile = this.Mobile_Number();
    return this.checks.pass([
      ['Customer_ID', this.asksCustomerId && !this.Customer_ID(), 'Enter Customer ID'],
      ['AC_NUMBER', !this.AC_NUMBER(), 'Enter Account Number'],
      ['Mobile_Number', !mobile, 'Enter Mobile Number'],
      ['Mobile_Number', mobile.length !== 10, 'Enter Valid Mobile Number'],
      ['DOB', !this.DOB(), 'Enter Date of Birth'],
    ]);
  }

  clear(): void {
    for (const field of [this.Customer_ID, this.AC_NUMBER, this.DOB]) field.set('');
    this.checks.clear();
  }

  focus(): void {
    void this.element.querySelector('ion-input')?.setFocus();
  }

  protected async DateMatPicker(): Promise<void> {
    const choice = { value: this.DOB(), max: this.latestBirth(), wheels: true };
    const day = await this.nav.openModal('DatePickerPage', choice);
    if (!day) return;
    this.DOB.set(day);
    this.checks.clear();
  }
}
