import { Component, computed, signal } from '@angular/core';
import type { YesBillerRow, YesComplaintRequest } from '#contract';
import { action, saving } from '../../../core/action';
import { selectedBankOf } from '../../../core/session/bank-identity';
import { sentDate } from '../../../core/format/dates';
import { BankError } from '../../../core/server/bank-error';
import { reasonAmong } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { BbpsCategoryRecord, pictureOfCategory } from '../../../core/session/user-login-data.service';
import { BbpsHeadingComponent } from '../shared/bbps-heading.component';
import { pickerParamsOf } from '../shared/biller-picker-page';
import { COMPLAINT_FORM_PARTS } from '../shared/complaint-form.parts';
import { complaintRecord, SaveComplaintDataToService, SERVICE_REASONS } from '../shared/complaints';
import { IdleHelpComponent } from '../sponsor/idle-help.component';
import { agentOf, firstError } from '../shared/requests';
import { SponsorComplaintPage } from '../sponsor/sponsor-complaint-page';
import { askYes } from './requests';

/** A complaint at YES about a payment: first the category and the biller, then the form. */
@Component({
  selector: 'page-bbpsregcomplaints',
  imports: [BbpsHeadingComponent, COMPLAINT_FORM_PARTS, IdleHelpComponent],
  templateUrl: './yes-register-complaint.page.html',
})
export class YesRegisterComplaintPage extends SponsorComplaintPage {
  protected readonly pages = { banks: 'YesBbpsBankModalPage', list: 'YesTransactionDataModalPage' } as const;
  protected readonly tiles = this.cateogryList.map((category) => ({ category, picture: pictureOfCategory(category) }));
  protected readonly biller = signal<YesBillerRow | undefined>(undefined);
  protected readonly reasons = computed(
    () => SERVICE_REASONS[this.participationType() === 'Biller' ? 'Biller' : 'Agent'],
  );

  protected readonly showPage = action(async (category: BbpsCategoryRecord) => {
    const params = pickerParamsOf({ login: this.login, bank: this.bank ?? {}, category });
    this.biller.set((await this.nav.openModal('YesProviderModalPage', { ...params, complaint: true }))?.ViewModalData);
  });

  /** A reason that the new list lacks is not sent. */
  protected services(participationType: string): void {
    this.participationType.set(participationType);
    if (!this.reasons().includes(this.serv())) this.serv.set('');
  }

  protected readonly Submit = saving(async (biller: YesBillerRow) => {
    const request: YesComplaintRequest = {
      billerId: biller.billerId,
      category: biller.billerCategoryName,
      description: this.DESC(),
      disposition: this.DespositionVal() || undefined,
      mobile: this.MOBILE(),
      participationType: this.participationType(),
      servReason: this.serv(),
      txnReferenceId: this.TRF_REF_NUMBER(),
      Method_Name: 'Complain_register',
      Method: 'Complain_register',
      complaintType: 'Transaction',
      xchangeId: '501',
    };
    const passed = await this.checks.pass([
      ['reference', !request.txnReferenceId, 'Enter Transaction Number'],
      ['participation', !request.participationType, 'Select Participation Type.'],
      ['reason', !request.servReason, 'Select Service Reason'],
      ['description', !request.description, 'Enter Description'],
    ]);
    if (passed) await this.complaintRequest(request);
  });

  private async complaintRequest(request: YesComplaintRequest): Promise<void> {
    const { respCode, response } = await askYes(this.ask, request);
    const answer = response?.txnStatusComplainResp;
    if (Number(respCode) !== 1)
      throw new BankError(
        reasonAmong(answer?.responseReason) ||
          firstError(response?.errorList) ||
          'Something went wrong, Please try again.',
      );
    const { login } = this;
    const record = complaintRecord(login, {
      ...agentOf({ login, bank: this.userlogindata.selectedBankData ?? selectedBankOf(login) }),
      client_mst_id: this.bank?.CLIENT_MST_ID ?? login.CLIENT_MST_ID,
      Complent_ID: textOf(answer?.complaintId),
      Transaction_Id: request.txnReferenceId,
      Type_Of_Complent: 'TRANSACTION',
      Complent_Desc: request.description,
      Complent_Reason: request.disposition,
      Complent_Op_Type: request.participationType.toUpperCase(),
      Bbps_Agent_Id: login.BBPS_USER_ID,
      Transaction_Amount: this.payment()?.BILL_AMOUNT ?? '',
      Biller_Id: request.billerId,
      Trandate: sentDate(new Date()),
      Mobile_No: request.mobile,
      Complent_Status: answer?.complaintStatus,
      Bbps_Set_Mst_Id: login.BBPS_SET_MST_ID,
    });
    await SaveComplaintDataToService(this.ask, this.alertCtrl, record);
  }
}
