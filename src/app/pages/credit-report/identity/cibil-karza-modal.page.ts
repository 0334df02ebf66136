import { afterRenderEffect, Component, computed, ElementRef, inject, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import type { DocHolder, DocOcrRequest, DocReading, DocReply, DocVerifyRequest } from '#contract';
import { captureDocument, scanProblem } from '../../../controls/capture/capture';
import { CaptureFrameComponent } from '../../../controls/capture/capture-frame.component';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import { formChecks } from '../../../controls/field/form-checks';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { UpperCaseDirective } from '../../../controls/input-filters/input-filters';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Pick } from '../../../controls/pick/pick';
import { action } from '../../../core/action';
import { sentDate } from '../../../core/format/dates';
import { bareBase64 } from '../../../core/format/images';
import { Language } from '../../../core/format/language';
import { ModalPage } from '../../../core/page';
import { messageOf } from '../../../core/server/bank-error';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { identity } from '../../../device/identity';
import { ofNoUse, Refusal, Verified } from './doc-replies';
import { readingRequestOf, verifyRequestOf } from './doc-requests';
import { ID_KINDS, IdCode, IdentityProofResult, IDTypeList, Paper } from './id-kinds';

/** A picture must be smaller than this many KB. */
const PICTURE_LIMIT = 100;

/** Proves who the applicant is: a document is photographed, read and verified, or its number is typed. */
@Component({
  selector: 'page-cibil-karza-modal',
  imports: [
    CaptureFrameComponent,
    EnterNextInputDirective,
    FieldButtonComponent,
    FormsModule,
    IonButton,
    IonInput,
    IonRadio,
    IonRadioGroup,
    IonSelect,
    IonSelectOption,
    PageFrameComponent,
    ProblemDirective,
    TranslatePipe,
    UpperCaseDirective,
  ],
  templateUrl: './cibil-karza-modal.page.html',
  styleUrl: './cibil-karza-modal.page.scss',
})
export class CibilKarzaModalPage extends ModalPage<IdentityProofResult> {
  private readonly pick = inject(Pick);
  private readonly language = inject(Language);

  protected readonly IDTypeList = IDTypeList;
  protected readonly isReadOnly = !!identity.version;
  protected readonly checks = formChecks<keyof Paper>();

  protected readonly IDType = signal<IdCode>('PAN');
  protected readonly kind = computed(() => ID_KINDS[this.IDType()]);
  protected readonly imageType = signal<'front' | 'back'>('front');
  protected readonly side = computed(() => (this.imageType() === 'back' && this.kind().sides.length > 1 ? 1 : 0));
  protected readonly showInputBox = signal(false);
  protected readonly warningDiv = signal(false);
  protected readonly err_message = signal('');
  protected readonly verifyDataResponse = signal<Verified | undefined>(undefined);

  /** Each kind keeps its pictures and its number while another is chosen. */
  private readonly pictures = signal<Partial<Record<`${IdCode}${number}`, string>>>({});
  private readonly numbers = signal<Partial<Record<IdCode, string>>>({});
  protected readonly number = computed(() => this.numbers()[this.IDType()] ?? '');
  protected readonly txt_DOB_DL = signal('');

  /** Counts the customer's changes: a reply to what stood there before one is dropped. */
  private changes = 0;

  private readonly outcome = viewChild<ElementRef<HTMLElement>>('outcome');

  constructor() {
    super();
    // On a small phone the warning and the result appear below the edge of the screen.
    afterRenderEffect(() => this.outcome()?.nativeElement.scrollIntoView({ block: 'nearest' }));
  }

  protected pictureOf(side: number): string | undefined {
    return this.pictures()[`${this.IDType()}${side}`];
  }

  private forgetVerification(): void {
    this.changes++;
    this.verifyDataResponse.set(undefined);
    this.checks.clear();
  }

  protected onIDTypeSelected(code: IdCode): void {
    this.IDType.set(code);
    this.forgetVerification();
  }

  /** "T": the number is typed. "P": back to the picture, where the warning leads to typing again. */
  protected viewTextPanel(mode: 'T' | 'P'): void {
    this.showInputBox.set(mode === 'T');
    this.warningDiv.set(mode !== 'T');
    this.forgetVerification();
  }

  protected typeNumber(text: unknown): void {
    const number = textOf(text).toUpperCase();
    if (number === this.number()) return;
    this.numbers.update((numbers) => ({ ...numbers, [this.IDType()]: number }));
    this.forgetVerification();
  }

  protected typeBirthDate(text: unknown): void {
    this.txt_DOB_DL.set(textOf(text));
    this.forgetVerification();
  }

  protected readonly dateControl = action(async () => {
    const day = await this.pick.day({ wheels: true });
    if (day) this.typeBirthDate(day);
  });

  protected readonly callScanCameraPlugin = action(async () => {
    const place = `${this.IDType()}${this.side()}`;
    const capture = await captureDocument(PICTURE_LIMIT).catch((error) => dialogs.alert(scanProblem(error, ' ')));
    if (!capture) return;
    if (capture.size >= PICTURE_LIMIT) return this.tell({ message: 'Maximum image size 100 kb.' });
    this.pictures.update((pictures) => ({ ...pictures, [place]: `data:image/png;base64,${capture.base64}` }));
    this.forgetVerification();
  });

  protected readonly validateOCR_methods = action(async () => {
    const kind = this.kind();
    if (!kind.cardType) return this.tell(ofNoUse());
    const picture = this.pictureOf(this.side());
    if (!picture) return this.tell({ message: kind.sides[this.side()].missing });
    const reply = await this.ask<DocReading[]>(readingRequestOf(kind, bareBase64(picture)));
    if (!reply) return;
    const reading = kind.reading(reply);
    if (reading === 'type') return this.viewTextPanel('T');
    if (!('read' in reading)) return this.tell(reading);
    this.warningDiv.set(false);
    await this.verifyMethods(reading.read);
  });

  protected readonly validateVeriMethods = action(async () => {
    const typed = { number: this.number(), birthDate: sentDate(this.txt_DOB_DL()) };
    if (await this.checks.pass(this.kind().checks?.(typed) ?? [])) await this.verifyMethods(typed);
  });

  private async verifyMethods(paper: Paper): Promise<void> {
    const kind = this.kind();
    const reply = await this.ask<DocHolder>(verifyRequestOf(kind, paper));
    if (!reply) return;
    const verdict = kind.verdict(reply, paper);
    if (!('proof' in verdict)) {
      // The number may have been misread, and only the warning leads to typing it.
      const wasRead = !this.showInputBox() && kind.entry.leadsBack;
      return this.tell(wasRead ? { warning: verdict.message, ...verdict } : verdict);
    }
    this.warningDiv.set(false);
    this.verifyDataResponse.set(verdict);
  }

  /** Gives nothing when the request has failed, which the customer then reads, or when its reply no longer counts. */
  private async ask<Result>(request: DocOcrRequest | DocVerifyRequest): Promise<DocReply<Result> | undefined> {
    this.forgetVerification();
    const asked = this.changes;
    try {
      const reply = await this.apiService.ask('/api/zoopone/Doc_Process', request, this);
      return asked === this.changes ? (reply as DocReply<Result>) : undefined;
    } catch (error) {
      const reason = messageOf(error) || 'Invalid Image.';
      if (asked === this.changes && !this.life.destroyed) this.tell({ warning: reason, message: reason });
      return undefined;
    }
  }

  private tell({ warning, message }: Refusal): void {
    if (warning !== undefined) {
      this.warningDiv.set(true);
      this.err_message.set(warning);
    }
    if (message) void this.alertCtrl.showToastBottom(this.language.text(message));
  }

  protected dismiss({ proof, holder }: Verified): void {
    this.close({ ViewModalData: proof, IDType: this.IDType(), IDName: this.kind().IdName, holder });
  }
}
