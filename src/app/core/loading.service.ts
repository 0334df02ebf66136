import { Injectable } from '@angular/core';
import { Observable, Subject, defer } from 'rxjs';

/** What a page asks of an overlay control. The toggle sets `ctrl` and `show` on the page's own record. */
export interface ControlSwitchRecord {
  ctrl?: ControlName;
  show?: boolean;
}
export type ControlName = 'OTP' | 'PIN' | 'MSG' | 'DTTMPC';

/**
 * The switch between a page and the overlay controls in its template. One instance serves the application;
 * a page that must not hear the others provides its own.
 */
@Injectable({ providedIn: 'root' })
export class LoadingService {
  private readonly values = new Subject<boolean | ControlSwitchRecord>();
  private connected = false;
  private readonly covers = new Set<object>();

  /** Emits booleans for the loading layer, and records for the control that they name. No replay. */
  readonly loading$: Observable<boolean | ControlSwitchRecord> = defer(() => {
    this.connected = true;
    return this.values;
  });

  /** The page that sent the current record. A control opens only for its own page, and then clears this. */
  sender?: object;

  toggleLoadingIndicator(flag: boolean): void {
    this.values.next(flag || this.covers.size > 0);
  }

  /**
   * Keeps the loading layer up until the returned function is called, and every other cover has ended too. Each request
   * has one; work of several requests takes its own for the pauses between them.
   */
  cover(): () => void {
    const cover = {};
    this.covers.add(cover);
    this.toggleLoadingIndicator(true);
    return () => {
      if (this.covers.delete(cover) && !this.covers.size) this.toggleLoadingIndicator(false);
    };
  }

  // Each toggle returns whether a control opened; none opens when its page is no longer active.

  toggleOTPcontrol(record: ControlSwitchRecord, sender: object): boolean {
    return this.open('OTP', record, sender);
  }

  togglePINcontrol(record: ControlSwitchRecord, sender: object): boolean {
    return this.open('PIN', record, sender);
  }

  toggleMSGcontrol(record: ControlSwitchRecord, sender: object): boolean {
    return this.open('MSG', record, sender);
  }

  toggleDTTMpickercontrol(record: ControlSwitchRecord, sender: object): boolean {
    return this.open('DTTMPC', record, sender);
  }

  private open(ctrl: ControlName, record: ControlSwitchRecord, sender: object): boolean {
    if (!this.connected) return false;
    record.ctrl = ctrl;
    record.show = true;
    this.sender = sender;
    this.values.next(record);
    const taken = this.sender === undefined;
    this.sender = undefined;
    return taken;
  }
}
