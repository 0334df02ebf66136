import { Component, inject, input } from '@angular/core';
import { getDaysInMonth } from 'date-fns';
import { writeDate } from '../../../core/format/dates';
import { GlobalObjService } from '../../../core/session/global-obj.service';
import { ModalPage } from '../../../core/page';
import { TravelFrameComponent } from '../travel-frame.component';

export interface TravelDateParams {
  mYear: number;
  /** 1 to 12 */
  mMonth: number;
  mDate: number;
  /** 0 is Sunday. */
  mDay: number;
}

const numbers = (first: number, count: number) => Array.from({ length: count }, (_, at) => first + at);

/** The months from today's on, each filled up to five or six whole weeks with the days around it. */
export function configureMainArray(today: Date, months: number) {
  return numbers(0, months).map((ahead) => {
    const first = new Date(today.getFullYear(), today.getMonth() + ahead, 1);
    const lastMonthDays = new Date(first.getFullYear(), first.getMonth(), 0).getDate();
    const [leading, days] = [first.getDay(), getDaysInMonth(first)];
    const wholeWeeks = Math.ceil((leading + days) / 7) * 7;
    return {
      objYear: first.getFullYear(),
      monthInNumber: first.getMonth() + 1,
      headerMonth: writeDate(first, 'MMMM'),
      daysInLastMonth: numbers(lastMonthDays - leading + 1, leading),
      daysInThisMonth: numbers(1, days).map((dayNum) => ({
        dayNum,
        isDisable: ahead === 0 && dayNum < today.getDate(),
      })),
      daysInNextMonth: numbers(1, wholeWeeks - leading - days + (wholeWeeks < 36 ? 7 : 0)),
    };
  });
}

/** A calendar of the months in which a journey can be booked; a tap on a day closes it with that day. */
@Component({
  selector: 'page-travel-date-screen',
  imports: [TravelFrameComponent],
  template: `
    <travel-frame heading="Calendar">
      @for (month of parentMonthArray; track month) {
        <section class="card">
          <h2>{{ month.headerMonth }}</h2>
          <div class="days">
            @for (name of weekDays; track name) {
              <small aria-hidden="true">{{ name }}</small>
            }
            @for (day of month.daysInLastMonth; track day) {
              <button type="button" disabled aria-hidden="true">{{ day }}</button>
            }
            @for (day of month.daysInThisMonth; track day) {
              <button
                type="button"
                [disabled]="day.isDisable"
                [attr.aria-label]="day.dayNum + ' ' + month.headerMonth"
                [attr.aria-pressed]="
                  !day.isDisable && day.dayNum === +(mDate() ?? 0) && month.monthInNumber === +(mMonth() ?? 0)
                "
                (click)="selectDateFun(month.objYear, month.monthInNumber, day.dayNum)"
              >
                {{ day.dayNum }}
              </button>
            }
            @for (day of month.daysInNextMonth; track day) {
              <button type="button" disabled aria-hidden="true">{{ day }}</button>
            }
          </div>
        </section>
      }
    </travel-frame>
  `,
  styles: `
    .days {
      display: grid;
      grid-template-columns: repeat(7, minmax(0, 1fr));
      margin: -6px -12px -8px;
      text-align: center;
    }
    button {
      min-height: 48px;
      border-radius: 6px;
      font-weight: 550;
      overflow-wrap: normal;
    }
    button:disabled {
      font-weight: 400;
      color: var(--edge);
    }
    button[aria-hidden] {
      opacity: 0.5;
    }
    [aria-pressed='true'] {
      background: var(--accent);
      color: var(--on-accent);
    }
  `,
})
export class TravelDateScreenPage extends ModalPage<TravelDateParams> {
  // The day that shows as chosen.
  readonly mYear = input<number>();
  readonly mMonth = input<number>();
  readonly mDate = input<number>();
  readonly mDay = input<number>();

  protected readonly weekDays = ['SU', 'MO', 'TU', 'WE', 'TH', 'FR', 'SA'];
  protected readonly parentMonthArray = configureMainArray(new Date(), inject(GlobalObjService).travelDateMonthSlot);

  protected selectDateFun(mYear: number, mMonth: number, mDate: number): void {
    this.close({ mYear, mMonth, mDate, mDay: new Date(mYear, mMonth - 1, mDate).getDay() });
  }
}
