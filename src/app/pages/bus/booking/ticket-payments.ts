import { inject, Injectable } from '@angular/core';
import type { BookTicketRequest, BusTicketRecord, BusTranOtpRequest } from '#contract';
import { Debits } from '../../../controls/debit/debits';
import { Ending, Plan, Settlement } from '../../../controls/debit/settlement';
import { Gateway, GatewayOutcome } from '../../../controls/gateway/gateway';
import { askOtp } from '../../../controls/overlays/ask-otp';
import { OtpPage, OtpProcessRecord } from '../../../controls/overlays/otp-record';
import { bankIdentityId } from '../../../core/session/bank-identity';
import { GlobalObjService } from '../../../core/session/global-obj.service';
import { CallingPage } from '../../../core/server/api.service';
import { BankError, CONTACT } from '../../../core/server/bank-error';
import { textOf } from '../../../core/format/texts';
import { UserLoginDataService } from '../../../core/session/user-login-data.service';
import { Warning } from '../../../core/warning';
import { TravelService } from '../travel.service';
import { Holds, purposeOf, SeatHold } from './holds';
import { Order } from './order';
import { TravelGateway } from './travel-gateway';

/** Who pays what, for which seats. */
export interface Purchase {
  page: CallingPage;
  order: Order;
  hold: SeatHold;
}

export type TicketOutcome =
  | Exclude<GatewayOutcome<BusTicketRecord>, { ended: 'settled' }>
  | { ended: 'settled'; ending: Ending<BusTicketRecord> };

const NOT_CONFIRMED = new Warning(
  'The amount has been debited, but your ticket is not confirmed yet. Tap PAY NOW to ask for it again. You will not be charged again.',
);
const GATEWAY_COLOURS = { bar: '#3573bb', title: '#ffffff' };

/** The ways to pay for held seats, each followed by the booking. None ever sends a reversal. The page provides it. */
@Injectable()
export class TicketPayments {
  private readonly debits = inject(Debits);
  private readonly gateway = inject(Gateway);
  private readonly globalObj = inject(GlobalObjService);
  private readonly holds = inject(Holds);
  private readonly merchant = inject(TravelGateway);
  private readonly session = inject(UserLoginDataService);
  private readonly settlement = inject(Settlement);
  private readonly travel = inject(TravelService);
  private RRN_NUMBER?: string;

  /** Books with the money that has been taken for this hold already. Only without an outcome may it be paid anew. */
  async resume(purchase: Purchase): Promise<TicketOutcome | undefined> {
    const { page, hold } = purchase;
    if (hold.payment) return { ended: 'settled', ending: await this.book(purchase, hold.payment) };
    const outcome = await this.gateway.resume(page, purposeOf(hold), (reference) => this.checkOf(purchase, reference));
    if (outcome?.ended === 'settled') this.noteEnding(hold, outcome.ending);
    return outcome;
  }

  /** By card, at the gateway. */
  async paymentMethod(purchase: Purchase, merchant: string): Promise<TicketOutcome> {
    const { page, hold, order } = purchase;
    const reference = await this.gateway.referenceNo(page);
    const address = await this.merchant.pgEncryptRequest(page, merchant, reference, hold.id, order);
    this.holds.keepPayment(hold);
    const check = this.checkOf(purchase, reference);
    const payment = { ...check, purpose: purposeOf(hold), address, colours: GATEWAY_COLOURS };
    const outcome = await this.gateway.pay(page, payment);
    if (outcome.ended === 'settled') this.noteEnding(hold, outcome.ending);
    return outcome;
  }

  /**
   * Once the page shows the ticket or its refusal, the same choice is a new booking. An answer that comes after the page
   * was released changes nothing: the customer has been told to tap PAY NOW, which must find this hold.
   */
  private noteEnding(hold: SeatHold, { ended }: Ending): void {
    if (ended === 'unknown') return;
    hold.choice = undefined;
    this.holds.keepPayment(hold);
  }

  /** From the account. The `Callback_Clear` of `otpHost` gets the ending. */
  async Get_TranOTPProcess(
    purchase: Purchase,
    otpHost: OtpPage,
    Account_No: string | undefined,
    TPIN: string,
  ): Promise<void> {
    const { LOGIN_USER_ID, INSTI_SUB_MST_ID, CORPORATE_FLAG } = this.session.loginInfo;
    const request: BusTranOtpRequest = {
      ...bankIdentityId(this.session),
      Account_No,
      Tran_Mode: 'BBPS',
      Bene_Account: '',
      Tran_Amount: purchase.order.amount,
      Tran_Remark: 'remark',
      login_user_id: LOGIN_USER_ID,
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID,
      Corporate_Flag: CORPORATE_FLAG,
      RRN_Number: this.RRN_NUMBER,
      CBS_TranID: '',
      Request_Mode: '',
      Trancode: '',
      TPIN,
      Accept_Reject: 'Y',
    };
    const sent = await this.debits.request(purchase.page, '/api/quandimore/GetTranOTPRequest', request, {});
    this.RRN_NUMBER = sent.RRN_NUMBER;
    // The travel loader would leave the foot of the OTP step in sight, with a button that does nothing.
    const { CBS, life, pageElement } = purchase.page;
    const page = { CBS, life, pageElement, loadingService: otpHost.loadingService };
    await askOtp(otpHost, this.OTP_Process({ ...purchase, page }, request));
  }

  /** A new OTP is asked for with this record, so it keeps the page's own spelling of `Accept_Reject`. */
  private OTP_Process(purchase: Purchase, pgO: BusTranOtpRequest): OtpProcessRecord & { Accept_Reject: string } {
    return {
      acceptReject: undefined,
      Accept_Reject: pgO.Accept_Reject,
      otpDetId: 0,
      otpExpDur: 10,
      beforeLgnOTP: true,
      MainDispMsg: 'User unlock successfully.',
      mobile: pgO.login_user_id,
      pFlag: 'TRANS',
      pgO,
      debit: {
        settle: () =>
          this.book(purchase, this.paymentFor(purchase, textOf(pgO.CBS_TranID), textOf(pgO.RRN_Number), '')),
        // The OTP is valid for longer than the seats are held.
        tooLate: () =>
          this.holds.hasLapsed(purchase.hold) ? this.globalObj.ticket_is_expired_book_another_ticket : undefined,
      },
    };
  }

  private checkOf(purchase: Purchase, reference: string) {
    const plan = this.btnConfirmTicketService(purchase.hold, this.paymentFor(purchase, reference, '', reference));
    return { reference, plan, successText: 'Success' };
  }

  private paymentFor({ hold, order }: Purchase, TransRefId: string, RRN: string, KAVUREFNO: string): BookTicketRequest {
    return { BlockKey: hold.id, TotalAmount: order.amount, TransRefId, RRN, Status: 'Y', KAVUREFNO };
  }

  private async book({ page, hold }: Purchase, payment: BookTicketRequest) {
    const ending = await this.settlement.run(page, this.btnConfirmTicketService(hold, payment));
    this.noteEnding(hold, ending);
    return ending;
  }

  /** What follows a payment. A booking without an answer is asked for again by PAY NOW, with the same values. */
  private btnConfirmTicketService(hold: SeatHold, payment: BookTicketRequest): Plan<BusTicketRecord> {
    return {
      reference: payment.TransRefId || payment.RRN,
      paidText: this.globalObj.success_ticket_is_booked,
      unknownText: NOT_CONFIRMED,
      ask: (caller) => {
        hold.payment = payment;
        this.holds.keepPayment(hold);
        const latest = this.bookTicket(payment, caller);
        hold.bookings = [...(hold.bookings ?? []), latest];
        // It may be refused only because an earlier request is still under way, which then brings the ticket.
        return Promise.any(hold.bookings).catch(() => latest);
      },
    };
  }

  private async bookTicket(payment: BookTicketRequest, caller: CallingPage): Promise<BusTicketRecord> {
    const reply = await this.travel.ask('bookticket', payment, caller);
    if (reply.status === 'BOOKED') return reply;
    throw new BankError(reply.response || CONTACT, !!(reply.response || reply.status));
  }
}
