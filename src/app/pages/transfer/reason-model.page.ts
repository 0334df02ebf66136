/*
 * Offers one text field in a modal and hands the text to whoever opened it. There are three ways
 * out, each with its own result: Submit closes with the field's value, Cancel closes without a
 * result, and the back key closes with null.
 */
import { Component, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { ModalPage } from '../../core/page';

/** Asks why a request is rejected. The phone's back key gives up the whole decision: the result is null. */
@Component({
  selector: 'page-reason-model',
  imports: [FormsModule, IonButton, IonInput, PageFrameComponent, TranslatePipe],
  template: `
    <page-frame heading="REJECT REASON" arrow="pop">
      <section class="card">
        <ion-input
          maxlength="30"
          [attr.aria-label]="'REJECT REASON' | translate"
          [placeholder]="'please write Reason' | translate"
          [(ngModel)]="reason"
        />
      </section>
      <ion-button pageFooter fill="outline" (click)="close()">{{ 'Cancel' | translate }}</ion-button>
      <ion-button pageFooter (click)="submit()">{{ 'Submit' | translate }}</ion-button>
    </page-frame>
  `,
})
export class ReasonModelPage extends ModalPage<string | null> {
  /**
   * Undefined, not an empty text, marks a field that nobody has touched. Typing writes straight
   * into the signal, and the field takes 30 characters at most.
   */
  protected readonly reason = signal<string | undefined>(undefined);

  protected submit(): void {
    if (this.reason() === undefined) void this.alertCtrl.presentAlert('please enter valid Reason', 'Alert', 'Dismiss');
    this.close(this.reason());
  }

  /**
   * Null has to stay distinct from the missing result of Cancel, or the opener could not tell the
   * two apart.
   */
  override onBack(): void {
    this.close(null);
  }
}
