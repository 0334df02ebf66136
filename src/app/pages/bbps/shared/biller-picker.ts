import { computed, Injectable, signal } from '@angular/core';
import type {
  BbpsAccountLinkRecord,
  BbpsFlag,
  BbpsLinkedBillerRow,
  BbpsLinkedConsumerRow,
  BbpsLinkedRows,
  BbpsLinkedTranRow,
  BbpsLinkListRequest,
  DorePaymentRecord,
} from '#contract';
import { matching } from '../../../controls/pick/matching';
import { action, saving } from '../../../core/action';
import { listOf } from '../../../core/server/lists';
import { requireSuccess } from '../../../core/server/replies';
import { dialogs } from '../../../device/dialogs';
import { accountLink, AgentBank, agentOf, Ask, BillScope, isYes } from './requests';
import type { BbpsReceiptParams } from './receipt-params';

/** A consumer that the customer has saved, with its biller. */
export interface SavedConsumer {
  inputObj: BbpsLinkedConsumerRow;
  corpCode: string;
  adhocFlag: BbpsFlag;
  name: string;
}

/** What a biller picker closes with: exactly one of these. */
export interface BillerPickResult<Row> {
  ViewModalData?: Row;
  ViewBiilerData?: SavedConsumer;
  ViewPrintModalData?: BbpsReceiptParams<DorePaymentRecord>;
  ViewRaiseCompModalData?: {
    billItem: BbpsLinkedTranRow;
    resetBillerDetails: BbpsLinkedTranRow[];
    typeComplaintId: '401';
  };
}

export interface ListedBiller {
  isParent?: BbpsFlag;
}

/** What a flow tells the picker about itself. */
export interface BillerSource<Row> {
  nameField: keyof Row;
  /** Both fetches throw when the bill service refuses. */
  fetchBillerList(): Promise<Row[]>;
  fetchSubBillerList(parent: Row): Promise<Row[]>;
  adhocFlagOf(biller: BbpsLinkedBillerRow): BbpsFlag;
  /** What the flow adds to the requests for saved lists, and to the deletion of a consumer. */
  listFields?: Partial<BbpsLinkListRequest>;
  unlinkFields(biller: BbpsLinkedBillerRow): Pick<BbpsAccountLinkRecord, 'Adhoc_Flag' | 'Client_Mst_ID'>;
  /** Asked before a consumer is deleted. */
  unlinkQuestion?: string;
  /** The recent billers are not offered. */
  listOnly?: boolean;
}

interface Opener<Row> {
  scope: BillScope<AgentBank>;
  ask: Ask;
  close(result: BillerPickResult<Row>): void;
}

/** The way to a biller: recent billers, their consumers and past payments, or the whole list. Each picker provides its own. */
@Injectable()
export class BillerPicker<Row extends ListedBiller> {
  source!: BillerSource<Row>;
  private page!: Opener<Row>;

  /** The recent billers; without them the whole list shows. */
  readonly resentData = signal<BbpsLinkedBillerRow[] | undefined>(undefined);
  /** The recent biller last tapped, with its consumers. */
  readonly chosen = signal<{ biller: BbpsLinkedBillerRow; consumers: BbpsLinkedConsumerRow[] } | undefined>(undefined);
  /** Once past payments show, nothing else does. */
  readonly history = signal<{ consumer: BbpsLinkedConsumerRow; payments: BbpsLinkedTranRow[] } | undefined>(undefined);
  readonly ProvidersData = signal<readonly Row[]>([]);
  readonly typed = signal('');
  readonly Items = computed(() => matching(this.ProvidersData(), [this.source.nameField], this.typed()));

  /** One look-up at a time, so that a list always belongs to the biller above it. */
  private readonly lookUp = action((work: () => Promise<void>) => work());

  open(page: Opener<Row>, source: BillerSource<Row>): void {
    this.page = page;
    this.source = source;
    void this.lookUp(() => this.get_BbpsTran());
  }

  fetchBillerList(): Promise<void> {
    return this.lookUp(async () => this.list(await this.source.fetchBillerList()));
  }

  async dismiss1(row: Row): Promise<void> {
    if (isYes(row.isParent)) await this.lookUp(async () => this.list(await this.source.fetchSubBillerList(row)));
    else this.page.close({ ViewModalData: row });
  }

  get_BbpsList(biller: BbpsLinkedBillerRow): Promise<void> {
    return this.lookUp(() => this.readConsumers(biller));
  }

  /** A consumer without past payments is chosen at once. */
  getBillerDetail(consumer: BbpsLinkedConsumerRow): Promise<void> {
    return this.lookUp(async () => {
      const payments = await this.saved('T', consumer.CONSUMER_NUMBER);
      if (payments === 'none' || !payments.length) this.getrecentdata(consumer);
      else this.history.set({ consumer, payments });
    });
  }

  refresh(): Promise<void> {
    return this.getBillerDetail(this.history()!.consumer);
  }

  goToBbpspage(): void {
    this.getrecentdata(this.history()!.consumer);
  }

  async clearHistory(consumer: BbpsLinkedConsumerRow): Promise<void> {
    const question = this.source.unlinkQuestion;
    if (question && !dialogs.confirm(question)) return;
    const { biller } = this.chosen()!;
    await this.BBPS_AcLink(biller, consumer);
    // Not as a part of the deletion, which keeps the customer here until all of it has been answered.
    if (!this.chosen()?.consumers.includes(consumer)) await this.get_BbpsList(biller);
  }

  raiseComplaint(billItem: BbpsLinkedTranRow): void {
    const resetBillerDetails = this.history()!.payments;
    this.page.close({ ViewRaiseCompModalData: { billItem, resetBillerDetails, typeComplaintId: '401' } });
  }

  PrintReciept(payment: BbpsLinkedTranRow): void {
    this.page.close({ ViewPrintModalData: receiptOf(payment) });
  }

  private readonly BBPS_AcLink = saving(async (biller: BbpsLinkedBillerRow, consumer: BbpsLinkedConsumerRow) => {
    const deletion = accountLink(this.page.scope, {
      Bbps_Req_Det_Id: 0,
      Biller_Id: biller.BILLER_ID,
      Consumer_Number: consumer.CONSUMER_NUMBER,
      Biller_Name: biller.BILLER_NAME,
      Input_Object: consumer.INPUT_OBJECT,
      Ac_Link_Name: consumer.AC_LINK_NAME ?? '',
      Bbps_Ac_Link_Id: consumer.BBPS_AC_LINK_ID,
      OpFlag: 'D',
      ...this.source.unlinkFields(biller),
    });
    requireSuccess(await this.page.ask('/api/axisbbps/BBPSACLINK', deletion));
    // It is gone, whether or not the new list comes.
    this.chosen.update(
      (chosen) => chosen && { ...chosen, consumers: chosen.consumers.filter((row) => row !== consumer) },
    );
  });

  private async get_BbpsTran(): Promise<void> {
    // If they cannot be had, he can still choose from the whole list.
    const billers = await this.saved('B', this.page.scope.category.CAT_MST_ID).catch(() => 'none' as const);
    const offered = billers !== 'none' && !this.source.listOnly;
    this.resentData.set(offered ? billers : undefined);
    if (!offered) this.list(await this.source.fetchBillerList());
  }

  private async readConsumers(biller: BbpsLinkedBillerRow): Promise<void> {
    const consumers = await this.saved('C', biller.BILLER_ID);
    this.chosen.set(consumers === 'none' ? undefined : { biller, consumers });
    if (consumers === 'none') await this.get_BbpsTran();
  }

  /** One of the saved lists. */
  private async saved<F extends keyof BbpsLinkedRows>(
    Flag: F,
    Data: number | string,
  ): Promise<BbpsLinkedRows[F][] | 'none'> {
    const { scope, ask } = this.page;
    const request: BbpsLinkListRequest = {
      Flag,
      App_Mode: '',
      Data,
      Bbps_Set_Mst_Id: scope.login.BBPS_SET_MST_ID,
      Method_Name: 'GETBBPSTRAN',
      ...agentOf(scope),
      ...this.source.listFields,
    };
    const reply = await ask('/api/axisbbps/GETBBPSTRAN', request);
    if (reply.msg === 'Record not Found.') return 'none';
    return listOf<unknown>(requireSuccess(reply).data) as BbpsLinkedRows[F][];
  }

  private list(billers: Row[]): void {
    this.ProvidersData.set(billers);
    this.typed.set('');
    this.resentData.set(undefined);
  }

  private getrecentdata(inputObj: BbpsLinkedConsumerRow): void {
    const { biller } = this.chosen()!;
    const adhocFlag = this.source.adhocFlagOf(biller);
    this.page.close({ ViewBiilerData: { inputObj, corpCode: biller.BILLER_ID, adhocFlag, name: biller.BILLER_NAME } });
  }
}

const receiptOf = (payment: BbpsLinkedTranRow): BbpsReceiptParams<DorePaymentRecord> => ({
  BillPaymentResp: {
    errorId: payment.TRAN_FLAG === 'C' ? 'ERROR' : 'ERR999',
    errorDesc: payment.TRAN_STATUS,
    string2: payment.TRAN_REF_NUMBER,
  },
  billstatus: {
    resp: '',
    status: payment.TRAN_STATUS,
    consumer: payment.CONSUMER_NUMBER,
    biller: payment.BILLER_NAME,
    amount: payment.BILL_AMOUNT,
    tranDate: payment.TRANDATE ?? '',
    tranTime: payment.TRANTIME,
    unknown: payment.TRAN_FLAG === 'H', // its record reads like that of a paid one
  },
});
