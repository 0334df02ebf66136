import { computed, signal } from '@angular/core';
import type { BbpsDebitRequest, BbpsFlag, BbpsId, DoreFormField, DorePaymentRecord } from '#contract';
import type { Plan } from '../../../controls/debit/settlement';
import type { Check } from '../../../controls/field/form-checks';
import { pause } from '../../../core/timing/pause';
import { BankError, CONTACT, nothingDone } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { reasonAmong } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { BASE, isoDay } from '../shared/amount-preset';
import type { BillPlan, BankCalls } from '../shared/bill-entry';
import type { SavedConsumer } from '../shared/biller-picker';
import { askDore, SponsorRefusal } from '../sponsor/dore-methods';
import {
  identifiesConsumer,
  myupdate,
  NO_FORM,
  ParameterBox,
  sponsorParameterChecks,
  valueOf,
} from '../shared/parameters';
import { accountLink, Ask, BillScope, idOrNone } from '../shared/requests';
import type { SponsorBill } from '../sponsor/sponsor-bill-page';
import { RecordedBill, recordFetch, recordPayment, reversalOf } from '../sponsor/sponsor-records';
import { FetchedBill, readBill } from './fetched-bill';
import { BillerRegEnquiry, Pause } from './registration';
import { chargeRequest, consumerNumberOf, methodRequest, Order, postingRequest, registrationRequest } from './requests';
import type { BbpsReceiptParams } from '../shared/receipt-params';

type Form = readonly DoreFormField[];
type Receipt = BbpsReceiptParams<DorePaymentRecord>;
/** A payment that Dore has accepted. */
type Posted = { payment: DorePaymentRecord; Bbps_Req_Det_Id?: BbpsId };
/** A consumer whom the biller has taken, under this number. */
type Registration = { uniquenumber: BbpsId; extRefNum?: string; Bbps_Req_Det_Id?: BbpsId };

const KINDS: Record<string, ParameterBox['kind']> = { 1: 'text', 2: 'digits', 3: 'text' };

/** One bill, from the choice of the biller to the payment. The next choice gets a new one. */
export class DoreBill implements SponsorBill<DorePaymentRecord> {
  /** Unset until the biller has sent a form with fields. */
  readonly inputfieldarray = signal<Form | undefined>(undefined);
  readonly Amount = signal('');
  readonly linkacname = signal('');
  readonly fetched = signal<FetchedBill | undefined>(undefined);
  /** The form's consumer is saved at the bank, and is not saved again. */
  private readonly isSaved = signal(false);
  /** From then on another link name would be kept nowhere. */
  readonly linkAccReadOnly = computed(() => this.isSaved() || !!this.fetched());
  /** A bill has still to be fetched. */
  readonly fetchbill = computed(() => !this.adhocFlag && !this.fetched());
  readonly boxes = computed(() =>
    (this.inputfieldarray() ?? []).map((field): ParameterBox => ({
      label: textOf(field.fieldDesc),
      kind: KINDS[Number(field.fieldFormat)],
      maxLength: field.length,
      value: field.value,
    })),
  );

  /** The consumer who was chosen among the saved ones, while the form holds his values. */
  private chosen?: SavedConsumer['inputObj'];
  private uniquenumber: BbpsId = Date.now();
  /** As the sponsor names the biller once the consumer is registered. */
  private named: { Biller_Id: string; Biller_Name: string };
  private linkaccID?: BbpsId;
  private Po_Bbps_Tran_Req_Id?: BbpsId;

  constructor(
    private readonly scope: BillScope,
    private readonly calls: BankCalls,
    readonly biller: { name: string; corpCode: string; adhocFlag: BbpsFlag },
  ) {
    this.named = { Biller_Id: biller.corpCode, Biller_Name: biller.name };
  }

  /** The biller has no bills to fetch: a new consumer is registered only after the debit. */
  get adhocFlag(): boolean {
    return this.hasFlag('1', '4', '5');
  }

  /** Only the fetched amount can be paid. */
  get readonly(): boolean {
    return this.hasFlag('2', '6');
  }

  private hasFlag(...flags: string[]): boolean {
    return flags.includes(textOf(this.biller.adhocFlag));
  }

  takeSaved(consumer: SavedConsumer['inputObj'], form: Form): void {
    this.chosen = consumer;
    this.isSaved.set(true);
    this.inputfieldarray.set(form);
    this.linkacname.set(consumer.AC_LINK_NAME ?? '');
    this.linkaccID = consumer.BBPS_AC_LINK_ID;
    this.uniquenumber = consumer.REG_UNIQUE_ID || this.uniquenumber;
  }

  /** With another value it is another consumer, who has to be registered. */
  myupdate(at: number, value: string): void {
    this.inputfieldarray.update((form) => form && myupdate(form, at, value));
    // The name of a consumer who was chosen or paid for is his own. One typed for a mistaken number is for the right one.
    if (this.isSaved() && (this.chosen || this.adhocFlag)) this.linkacname.set('');
    this.isSaved.set(false);
    this.chosen = this.linkaccID = undefined;
  }

  formChecks(): Check<string>[] {
    const checks = this.inputfieldarray()?.flatMap((field, at) =>
      sponsorParameterChecks(at, {
        label: field.fieldDesc,
        value: valueOf(field),
        mandatory: identifiesConsumer(field.fieldIdentify),
        minLength: field.minLength,
        maxLength: field.length,
      }),
    );
    return checks ?? [NO_FORM];
  }

  async GetRegistrationForm(ask: Ask): Promise<void> {
    const biller = { VARCHAR_1: this.scope.category.CATEGORY_KEYWORD, VARCHAR_2: this.biller.corpCode };
    const location = await askDore(ask, methodRequest(this.scope, 'getbillerlocation', biller));
    const { data } = await askDore(
      ask,
      methodRequest(this.scope, 'getregistrationform', {
        ...biller,
        VARCHAR_3: listOf(location.data).at(0)?.locationId,
      }),
    );
    const form = listOf(data).filter((field) => field.fieldDesc);
    this.inputfieldarray.set(form.length ? form : undefined);
  }

  /** "Process": registers the consumer and fetches his bill. */
  async Biller(ask: Ask, wait: Pause): Promise<void> {
    const form = this.inputfieldarray()!;
    if (!(await this.register(ask, wait, form)).extRefNum) throw new BankError(CONTACT);
    if (form === this.inputfieldarray()) await this.BillDueEnquiry(ask).catch(nothingDone);
  }

  async BillDueEnquiry(ask: Ask): Promise<void> {
    const form = this.inputfieldarray()!;
    const operands = {
      VARCHAR_1: this.biller.corpCode,
      VARCHAR_2: this.uniquenumber,
      VARCHAR_3: this.scope.login.LOGIN_USER_ID,
    };
    const reply = await askDore(ask, methodRequest(this.scope, 'billdueenquiry', operands));
    if (form !== this.inputfieldarray()) return; // the customer has typed on
    const [due] = listOf(reply.data);
    if (!due) throw new BankError(CONTACT);
    const bill = readBill(due);
    this.fetched.set(bill);
    this.Amount.set(bill.BillAmount);
    if (bill.linkName && !this.linkacname()) this.linkacname.set(bill.linkName);
    void recordFetch(this.calls.aside, this.recorded(form), reply, bill.BillAmount).then(
      (id) => (this.Po_Bbps_Tran_Req_Id = id),
    );
    if (this.hasFlag('6')) await askDore(ask, chargeRequest(this.scope, this.order()));
  }

  plan(): BillPlan<Receipt> {
    const { scope, calls, uniquenumber: known } = this;
    const order = this.order();
    const isRegistered = !!this.chosen?.REG_UNIQUE_ID;
    return (debit): Plan<Receipt> => {
      let uniquenumber = known;
      let posted: Posted | undefined;
      return {
        reference: debit.CBS_TranID || debit.RRN_Number,
        prepare: async (caller) => {
          if (!this.adhocFlag) return;
          if (!isRegistered) ({ uniquenumber } = await this.register(calls.as(caller), pause, order.form));
          await askDore(calls.as(caller), chargeRequest(scope, order));
        },
        ask: async (caller) => {
          posted = await this.PayBill(calls.as(caller), order, uniquenumber);
          return this.receiptOf(posted.payment, order);
        },
        ...reversalOf(calls, scope, debit),
        record: async (caller) =>
          posted && this.saveBBPSTransaction(calls.as(caller), order, debit, posted, uniquenumber),
      };
    };
  }

  private order(): Order {
    const bill = this.fetched();
    return {
      providerID: this.biller.corpCode,
      form: this.inputfieldarray()!,
      Amount: this.Amount(),
      amountLabel: bill?.amountLabel ?? BASE,
      bill,
    };
  }

  /** Registers the consumer, and saves a new one once the biller has taken him: under another number he cannot be paid. */
  private async register(ask: Ask, wait: Pause, form: Form): Promise<Registration> {
    const isNew = !this.isSaved();
    const uniquenumber = Date.now();
    const reply = await askDore(ask, registrationRequest(this.scope, this.biller.corpCode, uniquenumber, form));
    const { billerCode, billerName } = await BillerRegEnquiry(ask, wait, this.scope, uniquenumber);
    this.uniquenumber = uniquenumber;
    this.named = { Biller_Id: billerCode || this.biller.corpCode, Biller_Name: billerName || this.biller.name };
    const registration = {
      uniquenumber,
      extRefNum: listOf(reply.data).at(0)?.extRefNum,
      Bbps_Req_Det_Id: reply.Bbps_Req_Det_Id,
    };
    if (isNew) void this.BBPS_AcLink(form, registration);
    return registration;
  }

  private async BBPS_AcLink(form: Form, registration: Registration): Promise<void> {
    const { name, corpCode, adhocFlag } = this.biller;
    const link = accountLink(this.scope, {
      Bbps_Req_Det_Id: registration.Bbps_Req_Det_Id,
      Biller_Id: corpCode,
      Consumer_Number: consumerNumberOf(form),
      Biller_Name: name,
      Reg_unique_id: registration.uniquenumber,
      Reg_id: registration.extRefNum,
      Reg_Date: isoDay(new Date()),
      Adhoc_Flag: adhocFlag,
      Input_Object: JSON.stringify(form),
      Ac_Link_Name: this.linkacname() || textOf(name).slice(0, 4) + consumerNumberOf(form),
      Bbps_Ac_Link_Id: 0,
      OpFlag: 'N',
      Client_Mst_ID: this.scope.login.CLIENT_MST_ID,
    });
    const isShown = () => form === this.inputfieldarray();
    if (isShown()) this.isSaved.set(true); // at once, for "Process" may be tapped again before the bank has answered
    const id = await idOrNone(this.calls.aside('/api/axisbbps/BBPSACLINK', link), (reply) => reply.Pio_Bbps_Ac_Link_Id);
    if (!isShown()) return;
    this.linkaccID = id;
    this.isSaved.set(id !== undefined);
  }

  private async PayBill(ask: Ask, order: Order, registration: BbpsId): Promise<Posted> {
    const { data, Bbps_Req_Det_Id } = await askDore(ask, postingRequest(this.scope, order, registration));
    const payment = listOf(data).at(0);
    if (payment?.errorId === 'ERR999') return { payment, Bbps_Req_Det_Id };
    throw new SponsorRefusal(reasonAmong(payment?.errorDesc), Bbps_Req_Det_Id);
  }

  private receiptOf(result: DorePaymentRecord, { form, Amount }: Order): Receipt {
    const status = result.string1 ? 'P' : result.string2 ? 'Y' : '';
    return {
      BillPaymentResp: result,
      billstatus: {
        resp: result.errorDesc,
        status,
        consumer: consumerNumberOf(form),
        biller: this.named.Biller_Name,
        amount: Amount,
      },
    };
  }

  private saveBBPSTransaction(
    ask: Ask,
    order: Order,
    debit: BbpsDebitRequest,
    posted: Posted,
    uniquenumber: BbpsId,
  ): Promise<void> {
    const bill = this.recorded(order.form);
    return recordPayment(ask, bill, {
      debit,
      Bbps_Req_Det_Id: posted.Bbps_Req_Det_Id,
      BILLER_REF_NUMBER: posted.payment.string2 ?? '',
      uniquenumber,
      Bbps_Tran_Req_Id: this.Po_Bbps_Tran_Req_Id,
      update: { Request_From: 'MB', Tran_Flag: 'H', Tran_Status: bill.Tran_Status },
    });
  }

  private recorded(form: Form): RecordedBill {
    return {
      scope: this.scope,
      ...this.named,
      Bill_Number: consumerNumberOf(form),
      Input_Object: JSON.stringify(form),
      Tran_Flag: 'H',
      Tran_Status: 'IN PROCESS',
      Bbps_Ac_Link_Id: this.linkaccID,
    };
  }
}
