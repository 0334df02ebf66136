import { inject, Injectable } from '@angular/core';
import type { CyberplatReply, RechargeRecordRequest } from '#contract';
import { type Ending, type Plan, Settlement } from '../../controls/debit/settlement';
import { Gateway, type GatewayOutcome } from '../../controls/gateway/gateway';
import { AlertService } from '../../core/alert.service';
import { Hold } from '../../core/hold';
import { translated } from '../../core/format/language';
import { Navigation } from '../../core/navigation/navigation';
import { pause } from '../../core/timing/pause';
import { ApiService, type CallingPage, coverWhileOut, outliving } from '../../core/server/api.service';
import { BankError, CONTACT, MAYBE_PAID, messageOf, sentences } from '../../core/server/bank-error';
import { listOf } from '../../core/server/lists';
import { isRefused, reasonAmong, refusalAmong, requireSuccess } from '../../core/server/replies';
import { OpenPayments } from '../../core/session/open-payments';
import { settings } from '../../core/settings';
import { textOf } from '../../core/format/texts';
import { dialogs } from '../../device/dialogs';
import { upi, UpiFailure } from '../../device/upi';
import {
  bothCodesZero,
  paymentRequest,
  pgEncryptRequest,
  type Recharge,
  rechargeRecord,
  sessionNo,
  upiPayGateRequest,
  validationRequest,
} from './records';
import { isAnswer, readUpiResult, type UpiOutcome } from './upi-result';

/** What the page shows: a receipt, a message, or nothing when the customer has backed out. */
export type RechargeResult =
  { paid: boolean; resp: string; reference: string | number; prepaid?: 'Y' } | { text: string } | undefined;

const CYBERPLAT = '/api/cyberplat/GetCyberPlatRequest';
const RECEIPT_DELAY = 2000;
const NOT_HANDED_OVER = '3333';
const UPI_FAILURES = { '2222': 'resultCode not matched', '3333': 'Transaction failed.Please try again' };

/** The aggregator refuses by its codes, often under a `msg` of "SUCCESS". */
const isAccepted = (reply: CyberplatReply) => !isRefused(reply) && bothCodesZero(reply);

/** Without a reason or a refusing code, a reply does not say that the number was not recharged. An empty code is none. */
const saysNothing = ({ msg, ERROR, RESULT }: CyberplatReply) =>
  !reasonAmong(msg) && [ERROR, RESULT].every((code) => /^0*$/.test(textOf(code).trim()));

/** How a recharge is known again. Another user on this phone may make the same one. */
const purposeOf = ({ login, mobNo, operatorId, amount }: Recharge): string =>
  [login.INET_USER_ID, mobNo, operatorId, amount].join(' ');

/** The ways to pay for a recharge. None of them ever sends a reversal. */
@Injectable({ providedIn: 'root' })
export class RechargePayments {
  private readonly apiService = inject(ApiService);
  private readonly alertCtrl = inject(AlertService);
  private readonly gateway = inject(Gateway);
  private readonly hold = inject(Hold);
  private readonly nav = inject(Navigation);
  private readonly settlement = inject(Settlement);
  /** The recharges whose money has been taken or is being asked for, and whose ending the customer has not read. */
  private readonly underWay = new OpenPayments<string>('recharges');

  /** Makes the recharge if a card has been charged for it already. Only without a result may it be paid for anew. */
  async resume(page: CallingPage, recharge: Recharge): Promise<RechargeResult> {
    const purpose = purposeOf(recharge);
    const lost = this.underWay.all().find(([, other]) => other === purpose);
    if (lost) return this.warnOnce(lost[0]);
    return resultAt(await this.gateway.resume(page, purpose, this.checkOf(recharge)));
  }

  private readonly checkOf = (recharge: Recharge) => (reference: string) => ({
    reference,
    plan: this.plan(recharge, reference),
  });

  /** Nobody could tell how it has ended, so it must not be sent again by itself. */
  private warnOnce(reference: string): RechargeResult {
    this.underWay.drop(reference);
    const text = sentences(MAYBE_PAID);
    this.hold.tell(text);
    return { text };
  }

  /** What follows once the money has been taken. `validated` is the session number of a validation made before. */
  plan(recharge: Recharge, reference: string, validated?: string): Plan {
    let uniquenumber = validated ?? '';
    /** Set once the payment has been sent. */
    let record: { id: RechargeRecordRequest['Pre_Req_Det_Id'] } | undefined;
    return {
      reference,
      paidText: translated('Your recharge has been made.'),
      prepare: async (caller) => {
        this.underWay.keep(reference, purposeOf(recharge));
        uniquenumber ||= await this.prepaidValidation(caller, recharge);
      },
      ask: async (caller) => {
        const reply = await this.apiService
          .ask(CYBERPLAT, paymentRequest(recharge, uniquenumber), caller)
          .catch((error) => {
            record = { id: messageOf(error) };
            throw error;
          });
        record = { id: isAccepted(reply) ? (reply.Pre_Req_Det_Id ?? reply.PRE_REQ_DET_ID) : reply };
        if (!isAccepted(reply)) throw saysNothing(reply) ? new BankError(CONTACT, false) : refusalAmong(reply.msg);
      },
      record: async (caller, { ended }) => {
        const beforeReceipt = pause(ended === 'paid' ? RECEIPT_DELAY : 0);
        try {
          if (record) await this.PrepaidTransaction(caller, rechargeRecord(recharge, record.id));
        } finally {
          await beforeReceipt;
          this.underWay.drop(reference); // the customer now reads how it has ended
        }
      },
    };
  }

  /** Returns the new session number, which the payment must carry too. */
  private async prepaidValidation(caller: CallingPage, recharge: Recharge): Promise<string> {
    const uniquenumber = sessionNo();
    const reply = await this.apiService.ask(CYBERPLAT, validationRequest(recharge, uniquenumber), caller);
    if (!isAccepted(reply)) throw refusalAmong(reply.msg);
    return uniquenumber;
  }

  private async PrepaidTransaction(caller: CallingPage, record: RechargeRecordRequest): Promise<void> {
    const reply = await this.apiService.ask('/api/cyberplat/getPostData', record, caller);
    if (!bothCodesZero(reply) && isRefused(reply)) throw refusalAmong(reply.msg);
  }

  /** The money first, in the customer's UPI application; then the validation and the recharge. */
  async upiPaymentReq(page: CallingPage, recharge: Recharge): Promise<RechargeResult> {
    const registered = requireSuccess(
      await this.apiService.ask('/api/quandimore/tranUpireq', upiPayGateRequest(recharge), page),
    );
    const uncover = coverWhileOut(page);
    return this.hold.until(this.upiPayment(page, recharge, registered.po_Upi_Pay_Gate_Req_Id)).finally(uncover);
  }

  private async upiPayment(
    page: CallingPage,
    recharge: Recharge,
    Upi_Pay_Gate_Req_Id?: number | string,
  ): Promise<RechargeResult> {
    const { login, amount } = recharge;
    const uniquenumberupi = Date.now();
    const reference = String(uniquenumberupi);
    const request = {
      upiId: settings.recharge.upiAddress,
      name: login.CLIENT_NAME ?? '',
      txRefId: uniquenumberupi,
      remark: '',
      amount,
    };
    // Android may end an application that is not in front.
    this.underWay.keep(reference, purposeOf(recharge));
    const text = await upi.startActivityForResult(request).catch(({ code }: UpiFailure) => {
      if (code === NOT_HANDED_OVER) this.underWay.drop(reference);
      dialogs.alert(UPI_FAILURES[code]);
    });
    if (text === undefined) return undefined;

    const { values, outcome } = readUpiResult(text);
    // The customer now reads how it has ended. But without an answer he may have paid, and then left by "Back".
    if (isAnswer(text) && outcome.state !== 'paid') this.underWay.drop(reference);
    void this.nav.openModal('UpiPaymentModalPage', values);
    const report = {
      Upi_Pay_Gate_Req_Id,
      Client_Mst_Id: login.CLIENT_MST_ID,
      Order_Number: '0' as const,
      Response_Tran_Ref_No: values.upiApprovalRefNo,
      Response_Status: values.upiStatusCode,
      Response_Status_Desc: values.upiStatus,
      Response_String: text,
    };
    const reported = this.apiService.ask('/api/quandimore/tranUpiResponse', report, outliving(page));
    const result = this.afterUpiPayment(page, recharge, outcome, uniquenumberupi);
    reported.then(requireSuccess).catch(async (error) => {
      // The customer does not wait for this report. Its "try after sometime" must not be the last word after a warning.
      if (!('text' in (await result))) void this.alertCtrl.showToastBottom(messageOf(error));
    });
    return result;
  }

  private async afterUpiPayment(page: CallingPage, recharge: Recharge, outcome: UpiOutcome, reference: number) {
    if (outcome.state === 'paid')
      return resultOf(await this.settlement.run(page, this.plan(recharge, String(reference))));
    if (outcome.state === 'failed') {
      this.hold.tell(outcome.reason);
      return { paid: false, resp: outcome.reason, reference };
    }
    const text = sentences(translated('Your UPI payment is pending.'), MAYBE_PAID);
    this.hold.tell(text);
    return { text };
  }

  /** The validation first; then the card at the gateway, and the recharge. */
  async byCard(page: CallingPage, recharge: Recharge): Promise<RechargeResult> {
    const validated = await this.prepaidValidation(page, recharge);
    const merchants = await this.apiService.ask('/api/axisbbps/GetPGMerchant', { Pg_Keyword: 'CYBERPLAT' }, page);
    const merchant = listOf(requireSuccess(merchants).data).at(0);
    if (!merchant) throw new BankError(CONTACT);
    const pgRefNo = await this.gateway.referenceNo(page);
    const { eURL } = requireSuccess(
      await this.apiService.ask('/api/axisbbps/EncryptRequest', pgEncryptRequest(recharge, merchant, pgRefNo), page),
    );
    const customPayUrl = settings.recharge.customPayUrl?.trim();
    if (!customPayUrl) return void dialogs.alert('please enter a Url');
    if (!eURL) throw new BankError(CONTACT);

    const outcome = await this.gateway.pay(page, {
      purpose: purposeOf(recharge),
      reference: pgRefNo,
      plan: this.plan(recharge, pgRefNo, validated),
      address: `${customPayUrl}?${eURL}`,
    });
    if (outcome.ended === 'unpaid') return { paid: false, resp: 'Payment failed', reference: pgRefNo, prepaid: 'Y' };
    return resultAt(outcome);
  }
}

/** Nothing for a card payment that has brought neither a recharge nor a warning. */
function resultAt(outcome: GatewayOutcome | undefined): RechargeResult {
  if (outcome?.ended === 'settled') return resultOf(outcome.ending, outcome.reference);
  return outcome?.ended === 'unknown' ? outcome : undefined;
}

/** Only a card payment has a reference on its receipt. */
export const resultOf = (ending: Ending, reference = ''): NonNullable<RechargeResult> =>
  ending.ended === 'paid' ? { paid: true, resp: 'Payment Success', reference, prepaid: 'Y' } : { text: ending.text };
