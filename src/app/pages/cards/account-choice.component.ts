import { Component, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { action } from '../../core/action';
import { AlertService } from '../../core/alert.service';
import { Language } from '../../core/format/language';

/** The field in which the customer chooses one of a few accounts by its number. */
@Component({
  selector: 'account-choice',
  imports: [FieldButtonComponent, TranslatePipe],
  template: `
    <field-button
      asWritten
      [label]="('Account No' | translate) + labelEnd()"
      [placeholder]="'Account' | translate"
      [value]="value()?.ACCOUNT_NUMBER"
      [problem]="problem()"
      (click)="choose()"
    />
  `,
})
export class AccountChoiceComponent<Row extends { ACCOUNT_NUMBER: string }> {
  /** Unset until the bank has answered. */
  readonly rows = input.required<Row[] | undefined>();
  /** Asks the bank for the rows, once more if its answer was lost. */
  readonly read = input.required<() => Promise<Row[]>>();
  readonly value = input<Row>();
  readonly labelEnd = input(' :');
  readonly problem = input<string>();
  /** At every choice, also of the account that is chosen already. */
  readonly chosen = output<Row>();

  private readonly alertCtrl = inject(AlertService);
  private readonly language = inject(Language);

  protected readonly choose = action(async () => {
    const rows = this.rows() ?? (await this.read()());
    const choices = rows.map((row) => ({ text: String(row.ACCOUNT_NUMBER), value: row }));
    if (!choices.length) return this.alertCtrl.showToastBottom('No Record Found');
    const row = await this.alertCtrl.choose(this.language.text('Please Select Account.'), choices);
    if (row) this.chosen.emit(row);
  });
}
