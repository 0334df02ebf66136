import { Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { TranslatePipe } from '@ngx-translate/core';
import { calendarOutline, searchOutline } from 'ionicons/icons';
import type { AccountOpenRequest } from '#contract';
import { NumberControlDirective } from '../../../controls/input-filters/input-filters';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { Pick } from '../../../controls/pick/pick';
import { action, saving } from '../../../core/action';
import { writeDate } from '../../../core/format/dates';
import { Language } from '../../../core/format/language';
import { Page } from '../../../core/page';
import { requireSuccess } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { identity } from '../../../device/identity';
import { bankRecordOf, provenPersonOf } from './applicant';

/** A field that is left out of the request until the applicant fills it. */
const unset = (value?: string) => signal(value);

/** The last step of opening an account: what was proven, the rest of the application, and its submission. */
@Component({
  selector: 'page-preview-detail',
  imports: [
    FormsModule,
    IonButton,
    IonIcon,
    IonInput,
    IonSelect,
    IonSelectOption,
    NumberControlDirective,
    PageFrameComponent,
    TranslatePipe,
  ],
  templateUrl: './preview-detail.page.html',
  styleUrl: './preview-detail.page.scss',
})
export class PreviewDetailPage extends Page {
  private readonly pick = inject(Pick);
  private readonly language = inject(Language);
  protected readonly icons = { calendarOutline, searchOutline };
  protected readonly maritalStatuses = ['Single', 'Married', 'Widowed', 'Divorced'];
  protected readonly relations = ['Mother', 'Father', 'brother', 'sister'];
  protected readonly noPhoto = './assets/imgs/circle-person.png';

  protected readonly proven = provenPersonOf(this.apiService);
  protected readonly panCardNumber = this.apiService.verifyPANDetail?.pan_number?.API;
  protected readonly disableAdhar = !!this.apiService.aadharuserDetail;
  protected readonly photo = signal(this.apiService.IdentityProof);

  protected readonly MaritalStatus = unset();
  protected readonly genderSelect = unset();
  protected readonly mobileNumber = signal('');
  protected readonly email = unset();
  protected readonly DOB = unset(this.proven.DOB);
  protected readonly AadharNumber = unset(this.proven.AadharNumber);
  protected readonly Nominee_Name = unset();
  protected readonly Nominee_address = unset();
  protected readonly Nominee_Relation = unset();
  protected readonly Branchname = unset();
  private branchCode?: number | string;

  protected readonly Birthdate = action(async () => {
    const day = await this.pick.day({ wheels: true });
    if (day) this.DOB.set(writeDate(day, 'dd/MM/yyyy'));
  });

  protected readonly selectBankBranch = action(async () => {
    const branch = (await this.nav.openModal('BankSelectorPage'))?.ViewModalData;
    if (!branch) return;
    this.branchCode = branch.BRANCH_CODE;
    this.Branchname.set(textOf(branch.BRANCH_NAME));
  });

  protected readonly crossVerification = saving(async () => {
    const reply = await this.apiService.askBeforeLogin('/api/quandimore/Account_Open_Request', this.request(), this);
    const [row] = requireSuccess(reply).cursor1;
    const message = textOf(row?.RESPONSE_MESSAGE);
    await this.alertCtrl.showToastBottom(message || this.language.text('Your application has been submitted.'));
  });

  private request(): AccountOpenRequest {
    const bank = bankRecordOf(this.userlogindata);
    const { user_name, taluka, state, Pincode } = this.proven;
    return {
      Request_From: 'MB',
      Bank_Reg_Mst_Id: bank.BANK_REG_MST_ID,
      Client_Mst_ID: 0,
      Source: '',
      Device_Id: identity.uuid,
      Secret_Key: bank.SECRET_KEY,
      Session_Id: '0',
      Inet_Corp_Id: 0,
      Inet_Corporate_Flag: 'I',
      Flag: 'N',
      Branch_Id: this.branchCode,
      Customer_Title: '',
      // The bank expects the whole name in each of the three.
      Customer_FName: user_name,
      Customer_MName: user_name,
      Customer_LName: user_name,
      DOB: this.DOB(),
      url: bank.URL,
      Gendor: this.genderSelect(),
      Marital_Status: this.MaritalStatus(),
      PAN: this.panCardNumber,
      Adhaar_Number: this.AadharNumber(),
      Mobile_No: this.mobileNumber(),
      Email: this.email(),
      Customer_Address: taluka,
      City_COde: 1,
      State: state,
      Pincode,
      Nominee_Name: this.Nominee_Name(),
      Nominee_Relation: this.Nominee_Relation(),
      Nominee_Address: this.Nominee_address(),
      Inet_User_Id: 0,
      AddressProof: this.apiService.AddressImage,
      IdentityProof: this.apiService.IdentityProof,
    };
  }
}
