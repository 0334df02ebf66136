import { computed, signal } from '@angular/core';
import type {
  BbpsBillerRow,
  BbpsCustomerParam,
  BbpsId,
  BbpsMethodReply,
  BbpsPaymentReply,
  BbpsPaymentRequest,
} from '#contract';
import type { Check } from '../../../controls/field/form-checks';
import { shownDate } from '../../../core/format/dates';
import { translated } from '../../../core/format/language';
import { paiseOf } from '../../../core/format/money';
import { BankError, messageOf } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { settings } from '../../../core/settings';
import { BASE } from '../shared/amount-preset';
import type { BillPlan, BankCalls } from '../shared/bill-entry';
import type { SavedConsumer } from '../shared/biller-picker';
import { isTooLong, isTooShort, myupdate, ParameterBox, parameterField, valueOf } from '../shared/parameters';
import { accountLink, agentOf, Ask, BillScope, idOrNone, isYes, listIn } from '../shared/requests';
import { feeOf, FetchedBill, readBill } from './fetched-bill';
import { askMethod, isListed, methodRequest, operands, pairsOf, traced } from './methods';
import { BbpsTransactionParams, paymentPlan } from './payment';

/** A step between the debit and the payment has failed: the biller has heard nothing, and the customer stays on the page. */
export class StoppedBeforePayment extends BankError {}

const TYPES: Record<string, { kind: ParameterBox['kind']; pattern: RegExp } | undefined> = {
  NUMERIC: { kind: 'digits', pattern: /^\d*$/ },
  ALPHANUMERIC: { kind: 'alphanumeric', pattern: /^[A-Za-z0-9]*$/ },
};
/** How the bill service knows this application. */
const AGENT = 'IC31';

const isDone = (requirement: unknown): boolean => requirement === 'MANDATORY' || requirement === 'OPTIONAL';

interface Fees {
  ccfAmt: number;
  couccfamt: number;
}

/** What the customer has confirmed. */
interface Order {
  params: readonly BbpsCustomerParam[];
  Amount: string;
}

/** One bill, from the choice of the biller to the payment. The next choice gets a new one. */
export class GenericBill {
  /** Unset until the biller has named them. */
  readonly inputfieldarray = signal<readonly BbpsCustomerParam[] | undefined>(undefined);
  readonly linkacname = signal('');
  readonly Amount = signal('');
  readonly fetched = signal<FetchedBill | undefined>(undefined);
  readonly fees = signal<Fees | undefined>(undefined);
  /** A bill has still to be fetched. */
  readonly fetchBillAmt = computed(() => this.fetchbill && !this.fetched());
  readonly boxes = computed(() =>
    (this.inputfieldarray() ?? []).map((row): ParameterBox => ({
      ...row,
      label: row.name,
      kind: TYPES[row.type]?.kind,
    })),
  );

  /** The parameters are those of a saved consumer, which is neither saved nor recorded again. */
  private readonly isSaved = signal(false);
  /** From then on another link name would be kept nowhere. */
  readonly linkAccReadOnly = computed(() => this.isSaved() || !!this.fetched());
  private linkaccID?: BbpsId;
  private Po_Bbps_Tran_Req_Id?: BbpsId;

  constructor(
    private readonly scope: BillScope,
    private readonly calls: BankCalls,
    readonly biller: BbpsBillerRow & { id: string },
  ) {}

  /** Nothing when what was saved cannot be read: the parameters, "~", and the biller's row. A value may hold "~" too. */
  static ofSaved(
    scope: BillScope,
    calls: BankCalls,
    { inputObj, corpCode, name, adhocFlag }: SavedConsumer,
  ): GenericBill | undefined {
    const text = String(inputObj.INPUT_OBJECT);
    const end = text.indexOf(']~{') + 1;
    const params = listIn<BbpsCustomerParam>(text.slice(0, end));
    const row = listIn<BbpsBillerRow>(`[${text.slice(end + 1)}]`)?.[0];
    if (!params?.length || !row) return undefined;
    const bill = new GenericBill(scope, calls, { ...row, id: corpCode, name, acceptsAdhoc: adhocFlag });
    bill.inputfieldarray.set(params);
    bill.linkacname.set(inputObj.AC_LINK_NAME ?? '');
    bill.linkaccID = inputObj.BBPS_AC_LINK_ID;
    bill.isSaved.set(true);
    return bill;
  }

  /** Whether this biller's bills are fetched. All others are paid without. */
  get fetchbill(): boolean {
    return isDone(this.biller.fetchRequirement);
  }

  private get quickpay(): 'YES' | 'NO' {
    return this.fetchbill || isDone(this.biller.blrSupportBillValidation) ? 'NO' : 'YES';
  }

  /** With another value it is another consumer. */
  myupdate(at: number, value: string): void {
    this.inputfieldarray.update((params) => params && myupdate(params, at, value));
    if (this.isSaved()) this.linkacname.set('');
    this.isSaved.set(false);
    this.linkaccID = undefined;
  }

  parameterChecks(): Check<string>[] {
    return (this.inputfieldarray() ?? []).flatMap((row, at): Check<string>[] => {
      const [field, value, { name, minLength, maxLength }] = [parameterField(at), valueOf(row), row];
      if (!value) return [[field, isYes(row.isMandatory), translated('{{name}} is Mandatory', { name })]];
      return [
        [
          field,
          isTooShort(value, minLength),
          translated('Minimum length for  {{name}} is {{length}}', { name, length: minLength }),
        ],
        [
          field,
          isTooLong(value, maxLength),
          translated('Length for {{name}} is {{length}}', { name, length: maxLength }),
        ],
        [field, TYPES[row.type]?.pattern.test(value) === false, translated('Enter Valid  {{name}} ', { name })],
      ];
    });
  }

  async GetBillCutsomerparams(ask: Ask): Promise<void> {
    const request = methodRequest(this.scope, 'GetBillerCustomerParameters', { VARCHAR_1: this.biller.id });
    const { customParams } = await askMethod(ask, request, (reply) => listOf(reply.customParams).length);
    this.inputfieldarray.set(listOf(customParams).map((row) => ({ ...row, value: '' })));
  }

  async fetchBill(ask: Ask): Promise<void> {
    const params = this.inputfieldarray() ?? [];
    const request = traced({
      Cat_Mst_Id: this.scope.category.CAT_MST_ID,
      ...operands(6, [this.biller.id, this.scope.login.LOGIN_USER_ID, AGENT, AGENT]),
      ...operands(11, pairsOf(params)),
      ...agentOf(this.scope),
      Method_Name: 'FetchBill' as const,
    });
    const reply = await askMethod(ask, request, ({ billerResponse }) => billerResponse);
    if (params !== this.inputfieldarray()) return; // the customer has typed on
    const bill = readBill(reply, reply.billerResponse!);
    this.fetched.set(bill);
    this.Amount.set(bill.Amount);
    if (!this.isSaved()) {
      void this.BBPS_AcLink(params, reply.Bbps_Req_Det_Id);
      void this.BBPS_TRANS_REQUEST(params, reply, bill);
    }
    await this.readFees(ask);
  }

  /** The fees of a fetched bill, which its payment names. Asked for again as long as there was no answer. */
  async readFees(ask: Ask): Promise<void> {
    if (this.fetched() && !this.fees()) this.fees.set(await this.GetTaxAmount(ask, this.Amount()));
  }

  /** Asks the biller whether he takes an amount that no bill has named. */
  async ValidatePayAmount(ask: Ask, Amount: string): Promise<void> {
    const request = traced({
      ...operands(1, [Amount, Amount, 0, this.biller.id, this.quickpay !== 'NO', 'Internet Banking']),
      Method_Name: 'ValidatePaymentAmount' as const,
      ...agentOf(this.scope),
      Cat_Mst_Id: this.scope.category.CAT_MST_ID,
    });
    await askMethod(ask, request, ({ isValid }) => isYes(isValid));
  }

  plan(): BillPlan<BbpsPaymentReply> {
    const { login, bank, category } = this.scope;
    const order = { params: this.inputfieldarray() ?? [], Amount: this.Amount() };
    return (CBSBillPaymentData) => {
      let request: Pick<BbpsTransactionParams, 'PayBill' | 'PayBillPayOnly'> = {};
      const payment = () => ({
        ...request,
        CBSBillPaymentData,
        Category_ID: category.CAT_MST_ID,
        input_obj: order.params,
        BBPS_LINK_ID: this.linkaccID,
        subagentmstid: bank.SUB_AG_MST_ID,
        Bbps_Tran_Req_Id: this.Po_Bbps_Tran_Req_Id,
      });
      return {
        ...paymentPlan(this.calls.as, login, payment),
        prepare: async (caller) => {
          request = await this.PayBillAmount(this.calls.as(caller), order).catch((error) => {
            throw new StoppedBeforePayment(messageOf(error));
          });
        },
      };
    };
  }

  /** The steps between the debit and the payment, and the request that they lead to. */
  private async PayBillAmount(ask: Ask, order: Order) {
    const bill = this.fetched();
    if (bill) return { PayBill: this.PayBill(order, bill, await this.GenerateTxnReferenceId(ask)) };
    const fees = await this.GetTaxAmount(ask, order.Amount);
    const Ref_ID = await this.ValidatecustomerParams(ask, order.params);
    return { PayBillPayOnly: this.PayBillOnly(order, fees, Ref_ID, await this.GenerateTxnReferenceId(ask)) };
  }

  private async GetTaxAmount(ask: Ask, Amount: string): Promise<Fees> {
    const first = {
      KEYWORD: 'GetTaxAmount',
      ...operands(1, [Amount, this.biller.id, 'YES', 'Cash', this.quickpay, 'NO']),
    };
    const reply = await askMethod(ask, methodRequest(this.scope, 'GetTaxAmount', first), ({ errors }) =>
      isListed(errors),
    );
    return { ccfAmt: feeOf(reply.ccf), couccfamt: feeOf(reply.couccf) };
  }

  private async ValidatecustomerParams(ask: Ask, params: Order['params']): Promise<string> {
    const first = operands(1, [AGENT, '', this.biller.id, ...pairsOf(params)]);
    const request = methodRequest(this.scope, 'ValidateCustomerParameters', first);
    const reply = await askMethod(ask, request, ({ errorMessages, refId }) => errorMessages && refId);
    if (!this.isSaved()) void this.BBPS_AcLink(params, reply.Bbps_Req_Det_Id);
    return reply.refId!;
  }

  private async GenerateTxnReferenceId(ask: Ask): Promise<string> {
    const request = traced({
      ...agentOf(this.scope),
      Method_Name: 'GenerateTxnReferenceId' as const,
      Cat_Mst_Id: this.scope.category.CAT_MST_ID,
    });
    return (await askMethod(ask, request, ({ id }) => id)).id!;
  }

  private PayBill({ params, Amount }: Order, bill: FetchedBill, reference: string): BbpsPaymentRequest {
    const [paise, fees] = [Number(paiseOf(Amount)), this.fees()];
    return methodRequest(this.scope, 'PayBill', {
      ...operands(1, [
        bill.referenceId,
        this.scope.login.LOGIN_USER_ID,
        settings.bills.customerMail,
        '',
        AGENT,
        this.biller.id,
      ]),
      ...operands(7, ['NO', 'NO', 'Internet Banking', '']),
      ...operands(11, [paise, fees?.ccfAmt, 0, fees?.couccfamt, paise, reference, 'Remarks', bill.amountLabel]),
      ...operands(21, pairsOf(params)),
    });
  }

  private PayBillOnly({ params, Amount }: Order, fees: Fees, Ref_ID: string, reference: string): BbpsPaymentRequest {
    const paise = Number(paiseOf(Amount));
    return methodRequest(this.scope, 'PayBillPayOnly', {
      KEYWORD: 'PayBillPayOnly',
      ...operands(1, [this.scope.login.LOGIN_USER_ID, settings.bills.customerMail, '', AGENT, this.biller.id]),
      ...operands(6, [this.quickpay, 'NO', 'Internet Banking']),
      ...operands(9, [paise, fees.ccfAmt, 0, fees.couccfamt, paise, reference, 'Remark', Ref_ID]),
      ...operands(17, [...pairsOf(params), BASE]),
    });
  }

  private async BBPS_AcLink(params: Order['params'], Bbps_Req_Det_Id: BbpsId | undefined): Promise<void> {
    const link = accountLink(this.scope, {
      Bbps_Req_Det_Id,
      Biller_Id: this.biller.id,
      Consumer_Number: valueOf(params[0]),
      Biller_Name: this.biller.name,
      Adhoc_Flag: isYes(this.biller.acceptsAdhoc) ? 'Y' : 'N',
      Input_Object: `${JSON.stringify(params)}~${JSON.stringify(this.biller)}`,
      Ac_Link_Name: this.linkacname(),
      Bbps_Ac_Link_Id: 0,
      OpFlag: 'N',
    });
    const id = await idOrNone(this.calls.aside('/api/axisbbps/BBPSACLINK', link), (reply) => reply.Pio_Bbps_Ac_Link_Id);
    if (params !== this.inputfieldarray()) return;
    this.linkaccID = id;
    this.isSaved.set(id !== undefined);
  }

  /** Records a fetched bill. It does not wait for the link, whose id is therefore 0. */
  private async BBPS_TRANS_REQUEST(
    params: Order['params'],
    reply: BbpsMethodReply<'FetchBill'>,
    bill: FetchedBill,
  ): Promise<void> {
    const { login, category } = this.scope;
    const record = traced({
      Bbps_Tran_Req_Id: '',
      Bbps_Req_Det_Id: reply.Bbps_Req_Det_Id,
      Bbps_Tran_Id: '',
      Cat_Mst_Id: category.CAT_MST_ID,
      Biller_Id: this.biller.id,
      Biller_Name: this.biller.name,
      Bill_Amount: bill.Amount,
      Biller_Ref_Number: reply.transactionRefId ?? '',
      Biller_Mob_No: reply.customerMobile ? bill.details.customerMobile : login.LOGIN_USER_ID,
      Biller_Email_Id: login.EMAILID,
      Bill_Number: bill.details.billNumber,
      Bill_Due_Date: shownDate(bill.details.dueDate),
      Remarks: bill.approvalRefNum,
      Input_Object: JSON.stringify(params),
      App_Mode: '',
      Bbps_Set_Mst_Id: login.BBPS_SET_MST_ID,
      Tran_Flag: 'N',
      Tran_Status: 'Fetch Bill',
      Method_Name: 'BBPSTRANREQ',
      ...agentOf(this.scope),
      Fetch_Bill_Response: JSON.stringify(reply),
      Bbps_Ac_Link_Id: 0,
      RRN_Number: '',
    } as const);
    this.Po_Bbps_Tran_Req_Id = await idOrNone(
      this.calls.aside('/api/axisbbps/GetBBPSTRANREQ', record),
      (saved) => saved.Po_Bbps_Tran_Req_Id,
    );
  }
}
