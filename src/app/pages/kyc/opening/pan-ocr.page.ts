import { Component, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TranslatePipe } from '@ngx-translate/core';
import type { CardReading } from '#contract';
import type { Capture } from '../../../controls/capture/capture';
import { CaptureFrameComponent } from '../../../controls/capture/capture-frame.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { reasonAmong } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { panCardReading } from '../id-verification';
import { forgetApplicant } from './applicant';
import { PictureSource, PictureSourcesComponent } from './picture-sources.component';
import { ProofPage } from './proof-page';

/** The first step of opening an account: the applicant's PAN card is read and verified. */
@Component({
  selector: 'page-sample',
  imports: [CaptureFrameComponent, IonButton, PageFrameComponent, PictureSourcesComponent, TranslatePipe],
  templateUrl: './pan-ocr.page.html',
  styleUrl: './opening.scss',
})
export class PanOcrPage extends ProofPage {
  protected readonly PanImageShow = signal('');
  protected readonly PAN_UserName = signal('');
  protected readonly Pan_Number = signal('');
  /** The card was refused. */
  protected readonly invalidDetail = signal(false);
  /** The card was accepted, despite the name. */
  protected readonly InvalidCardDetal = signal(false);

  constructor() {
    super();
    forgetApplicant(this.apiService);
  }

  protected readonly changePicture = action(async (source: PictureSource) => {
    const capture = await this.takePicture(source);
    if (!capture) return;
    this.PanImageShow.set(capture.picture);
    try {
      await this.callMerchant(capture);
    } finally {
      // After a failed request the earlier card still counts: nobody may go on with it while seeing his own.
      if (this.InvalidCardDetal()) this.PanImageShow.set(this.apiService.IdentityProof ?? '');
    }
  });

  private async callMerchant(capture: Capture): Promise<void> {
    await this.startGateway();
    await this.OCR_PAN(capture).catch((error: unknown) => {
      if (this.tellFailure(error)) this.showAccepted(false); // the message points to the manual entry
    });
  }

  private async OCR_PAN({ picture, base64 }: Capture): Promise<void> {
    if (!base64) return this.say('Please Capture or Select a photo of PAN card of the Client.');
    const reply = await this.verify<CardReading>(panCardReading(base64));
    const pan = textOf(reply.result?.pan_number?.API);
    if (reply.id_type !== 'PAN') return this.refuse('Invalid  Photo! Please Enter Valid Image');
    if (reply.verification_status === 'FAILED' || !pan)
      return this.refuse(reasonAmong(reply.msg) || 'Please Enter Proper PAN !');
    this.apiService.verifyPANDetail = reply.result;
    this.apiService.IdentityProof = picture;
    this.Pan_Number.set(pan);
    this.PAN_UserName.set(textOf(reply.result?.card_holder_name?.API));
    this.showAccepted(true);
  }

  private refuse(reason: string): void {
    this.say(reason);
    this.showAccepted(false);
  }

  private showAccepted(accepted: boolean): void {
    this.InvalidCardDetal.set(accepted);
    this.invalidDetail.set(!accepted);
  }

  protected OpenManualPage(): void {
    void this.nav.push('ManuallypanVerifyPage');
  }

  protected nextProcess(): void {
    if (!this.changePicture.running()) void this.nav.push('AddressProofPage');
  }
}
