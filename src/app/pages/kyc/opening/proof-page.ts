import { Directive, inject } from '@angular/core';
import type { IdVerificationReply, IdVerificationRequest } from '#contract';
import { Capture, fitted } from '../../../controls/capture/capture';
import { Language } from '../../../core/format/language';
import { Page } from '../../../core/page';
import { BankError, messageOf } from '../../../core/server/bank-error';
import { camera } from '../../../device/camera';
import { gatewayStart, ID_VERIFICATION, UNREADABLE_PICTURE } from '../id-verification';
import type { PictureSource } from './picture-sources.component';

const LIMIT = 100; // KB

/** A page on which an applicant has a document photographed and verified. */
@Directive()
export abstract class ProofPage extends Page {
  private readonly language = inject(Language);

  /** Nothing when the applicant calls it off, or has left the page meanwhile. */
  protected async takePicture(source: PictureSource): Promise<Capture | undefined> {
    try {
      const picture = await (source === 'camera' ? camera.take() : camera.pick());
      const capture = picture ? await fitted(picture, LIMIT) : undefined;
      return this.life.destroyed ? undefined : capture;
    } catch (error) {
      throw new BankError((error as Error).message);
    }
  }

  /** Every verification begins with this. */
  protected startGateway(): Promise<IdVerificationReply> {
    return this.apiService.askBeforeLogin(ID_VERIFICATION, gatewayStart(), this).catch(() => {
      throw new BankError(this.language.text('Server Error Please try after some time'));
    });
  }

  protected verify<Result>(request: IdVerificationRequest): Promise<IdVerificationReply<Result>> {
    return this.apiService.askBeforeLogin(ID_VERIFICATION, request, this) as Promise<IdVerificationReply<Result>>;
  }

  /** Tells why a reading has failed, and gives whether it was the picture that the service has refused. */
  protected tellFailure(error: unknown): boolean {
    const text = messageOf(error);
    if (text === UNREADABLE_PICTURE) this.say('Could not Scan photo, Please Enter your PAN Below!');
    void this.alertCtrl.showToastBottom(text);
    return text === UNREADABLE_PICTURE;
  }

  /** Shows one of our own texts in the applicant's language. */
  protected say(text: string): void {
    void this.alertCtrl.showToastBottom(this.language.text(text));
  }
}
