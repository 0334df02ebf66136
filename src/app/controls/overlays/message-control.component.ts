/*
 * Shows a text that is sent to its page over the loading service, and reports back when the
 * customer closes it. The base class takes the record and hands it to `open`; OK, the close sign
 * and the back key end in the same method, which runs the record's callback with the page.
 */
import { Component, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ControlSwitchRecord } from '../../core/loading.service';
import { OverlayControl } from './overlay-control';

export interface MessageRequestRecord extends ControlSwitchRecord {
  /** The title; without one the title of the message before stays. */
  mtype?: string;
  msg?: string;
  callback?: (page: object) => void;
}

/** A message box inside a page: title, one text and OK. */
@Component({
  selector: 'msg-control',
  imports: [IonButton],
  template: `
    @if (shown()) {
      <div class="overlay-layer">
        <section class="message-box" role="alertdialog" aria-modal="true" [attr.aria-label]="MType()">
          <header>
            <h2>{{ MType() }}</h2>
            <button type="button" class="close-sign" aria-label="Close" (click)="_Ok_Close()"></button>
          </header>
          <p>{{ HeadDispMsg() }}</p>
          <footer><ion-button (click)="_Ok_Close()">OK</ion-button></footer>
        </section>
      </div>
    }
  `,
})
export class MessageControlComponent extends OverlayControl<MessageRequestRecord> {
  readonly page = input.required<object>();
  protected readonly ctrl = 'MSG';
  protected readonly MType = signal('Message');
  protected readonly HeadDispMsg = signal('');
  private objmsg?: MessageRequestRecord;

  protected open(request: MessageRequestRecord): void {
    this.objmsg = request;
    if (request.mtype) this.MType.set(request.mtype);
    // Unlike the title, a missing text empties the box.
    this.HeadDispMsg.set(request.msg ?? '');
  }

  protected override onBack(): void {
    this._Ok_Close();
  }

  protected _Ok_Close(): void {
    // Hidden and emptied before the callback runs, because that may send the next message: done
    // afterwards, this would close the new box and wipe its text.
    this.shown.set(false);
    this.HeadDispMsg.set('');
    this.objmsg?.callback?.(this.page());
  }
}
