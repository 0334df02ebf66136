import { Component, signal, WritableSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { TranslatePipe } from '@ngx-translate/core';
import { askDate } from '../../controls/date-picker/ask-date';
import { DateTimePickerControlComponent } from '../../controls/date-picker/date-time-picker-control.component';
import { FieldButtonComponent } from '../../controls/field/field-button.component';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { readDate, sentDate } from '../../core/format/dates';
import { ModalPage } from '../../core/page';
import { type DurationFilterResult, READY_RANGES } from './filters';

/** The statement's date filter: four ready ranges, or two dates. */
@Component({
  selector: 'page-duration-modal',
  imports: [
    DateTimePickerControlComponent,
    FieldButtonComponent,
    IonButton,
    IonRadio,
    IonRadioGroup,
    PageFrameComponent,
    TranslatePipe,
  ],
  template: `
    <page-frame heading="Select Duration">
      <ion-radio-group class="card" (ionChange)="oncheck($event.detail.value)">
        @for (choice of choices; track choice) {
          <ion-radio [value]="choice">{{ choice }}</ion-radio>
        }
      </ion-radio-group>
      @if (custom()) {
        <section class="card">
          <field-button label="From Date" sign="calendar" [value]="fromdate()" (click)="pickDay(fromdate)" />
          <field-button label="To Date" sign="calendar" [value]="todate()" (click)="pickDay(todate)" />
        </section>
      }
      @if (custom()) {
        <ion-button pageFooter (click)="ondurationByDate()">{{ 'Go' | translate }}</ion-button>
      }
    </page-frame>
    <datetimepicker-control [page]="this" />
  `,
})
export class DurationModalPage extends ModalPage<DurationFilterResult> {
  protected readonly choices = [...Object.keys(READY_RANGES), 'Select Duration'];
  protected readonly custom = signal(false);
  protected readonly fromdate = signal(sentDate(new Date()));
  protected readonly todate = signal(this.fromdate());

  protected oncheck(choice: string): void {
    const today = new Date();
    if (choice in READY_RANGES) this.close({ frmdate: READY_RANGES[choice](today), todate: sentDate(today) });
    else this.custom.set(true);
  }

  protected async pickDay(field: WritableSignal<string>): Promise<void> {
    field.set((await askDate(this)) ?? field());
  }

  protected ondurationByDate(): void {
    const [frmdate, todate] = [this.fromdate(), this.todate()];
    if (Number(readDate(frmdate)) <= Number(readDate(todate))) this.close({ frmdate, todate });
    else void this.alertCtrl.showToastBottom('Start Date must be less than or same as End Date');
  }
}
