import { Component, inject, OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { AmountFieldComponent } from '../../../controls/field/amount-field.component';
import { Check, formChecks } from '../../../controls/field/form-checks';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { TpinFieldComponent } from '../../../controls/field/tpin-field.component';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { saving } from '../../../core/action';
import { translated } from '../../../core/format/language';
import { renewAfterDebits } from '../../../core/session/balances';
import { paiseOf, withPaise } from '../../../core/format/money';
import { Page } from '../../../core/page';
import { aside } from '../../../core/server/api.service';
import { dialogs } from '../../../device/dialogs';
import { PrepaidAccountComponent } from './prepaid-account.component';
import { NO_ACCOUNT, PrepaidCards } from './prepaid-cards';
import { Topups } from './topup';

type Field = 'account' | 'amount' | 'debitNarration' | 'tpin';

/** Loads a prepaid card from its account, with the transaction PIN and without an OTP. */
@Component({
  selector: 'page-topup-card',
  imports: [
    AmountFieldComponent,
    EnterNextInputDirective,
    FormsModule,
    IonButton,
    IonInput,
    PageFrameComponent,
    PrepaidAccountComponent,
    ProblemDirective,
    TpinFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './topup-card.page.html',
})
export class TopupCardPage extends Page implements OnInit {
  private readonly topups = inject(Topups);
  protected readonly cards: PrepaidCards = new PrepaidCards(this, 'topup');
  protected readonly checks = formChecks<Field>();

  protected readonly amount = signal('');
  protected readonly debitNarration = signal('');
  protected readonly tpin = signal('');

  constructor() {
    super();
    renewAfterDebits({ list: this.cards.Items }, () => this.cards.readAccounts(aside(this)));
  }

  ngOnInit(): void {
    void this.cards.GetPDAccList();
    void this.nav.prepare('SuccessPopPage');
  }

  protected FromAccountchange(): void {
    this.checks.clear();
    void this.cards.GetPDSettings();
  }

  /** Only amounts up to seven rupees get their two decimals. */
  protected ConverToAmmount(): void {
    const paise = paiseOf(this.amount());
    if (paise !== undefined && paise <= 700n && this.amount() !== '0') this.amount.update(withPaise);
  }

  private ValidateData(): Check<Field>[] {
    return [
      ['account', !this.cards.acdbt(), NO_ACCOUNT],
      ['amount', (paiseOf(this.amount()) ?? 0n) <= 0n, 'Please Enter Amount.'],
      ['debitNarration', Number(this.debitNarration()) === 0, 'Please Enter Debit Narration.'],
      ['tpin', !this.tpin(), 'Enter Your TPIN .'],
      ['tpin', this.tpin().length !== 6, 'Enter Valid 6 Digit TPIN.'],
    ];
  }

  protected readonly submit = saving(async () => {
    const [amount, debitNarration, tpin] = [this.amount(), this.debitNarration(), this.tpin()];
    if (!(await this.checks.pass(this.ValidateData()))) return;
    const card = await this.cards.chosenCard();
    if (!dialogs.confirm(translated('Do You Want To Procced ?'))) return;
    const { loginInfo } = this.userlogindata;
    const topup = { ...card, loginInfo, amount, debitNarration, REQ_RRN: Date.now() };
    const ending = await this.topups.run(this, topup, tpin);
    if (this.life.destroyed) return;
    if (ending.ended === 'paid') {
      this.Callbak_Clear();
      await this.nav.push('SuccessPopPage', ending.paid);
    } else void this.alertCtrl.showToastBottom(ending.text);
  });

  protected Callbak_Clear(): void {
    this.cards.chosen.set(undefined);
    for (const field of [this.amount, this.debitNarration, this.tpin]) field.set('');
    this.checks.clear();
  }
}
