import { Component, inject, input, model, ModelSignal } from '@angular/core';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import { Pick } from '../../../controls/pick/pick';

/** Two days as "07/Sep/2026". The calendar opens on today, whatever the field holds. */
@Component({
  selector: 'date-range',
  imports: [FieldButtonComponent],
  template: `
    <field-button sign="calendar" label="From Date" [value]="from()" (click)="choose(from)" />
    <field-button sign="calendar" [label]="uptoLabel()" [value]="upto()" (click)="choose(upto)" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, 17ch), 1fr));
      align-items: end;
      gap: 18px 12px;
    }
  `,
})
export class DateRangeComponent {
  readonly from = model.required<string>();
  readonly upto = model.required<string>();
  /** In English: it is translated here. */
  readonly uptoLabel = input('To Date');
  readonly max = input<Date>();

  private readonly pick = inject(Pick);

  protected async choose(field: ModelSignal<string>): Promise<void> {
    const day = await this.pick.day({ max: this.max() });
    if (day) field.set(day);
  }
}
