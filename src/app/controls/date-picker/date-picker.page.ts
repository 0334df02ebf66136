import { Component, computed, input, linkedSignal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { sentDate, writeDate } from '../../core/format/dates';
import { ModalPage } from '../../core/page';

/** A date in any form that the application reads. */
type Day = Date | string | null;

const iso = (day: Day | undefined) => writeDate(day, 'yyyy-MM-dd') || undefined;

/**
 * Lets the customer choose a day and closes with it, or with nothing.
 *
 *   const day = await this.nav.openModal('DatePickerPage', { value: this.DOB(), max: new Date() }); // "07/Sep/2026"
 */
@Component({
  selector: 'page-date-picker',
  imports: [FormsModule, IonButton, IonDatetime],
  template: `
    <div class="overlay-layer">
      <button type="button" class="beside" tabindex="-1" aria-hidden="true" (click)="close()"></button>
      <section class="message-box" role="dialog" aria-modal="true" aria-label="Date">
        <ion-datetime
          data-fast-taps
          presentation="date"
          size="cover"
          locale="en-GB"
          [preferWheel]="wheels()"
          [firstDayOfWeek]="0"
          [min]="earliest()"
          [max]="latest()"
          [(ngModel)]="chosen"
        />
        <div class="buttons">
          <ion-button fill="outline" (click)="close()">Cancel</ion-button>
          <ion-button (click)="close(day())">Ok</ion-button>
        </div>
      </section>
    </div>
  `,
  styles: `
    .beside {
      position: absolute;
      inset: 0;
    }
    .message-box {
      position: relative;
      padding: 12px 16px 16px;
      container-type: inline-size;
    }
    ion-datetime {
      --background: var(--surface);
      --wheel-fade-background-rgb: 255, 255, 255;
      --wheel-highlight-background: var(--well);
    }
    ion-datetime::part(wheel-item active) {
      color: var(--accent-text);
    }
    ion-datetime::part(wheel) {
      margin-inline: -8px;
      font-size: 20px;
    }
    /* The framework's line grows with enlarged text, but its row does not. */
    ion-datetime::part(wheel-item)::first-line {
      line-height: 1.5;
    }
    /* Three wheels, or seven days, must stand side by side: their text is enlarged only as far as they still do. */
    @container (width < 25ch) {
      ion-datetime::part(wheel),
      ion-datetime::part(calendar-day) {
        font-size: 16px;
      }
    }
    @container (width < 20ch) {
      ion-datetime::part(wheel),
      ion-datetime::part(calendar-day),
      ion-datetime::part(calendar-days-of-week),
      ion-datetime::part(month-year-button) {
        font-size: 12px;
      }
    }
  `,
})
export class DatePickerPage extends ModalPage<string> {
  static override readonly overPage = true;

  /** The day shown first; today when left out. */
  readonly value = input<Day>();
  readonly min = input<Day>();
  readonly max = input<Day>();
  /** For a day that lies years away, such as a birth date: three wheels in place of the calendar. */
  readonly wheels = input<boolean | undefined>(false);

  protected readonly earliest = computed(() => iso(this.min()) ?? '1900-01-01');
  protected readonly latest = computed(() => iso(this.max()) ?? '2100-12-31');
  protected readonly chosen = linkedSignal<string | string[] | null>(() => iso(this.value()) ?? iso(new Date())!);
  protected readonly day = computed(() => sentDate(String(this.chosen())));
}
