import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { AlertService } from '../../core/alert.service';
import { MONTHS, twoDigits } from '../../core/format/dates';
import type { ControlSwitchRecord, LoadingService } from '../../core/loading.service';
import { OverlayControl } from '../overlays/overlay-control';

/** What a page hands to the picker. `askDate` sends it. */
export interface DateTimeRequestRecord extends ControlSwitchRecord {
  /** What is chosen, and the title. */
  mtype: 'SET DATE' | 'SET TIME';
  /** Gets the page, which holds the choice by then. Not called after "Cancel". */
  callback?: (page: DatePage) => void;
  /** Set by `askDate`: hears of "Cancel" too. */
  closed?: () => void;
}

/** A page with a picker: `<datetimepicker-control [page]="this" />`. */
export interface DatePage {
  readonly loadingService: LoadingService;
  /** "05 / Jan / 2019" or "09 : 05" */
  selectvalue?: string;
  /** "05/Jan/2019" */
  mydate?: string;
}

const WEEKDAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thrusday', 'Friday', 'Saturday'];
const YEARS = 15;

const range = (length: number, first: number) => Array.from({ length }, (_, index) => first + index);

/** `new Date(99, …)` would be a day of 1999. Day 0 is the last of the month before. */
function dateOf(year: number, month: number, day: number): Date {
  const date = new Date(2000, 0, 1);
  date.setFullYear(year, month, day);
  return date;
}

/** The application's own calendar and clock, over its page. Other pages open the date dialog of `Pick.day`. */
@Component({
  selector: 'datetimepicker-control',
  imports: [IonButton],
  templateUrl: './date-time-picker-control.component.html',
  styleUrl: './date-time-picker-control.component.scss',
})
export class DateTimePickerControlComponent extends OverlayControl<DateTimeRequestRecord> {
  private readonly alertCtrl = inject(AlertService);

  readonly page = input.required<DatePage>();
  protected readonly ctrl = 'DTTMPC';
  /** Each opening starts with the day on which the page was built. */
  private readonly currentDate = new Date();
  private mainobj?: DateTimeRequestRecord;

  protected readonly DateOrTime = signal<DateTimeRequestRecord['mtype']>('SET DATE');
  protected readonly panel = signal<'days' | 'months' | 'years'>('days');
  protected readonly list = signal<'HH' | 'MM' | undefined>(undefined);

  protected readonly _Date = signal('');
  protected readonly _Month = signal('');
  protected readonly _Year = signal(0);
  protected readonly _HH = signal('');
  protected readonly _MM = signal('');
  private readonly firstYear = signal(0);

  private readonly month = computed(() => MONTHS.indexOf(this._Month()));
  private readonly noofdays = computed(() => dateOf(this._Year(), this.month() + 1, 0).getDate());
  protected readonly DayOfDate = computed(() => {
    return WEEKDAYS[dateOf(this._Year(), this.month(), Number(this._Date())).getDay()]!.toUpperCase();
  });
  /** Six weeks from a Sunday on; 0 where the month has no day. */
  protected readonly _TotalDates = computed(() => {
    const StartD = dateOf(this._Year(), this.month(), 1).getDay();
    return range(42, 1 - StartD).map((day) => (day > 0 && day <= this.noofdays() ? day : 0));
  });
  protected readonly _TotalYears = computed(() => range(YEARS, this.firstYear()));
  protected readonly rows = computed(() => (this.list() === 'HH' ? range(12, 1) : range(60, 0)).map(twoDigits));

  protected readonly months = MONTHS.map((month) => month.toUpperCase());
  protected readonly weekdays = ['SUN', 'MON', 'TUE', 'WED', 'THU', 'FRI', 'SAT'];
  protected readonly Number = Number;

  protected open(request: DateTimeRequestRecord): void {
    this.mainobj?.closed?.();
    this.mainobj = request;
    this.DateOrTime.set(request.mtype);
    this.panel.set('days');
    this.list.set(undefined);
    this._HH.set('');
    this._MM.set('');
    this._Date.set(twoDigits(this.currentDate.getDate()));
    this._Month.set(MONTHS[this.currentDate.getMonth()]!);
    this._Year.set(this.currentDate.getFullYear());
    this.firstYear.set(this._Year() - 7);
  }

  protected clk_SetDate(day: number): void {
    this._Date.set(twoDigits(day));
  }

  protected clk_SetMonth(index: number): void {
    this._Month.set(MONTHS[index]!);
    this.showDays();
  }

  protected clk_SetYear(year: number): void {
    this._Year.set(year);
    this.showDays();
  }

  /** The month now shown may be too short for the day. */
  private showDays(): void {
    if (Number(this._Date()) > this.noofdays()) this._Date.set('01');
    this.panel.set('days');
  }

  /** Earlier years, for all its name. */
  protected clk_nextyears(): void {
    if (this.firstYear() > 0) this.firstYear.update((year) => year - YEARS);
  }

  protected clk_previousyears(): void {
    this.firstYear.update((year) => year + YEARS);
  }

  protected ClkRow(value: string): void {
    (this.list() === 'HH' ? this._HH : this._MM).set(value);
    this.list.set(undefined);
  }

  protected ClickSet(): void {
    const ofDate = this.DateOrTime() === 'SET DATE';
    const parts = ofDate ? [this._Date(), this._Month(), String(this._Year())] : [this._HH(), this._MM()];
    if (parts.includes('')) return void this.alertCtrl.showToastBottom(ofDate ? 'Incorrect Date.' : 'Incorrect Time.');
    const request = this.mainobj;
    const page = this.page();
    this.close();
    if (request?.callback) {
      page.selectvalue = parts.join(ofDate ? ' / ' : ' : ');
      if (ofDate) page.mydate = parts.join('/');
      request.callback(page); // may open the picker again, for a second date
    }
  }

  protected ClickCancel(): void {
    const request = this.mainobj;
    this.close();
    request?.closed?.();
  }

  protected override onBack(): void {
    this.ClickCancel();
  }

  private close(): void {
    this.mainobj = undefined;
    this.shown.set(false);
  }
}
