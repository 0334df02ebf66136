import { Component, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import type { BbpsCustomerTranRow } from '#contract';
import { Check, formChecks } from '../../../controls/field/form-checks';
import { action, latest, saving } from '../../../core/action';
import { sentDate, shownDate } from '../../../core/format/dates';
import { Language } from '../../../core/format/language';
import { Page } from '../../../core/page';
import { BankError, CONTACT, nothingDone } from '../../../core/server/bank-error';
import { isRefused, isSuccess, reasonAmong, refusalAmong } from '../../../core/server/replies';
import { BankBannerComponent } from '../shared/bank-banner.component';
import { COMPLAINT_FORM_PARTS } from '../shared/complaint-form.parts';
import { complaintRecord, SaveComplaintDataToService } from '../shared/complaints';
import type { BbpsClientBankRecord } from '../shared/linked-banks';
import { Ask, complainantOf } from '../shared/requests';
import { askList, isListed, operands, postMethod, reasonsOf } from './methods';

type Reason = { name: string };
type Field = 'reference' | 'mobile' | 'reason' | 'description';

/** Raises a complaint about a payment that the search has found, or about its agent or biller. */
@Component({
  selector: 'page-bbpsregcomplaints',
  imports: [BankBannerComponent, COMPLAINT_FORM_PARTS, IonRadio, IonRadioGroup],
  templateUrl: './bbps-register-complaint.page.html',
})
export class BbpsRegisterComplaintPage extends Page implements OnInit {
  readonly data = input<BbpsCustomerTranRow>();
  readonly Bankdata = input<readonly BbpsClientBankRecord[]>();
  /** The search's first day. Only that it is given counts: then the reasons are loaded. */
  readonly FROM = input<string>();

  private readonly language = inject(Language);
  private readonly ask: Ask = (path, request) => this.apiService.ask(path, request, this);
  private readonly who = complainantOf(this.userlogindata.loginInfo);
  private readonly days = { fromdate: sentDate(new Date()), uptodate: sentDate(new Date()) };
  protected readonly banklogo = this.userlogindata.pictureOf(this.userlogindata.loginInfo.BANKFULLLOGO);

  protected readonly TypeofComplaint = signal<'T' | 'S'>('T');
  protected readonly TRF_REF_NUMBER = linkedSignal(() => this.data()?.txnReferenceId ?? '');
  protected readonly MOBILE = signal('');
  protected readonly participationType = signal<'Agent' | 'Biller'>('Agent');
  /** Both are unset until the bill service has answered. */
  protected readonly DispositionItems = signal<Reason[] | undefined>(undefined);
  protected readonly serviceReason = signal<Reason[] | undefined>(undefined);
  protected readonly Disposition = signal<string[]>([]);
  protected readonly Reason = signal<string[]>([]);
  protected readonly DESC = signal('');
  protected readonly checks = formChecks<Field>();

  ngOnInit(): void {
    if (this.FROM() !== undefined) void this.GetTxnComplaintDispositions();
  }

  private readonly GetTxnComplaintDispositions = action(async () => {
    this.DispositionItems.set(await this.dispositions());
    this.requireReasons(this.DispositionItems());
    await this.GetServiceReason();
  });

  /** The reasons that were chosen belong to the other list. */
  protected setServiceReason(): void {
    this.Reason.set([]);
    this.serviceReason.set(undefined);
    void this.GetServiceReason();
  }

  private readonly GetServiceReason = latest({
    ask: () => this.serviceReasons(),
    take: (reasons) => {
      this.serviceReason.set(reasons);
      this.requireReasons(reasons);
    },
  });

  private dispositions(): Promise<Reason[]> {
    const { who, days } = this;
    const Method_Name = 'GetTxnComplaintDispositions';
    const trace = [
      who.client_mst_id,
      days.fromdate,
      days.uptodate,
      who.login_user_id,
      who.Insti_Sub_Mst_Id,
      who.CORPORATE_FLAG,
      Method_Name,
    ];
    const request = { ...who, ...days, Method_Name, Actual_String: trace.join('~') } as const;
    return askList(this.ask, request, (reply) => reply.dispositions);
  }

  private serviceReasons(): Promise<Reason[]> {
    const { who } = this;
    const trace = [who.client_mst_id, who.login_user_id, who.Insti_Sub_Mst_Id, who.CORPORATE_FLAG];
    const request = {
      ...who,
      VARCHAR_1: this.participationType(),
      Method_Name: 'GetServiceReasons',
      Actual_String: trace.join('~'),
    } as const;
    return askList(this.ask, request, (reply) => reply.serviceReasons);
  }

  private requireReasons(reasons: readonly Reason[] | undefined): void {
    if (!reasons?.length) throw new BankError(this.language.text('No Data Found'));
  }

  /** Asks again for the reasons that the form needs, if their first answer was lost. */
  private async readReasons(ofPayment: boolean): Promise<void> {
    if (ofPayment) this.DispositionItems.set(this.DispositionItems() ?? (await this.dispositions()));
    else this.serviceReason.set(this.serviceReason() ?? (await this.serviceReasons()));
  }

  protected readonly Submit = saving(async () => {
    const { who, days } = this;
    const [row, bank] = [this.data(), this.Bankdata()?.[0]];
    const ofPayment = this.TypeofComplaint() === 'T';
    const form = {
      Type_Of_Complent: ofPayment ? 'TRANSACTION' : 'SERVICE',
      Transaction_Id: this.TRF_REF_NUMBER(),
      Mobile_No: this.MOBILE(),
      Complent_Op_Type: this.participationType().toUpperCase(),
      Complent_Reason: ofPayment ? this.Disposition() : this.Reason(),
      Complent_Desc: this.DESC(),
      Bbps_Agent_Id: row?.agentId ?? '',
      Biller_Id: row?.billerId ?? '',
    } as const;
    await this.readReasons(ofPayment).catch(nothingDone);
    const checks: Check<Field>[] = [
      ['reference', ofPayment && !form.Transaction_Id, 'Enter Transaction Number'],
      ['mobile', !ofPayment && !form.Mobile_No, 'Enter Mobile Number'],
      ['reason', !form.Complent_Reason.length, ofPayment ? 'Select Complaint Reason' : 'Enter Complaint Reason.'],
      ['description', !form.Complent_Desc, 'Enter Description'],
    ];
    if (!(await this.checks.pass(checks))) return;

    const about = ofPayment ? form.Transaction_Id : form.Complent_Op_Type;
    const whom = form.Complent_Op_Type === 'AGENT' ? form.Bbps_Agent_Id : form.Biller_Id;
    const trace = [
      who.client_mst_id,
      days.fromdate,
      days.uptodate,
      who.login_user_id,
      who.Client_Mst_Id,
      who.Insti_Sub_Mst_Id,
      who.CORPORATE_FLAG,
    ];
    const reply = await postMethod(this.ask, {
      ...who,
      ...days,
      ...operands(1, [form.Type_Of_Complent, form.Complent_Desc, form.Complent_Reason, about, whom]),
      Method_Name: 'RaiseComplaint',
      Actual_String: trace.join('~'),
    });
    const { complaintId, complaintStatus } = reply;
    // Not every complaint gets an id. A reply without a list of errors has its refusal in `message`.
    const isTaken = isListed(reply.errorMessages) ? !isRefused(reply) : isSuccess(reply) && !reasonAmong(reply.message);
    const reasons = reasonsOf(reply, complaintId || isTaken);
    if (reasons && !complaintId) throw refusalAmong(...reasons, reply.msg);
    // With an id it is registered all the same.
    if (reasons) void this.alertCtrl.showToastBottom(reasons[0] || CONTACT);
    const record = complaintRecord(this.userlogindata.loginInfo, {
      ...form,
      Complent_ID: complaintId ?? '',
      Complent_Status: complaintStatus ?? '',
      Bank_Reg_Mst_Id: bank?.BANK_REG_MST_ID,
      Sub_Ag_Mst_Id: bank?.SUB_AG_MST_ID,
      Transaction_Amount: row?.amount ?? '',
      Trandate: shownDate(row?.txnDate),
    });
    await SaveComplaintDataToService(this.ask, this.alertCtrl, record);
  });

  protected Back(): Promise<void> {
    return this.nav.setRoot('BankAccountDetailsPage');
  }
}
