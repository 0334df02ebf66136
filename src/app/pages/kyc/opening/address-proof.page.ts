import { Component, computed, signal } from '@angular/core';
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
import { namesDiffer, textOf } from '../../../core/format/texts';
import { offlineAadhaar, OfflineAadhaarFailure } from '../../../device/offline-aadhaar';
import { proofReading } from '../id-verification';
import { AddressResults, holdAddressProof } from './applicant';
import { PictureSource, PictureSourcesComponent } from './picture-sources.component';
import { ProofPage } from './proof-page';
import { AddressProofArray, ProofCode, PROOFS } from './proofs';

/** The proofs that one person has had accepted. */
interface AcceptedProof extends AddressResults {
  holder?: string;
  /** The result that is shown below the frame. */
  card?: 'aadhaar' | 'voter';
}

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
  /** What the page shows as accepted and what the application sends both follow from this. Set it with `keep`. */
  private readonly accepted = signal<AcceptedProof | undefined>(undefined);
  /** A picture that is being checked, or was refused while there is nothing to go on with. */
  private readonly attempt = signal<{ picture: string; unreadable?: true } | undefined>(undefined);

  protected readonly AddressImageView = computed(() => this.attempt()?.picture ?? this.accepted()?.AddressImage ?? '');
  /** The picture was refused. On the page for the PAN card this name means the opposite. */
  protected readonly InvalidCardDetal = computed(() => !!this.attempt()?.unreadable);
  protected readonly AadharDetail = computed(() => this.accepted()?.card === 'aadhaar');
  protected readonly VoterDetail = computed(() => this.accepted()?.card === 'voter');
  private readonly aadhaar = computed(() => this.accepted()?.aadharuserDetail?.transaction_data);
  private readonly voter = computed(() => this.accepted()?.VoterverifyObj);
  protected readonly fullName = computed(() =>
    textOf(this.VoterDetail() ? this.voter()?.name : this.aadhaar()?.BasicInfo?.Name),
  );
  protected readonly aadharnumber = computed(() => textOf(this.aadhaar()?.AadhaarInfo));
  protected readonly DOB = computed(() => textOf(this.aadhaar()?.BasicInfo?.DOB));
  protected readonly VoterIdepic_no = computed(() => textOf(this.voter()?.epic_no));
  /** Shows the Process button, despite the name. */
  protected readonly hideForProccess = computed(() => !!this.accepted());

  constructor() {
    super();
    this.keep(undefined);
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
    this.attempt.set({ picture: capture.picture });
    try {
      await this.callMerchant(code, capture);
    } finally {
      // After a refusal the earlier proof still counts: nobody may go on with it while seeing another picture.
      if (this.accepted()) this.attempt.set(undefined);
    }
  });

  private async callMerchant(code: ProofCode, capture?: Capture): Promise<void> {
    const gateway = await this.startGateway();
    if (code === 'AADHAR') return this.openAdharPlugin(textOf(gateway.id));
    if (!capture) return this.say('Please Capture or Select a photo of PAN card of the Client.');
    const card = await this.AddressOCR(code, capture.base64);
    if (card) await this.checkProof(code, card, capture.picture);
    else this.attempt.set({ picture: capture.picture, unreadable: true });
  }

  private async openAdharPlugin(zoop_transaction_id: string): Promise<void> {
    try {
      const result = await offlineAadhaar.start({ zoop_transaction_id, zoop_env: settings.aadhaarEnvironment });
      if (!result || this.life.destroyed) return;
      this.accept(result.transaction_data?.BasicInfo?.Name, { aadharuserDetail: result, card: 'aadhaar' });
    } catch (error) {
      const { sdk_response, message } = error as OfflineAadhaarFailure;
      const text = sdk_response || message;
      if (text) void this.alertCtrl.showToastBottom(text);
      // The applicant may go on all the same. An earlier Aadhaar goes with its card; a picture stays in the frame.
      if (!this.life.destroyed) this.keep({ ...this.accepted(), aadharuserDetail: undefined, card: undefined });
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
    this.accept(result?.name || card.name, {
      [proof.result]: result ?? {},
      AddressImage: picture,
      ...(kind === 'VOTERID' && { card: 'voter' }),
    });
  }

  /** A proof in another name replaces the earlier ones, or one person's picture would go with another's data. */
  private accept(name: unknown, proof: AcceptedProof): void {
    const earlier = namesDiffer(name, this.accepted()?.holder) ? undefined : this.accepted();
    this.keep({ ...earlier, ...proof, holder: textOf(name) || earlier?.holder });
  }

  private keep(proof: AcceptedProof | undefined): void {
    this.accepted.set(proof);
    this.attempt.set(undefined);
    holdAddressProof(this.apiService, proof ?? {});
  }

  protected submit(): void {
    if (!this.changePicture.running()) void this.nav.push('PreviewDetailPage');
  }
}
