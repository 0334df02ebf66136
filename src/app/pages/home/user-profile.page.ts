import { Component, computed, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import {
  balloonOutline,
  briefcaseOutline,
  businessOutline,
  callOutline,
  mailOutline,
  pencilOutline,
  personOutline,
} from 'ionicons/icons';
import type { ClientDetailsRecord } from '#contract';
import { PageFrameComponent } from '../../controls/page-frame/page-frame.component';
import { action } from '../../core/action';
import { readDate, writeDate } from '../../core/format/dates';
import { Page } from '../../core/page';
import { rowsOrReason } from '../../core/server/replies';

type Items = [field: keyof ClientDetailsRecord, caption: string, fixed?: 'fixed'][];

const BANK: Items = [
  ['BANK_AC_NAME', 'Account Name'],
  ['BANK_AC_NUMBER', 'Account Number'],
  ['BANK_IFSC', 'Bank IFSC'],
  ['BANK_AC_TYPE', 'Account Type'],
];
const BUSINESS: Items = [
  ['BUSINESS_DETAILS', 'Details'],
  ['BUSINESS_ADDRESS', 'Business Address', 'fixed'], // not translated
  ['PAN_NUMBER', 'PAN'],
  ['TAN_NUMBER', 'TAN'],
  ['GSTIN', 'GSTIN'],
];

/** The client's profile as the server keeps it, to look at. */
@Component({
  selector: 'page-user-profile',
  imports: [IonIcon, PageFrameComponent, TranslatePipe],
  templateUrl: './user-profile.page.html',
  styleUrl: './user-profile.page.scss',
})
export class UserProfilePage extends Page {
  protected readonly icons = {
    balloonOutline,
    briefcaseOutline,
    businessOutline,
    callOutline,
    mailOutline,
    pencilOutline,
    personOutline,
  };

  private readonly loginInfo = this.userlogindata.loginInfo;
  protected readonly userimg =
    this.userlogindata.pictureOf(this.loginInfo.CLIENT_PHOTO) ?? 'assets/imgs/profile-icon.png';
  private readonly editable = this.loginInfo.KYC_FLAG === 'N' && this.CBS === 'N';
  protected readonly bankEditable = this.editable;
  protected readonly personEditable = this.editable && this.loginInfo.CORPORATE_FLAG === 'I';

  protected readonly userdata = signal<ClientDetailsRecord[]>([]);
  protected readonly custType = computed(() => this.userdata()[0]?.CORPORATE_FLAG);
  protected readonly dob = computed(() => {
    const date = this.userdata()[0]?.DATE_OF_BIRTH;
    return writeDate(readDate(date) ?? new Date(date ?? ''), 'dd-MM-yyyy');
  });

  protected readonly bank = computed(() => this.linesOf(BANK));
  protected readonly business = computed(() => this.linesOf(BUSINESS));

  constructor() {
    super();
    void this.GetInfo();
  }

  protected readonly GetInfo = action(async () => {
    const { CLIENT_MST_ID, CORPORATE_FLAG, INSTI_SUB_MST_ID } = this.loginInfo;
    const request = {
      client_mst_id: CLIENT_MST_ID,
      device_id: '',
      Corporate_Flag: CORPORATE_FLAG,
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID ?? '',
    };
    const reply = await this.apiService.ask('/api/quandimore/GetClientDetails', request, this);
    this.userdata.set(rowsOrReason(reply));
  });

  /** Each item with the value of each row, if only its caption. */
  private linesOf(items: Items) {
    return items.flatMap(([field, caption, fixed]) =>
      this.userdata().map((row) => ({ caption, fixed, value: row[field] })),
    );
  }

  protected editProfile(): void {
    void this.nav.push('TabPage');
  }

  protected editBankDetail(): void {
    void this.nav.push('SetBankDetailsPage', { back: 'profile' });
  }
}
