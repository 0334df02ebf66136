import { Component, computed, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { callOutline, mailOutline, navigateOutline } from 'ionicons/icons';
import { captureDocument, scanProblem } from '../../controls/capture/capture';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { saving } from '../../core/action';
import { Language } from '../../core/format/language';
import { Page } from '../../core/page';
import { BankError, savingFailure } from '../../core/server/bank-error';
import { NoSuccess } from '../../core/server/replies';
import { textOf } from '../../core/format/texts';
import { camera } from '../../device/camera';
import { dialogs } from '../../device/dialogs';
import { clientpic } from './built-in-pictures';
import { maskDate, maskMiddle, maskStart } from './masks';
import { PhotoButtonComponent } from './photo-button.component';
import { Pictures } from './pictures';

/** What the bank knows about the customer, partly masked, and his photo, which he can replace. */
@Component({
  selector: 'page-bank-profile',
  imports: [IonIcon, PageFrameComponent, PhotoButtonComponent, TranslatePipe],
  templateUrl: './bank-profile.page.html',
  styleUrl: './bank-profile.page.scss',
})
export class BankProfilePage extends Page {
  private readonly pictures = inject(Pictures);
  private readonly language = inject(Language);
  /** May still be on its way when the page opens. */
  private readonly profile = computed(() => this.userlogindata.userProfData);

  protected readonly icons = { callOutline, mailOutline, navigateOutline };
  protected readonly CUSTOMER_NAME = computed(() => textOf(this.profile()?.CUSTOMER_NAME));
  protected readonly CUST_ID = computed(() => textOf(this.profile()?.CUST_ID));
  protected readonly EMAIL_ID = computed(() => maskStart(this.profile()?.EMAIL_ID, 6));
  protected readonly MOBILE = computed(() => maskStart(this.profile()?.MOBILE, 6));
  protected readonly AADHARNO = computed(() => maskStart(this.profile()?.AADHARNO, 8));
  protected readonly PANNO = computed(() => maskMiddle(this.profile()?.PANNO));
  protected readonly DOB = computed(() => maskDate(this.profile()?.DOB));
  protected readonly Address = computed(() => this.profile()?.ADDRESS);
  /** Just taken, and perhaps not stored. */
  private readonly newPhoto = signal<string | undefined>(undefined);
  protected readonly userimg = computed(() => this.newPhoto() ?? this.userlogindata.TempImage ?? this.storedPicture());

  private storedPicture(): string {
    const { beforeLoginInfo, loginInfo } = this.userlogindata;
    const profile = this.profile();
    if (profile && !beforeLoginInfo.CLIENT_PHOTO)
      return profile.GENDER === 'F' ? 'assets/imgs/profemale.png' : 'assets/imgs/profile-icon.png';
    return this.userlogindata.pictureOf(loginInfo.CLIENT_PHOTO) ?? clientpic;
  }

  ionViewWillEnter(): void {
    if (this.userlogindata.TempImage) this.newPhoto.set(undefined);
  }

  /** The camera asks for its permission by itself. */
  protected readonly openFrontCamera = saving(async () => {
    const picture = await camera.takeSelfie().catch((error: unknown) => console.error(error));
    if (picture) await this.callApi(picture);
  });

  /** The photo from the document scanner. The server is told PNG, whatever the scan is. */
  protected readonly changePicture = saving(async () => {
    const scan = await captureDocument(50).catch((error: unknown) => dialogs.alert(scanProblem(error)));
    if (scan) await this.callApi(`data:image/png;base64,${scan.base64}`);
  });

  private async callApi(document: string): Promise<void> {
    this.newPhoto.set(document);
    await this.pictures.send(this, document).catch((error: unknown) => {
      throw error instanceof NoSuccess ? error : new BankError(` UpdateDocument${savingFailure(error)}`);
    });
    this.userlogindata.TempImage = document;
    void this.alertCtrl.showToastBottom(this.language.text('Your Profile Picture Updated Successfully'));
  }

  // No control of the screen calls these four, nor `changePicture`.

  protected editProfile(): void {
    void this.nav.push('TabPage');
  }

  protected editBankDetail(): void {
    void this.nav.push('SetBankDetailsPage', { back: 'profile' });
  }

  protected close(): void {
    void this.nav.setRoot('BankAccountDetailsPage');
  }

  protected Help(): void {
    void this.nav.push('TermsConditionsPage', { TYPE: 22 });
  }
}
