import { computed, signal } from '@angular/core';
import type {
  BbpsDebitRequest,
  BbpsFlag,
  BbpsId,
  BbpsTag,
  YesBillRecord,
  YesBillerParamRow,
  YesBillerRow,
  YesBillFetchReply,
  YesBillPayReply,
} from '#contract';
import type { Plan } from '../../../controls/debit/settlement';
import type { Check } from '../../../controls/field/form-checks';
import { translated } from '../../../core/format/language';
import { isCovered, withPaise } from '../../../core/format/money';
import { BankError } from '../../../core/server/bank-error';
import { listOf } from '../../../core/server/lists';
import { isRefused, refusalAmong } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { BASE, isoDay } from '../shared/amount-preset';
import type { BillPlan, BankCalls } from '../shared/bill-entry';
import type { SavedConsumer } from '../shared/biller-picker';
import { myupdate, NO_FORM, ParameterBox, parameterField, sponsorParameterChecks, valueOf } from '../shared/parameters';
import { accountLink, Ask, BillScope, idOrNone } from '../shared/requests';
import type { SponsorBill } from '../sponsor/sponsor-bill-page';
import { RecordedBill, recordFetch, recordPayment, reversalOf } from '../sponsor/sponsor-records';
import { ownAmount, Preset, presetOf } from './fetched-bill';
import { PayBill, TakenButUnclear, YesReceipt } from './payment';
import { askYes, Consumer, fetchRequest, Order, parametersRequest, reasonOfYes } from './requests';

type Params = readonly YesBillerParamRow[];

/** A biller of the list, or what was saved of him with a consumer. */
export interface YesBiller extends YesBillerRow {
  adhocValue?: BbpsFlag;
  /** The amount and the PIN are asked for at once, without a fetch. */
  payDirect: boolean;
  /** Only the fetched amount can be paid. */
  exact: boolean;
}

export function listedBiller(row: YesBillerRow): YesBiller {
  const payDirect = !['MANDATORY', 'OPTIONAL'].includes(textOf(row.fetchRequirement));
  const exactness = textOf(row.paymentAmountExactness);
  const free = ['Exact and below', 'Exact and above'].includes(exactness) || isExactToll(row);
  return { ...row, adhocValue: row.billerAcceptsAdhoc, payDirect, exact: !free };
}

export const savedBiller = ({ inputObj, corpCode, name, adhocFlag }: SavedConsumer): YesBiller => ({
  billerId: corpCode,
  billerName: name,
  fetchRequirement: inputObj.FETCH_REQUIREMENT,
  billerAcceptsAdhoc: inputObj.BILLER_ACCEPTS_ADHOC,
  paymentAmountExactness: inputObj.PAYMENT_AMT_EXACT,
  supportBillValidation: inputObj.SUPPORT_BILL_VALIDATION,
  adhocValue: adhocFlag,
  payDirect: adhocFlag !== 'N',
  exact: inputObj.PAYMENT_AMT_EXACT === 'Exact',
});

/** A toll account is topped up with any amount, although its biller calls it exact. */
const isExactToll = (row: YesBillerRow) =>
  row.paymentAmountExactness === 'Exact' && row.billerCategoryName === 'Fastag';

const KINDS = new Map<string, ParameterBox['kind']>([['1', 'text'], ['3', 'text'], ['ALPHANUMERIC', 'text'], ['NUMERIC', 'digits']]); // prettier-ignore

interface FetchedBill {
  DisplayBillData: YesBillRecord;
  additionfetchbillInfo: BbpsTag[];
  refId: string;
  preset?: Preset;
  /** Of its record at the bank, once that has answered. */
  Po_Bbps_Tran_Req_Id?: BbpsId;
}

/** One bill, from the choice of the biller to the payment. The next choice gets a new one. */
export class YesBill implements SponsorBill<YesBillPayReply> {
  /** Unset until the biller has sent a form. */
  readonly inputfieldarray = signal<Params | undefined>(undefined);
  readonly mobileNo = signal('');
  readonly Amount = signal('');
  /** A consumer is saved only with a fetched bill, and then under the name on it: a typed one would be kept nowhere. */
  readonly linkacname = signal('');
  readonly fetched = signal<FetchedBill | undefined>(undefined);
  readonly showPaymentOptions = computed(() => this.biller.payDirect || !!this.fetched());
  readonly readonly = computed(() => !!this.fetched() && this.biller.exact);
  private readonly mobileParameter = computed(() =>
    this.inputfieldarray()?.find((row) => textOf(row.paramName).includes('Mobile')),
  );
  readonly showMobile = computed(() => !this.mobileParameter());
  readonly boxes = computed(() =>
    (this.inputfieldarray() ?? []).map((row): ParameterBox => ({
      ...row,
      label: textOf(row.paramName),
      kind: KINDS.get(textOf(row.dataType)),
    })),
  );
  private linkaccID?: BbpsId;

  constructor(
    private readonly scope: BillScope,
    private readonly calls: BankCalls,
    readonly biller: YesBiller,
    private readonly APP: string,
  ) {}

  get exactUp(): string {
    return (this.biller.adhocValue === '4' && this.fetched()?.preset?.Amount) || '';
  }

  takeSaved(consumer: SavedConsumer['inputObj'], params: Params): void {
    this.inputfieldarray.set(params);
    this.linkacname.set(consumer.AC_LINK_NAME ?? '');
    this.linkaccID = consumer.BBPS_AC_LINK_ID;
    this.mobileNo.set(textOf(this.scope.login.LOGIN_USER_ID));
  }

  /** With another value it is another consumer: the fetched bill is not his. */
  myupdate(at: number, value: string): void {
    this.inputfieldarray.update((params) => params && myupdate(params, at, value));
    if (this.fetched()) this.Amount.set('');
    this.linkacname.set('');
    this.fetched.set(undefined);
    this.linkaccID = undefined;
  }

  fetchChecks(): Check<string>[] {
    const mobile = this.showMobile() ? this.mobileNo() : undefined;
    const mobileChecks: Check<string>[] = [
      ['mobile', mobile === '', 'Enter Mobile Number'],
      ['mobile', !!mobile && mobile.length !== 10, 'Enter Proper Mobile Number'],
    ];
    const checks = this.inputfieldarray()?.flatMap((row, at): Check<string>[] => [
      ...checksOf(row, at, row.maxLength),
      [
        parameterField(at),
        !matches(row.regex, valueOf(row)),
        translated('Please enter proper {{name}}', { name: row.paramName }),
      ],
      ...(at === 0 ? mobileChecks : []),
    ]);
    return checks ?? [NO_FORM];
  }

  /** The checks of a fetch, or money could be debited for no consumer; and the lengths that count only for a payment. */
  formChecks(): Check<string>[] {
    const lengths = (this.inputfieldarray() ?? []).flatMap((row, at) => checksOf(row, at, row.length));
    return [...this.fetchChecks(), ...lengths];
  }

  lastChecks(): Check<string>[] {
    const minimums =
      this.fetched()?.additionfetchbillInfo.filter(({ name }) => /^MINIMUM AMOUNT/i.test(textOf(name))) ?? [];
    return minimums.map(({ name, value }) => [
      'amount',
      !isCovered(textOf(value), this.Amount()),
      `${name} is ${value}`,
    ]);
  }

  async GetRegistrationForm(ask: Ask): Promise<void> {
    const reply = await askYes(ask, parametersRequest(this.scope, this.biller.billerId));
    if (isRefused(reply)) throw refusalAmong(reply.message, reply.msg);
    const form = listOf(listOf(reply.data).at(0)?.customerParams).filter((row) => row.paramName);
    this.inputfieldarray.set(form.length ? form.map((row) => ({ ...row, value: '' })) : undefined);
  }

  async fetchBill(ask: Ask): Promise<void> {
    const [consumer, uniquenumber] = [this.consumer(), Date.now()];
    const reply = await askYes(ask, fetchRequest(this.scope, consumer));
    if (consumer.params !== this.inputfieldarray()) return; // the customer has typed on
    if (isRefused(reply)) throw refusalAmong(reply.message, reply.msg);
    const { response } = reply;
    if (reply.status !== 'SUCCESS' || !response?.billerResponse)
      throw new BankError(reasonOfYes(response) ?? 'Bill not found.');

    const [bill, info] = [response.billerResponse, listOf(response.additionalInfo)];
    const preset =
      presetOf(bill, info, this.scope.category.CATEGORY_NAME) ?? (this.biller.exact ? ownAmount(bill) : undefined);
    const fetched: FetchedBill = {
      DisplayBillData: bill,
      additionfetchbillInfo: info,
      refId: response.refId ?? '',
      preset,
    };
    this.fetched.set(fetched);
    this.Amount.set(isExactToll(this.biller) ? withPaise(bill.amount) : (preset?.Amount ?? this.Amount()));
    this.linkacname.set(textOf(bill.customerName));
    void recordFetch(this.calls.aside, this.recorded(consumer.params), reply, this.Amount()).then(
      (id) => (fetched.Po_Bbps_Tran_Req_Id = id),
    );
    void this.BBPS_AcLink(consumer.params, reply, uniquenumber);
  }

  plan(): BillPlan<YesReceipt> {
    const { scope, calls, biller } = this;
    const fetched = this.fetched();
    const order: Order = {
      ...this.consumer(),
      Amount: this.Amount(),
      BillAmount: fetched?.preset?.BillAmount ?? '',
      amountLabel: fetched?.preset?.amountLabel ?? BASE,
      refId: fetched?.refId ?? '',
      quickPay: biller.fetchRequirement === 'NOT_SUPPORTED' ? 'Yes' : 'No',
    };
    return (debit: BbpsDebitRequest): Plan<YesReceipt> => {
      const uniquenumber = Date.now();
      return {
        reference: debit.CBS_TranID || debit.RRN_Number,
        ask: (caller) => PayBill(calls.as(caller), scope, order, biller.billerName, uniquenumber),
        ...reversalOf(calls, scope, debit),
        record: async (caller, ending) => {
          const taken =
            ending.ended === 'paid' ? ending.paid : ending.error instanceof TakenButUnclear && ending.error.receipt;
          if (!taken) return;
          await recordPayment(calls.as(caller), this.recorded(order.params), {
            debit,
            Bbps_Req_Det_Id: taken.Bbps_Req_Det_Id,
            BILLER_REF_NUMBER: taken.BillPaymentResp.response?.txnReferenceId ?? '',
            uniquenumber,
            Bbps_Tran_Req_Id: biller.payDirect ? undefined : fetched?.Po_Bbps_Tran_Req_Id,
            update: { Tran_Flag: 'S', Tran_Status: taken.billstatus.resp ?? undefined },
          });
        },
      };
    };
  }

  private consumer(): Consumer {
    const mobileNo = this.showMobile() ? this.mobileNo() : valueOf(this.mobileParameter());
    return { billerId: this.biller.billerId, params: this.inputfieldarray()!, mobileNo, APP: this.APP };
  }

  private async BBPS_AcLink(params: Params, reply: YesBillFetchReply, Reg_unique_id: number): Promise<void> {
    const { biller } = this;
    const link = accountLink(this.scope, {
      Bbps_Req_Det_Id: reply.Bbps_Req_Det_Id,
      Biller_Id: biller.billerId,
      Consumer_Number: valueOf(listOf(reply.response?.billDetails).at(0) ?? params[0]),
      Biller_Name: biller.billerName,
      Reg_unique_id,
      Reg_id: 0,
      Reg_Date: isoDay(new Date()),
      Adhoc_Flag: biller.adhocValue === 'true' ? 'Y' : 'N',
      Input_Object: JSON.stringify(params),
      Ac_Link_Name: this.linkacname() || textOf(biller.billerName).slice(0, 4),
      Bbps_Ac_Link_Id: 0,
      OpFlag: 'N',
      Fetch_Requirement: biller.fetchRequirement,
      Biller_Accepts_Adhoc: biller.billerAcceptsAdhoc,
      Payment_Amt_Exact: biller.paymentAmountExactness,
      Support_Bill_Validation: biller.supportBillValidation,
    });
    const id = await idOrNone(
      this.calls.aside('/api/yesbankbbps/BBPSACLINK', link),
      (saved) => saved.Pio_Bbps_Ac_Link_Id,
    );
    if (id && params === this.inputfieldarray()) this.linkaccID = id;
  }

  private recorded(params: Params): RecordedBill {
    return {
      scope: this.scope,
      Biller_Id: this.biller.billerId,
      Biller_Name: this.biller.billerName,
      Input_Object: JSON.stringify(params),
      Tran_Flag: 'Y',
      Tran_Status: 'SUCCESS',
      Bbps_Ac_Link_Id: this.linkaccID,
    };
  }
}

const checksOf = (row: YesBillerParamRow, at: number, maxLength: unknown) =>
  sponsorParameterChecks(at, {
    label: row.paramName,
    value: valueOf(row),
    mandatory: true,
    minLength: row.minLength,
    maxLength,
  });

/** The pattern is the biller's own and is not anchored. One that does not compile counts as none. */
function matches(pattern: string | null | undefined, value: string): boolean {
  try {
    return new RegExp(pattern ?? '').test(value);
  } catch {
    return true;
  }
}
