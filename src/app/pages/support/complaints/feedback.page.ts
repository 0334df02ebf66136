import { Component, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { TranslatePipe } from '@ngx-translate/core';
import type { FeedbackRecord } from '#contract';
import { EmptyStateComponent } from '../../../controls/empty-state/empty-state.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action, saving } from '../../../core/action';
import { bankClient, bankIdentity } from '../../../core/session/bank-identity';
import { DayPipe } from '../../../core/format/dates';
import { Page } from '../../../core/page';
import { nothingDone } from '../../../core/server/bank-error';
import { noneIfSaidSo, requireSuccess } from '../../../core/server/replies';
import { dialogs } from '../../../device/dialogs';
import { withPlainAlert } from '../../../core/plain-alert';
import { listedRows } from './requests';

/** Sends the bank a free text, and lists the earlier ones with the bank's answers. */
@Component({
  selector: 'page-Feedback',
  imports: [DayPipe, EmptyStateComponent, FormsModule, IonButton, IonTextarea, PageFrameComponent, TranslatePipe],
  templateUrl: './feedback.page.html',
  styleUrl: './answers.scss',
})
export class FeedbackPage extends Page {
  /** True shows the form, false the list. */
  protected readonly feedbackflag = signal(true);
  protected readonly feedbaktext = signal('');
  protected readonly feedbackData = signal<FeedbackRecord[] | undefined>(undefined);

  override onBack(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }

  protected readonly getfeedBack = action(
    withPlainAlert(async () => {
      this.feedbackflag.set(false);
      const { Customer_ID } = bankIdentity(this.userlogindata);
      const request = { ...bankClient(this.userlogindata), Customer_ID };
      const answer = this.apiService.ask('/api/quandimore/GetBankFeedbackList', request, this);
      this.feedbackData.set(await answer.then(listedRows).catch(noneIfSaidSo).catch(nothingDone));
    }),
  );

  protected backfeedBack(): void {
    this.feedbackflag.set(true);
  }

  protected readonly saveFeedback = saving(
    withPlainAlert(async () => {
      const Feedback_description = this.feedbaktext();
      if (!Feedback_description.trim()) {
        this.feedbaktext.set('');
        return dialogs.alert('Please enter your feedback.');
      }
      const request = { ...bankClient(this.userlogindata), Feedback_description };
      requireSuccess(await this.apiService.ask('/api/quandimore/SaveOtherFeedBack', request, this));
      this.feedbaktext.set('');
      dialogs.alert('Thank you for getting in touch!');
    }),
  );
}
