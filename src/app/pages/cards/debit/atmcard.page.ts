import { afterRenderEffect, Component, computed, inject, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { TranslatePipe } from '@ngx-translate/core';
import type { CardAccountRecord, DebitCardBlockRequest } from '#contract';
import { Debits } from '../../../controls/debit/debits';
import { RowRefusal } from '../../../controls/debit/verification';
import { TpinFieldComponent } from '../../../controls/field/tpin-field.component';
import { OtpControlComponent } from '../../../controls/overlays/otp-control.component';
import { OtpResult } from '../../../controls/overlays/otp-record';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action } from '../../../core/action';
import { Language } from '../../../core/format/language';
import { Page } from '../../../core/page';
import { BankError, MAYBE_DONE, sentences } from '../../../core/server/bank-error';
import { dialogs } from '../../../device/dialogs';
import { CardFaceComponent } from './card-face.component';
import { CardList, cardListOf } from './card-list';

const SAVED = 'Save Suucessfully.';

/** `active` is what the bank holds; the switch, `make_CARD_FLAG`, is what the customer wants. */
function rowOf(card: CardAccountRecord) {
  const active = card.DEBIT_CARD_FLAG === 'Y';
  return { card, active, make_CARD_FLAG: signal(active), showBlock: signal(false) };
}
type Row = ReturnType<typeof rowOf>;

const confirmed = (on: boolean) =>
  dialogs.confirm(`Do you want to  ${on ? 'Unblock card' : 'Block card Temporary '} ?`);

/** The debit cards, each with a switch that blocks it for a while or unblocks it, with transaction PIN and OTP. */
@Component({
  selector: 'page-atmcard',
  imports: [
    CardFaceComponent,
    IonButton,
    IonToggle,
    OtpControlComponent,
    PageFrameComponent,
    TpinFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './atmcard.page.html',
  styles: `
    .card {
      margin-bottom: 12px;
    }
    ion-toggle {
      margin-block: -10px;
      font-weight: 550;
    }
    section > * {
      scroll-margin: 17px;
    }
  `,
})
export class AtmcardPage extends Page implements OnInit {
  private readonly debits = inject(Debits);
  private readonly language = inject(Language);
  private readonly cards: CardList = new CardList(this, (text) => {
    dialogs.alert(text);
    void this.backUnlessLeft(); // the page would stay empty
  });

  protected readonly rows = computed(() => this.cards.Items().map(rowOf));
  /** One for all cards. */
  protected readonly tpin = signal('');
  protected readonly showProBtn = computed(() => this.tpin().trim().length === 6);

  constructor() {
    super();
    // The field for the PIN and "Process" appear below what the customer touches, perhaps below the screen's edge.
    afterRenderEffect(() => {
      this.showProBtn();
      this.rows().forEach((row) => row.showBlock());
      const last = () => this.pageElement.querySelector('section:focus-within > :last-child');
      requestAnimationFrame(() => last()?.scrollIntoView({ block: 'nearest' })); // by then the field has its height
    });
  }

  ngOnInit(): void {
    void this.cards.GetCardDet();
  }

  protected updateItem(toggle: { checked: boolean }, row: Row): void {
    if (confirmed(toggle.checked)) {
      row.make_CARD_FLAG.set(toggle.checked);
      row.showBlock.set(true);
    } else toggle.checked = row.make_CARD_FLAG();
  }

  protected readonly CardProcess = action(async (row: Row) => {
    const on = row.make_CARD_FLAG();
    if (on === row.active) throw new BankError(this.language.text('Please change the switch'));
    if (Number(this.tpin()) === 0) throw new BankError('Please enter your TPIN.');
    if (this.tpin().length !== 6) throw new BankError('Please enter your 6 digit TPIN.');
    if (confirmed(on)) await this.saveData(row.card, on);
  });

  private async saveData(card: CardAccountRecord, on: boolean): Promise<void> {
    const { Client_Mst_ID, ...identity } = cardListOf(this.userlogindata);
    const { INSTI_SUB_MST_ID, LOGIN_USER_ID } = this.userlogindata.loginInfo;
    const request: DebitCardBlockRequest = {
      Client_Mst_Id: Client_Mst_ID,
      ...identity,
      Block_Flag: on ? 'U' : 'B',
      Account_No: card.ACCOUNT_NUMBER,
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID ?? '',
      login_user_id: LOGIN_USER_ID ?? '',
      RRN_Number: '',
      TPIN: this.tpin(),
    };
    try {
      await this.debits.start(this, '/api/quandimore/CardOTPRequest', request, {
        MainDispMsg: SAVED,
        marks: {},
        noPayment: true,
      });
    } catch (error) {
      if (!(error instanceof RowRefusal)) this.tpin.set('');
      throw error;
    }
  }

  Callback_Clear(result: OtpResult): void {
    this.tpin.set('');
    if (result.close) {
      if (result.unknown) void this.readAgain();
      return;
    }
    void this.alertCtrl.showToastBottom(SAVED);
    void this.nav.pop();
  }

  /** The bank may have changed the card. Read once the warning on the screen is closed, so that no failure covers it. */
  private async readAgain(): Promise<void> {
    this.cards.Items.set([]);
    await this.alertCtrl.showToastBottom(sentences(MAYBE_DONE));
    if (!this.life.destroyed) await this.cards.GetCardDet();
  }
}
