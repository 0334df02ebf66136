import { Component, ElementRef, inject, input, model, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { bookOutline, callOutline, personOutline } from 'ionicons/icons';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { ProblemDirective } from '../../controls/field/problem.directive';
import { NumberControlDirective } from '../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../controls/input-filters/next-field';
import { AlertService } from '../../core/alert.service';
import { Language } from '../../core/language';
import { Navigation } from '../../core/navigation/navigation';
import { UserLoginDataService } from '../../core/user-login-data.service';

type Field = 'Customer_ID' | 'AC_NUMBER' | 'Mobile_Number' | 'DOB';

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

  private readonly alertCtrl = inject(AlertService);
  private readonly language = inject(Language);
  private readonly nav = inject(Navigation);
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;
  readonly asksCustomerId = inject(UserLoginDataService).beforeLoginInfo.CUSTID_REQ_FLAG === 'Y';
  protected readonly icons = { bookOutline, callOutline, personOutline };
  private readonly problem = signal<{ field: Field; text: string } | undefined>(undefined);

  /** The customer id as the bank wants it: 0 where it does not ask for one. */
  get customerId(): string | number {
    return this.asksCustomerId ? this.Customer_ID() : 0;
  }

  /** Whether all is there. If not, the customer reads what is missing first, and its field is marked. */
  async isComplete(): Promise<boolean> {
    this.problem.set(undefined);
    const missing = this.checks().find(([, wrong]) => wrong);
    if (!missing) return true;
    const [field, , message] = missing;
    const text = this.language.text(message);
    await this.alertCtrl.showToastBottom(text);
    this.problem.set({ field, text });
    return false;
  }

  clear(): void {
    for (const field of [this.Customer_ID, this.AC_NUMBER, this.DOB]) field.set('');
    this.problem.set(undefined);
  }

  focus(): void {
    void this.element.querySelector('ion-input')?.setFocus();
  }

  private checks(): [field: Field, wrong: boolean, message: string][] {
    const mobile = this.Mobile_Number();
    return [
      ['Customer_ID', this.asksCustomerId && !this.Customer_ID(), 'Enter Customer ID'],
      ['AC_NUMBER', !this.AC_NUMBER(), 'Enter Account Number'],
      ['Mobile_Number', !mobile, 'Enter Mobile Number'],
      ['Mobile_Number', mobile.length !== 10, 'Enter Valid Mobile Number'],
      ['DOB', !this.DOB(), 'Enter Date of Birth'],
    ];
  }

  protected problemOf(field: Field): string | undefined {
    const problem = this.problem();
    return problem?.field === field ? problem.text : undefined;
  }

  protected async DateMatPicker(): Promise<void> {
    const day = await this.nav.openModal('DatePickerPage', {
      value: this.DOB(),
      max: this.latestBirth(),
      wheels: true,
    });
    if (!day) return;
    this.DOB.set(day);
    this.problem.set(undefined);
  }
}
