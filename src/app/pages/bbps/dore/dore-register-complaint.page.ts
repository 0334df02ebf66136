import { Component, computed, inject, signal } from '@angular/core';
import type { DoreBillerRow } from '#contract';
import { FieldButtonComponent } from '../../../controls/field/field-button.component';
import type { Check } from '../../../controls/field/form-checks';
import { Pick } from '../../../controls/pick/pick';
import { action, latest, saving } from '../../../core/action';
import { selectedBankOf } from '../../../core/session/bank-identity';
import { sentDate, shownDate } from '../../../core/format/dates';
import { nothingDone } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { textOf } from '../../../core/format/texts';
import { BbpsHeadingComponent } from '../shared/bbps-heading.component';
import { COMPLAINT_FORM_PARTS } from '../shared/complaint-form.parts';
import { complaintRecord, SaveComplaintDataToService, SERVICE_REASONS, storedComplaints } from '../shared/complaints';
import { DateRangeComponent } from '../shared/date-range.component';
import { askDore, askDoreComplaints } from '../sponsor/dore-methods';
import { IdleHelpComponent } from '../sponsor/idle-help.component';
import { agentOf } from '../shared/requests';
import { SponsorComplaintPage } from '../sponsor/sponsor-complaint-page';

const [AGENT, BILLER] = ['1', '2'];

/** A complaint at Dore: about a past payment, or about an agent or a biller. */
@Component({
  selector: 'page-bbpsregcomplaints',
  imports: [BbpsHeadingComponent, COMPLAINT_FORM_PARTS, DateRangeComponent, FieldButtonComponent, IdleHelpComponent],
  templateUrl: './dore-register-complaint.page.html',
})
export class DoreRegisterComplaintPage extends SponsorComplaintPage {
  private readonly pick = inject(Pick);
  protected readonly pages = { banks: 'DoreBbpsBankModalPage', list: 'DoreTransactionDataModalPage' } as const;
  protected readonly servicereasionlist = [...SERVICE_REASONS.Agent, ...SERVICE_REASONS.Biller];

  protected readonly ofPayment = computed(() => this.typeComplaintId() === '401' || !!this.data());
  protected readonly lblOrderDate = signal('');
  protected readonly lblFDate = signal(sentDate(new Date()));
  protected readonly lblTDate = signal(sentDate(new Date()));
  /** The chosen category's keyword, and the chosen biller's code. */
  protected readonly cat = signal('');
  protected readonly biller = signal('');
  protected readonly BillerDataArray = signal<DoreBillerRow[]>([]);

  protected readonly DateMatPicker = action(async () => {
    const day = await this.pick.day();
    if (!day) return;
    this.lblOrderDate.set(day);
    this.checks.clear();
  });

  /** Another category has other billers. */
  protected setCategory(keyword: string): void {
    this.cat.set(keyword);
    this.setServiceReason('');
  }

  protected setServiceReason(participationType: string): void {
    this.participationType.set(participationType);
    this.biller.set('');
    this.BillerDataArray.set([]);
    if (participationType === BILLER && this.cat()) void this.fetchBillerList(this.cat());
  }

  private readonly fetchBillerList = latest({
    ask: (category: string) => this.billersOf(category),
    stillWanted: (category) => category === this.cat(),
    take: (billers) => this.BillerDataArray.set(billers),
  });

  private async billersOf(VARCHAR_1: string): Promise<DoreBillerRow[]> {
    const { data } = await askDore(this.ask, {
      VARCHAR_1,
      Method_Name: 'getbillernm',
      ...agentOf({ login: this.login, bank: this.bank ?? {} }),
    });
    return listOf(data);
  }

  protected readonly Submit = saving(async () => {
    const needsBiller = !this.ofPayment() && this.participationType() === BILLER;
    // If the first answer was lost, he has had none to choose.
    if (needsBiller && this.cat() && !this.BillerDataArray().length)
      this.BillerDataArray.set(await this.billersOf(this.cat()).catch(nothingDone));
    const payment: Check<string>[] = [
      ['reference', !this.TRF_REF_NUMBER(), 'Enter Transaction Number'],
      ['disposition', !this.DespositionVal(), 'Select Complaint Reason'],
    ];
    const service: Check<string>[] = [
      ['category', !this.cat(), 'Select Category'],
      ['mobile', !this.MOBILE(), 'Enter Mobile Number'],
      ['participation', !this.participationType(), 'Select Participation Type.'],
      ['biller', this.participationType() === BILLER && !this.biller(), 'Select Biller Name.'],
      ['reason', !this.serv(), 'Select Service Reason'],
    ];
    const passed = await this.checks.pass([
      ['orderDate', !this.lblOrderDate(), 'Select Order Date'],
      ...(this.ofPayment() ? payment : service),
      ['description', !this.DESC(), 'Enter Description'],
    ]);
    if (passed) await this.complaintRequest();
  });

  private async complaintRequest(): Promise<void> {
    const ofPayment = this.ofPayment();
    const record = this.recordFields(); // now: the form can change while the sponsor is asked
    const { data } = await askDoreComplaints(this.ask, {
      VARCHAR_2: this.lblOrderDate(),
      VARCHAR_3: Date.now(),
      VARCHAR_4: ofPayment ? '401' : '501',
      VARCHAR_5: ofPayment ? '1' : '2',
      VARCHAR_6: this.TRF_REF_NUMBER(),
      VARCHAR_7: ofPayment ? '' : this.lblFDate(),
      VARCHAR_8: ofPayment ? '' : this.lblTDate(),
      VARCHAR_9: this.MOBILE(),
      VARCHAR_10: '',
      VARCHAR_11: this.DESC(),
      VARCHAR_12: this.serv(),
      VARCHAR_13: this.participationType(),
      VARCHAR_14: this.biller(),
      VARCHAR_15: this.cat(),
      VARCHAR_16: ofPayment ? '' : this.login.BBPS_USER_ID,
      Method_Name: 'ctsreq',
    });
    const taken = listOf(data).at(0);
    const [Complent_ID, Complent_Status] = [textOf(taken?.extRefNum), textOf(taken?.response)];
    if (Complent_ID) storedComplaints.add(Complent_ID);
    if (Complent_Status) void this.alertCtrl.showToastBottom(Complent_Status);
    this.clearPage();
    await SaveComplaintDataToService(
      this.ask,
      this.alertCtrl,
      complaintRecord(this.login, { ...record, Complent_ID, Complent_Status }),
    );
  }

  private recordFields() {
    const { login } = this;
    const bank = this.bank ?? this.userlogindata.selectedBankData ?? selectedBankOf(login);
    const [ofPayment, ofAgent, payment] = [this.ofPayment(), this.participationType() === AGENT, this.payment()];
    return {
      ...agentOf({ login, bank }),
      client_mst_id: this.bank?.CLIENT_MST_ID ?? login.CLIENT_MST_ID,
      Transaction_Id: this.TRF_REF_NUMBER(),
      Type_Of_Complent: ofPayment ? 'TRANSACTION' : 'SERVICE',
      Complent_Desc: this.DESC(),
      Complent_Reason: ofPayment ? this.DespositionVal() : this.serv(),
      Complent_Op_Type: this.participationType(),
      Bbps_Agent_Id: ofAgent ? login.BBPS_USER_ID : '',
      Transaction_Amount: payment?.BILL_AMOUNT ?? '',
      Biller_Id: ofAgent ? '' : this.biller() || textOf(payment?.BILLER_ID),
      Trandate: ofPayment ? shownDate(payment?.TRANDATE) : this.lblOrderDate(),
      Mobile_No: this.MOBILE(),
      Bbps_Set_Mst_Id: login.BBPS_SET_MST_ID,
    } as const;
  }

  /** The transaction's id stays. */
  private clearPage(): void {
    for (const field of [this.lblOrderDate, this.MOBILE, this.DespositionVal, this.serv, this.DESC]) field.set('');
    for (const day of [this.lblFDate, this.lblTDate]) day.set(sentDate(new Date()));
    this.setCategory('');
  }
}
