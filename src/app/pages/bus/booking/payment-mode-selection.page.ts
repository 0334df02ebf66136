import { Component, inject, input, OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import type { AccountRecord, BlockTicketRequest, BusTicketRecord, BusTranOtpRequest } from '#contract';
import { Ending } from '../../../controls/debit/settlement';
import { formChecks } from '../../../controls/field/form-checks';
import { TpinFieldComponent } from '../../../controls/field/tpin-field.component';
import { OtpControlComponent } from '../../../controls/overlays/otp-control.component';
import { OtpPage, SettledResult } from '../../../controls/overlays/otp-record';
import { action, saving } from '../../../core/action';
import { renewAfterDebits } from '../../../core/session/balances';
import { bankIdentity } from '../../../core/session/bank-identity';
import { LoadingService } from '../../../core/loading.service';
import { AmountPipe } from '../../../core/format/money';
import { OUTSIDE_CBS } from '../../../core/page';
import { type CallingPage, aside } from '../../../core/server/api.service';
import { isRefusal, messageOf, nothingDone, sentences } from '../../../core/server/bank-error';
import { requireRecords } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { dialogs } from '../../../device/dialogs';
import { TravelFrameComponent } from '../travel-frame.component';
import { TravelLoadingService } from '../travel-loading';
import { TravelPage } from '../travel-page';
import { TravelBookingGroup } from './booking-list';
import { checkTicketTimeOut } from './hold-window';
import { Holds, SeatHold } from './holds';
import { Order, orderOfBooking, orderOfChoice } from './order';
import { Purchase, TicketOutcome, TicketPayments } from './ticket-payments';
import { TravelGateway } from './travel-gateway';

/** "Ticket Summary": holds the seats, has them paid from the account or through the gateway, and shows the outcome. */
@Component({
  selector: 'page-payment-mode-selection',
  imports: [
    AmountPipe,
    FormsModule,
    IonButton,
    IonRadio,
    IonRadioGroup,
    OtpControlComponent,
    TpinFieldComponent,
    TravelFrameComponent,
  ],
  providers: [TicketPayments, TravelLoadingService],
  templateUrl: './payment-mode-selection.page.html',
  styleUrl: './payment-mode-selection.page.scss',
})
export class PaymentModeSelectionPage extends TravelPage implements OnInit {
  /** The request that holds the chosen seats or, for a repayment, the booking that holds them already. */
  readonly paramObj = input.required<BlockTicketRequest | TravelBookingGroup>();
  readonly isFromTicketDetails = input<boolean>();

  override readonly CBS = OUTSIDE_CBS;
  private readonly loadingServiceOld = inject(LoadingService);
  private readonly payments = inject(TicketPayments);
  private readonly merchant = inject(TravelGateway);
  private readonly holds = inject(Holds);

  protected order!: Order;
  /** Undefined when the bank has named no account. */
  protected readonly accountDetails = signal<Partial<AccountRecord> | undefined>({});
  protected readonly selectedPaymentOption = signal<'upi' | 'bank' | undefined>(undefined);
  protected readonly TPIN = signal('');
  protected readonly checks = formChecks<'tpin'>();

  /** The page as the OTP control knows it: the control listens to the banking pages' switch. */
  protected readonly otpHost: OtpPage = {
    loadingService: this.loadingServiceOld,
    Callback_Clear: (result: SettledResult<BusTranOtpRequest, BusTicketRecord>) => this.Callback_Clear(result),
  };

  constructor() {
    super();
    renewAfterDebits<Partial<AccountRecord>>({ chosen: this.accountDetails }, () => this.readAccounts(aside(this)));
  }

  ngOnInit(): void {
    const param = this.paramObj();
    this.order = 'passDetails' in param ? orderOfBooking(param) : orderOfChoice(param, this.homeObjProvider);
    void this.Get_AccountList();
    void this.nav.prepare('TicketBookedPopupPage', 'PreviewConfirmTicketPage');
  }

  protected onPaymentMethodChange(option: 'upi' | 'bank'): void {
    this.selectedPaymentOption.set(option);
    if (option !== 'bank') this.TPIN.set('');
  }

  protected readonly btnPayNow = saving(async () => {
    const [option, TPIN] = [this.selectedPaymentOption(), this.TPIN()];
    const earlier = this.earlierHold();
    const resumed = earlier && (await this.payments.resume(this.purchaseOf(earlier)));
    if (resumed) return this.showOutcome(resumed, earlier);

    if (option === 'bank' && !(await this.canDebit(TPIN))) return;
    const hold = await this.holdToPay(earlier);
    if (!hold) return;
    this.homeObjProvider.TranPreId = hold.id;
    if (this.holds.hasLapsed(hold)) return this.expire();
    if (option !== 'bank') return this.payByCard(hold);
    const account = this.accountDetails()?.ACCOUNT_NUMBER;
    await this.payments.Get_TranOTPProcess(this.purchaseOf(hold), this.otpHost, account, TPIN);
  });

  /** Before any seat is held. An account that could not be read is asked for again. */
  private async canDebit(TPIN: string): Promise<boolean> {
    const isComplete = await this.checks.pass([
      ['tpin', !TPIN, 'Enter TPIN.'],
      ['tpin', TPIN.length !== 6, 'Enter Valid 6 digit TPIN.'],
    ]);
    const account = this.accountDetails();
    if (isComplete && account && !account.ACCOUNT_NUMBER)
      this.accountDetails.set((await this.readAccounts(this).catch(nothingDone))[0]);
    return isComplete;
  }

  /** No control leads here. */
  protected async retryPayment(data: BusTicketRecord): Promise<void> {
    await this.nav.openModal('TicketBookedPopupPage');
    await this.nav.push('RetryPaymentOrHomeButtonPopupPage', { data });
  }

  private readonly Get_AccountList = action(async () => this.accountDetails.set((await this.readAccounts(this))[0]));

  private async readAccounts(caller: CallingPage): Promise<AccountRecord[]> {
    const request = { request_from: 'MB', ...bankIdentity(this.userlogindata), AcKeyword: 'OPAC' } as const;
    return requireRecords(await this.apiService.ask('/api/quandimore/Get_Account', request, caller));
  }

  private purchaseOf(hold: SeatHold): Purchase {
    return { page: this, order: this.order, hold };
  }

  /** The hold that exists already for what this page shows. */
  private earlierHold(): SeatHold | undefined {
    const param = this.paramObj();
    if (!('passDetails' in param)) return this.holds.madeFor(param);
    this.homeObjProvider.takeBooking(textOf(param.SOURCE), textOf(param.DESTINATION));
    return this.holds.ofBooking(param);
  }

  /** After a new search the seats are held anew. Nothing when they cannot be had; the customer has then read why. */
  private async holdToPay(earlier: SeatHold | undefined): Promise<SeatHold | undefined> {
    const param = this.paramObj();
    return 'passDetails' in param || earlier?.underWay ? earlier : this.btnBookTicketTentativelyService(param);
  }

  private async btnBookTicketTentativelyService(request: BlockTicketRequest): Promise<SeatHold | undefined> {
    const reply = await this.travel.ask('blockTicket', request, this).catch((error) => {
      const mayBeHeld = isRefusal(error) ? undefined : this.holds.noteLost(request);
      dialogs.alert(sentences(messageOf(error), mayBeHeld));
    });
    if (!reply) return undefined;
    const [id, BookDate, BookTime] = textOf(reply.TranPreId).split('|');
    if (reply.status === '00' && id) return this.holds.keep(request, { id, BookDate, BookTime });
    const seatLost = [
      this.globalObj.error_seat_is_no_longer_available,
      this.globalObj.error_seat_is_no_longer_available_or_invalid,
    ];
    const isLost = reply.status === '01' && seatLost.includes(reply.response ?? '');
    const heldForHim = isLost ? this.holds.heldFor(request) : undefined;
    dialogs.alert(heldForHim ?? (reply.response || this.globalObj.somethingWentWrongTryAgain));
    if (isLost && !heldForHim) {
      this.homeObjProvider.refreshBusDetailsPage = true;
      if (!(await this.nav.popTo('BusDetailsPage'))) this.homeObjProvider.refreshBusDetailsPage = false;
    }
    return undefined;
  }

  private async Callback_Clear(result: SettledResult<BusTranOtpRequest, BusTicketRecord>): Promise<void> {
    if (!result.close) await this.showEnding(result.ending);
  }

  private async payByCard(hold: SeatHold): Promise<void> {
    const merchant = await this.merchant
      .pgMerchantMaster(this)
      .catch((error) => this.alertCtrl.showToastBottom(messageOf(error)));
    if (!merchant) return this.setHome();
    await this.showOutcome(await this.payments.paymentMethod(this.purchaseOf(hold), merchant), hold);
  }

  private async showOutcome(outcome: TicketOutcome, hold: SeatHold): Promise<void> {
    if (outcome.ended === 'settled') return this.showEnding(outcome.ending);
    if (outcome.ended === 'unknown') return this.alertCtrl.showToastBottom(outcome.text);
    if (outcome.ended === 'unpaid') return this.failureStatusPage();
    if (outcome.ended === 'closed') this.closePage();
    await this.displayTimerScreen(hold);
  }

  private async showEnding(ending: Ending<BusTicketRecord>): Promise<void> {
    if (ending.ended === 'paid') return this.showSuccessPopup(ending.paid);
    if (ending.ended === 'unknown') return this.alertCtrl.showToastBottom(ending.text);
    dialogs.alert(ending.text);
    await this.setHome();
  }

  private async showSuccessPopup(data: BusTicketRecord): Promise<void> {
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
