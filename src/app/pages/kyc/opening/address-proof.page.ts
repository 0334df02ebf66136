import { Component, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import type { CardInfo, ProofCheck, ProofKind } from '#contract';
import type { Capture } from '../../../controls/capture/capture';
import { CaptureFrameComponent } from '../../../controls/capture/capture-frame.component';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { listOf } from '../../../core/server/lists';
import { settings } from '../../../core/settings';
import { textOf } from '../../../core/texts';
import { offlineAadhaar, OfflineAadhaarFailure } from '../../../device/offline-aadhaar';
import { proofReading } from '../id-verification';
import { forgetAddressProof } from './applicant';
import { PictureSource, PictureSourcesComponent } from './picture-sources.component';
import { ProofPage } from './proof-page';
import { AddressProofArray, ProofCode, PROOFS } from './proofs';

/** The second step of opening an account: the applicant proves the address with one of four documents. */
@Component({
  selector: 'page-address-proof',
  imports: [
    CaptureFrameComponent,
    IonButton,
    IonSelect,
    IonSelectOption,
    PageFrameComponent,
    PictureSourcesComponent,
    TranslatePipe,
  ],
  templateUrl: './address-proof.page.html',
  styleUrl: './opening.scss',
})
export class AddressProofPage extends ProofPage {
  protected readonly AddressProofArray = AddressProofArray;
  protected readonly addressProof = signal<ProofCode | undefined>(undefined);
  protected readonly AddressImageView = signal('');
  /** The last picture could not be read. */
  protected readonly InvalidCardDetal = signal(false);

  protected readonly AadharDetail = signal(false);
  protected readonly VoterDetail = signal(false);
  protected readonly fullName = signal('');
  protected readonly aadharnumber = signal('');
  protected readonly DOB = signal('');
  protected readonly VoterIdepic_no = signal('');
  /** Shows the Process button, despite the name. */
  protected readonly hideForProccess = signal(false);
  /** The name on the proofs accepted so far. */
  private holder = '';

  constructor() {
    super();
    forgetAddressProof(this.apiService);
  }

  selectAddressProof(code: ProofCode): void {
    this.addressProof.set(code);
  }

  protected readonly changePicture = action(async (source: PictureSource) => {
    const code = this.addressProof();
    if (!code) return;
    if (code === 'AADHAR') return this.callMerchant(code);
    const capture = await this.takePicture(source);
    if (!capture) return;
    this.AddressImageView.set(capture.picture);
    this.InvalidCardDetal.set(false);
    await this.callMerchant(code, capture);
  });

  private async callMerchant(code: ProofCode, capture?: Capture): Promise<void> {
    const gateway = await this.startGateway();
    if (code === 'AADHAR') return this.openAdharPlugin(textOf(gateway.id));
    if (!capture) return this.say('Please Capture or Select a photo of PAN card of the Client.');
    const card = await this.AddressOCR(code, capture.base64);
    if (card) await this.checkProof(code, card, capture.picture);
    else this.InvalidCardDetal.set(true);
  }

  private async openAdharPlugin(zoop_transaction_id: string): Promise<void> {
    try {
      const result = await offlineAadhaar.start({ zoop_transaction_id, zoop_env: settings.aadhaarEnvironment });
      if (!result || this.life.destroyed) return;
      this.keepOnlyProofsOf(result.transaction_data?.BasicInfo?.Name);
      this.apiService.aadharuserDetail = result;
      this.fullName.set(textOf(result.transaction_data?.BasicInfo?.Name));
      this.aadharnumber.set(textOf(result.transaction_data?.AadhaarInfo));
      this.DOB.set(textOf(result.transaction_data?.BasicInfo?.DOB));
      this.showResult('aadhaar');
    } catch (error) {
      const { sdk_response, message } = error as OfflineAadhaarFailure;
      const text = sdk_response || message;
      if (text) void this.alertCtrl.showToastBottom(text);
      this.showResult('none');
    }
  }

  /** What is printed on the document; nothing, after a message, when it is unreadable or another one. */
  private async AddressOCR(kind: ProofKind, base64: string): Promise<CardInfo | undefined> {
    try {
      const reply = await this.verify<{ card_info?: CardInfo }[]>(proofReading(kind, base64));
      const card = listOf(reply.result).at(0)?.card_info;
      if (card && reply.id_type === kind && PROOFS[kind].isRead(reply)) return card;
      this.say(PROOFS[kind].notRead);
    } catch (error) {
      this.tellFailure(error);
    }
    return undefined;
  }

  private async checkProof(kind: ProofKind, card: CardInfo, picture: string): Promise<void> {
    const proof = PROOFS[kind];
    const { response_msg, result } = await this.verify<ProofCheck>(proof.check(card));
    if (response_msg !== 'Success') return this.say(proof.refused);
    this.keepOnlyProofsOf(result?.name || card.name);
    this.apiService[proof.result] = result ?? {};
    this.apiService.AddressImage = picture;
    this.hideForProccess.set(true);
    if (kind !== 'VOTERID') return;
    this.fullName.set(textOf(result?.name));
    this.VoterIdepic_no.set(textOf(result?.epic_no));
    this.showResult('voter');
  }

  /** A proof in another name replaces the earlier ones, or one person's picture would go with another's data. */
  private keepOnlyProofsOf(name: unknown): void {
    const holder = textOf(name).replace(/\s+/g, ' ').trim().toUpperCase();
    if (!holder) return;
    if (this.holder && holder !== this.holder) {
      forgetAddressProof(this.apiService);
      this.showResult('none');
    }
    this.holder = holder;
  }

  private showResult(card: 'aadhaar' | 'voter' | 'none'): void {
    this.AadharDetail.set(card === 'aadhaar');
    this.VoterDetail.set(card === 'voter');
    this.hideForProccess.set(true);
  }

  protected submit(): void {
    if (!this.changePicture.running()) void this.nav.push('PreviewDetailPage');
  }
}
