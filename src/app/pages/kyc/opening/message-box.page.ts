import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { StatusMarkComponent } from '../../../controls/status-mark/status-mark.component';
import { LoadingService } from '../../../core/loading.service';
import { ModalPage } from '../../../core/page';

/** A message of several lines in the account opening, or the choice between the names on PAN and Aadhaar card. */
@Component({
  selector: 'messageBox',
  imports: [FormsModule, IonButton, IonRadio, IonRadioGroup, NgTemplateOutlet, PageFrameComponent, StatusMarkComponent],
  providers: [LoadingService],
  templateUrl: './message-box.page.html',
  styles: `
    .message-box {
      padding-top: 24px;
    }
    .message {
      gap: 12px;
      text-align: center;
    }
    status-mark {
      justify-self: center;
    }
    .line {
      min-height: 1lh;
      overflow-wrap: anywhere;
    }
  `,
})
export class MessageBoxPage extends ModalPage<string[] | string | { response: unknown }> {
  static override readonly overPage = true;

  /** The lines, separated by "~". */
  readonly message = input.required<string>();
  /** "N": a confirmation that returns its lines. "AI": the two names. Anything else: a box that only closes. */
  readonly pageflag = input<string>();
  /** How well the names match, in percent. */
  readonly nameAccuracy = input<number>();
  /** Asks whether to continue. */
  readonly isCancel = input<boolean>();

  protected readonly labels = ['PAN : ', 'AADHAAR : '];
  protected readonly DATA = computed(() => this.message().split('~'));
  protected readonly accuracy_bame = computed(() => (this.nameAccuracy() ? this.nameAccuracy()?.toFixed(2) : ''));
  /** Judged by the figure that the customer sees. */
  protected readonly isOk = computed(() => Number(this.accuracy_bame()) > 80);
  protected readonly btn_text = computed(() => (this.isOk() ? 'OK' : this.pageflag() === 'N' ? 'Next' : 'Back'));
  readonly selectedNme = signal('');

  override close(): void {
    if (this.pageflag() === 'N') super.close(this.DATA());
    else if (this.pageflag() !== 'AI' || !this.isOk()) this.cancel();
    else if (this.selectedNme()) super.close(this.selectedNme());
    else void this.alertCtrl.presentToast('Please select name');
  }

  cancel(): void {
    super.close();
  }

  /** Unlike the arrow, the phone's back key is no answer. */
  override onBack(): void {
    this.cancel();
  }

  // No control of the box calls the operations below at present.

  dismiss(): void {
    this.cancel();
  }

  dismiss1(response: unknown): void {
    super.close({ response });
  }

  DismissSubAccount(response: unknown): void {
    this.dismiss1(response);
  }

  Back(): void {
    void this.nav.pop();
  }
}
