/*
 * Applies for a card in three steps that feed each other through signals. Opening the page loads
 * the accounts; choosing one starts the look-up of its holder; the answer fills `CustItems` and
 * proposes a name to emboss. `applyCard` then needs account, holder and name together, and sends
 * them as one change.
 */
import { Component, computed, OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import type { AccountRecord, CardActionFields, CardReference, GreenPinCardDetails } from '#contract';
import { formChecks } from '../../../controls/field/form-checks';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action, latest, saving } from '../../../core/action';
import { sentDate } from '../../../core/format/dates';
import { Page } from '../../../core/page';
import { noneIfSaidSo, requireSome, rowsOrReason } from '../../../core/server/replies';
import { dialogs } from '../../../device/dialogs';
import { AccountChoiceComponent } from '../account-choice.component';
import { CARD_ACTIONS } from './card-actions';
import { CardSwitch } from './card-switch';
import { eligibleAccountsOf } from './switch-requests';

/**
 * Leaves out empty parts before joining, so a missing middle name makes no double space: 'Asha',
 * '', 'Rao' gives 'Asha Rao'.
 */
const joined = (parts: unknown[], between: string) => parts.filter(Boolean).join(between);

/**
 * The sub-account falls back to 1 only when it is null or undefined; a 0 is sent as 0.
 */
const referenceOf = (account: AccountRecord): CardReference => ({
  New_Ac_Number: account.ACCOUNT_NUMBER,
  Sub_Ac_Number: account.SUB_ACCOUNT_NUMBER ?? 1,
});

/**
 * The keys say nothing about their content, so the position is what counts. The name to emboss
 * goes in `Field_5`, apart from the holder's own name in `Field_2` to `Field_4`, and positions
 * without a value go out as empty strings instead of being left out.
 */
const applicantFields = (customer: GreenPinCardDetails, embossingName: string): CardActionFields => ({
  Field_1: 'Mr.',
  Field_2: customer.CUSTOMER_FNAME,
  Field_3: customer.CUSTOMER_MNAME,
  Field_4: customer.CUSTOMER_LNAME,
  Field_5: embossingName,
  Field_6: '',
  Field_7: '',
  Field_8: customer.ADDRESS_1,
  Field_9: customer.ADDRESS_1,
  Field_10: '',
  Field_11: customer.CITY,
  Field_12: customer.STATE,
  Field_13: customer.COUNTRY,
  Field_14: customer.PIN_CODE,
  Field_15: customer.MOBILE_NO,
  Field_16: customer.MOBILE_NO,
  Field_17: customer.EMAIL,
  Date_1: sentDate(customer.DOB),
});

/** Applies for a debit card on an account that has none. */
@Component({
  selector: 'page-gp-apply-card',
  imports: [
    AccountChoiceComponent,
    FormsModule,
    IonButton,
    IonInput,
    PageFrameComponent,
    ProblemDirective,
    TranslatePipe,
  ],
  templateUrl: './gp-apply-card.page.html',
  styles: `
    // A name outside the usual length is marked, and still sent.
    ion-input.ion-touched.ion-invalid {
      --field-line: var(--bad);
    }
  `,
})
export class GpApplyCardPage extends Page implements OnInit {
  protected readonly row = CARD_ACTIONS.apply;
  private readonly cardSwitch: CardSwitch = new CardSwitch(this);
  /**
   * The two names are the ones that `applyCard` uses as first entry of its checks.
   */
  protected readonly checks = formChecks<'account' | 'embossingName'>();

  /** Unset until the bank has answered. */
  protected readonly Items = signal<AccountRecord[] | undefined>(undefined);
  /**
   * The chosen account, kept as the same object that the list gave: `FromAccountchange` compares
   * by identity.
   */
  protected readonly acdbt = signal<AccountRecord | undefined>(undefined);
  /**
   * Belongs to `acdbt`. While an account is chosen and this is unset, its look-up is still under
   * way or has failed.
   */
  protected readonly CustItems = signal<GreenPinCardDetails | undefined>(undefined);
  protected readonly embossingName = signal('');

  /**
   * The empty object stands in until the holder is known, so the name is then an empty string and
   * not an error.
   */
  protected readonly name = computed(() => {
    const { CUSTOMER_FNAME, CUSTOMER_MNAME, CUSTOMER_LNAME } = this.CustItems() ?? {};
    return joined([CUSTOMER_FNAME, CUSTOMER_MNAME, CUSTOMER_LNAME], ' ');
  });
  protected readonly address = computed(() => {
    const { ADDRESS_1, CITY, STATE, COUNTRY, PIN_CODE } = this.CustItems() ?? {};
    return joined([ADDRESS_1, CITY, STATE, COUNTRY, PIN_CODE], ' ,');
  });

  ngOnInit(): void {
    void this.GetAccList();
  }

  /**
   * An empty list is turned down here and not in `readAccounts`, which hands it to its caller as
   * it is.
   */
  private readonly GetAccList = action(async () => {
    requireSome(await this.readAccounts(), 'No Record Found');
  });

  /**
   * The `catch` stands after `then`, so it also gets what `rowsOrReason` throws. If the error is
   * passed on, `Items` keeps its earlier value, and an unanswered request is not taken for an
   * empty list.
   */
  protected readonly readAccounts = async (): Promise<AccountRecord[]> => {
    const answer = this.apiService.ask('/api/quandimore/Get_Account', eligibleAccountsOf(this.userlogindata), this);
    const rows = await answer.then(rowsOrReason).catch(noneIfSaidSo);
    this.Items.set(rows);
    return rows;
  };

  /**
   * Another account first drops the old holder and name, so a failed look-up can't leave them
   * beside the new account. Choosing the same one again keeps both, but still asks anew.
   */
  protected FromAccountchange(account: AccountRecord): void {
    if (account !== this.acdbt()) {
      this.CustItems.set(undefined);
      this.embossingName.set('');
    }
    this.acdbt.set(account);
    this.checks.clear();
    void this.GetAccDetails(account);
  }

  /**
   * Without a holder in the answer `CustItems` stays as it was. For a newly chosen account that
   * means unset, so the next tap on apply asks again.
   */
  private readonly GetAccDetails = latest({
    ask: (account: AccountRecord) => this.cardSwitch.details(this.row, referenceOf(account)),
    take: (customer) => {
      if (!customer) return this.cardSwitch.tellNoDetails(this.row);
      this.CustItems.set(customer);
      const name = joined([customer.CUSTOMER_FNAME, customer.CUSTOMER_LNAME], ' ');
      // A name already typed wins over the proposal, also when the answer comes late: 'A RAO'
      // stays, while '' or blanks become first and last name.
      this.embossingName.update((typed) => (typed.trim() ? typed : name));
    },
  });

  protected readonly applyCard = saving(async () => {
    // All three are read once, before the first `await`, so what is checked and confirmed is also
    // what is sent.
    const [account, customer, name] = [this.acdbt(), this.CustItems(), this.embossingName()];
    // Their answer was lost. He sees them first, and applies with his next tap.
    if (account && !customer) return void this.GetAccDetails(account);
    // Only a missing account or name can fail here; an account without its holder has already
    // returned above.
    const passed = await this.checks.pass([
      ['account', !account, 'Please select account'],
      ['embossingName', !name.trim(), 'Please enter Embossing Name'],
    ]);
    // The order matters: the question comes last and is put only when everything before it holds.
    if (!passed || !account || !customer || !dialogs.confirm('Do you want to apply new card ?')) return;
    // The customer number is taken from the account, not from the holder's details.
    const fields = { ...applicantFields(customer, name), cl_customerid: account.AC_CUST_ID };
    // When this throws, the message of success below is skipped.
    await this.cardSwitch.change(this.row, referenceOf(account), fields);
    void this.alertCtrl.showToastBottom(this.row.done);
  });
}
