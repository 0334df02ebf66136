import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { phonePortraitOutline } from 'ionicons/icons';
import type { ByteArray, PinCodeLevelRow } from '#contract';
import { askDate } from '../../../controls/date-picker/ask-date';
import { DateTimePickerControlComponent } from '../../../controls/date-picker/date-time-picker-control.component';
import { formChecks } from '../../../controls/field/form-checks';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action, latest, saving } from '../../../core/action';
import { bareBase64 } from '../../../core/format/images';
import { Language } from '../../../core/format/language';
import { Page } from '../../../core/page';
import { isRefusal, nothingDone } from '../../../core/server/bank-error';
import { requireRecords, requireSome, rowsOrReason, unaccepted } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { FORM_PARTS } from '../form-parts';
import { PhotoButtonComponent } from '../photo-button.component';
import { Pictures } from '../pictures';
import { ProofRowComponent } from '../proof-row.component';
import { Slot, SLOTS } from './picture-slots';
import { FieldName, FIRST_NAME_NOT_LETTERS, Tab } from './profile-fields';
import { PickerCode, ProfileForm } from './profile-form';
import { saveRequest, viewRequest } from './requests';

const PERSON = ['First Name', 'Middle Name', 'Last Name'];
const MERCHANT = ['Merchant Name', 'Merchant Middle Name', 'Merchant Last Name'];

/** The client's profile in three tabs: personal, business and bank details, with the proofs and the photo. */
@Component({
  selector: 'page-tab',
  imports: [
    FORM_PARTS,
    DateTimePickerControlComponent,
    IonIcon,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    PhotoButtonComponent,
    ProofRowComponent,
  ],
  templateUrl: './tab.page.html',
  styleUrl: './tab.page.scss',
  providers: [ProfileForm],
})
export class TabPage extends Page {
  private readonly language = inject(Language);
  private readonly pictures = inject(Pictures);
  private readonly frame = viewChild.required(PageFrameComponent);
  private readonly loginInfo = this.userlogindata.loginInfo;

  protected readonly form = inject(ProfileForm);
  protected readonly fields = this.form.fields;
  protected readonly checks = formChecks<FieldName | Slot>();
  protected readonly phonePortraitOutline = phonePortraitOutline;
  /** "N" a new profile, "Y" an approved one, "R" a rejected one, which is only shown. */
  protected readonly APPROVE = this.loginInfo.approvalflag ?? 'N';
  protected readonly Mobile = this.loginInfo.LOGIN_USER_ID;
  protected readonly isRoot = signal(false);
  /** The tab that is shown, and the one that is marked: a tapped tab stays marked when its checks fail. */
  protected readonly tab = signal<Tab>('Personal');
  protected readonly icons = signal<Tab | 'standard'>('standard');
  protected readonly nameLabels = computed(() => (this.form.individual() ? PERSON : MERCHANT));
  protected readonly btnName = computed(() => (this.APPROVE === 'Y' && this.form.individual() ? 'Submit' : 'Next'));
  protected readonly gstname = signal('');
  /** Written by the date picker. */
  selectvalue?: string;
  private pincodeAnswered?: Promise<void>;
  /** The place that the form holds is not that of its pincode. */
  private placeMissing = false;

  private readonly getUserData = action(async () => {
    const types = await this.apiService.ask('/auth/local/Search', { userid: 1, keyword: 'CUSTMAST' }, this);
    this.form.customerType.set(requireRecords(types));
    if (this.APPROVE === 'Y' || this.APPROVE === 'R') await this.GetClientData();
  });

  constructor() {
    super();
    if (this.loginInfo.token) void this.getUserData();
  }

  ionViewWillEnter(): void {
    void this.nav.canGoBack().then((can) => this.isRoot.set(!can));
  }

  override onBack(): void {
    if (this.APPROVE === 'Y') super.onBack();
    else void this.alertCtrl.presentConfirm(this.language.text('Do you want to close app..?'));
  }

  private async GetClientData(): Promise<void> {
    const reply = await this.apiService.ask('/auth/local/addClient', viewRequest(this.loginInfo), this);
    const [row] = requireSome(rowsOrReason(reply), this.language.text('No Record Available'));
    this.form.load(row, reply.cursor2 ?? []);
  }

  // From tab to tab

  protected selectTab(tab: Tab): void {
    this.tab.set(tab);
    this.icons.set(tab);
    this.frame().toTop();
  }

  /** The segment marks the tapped tab after this handler, so the step that may mark another one waits for it. */
  protected tapTab(tab: Tab): void {
    this.icons.set(tab);
    setTimeout(() => void this.savedata());
  }

  protected readonly savedata = saving(async () => {
    // An empty form must not be saved over a stored profile.
    if (this.APPROVE === 'Y' && !this.form.loaded) return this.getUserData();
    await this.pincodeAnswered;
    const checks = this.form.checks('Personal');
    if (checks.find(([, wrong]) => wrong)?.[2] === FIRST_NAME_NOT_LETTERS) this.selectTab('Personal');
    if (!(await this.checks.pass(checks))) return;
    await this.findMissingPlace();

    if (this.APPROVE === 'N') {
      const { firstname, middlename, lastname, accountname } = this.fields;
      accountname.set([firstname(), middlename(), lastname()].filter((name) => name !== undefined).join(' '));
    } else if (this.APPROVE !== 'Y') return;
    if (this.form.individual()) await this.finish();
    else this.selectTab('Business');
  });

  protected readonly saveBusiness = saving(async () => {
    if (await this.checks.pass(this.form.checks('Business'))) await this.finish();
  });

  protected readonly saveBank = saving(async () => {
    if (await this.checks.pass(this.form.checks('Bank'))) await this.SignUp_data();
  });

  /** Only a new client has the Bank tab. */
  private async finish(): Promise<void> {
    if (this.APPROVE === 'Y') await this.SignUp_data();
    else this.selectTab('Bank');
  }

  private async SignUp_data(): Promise<void> {
    const profile = this.form.profile();
    const reply = await this.apiService.ask('/auth/local/addClient', saveRequest(this.loginInfo, profile), this);
    if (reply.status !== 'RNF') throw unaccepted(reply);

    this.form.fill();
    const approved = this.APPROVE === 'Y';
    if (approved) this.showPhoto(profile.clientphoto);
    this.say(approved ? 'Your Profile Updated Successfully' : 'Your Request Send Successfully For Approval');
    await this.nav.setRoot('FirstPage');
  }

  // Look-ups

  protected getAddressDatabyPin(PinCode: string): void {
    this.fields.pincode.set(PinCode);
    if (!PinCode) this.form.restorePlace();
    if (PinCode.length < 6) return;
    this.placeMissing = true;
    this.pincodeAnswered = this.findPlace(PinCode);
  }

  private readonly findPlace = latest({
    ask: (PinCode: string) => this.placeOf(PinCode),
    stillWanted: (PinCode) => PinCode === this.fields.pincode(),
    take: (rows) => this.setPlace(rows),
  });

  private async placeOf(PinCode: string): Promise<PinCodeLevelRow[]> {
    const reply = await this.apiService.ask('/api/quandimore/GetPinCodeData', { PinCode }, this);
    return requireSome(rowsOrReason(reply), this.language.text('No Record Available'));
  }

  private setPlace(rows?: PinCodeLevelRow[]): void {
    this.form.setPlace(rows);
    this.placeMissing = false;
  }

  /** Asks again for a place that did not come. Only a new client, who has none stored, is saved without one. */
  private async findMissingPlace(): Promise<void> {
    const PinCode = this.fields.pincode();
    if (!this.placeMissing || !PinCode) return;
    try {
      this.setPlace(await this.placeOf(PinCode));
    } catch (error) {
      if (this.APPROVE !== 'N' || !isRefusal(error)) nothingDone(error);
      this.setPlace();
    }
  }

  protected checkGST(typed: string): void {
    const GSTNumber = typed.toUpperCase();
    const changed = GSTNumber !== this.fields.gstin()?.toUpperCase();
    this.fields.gstin.set(typed);
    if (!changed) return;
    this.gstname.set('');
    if (GSTNumber.length === 15) void this.findGstName(GSTNumber);
  }

  private readonly findGstName = latest({
    ask: (GSTNumber: string) => {
      const { CLIENT_MST_ID, LOGIN_USER_ID, INSTI_MST_ID, INSTI_SUB_MST_ID } = this.loginInfo;
      const request = {
        Flag: 'R',
        ClientMstId: CLIENT_MST_ID,
        LoginUserID: LOGIN_USER_ID,
        InstitutionMstID: INSTI_MST_ID,
        InstitutionSubMstID: INSTI_SUB_MST_ID,
        GSTNumber,
        SecretKey: '',
        Enter_User_Id: LOGIN_USER_ID,
      } as const;
      return this.apiService.ask('/api/quandimore/GetGSTData', request, this);
    },
    stillWanted: (GSTNumber) => GSTNumber === this.fields.gstin()?.toUpperCase(),
    take: ({ message }) => this.gstname.set(textOf(message)),
  });

  // Pickers and pictures

  protected async DateTimeCtrl(field: 'DOB' | 'GSTREGDATE'): Promise<void> {
    if (!(await askDate(this)) || !this.selectvalue) return;
    this.fields[field].set(this.selectvalue);
    this.checks.clear();
  }

  protected readonly presentDropdownModal = action(async (code: PickerCode) => {
    const { keyword, missing } = this.form.searchFor(code);
    if (missing) return this.say(missing);
    const chosen = await this.nav.openModal('MasterSearchModalPage', { input: keyword });
    if (!chosen) return;
    const [id, name = ''] = chosen.ID.split('~');
    this.form.choose(code, id, name);
  });

  protected readonly changePicture = saving(async (slot: Slot) => {
    // Only the loaded profile tells which stored proof the picture replaces.
    if (this.APPROVE === 'Y' && !this.form.loaded) return this.getUserData();
    if (this.form.proofs()[slot].id === undefined) return this.say(SLOTS[slot].kindFirst);
    const picture = await this.pictures.ask({ removable: true });
    if (!picture) return; // a proof cannot be removed
    this.form.changeProof(slot, { picture });
    this.checks.clear();
    if (this.APPROVE === 'Y') await this.SaveImage(picture, slot);
  });

  protected readonly changePhoto = saving(async () => {
    const picture = await this.pictures.ask({ removable: true });
    if (picture === undefined) return;
    this.form.clientphoto.set(picture);
    if (this.APPROVE === 'Y' || !picture) await this.SaveImage(picture);
  });

  private async SaveImage(picture: string, slot?: Slot): Promise<void> {
    await this.pictures.send(this, picture, slot && this.form.proofs()[slot]);
    if (!slot) this.showPhoto(picture);
    this.say(this.APPROVE === 'Y' ? 'Image Updated Successfully' : 'Image Inserted Successfully');
  }

  /** Shows the stored photo, or that there is none, on the other pages too. */
  private showPhoto(picture: string): void {
    this.userlogindata.loginInfo = { ...this.userlogindata.loginInfo, CLIENT_PHOTO: bytesOf(picture) };
    this.userlogindata.TempImage = null; // an earlier upload would be shown in its place
  }

  private say(text: string): void {
    void this.alertCtrl.showToastBottom(this.language.text(text));
  }
}

/** A data URL in the form in which the login record holds pictures. */
function bytesOf(picture: string): ByteArray | null {
  const data = Array.from(atob(bareBase64(picture)), (character) => character.charCodeAt(0));
  return data.length ? { type: 'Buffer', data } : null;
}
