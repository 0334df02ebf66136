import { Component, inject, input, OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import type {
  AccountRecord,
  BlockTicketRequest,
  BookTicketRequest,
  BusTicketRecord,
  BusTranOtpRequest,
} from '#contract';
import { Debits } from '../../../controls/debit/debits';
import { Ending, Plan, Settlement } from '../../../controls/debit/settlement';
import { Gateway } from '../../../controls/gateway/gateway';
import { askOtp } from '../../../controls/overlays/ask-otp';
import { OtpControlComponent } from '../../../controls/overlays/otp-control.component';
import { OtpPage, OtpProcessRecord, SettledResult } from '../../../controls/overlays/otp-record';
import { action, saving } from '../../../core/action';
import { withoutBalance } from '../../../core/balances';
import { bankIdentity, bankIdentityId } from '../../../core/bank-identity';
import { LoadingService } from '../../../core/loading.service';
import { AmountPipe } from '../../../core/money';
import { CallingPage } from '../../../core/server/api.service';
import { BankError, CONTACT, messageOf } from '../../../core/server/bank-error';
import { requireRows } from '../../../core/server/replies';
import { textOf } from '../../../core/texts';
import { dialogs } from '../../../device/dialogs';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelPage } from '../travel-page';
import { TravelBookingGroup } from './booking-list';
import { bookingMoment, checkTicketTimeOut } from './hold-window';
import { Holds, SeatHold } from './holds';
import { Order, orderOfBooking, orderOfChoice } from './order';
import { TravelGateway } from './travel-gateway';

/** "Ticket Summary": holds the seats, takes the money from the account or through the gateway, and books the ticket. */
@Component({
  selector: 'page-payment-mode-selection',
  imports: [
    AmountPipe,
    FormsModule,
    IonButton,
    IonInput,
    IonRadio,
    IonRadioGroup,
    OtpControlComponent,
    TravelFrameComponent,
  ],
  templateUrl: './payment-mode-selection.page.html',
  styleUrl: './payment-mode-selection.page.scss',
})
export class PaymentModeSelectionPage extends TravelPage implements OnInit {
  /** The request that holds the chosen seats or, for a repayment, the booking that holds them already. */
  readonly paramObj = input.required<BlockTicketRequest | TravelBookingGroup>();
  readonly isFromTicketDetails = input<boolean>();

  /** The page has no core-banking mode of its own. */
  override readonly CBS = '';
  private readonly loadingServiceOld = inject(LoadingService);
  private readonly debits = inject(Debits);
  private readonly settlement = inject(Settlement);
  private readonly gateway = inject(Gateway);
  private readonly merchant = inject(TravelGateway);
  private readonly holds = inject(Holds);

  protected order!: Order;
  /** Undefined when the bank has named no account. */
  protected readonly accountDetails = signal<Partial<AccountRecord> | undefined>({});
  protected readonly selectedPaymentOption = signal<'upi' | 'bank' | undefined>(undefined);
  protected readonly TPIN = signal('');
  private RRN_NUMBER?: string;

  /** The page as the OTP control knows it: the control listens to the banking pages' switch. */
  protected readonly otpHost: OtpPage = {
    loadingService: this.loadingServiceOld,
    Callback_Clear: (result: SettledResult<BusTranOtpRequest, BusTicketRecord>) => this.Callback_Clear(result),
  };

  ngOnInit(): void {
    const param = this.paramObj();
    this.order = 'passDetails' in param ? orderOfBooking(param) : orderOfChoice(param, this.homeObjProvider);
    this.homeObjProvider.bookedAmount = this.order.amount;
    void this.Get_AccountList();
    void this.nav.prepare('TicketBookedPopupPage', 'PreviewConfirmTicketPage');
  }

  protected onPaymentMethodChange(option: 'upi' | 'bank'): void {
    this.selectedPaymentOption.set(option);
    if (option !== 'bank') this.TPIN.set('');
  }

  protected readonly btnPayNow = saving(async () => {
    const [option, TPIN] = [this.selectedPaymentOption(), this.TPIN()];
    const hold = await this.seatHold();
    if (!hold) return;
    this.homeObjProvider.TranPreId = hold.id;

    const paid = this.holds.paymentOf(hold.id);
    if (paid) return this.showEnding(await this.settlement.run(this, this.btnConfirmTicketService(paid)));
    if (this.hasLapsed(hold)) return this.expire();
    await (option === 'bank' ? this.Get_TranOTPProcess(hold, TPIN) : this.paymentMethod(hold));
  });

  /** No control leads here. */
  protected async retryPayment(data: BusTicketRecord): Promise<void> {
    await this.nav.openModal('TicketBookedPopupPage');
    await this.nav.push('RetryPaymentOrHomeButtonPopupPage', { data });
  }

  private readonly Get_AccountList = action(() => this.readAccount());

  private async readAccount(): Promise<void> {
    this.accountDetails.update(withoutBalance);
    const request = { request_from: 'MB', ...bankIdentity(this.userlogindata), AcKeyword: 'OPAC' } as const;
    this.accountDetails.set(requireRows(await this.apiService.ask('/api/quandimore/Get_Account', request, this))[0]);
  }

  /** The hold for what this page shows. Nothing when the seats cannot be had; the customer has then read why. */
  private async seatHold(): Promise<SeatHold | undefined> {
    const param = this.paramObj();
    if (!('passDetails' in param)) return this.holds.madeFor(param) ?? this.btnBookTicketTentativelyService(param);
    this.homeObjProvider.takeBooking(textOf(param.SOURCE), textOf(param.DESTINATION), textOf(param.AGENCY_NAME));
    const { BOOKING_DATE: BookDate, BOOKING_TIME: BookTime } = param;
    return {
      id: textOf(param.TRAVEL_TRAN_PRE_ID),
      BookDate,
      BookTime,
      since: bookingMoment(BookDate, BookTime)?.getTime(),
    };
  }

  private hasLapsed({ since }: SeatHold): boolean {
    return !!since && Date.now() - since >= this.globalObj.repayment_timer_duration * 1000;
  }

  private async btnBookTicketTentativelyService(request: BlockTicketRequest): Promise<SeatHold | undefined> {
    const reply = await this.travel.ask('blockTicket', request, this).catch((error) => dialogs.alert(messageOf(error)));
    if (!reply) return undefined;
    const [id, BookDate, BookTime] = textOf(reply.TranPreId).split('|');
    if (reply.status === '00' && id) {
      const hold = { id, BookDate, BookTime, since: Date.now() };
      this.holds.keep(request, hold);
      return hold;
    }
    dialogs.alert(reply.response || this.globalObj.somethingWentWrongTryAgain);
    const seatLost = [
      this.globalObj.error_seat_is_no_longer_available,
      this.globalObj.error_seat_is_no_longer_available_or_invalid,
    ];
    if (reply.status === '01' && seatLost.includes(reply.response ?? '')) {
      this.homeObjProvider.refreshBusDetailsPage = true;
      if (!(await this.nav.popTo('BusDetailsPage'))) this.homeObjProvider.refreshBusDetailsPage = false;
    }
    return undefined;
  }

  private async Get_TranOTPProcess(hold: SeatHold, TPIN: string): Promise<void> {
    const { LOGIN_USER_ID, INSTI_SUB_MST_ID, CORPORATE_FLAG } = this.userlogindata.loginInfo;
    const request: BusTranOtpRequest = {
      ...bankIdentityId(this.userlogindata),
      Account_No: this.accountDetails()?.ACCOUNT_NUMBER,
      Tran_Mode: 'BBPS',
      Bene_Account: '',
      Tran_Amount: this.order.amount,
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
    this.RRN_NUMBER = (await this.debits.request(this, '/api/quandimore/GetTranOTPRequest', request, {})).RRN_NUMBER;
    await askOtp(this.otpHost, this.OTP_Process(request, hold));
  }

  /** A new OTP is asked for with this record, so it keeps the page's own spelling of `Accept_Reject`. */
  private OTP_Process(pgO: BusTranOtpRequest, hold: SeatHold): OtpProcessRecord & { Accept_Reject: string } {
    const book = () =>
      this.btnConfirmTicketService(this.paymentFor(hold, textOf(pgO.CBS_TranID), textOf(pgO.RRN_Number), ''));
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
        settle: () => this.settlement.run(this, book()),
        // The OTP is valid for longer than the seats are held.
        tooLate: () => (this.hasLapsed(hold) ? this.globalObj.ticket_is_expired_book_another_ticket : undefined),
      },
    };
  }

  private async Callback_Clear(result: SettledResult<BusTranOtpRequest, BusTicketRecord>): Promise<void> {
    // The page stays after an unknown outcome, and the old balance would say that nothing has been debited.
    const isUnknown = result.close ? result.unknown : result.ending.ended === 'unknown';
    if (isUnknown) this.readAccount().catch(() => undefined);
    if (!result.close) await this.showEnding(result.ending);
  }

  private async paymentMethod(hold: SeatHold): Promise<void> {
    const merchant = await this.merchant
      .pgMerchantMaster(this)
      .catch((error) => this.alertCtrl.showToastBottom(messageOf(error)));
    if (!merchant) return this.setHome();
    const pgRefNo = await this.gateway.referenceNo(this);
    const address = await this.merchant.pgEncryptRequest(this, merchant, pgRefNo, hold.id, this.order);
    const plan = this.btnConfirmTicketService(this.paymentFor(hold, pgRefNo, '', pgRefNo));

    const outcome = await this.gateway.pay(this, {
      address,
      reference: pgRefNo,
      plan,
      successText: 'Success',
      colours: { bar: '#3573bb', title: '#ffffff' },
    });
    if (outcome.ended === 'settled') return this.showEnding(outcome.ending);
    if (outcome.ended === 'unknown') return this.alertCtrl.showToastBottom(outcome.text);
    if (outcome.ended === 'unpaid') return this.failureStatusPage();
    if (outcome.ended === 'closed') this.closePage();
    await this.displayTimerScreen(hold);
  }

  private paymentFor(hold: SeatHold, TransRefId: string, RRN: string, KAVUREFNO: string): BookTicketRequest {
    const PaymentMode = this.homeObjProvider.paymode?.code;
    return { BlockKey: hold.id, TotalAmount: this.order.amount, PaymentMode, TransRefId, RRN, Status: 'Y', KAVUREFNO };
  }

  /** What follows a payment. Nothing is ever reversed: a booking without an answer is asked for again by PAY NOW. */
  private btnConfirmTicketService(payment: BookTicketRequest): Plan<BusTicketRecord> {
    return {
      reference: payment.TransRefId || payment.RRN,
      paidText: this.globalObj.success_ticket_is_booked,
      ask: async (caller: CallingPage) => {
        this.holds.notePayment(payment);
        const reply = await this.travel.ask('bookticket', payment, caller);
        if (reply.status === 'BOOKED') return reply;
        throw new BankError(reply.response || CONTACT, !!(reply.response || reply.status));
      },
      record: async (_caller, { ended }) => {
        if (ended !== 'unknown') this.holds.end(payment.BlockKey);
      },
    };
  }

  private async showEnding(ending: Ending<BusTicketRecord>): Promise<void> {
    if (ending.ended === 'paid') return this.showSuccessPopup(ending.paid);
    if (ending.ended === 'unknown') return this.alertCtrl.showToastBottom(ending.text);
    dialogs.alert(ending.text);
    await this.setHome();
  }

  private async showSuccessPopup(data: BusTicketRecord): Promise<void> {
    this.homeObjProvider.tinID = textOf(data.tin);
    await this.nav.openModal('TicketBookedPopupPage');
    if (!this.life.destroyed) await this.nav.push('PreviewConfirmTicketPage', { data });
  }

  private async displayTimerScreen({ BookDate, BookTime }: SeatHold): Promise<void> {
    if (!checkTicketTimeOut(BookDate, BookTime, this.globalObj.repayment_timer_duration)) return this.expire();
    const data = { ...this.order, BOOKING_DATE: BookDate, BOOKING_TIME: BookTime };
    await this.nav.push('PreviewTicketForPaymentPage', { data, isFromTicket: this.isFromTicketDetails() });
  }

  private closePage(): void {
    dialogs.alert(this.globalObj.error_you_have_cancelled_this_transaction);
  }

  private failureStatusPage(): Promise<void> {
    dialogs.alert(this.globalObj.error_failure_payment_page_status);
    return this.setHome();
  }

  private expire(): Promise<void> {
    dialogs.alert(this.globalObj.ticket_is_expired_book_another_ticket);
    return this.setHome();
  }

  /** Not after the network or the session has taken the page away. */
  private async setHome(): Promise<void> {
    if (!this.life.destroyed) await this.nav.setRoot('HomeMainPage');
  }
}
