/*
 * Lets the customer type an OTP, has `Verification` check it or send a new one, and passes the
 * outcome first to the page's `Callback_Clear`, then to the record's `answered`. One record is
 * held from `open` until the answer, and verifying and resending work on that same object. A
 * failed check leaves the layer open for another try, unless it was the last one. Closing has to
 * wait while a request is running.
 */
import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { saving } from '../../core/action';
import { AlertService } from '../../core/alert.service';
import { Hold } from '../../core/hold';
import { CallingPage } from '../../core/server/api.service';
import { messageOf, savingFailure } from '../../core/server/bank-error';
import { dialogs } from '../../device/dialogs';
import { BackArrowComponent } from '../back-arrow/back-arrow.component';
import { LastRefusal, RowRefusal, Verification } from '../debit/verification';
import { DigitBoxesComponent } from '../digit-boxes/digit-boxes.component';
import { Countdown } from './countdown';
import { lockForm } from '../../core/lock-form';
import { MessageRequestRecord } from './message-control.component';
import { OtpPage, OtpProcessRecord, OtpResult } from './otp-record';
import { OverlayControl } from './overlay-control';

/** Takes the OTP that the bank has sent and has the bank do what waits for it. Its page gets the answer. */
@Component({
  selector: 'otp-control',
  imports: [BackArrowComponent, DigitBoxesComponent, IonButton],
  templateUrl: './otp-control.component.html',
  styleUrl: './otp-control.component.scss',
})
export class OtpControlComponent extends OverlayControl<OtpProcessRecord> {
  private readonly verification = inject(Verification);
  private readonly alertCtrl = inject(AlertService);
  private readonly hold = inject(Hold);
  /**
   * The control's own element, not the page's; the page is reached through its parent. It must
   * stay above `caller`, which reads it while the fields are being set.
   */
  private readonly pageElement: Element = inject(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly boxes = viewChild(DigitBoxesComponent);

  readonly page = input.required<OtpPage>();
  protected readonly ctrl = 'OTP';
  /** The control asks the bank in its own name. */
  private readonly caller: CallingPage = {
    loadingService: this.loadingService,
    CBS: 'Y',
    life: inject(DestroyRef),
    pageElement: this.pageElement,
  };

  private objotp?: OtpProcessRecord;
  protected readonly mobile = signal('');
  protected readonly otp = signal('');
  protected readonly otpLength = computed(() => this.otp().length === 6);
  /**
   * Has to be made while the fields are being set, because its constructor injects.
   */
  protected readonly countdown = new Countdown();

  /** One request at a time, whatever is tapped or pressed. */
  private readonly request = saving((work: () => Promise<void>) => work());

  protected open(record: OtpProcessRecord): void {
    // A record that is still waiting is replaced by the new one. Without this answer its `askOtp`
    // promise would never settle.
    this.objotp?.answered?.(false);
    this.objotp = record;
    this.lockPage(true);
    // Leaves out the first six digits: 9800000101 is shown as 0101.
    this.mobile.set(String(record.mobile).slice(6));
    this.otp.set('');
    this.countdown.start(record.otpExpDur);
    // The boxes exist only once the layer has been rendered.
    afterNextRender({ read: () => this.boxes()?.focus() }, { injector: this.injector });
  }

  protected _validateOTP(): void {
    if (this.request.running()) return;
    if (this.otpLength()) void this.request(() => this.save());
    else this.say(' Please Enter Proper OTP!');
  }

  protected GenerateNewOTP(): void {
    void this.request(async () => {
      try {
        await this.verification.resend(this.objotp!, this.caller);
        // Reached only when a new OTP was sent, by then with its validity in the record. After a
        // refusal the countdown stays as it was.
        this.countdown.start(this.objotp!.otpExpDur);
        this.boxes()?.focus(); // the button that was tapped goes away
      } catch (error) {
        const message: MessageRequestRecord = { mtype: 'Mandatory', msg: messageOf(error) };
        // False when no message box in the page has taken the message.
        if (!this.loadingService.toggleMSGcontrol(message, this.page())) this.say(messageOf(error));
      }
    });
  }

  protected Close(): void {
    if (this.request.running() || !dialogs.confirm('Do You Want To Cancel?')) return;
    void this.answer(this.verification.cancel(this.objotp!));
  }

  private async save(): Promise<void> {
    const record = this.objotp!;
    try {
      // If this were awaited, the request would last as long as the page's callback. A callback
      // that opens the control again and waits for its OTP would then wait for ever, as each tap
      // on verify would be ignored.
      if (await this.verification.verify(record, this.otp(), this.caller)) void this.answer(record);
    } catch (error) {
      if (error instanceof RowRefusal) dialogs.alert(error.message);
      else this.say(savingFailure(error));
      if (error instanceof LastRefusal) void this.answer({ close: 'F' });
    }
  }

  /** Not waited for: the page may open this control again. */
  private async answer(result: OtpResult): Promise<void> {
    const answered = this.objotp?.answered;
    // Cleared, like the lines below, before the callback: if that opens the control again, `open`
    // would otherwise answer false for this finished record, and the new layer would be hidden and
    // unlocked.
    this.objotp = undefined;
    this.shown.set(false);
    this.lockPage(false);
    this.countdown.stop();
    try {
      await this.hold.saving(this.pageElement, () => this.page().Callback_Clear(result));
    } catch (error) {
      void this.alertCtrl.showToastBottom(savingFailure(error));
    }
    // Runs even when the callback has failed. It gives true for a record, which has no `close`,
    // and false for `{ close: 'F' }`.
    answered?.(!result.close);
  }

  private lockPage(locked: boolean): void {
    lockForm(this.pageElement.parentElement, locked, this.pageElement);
  }

  private say(text: string): void {
    void this.alertCtrl.presentAlert(text, 'Kavu');
  }
}
