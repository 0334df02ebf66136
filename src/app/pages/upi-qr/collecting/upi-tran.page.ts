/*
 * Asks a payer for money through his UPI address, which is typed or picked from the saved payers.
 * ngOnInit takes over a bill and starts the charges and the request for saved payers without
 * waiting for either. The address, the name and the search state are signals that change together
 * in setPayer. getRequestID works in a fixed order: it checks the form, gets the total, runs the
 * collection chain and reads its description, and only then clears the form or opens the result
 * page.
 */
import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@ngx-translate/core';
import { closeOutline, searchOutline } from 'ionicons/icons';
import type { UpiBeneficiaryRequest, UpiBeneficiaryRow } from '#contract';
import {
  amountChecks,
  BillAmounts,
  CollectionEntry,
  CollectionField,
  CollectionForm,
  isWrongGstNumber,
  isWrongName,
} from '../../../controls/collection/collection-form';
import { Check } from '../../../controls/field/form-checks';
import { ProblemDirective } from '../../../controls/field/problem.directive';
import { EnterNextInputDirective } from '../../../controls/input-filters/next-field';
import { PageFrameComponent } from '../../../controls/page-frame/page-frame.component';
import { action, saving } from '../../../core/action';
import { Hold } from '../../../core/hold';
import { Page } from '../../../core/page';
import { requireRecords } from '../../../core/server/replies';
import { textOf } from '../../../core/format/texts';
import { ChargedFieldsComponent } from './charged-fields.component';
import { CollectionChain } from './collection-chain';
import { CollectionCharges } from './collection-charges';
import { readDescription } from './result-description';

/**
 * In each row a true second value means that the field fails with that message. The limits are
 * inclusive: a name of 30 characters passes and one of 31 fails.
 */
const checksOf = (payer: string, entry: CollectionEntry): Check<CollectionField>[] => [
  ['VPA', !payer, 'Enter VPA'],
  ...amountChecks(entry.AMOUNT),
  ['customer_name', isWrongName(entry.customer_name), 'Invalid Customer Name'],
  ['customer_name', entry.customer_name.length > 30, 'Customer Name not exceed more than 30 Charecter'],
  ['BILLNUMBER', !entry.BILLNUMBER, 'Enter Bill Number'],
  ['BILLNUMBER', entry.BILLNUMBER.length > 15, 'Bill Number not exceed more than 15 Charecter'],
  ['remark', entry.remark.length > 50, 'Remark not exceed more than 50 Charecter'],
  ['gst_number', isWrongGstNumber(entry.gst_number), 'Invalid GST number Format. ex:(11XXXXX1111X1X1)'],
];

/** Sends a collect request to a payer's UPI address. */
@Component({
  selector: 'page-UPITRAN',
  imports: [
    ChargedFieldsComponent,
    EnterNextInputDirective,
    FormsModule,
    IonButton,
    IonIcon,
    IonInput,
    PageFrameComponent,
    ProblemDirective,
    TranslatePipe,
  ],
  templateUrl: './upi-tran.page.html',
  styleUrl: './upi-tran.page.scss',
  providers: [CollectionForm, CollectionCharges],
})
export class UpiTranPage extends Page implements OnInit {
  /** A bill gives its amount, and nothing more: this page does not pay it. */
  readonly PayBill = input<BillAmounts>();
  readonly PayBillPayOnly = input<BillAmounts>();
  /**
   * Read once a request is accepted: "UPI Pay" keeps the page where it is unless the outcome is
   * still "waiting".
   */
  readonly paymentMode = input<string>();
  readonly frompage = input<string>();

  protected readonly form = inject(CollectionForm);
  private readonly charges = inject(CollectionCharges);
  private readonly hold = inject(Hold);
  protected readonly icons = { closeOutline, searchOutline };
  /**
   * Set at the first entry, so that ionViewWillEnter can tell it from a return.
   */
  private entered = false;

  protected readonly VPA = signal('');
  /** Of the saved payer who was picked. */
  protected readonly VPA_NAME = signal('');
  /**
   * Empty until GetBeneficiary has its answer; until then a search finds nobody.
   */
  private readonly BeneData = signal<UpiBeneficiaryRow[]>([]);
  /** True from a typed letter until a payer is picked or another field is entered. */
  protected readonly searching = signal(false);
  /**
   * Matches any part of the address, whatever its case: "SHOP" finds "myshop@bank". An emptied
   * field still being searched lists all saved payers, since every text includes the empty one.
   */
  protected readonly BeneDataSearch = computed(() => {
    const typed = this.VPA().toLowerCase();
    return this.searching()
      ? this.BeneData().filter((row) => textOf(row.VPA_ADDRESS).toLowerCase().includes(typed))
      : [];
  });

  ngOnInit(): void {
    this.form.takeBill(this.PayBill(), this.PayBillPayOnly());
    void this.charges.showMDR(this);
    void this.GetBeneficiary();
  }

  /** The first entry keeps a bill's amount; each return finds the form empty. */
  ionViewWillEnter(): void {
    // Ionic keeps a page alive beneath others, so ngOnInit runs once but this hook runs at each
    // entry. Clearing at the first entry would wipe the amount that takeBill has just put in.
    if (this.entered) this.clearPage();
    this.entered = true;
  }

  private readonly GetBeneficiary = action(async () => {
    const { CLIENT_MST_ID, INSTI_SUB_MST_ID, CORPORATE_FLAG } = this.userlogindata.loginInfo;
    const request: UpiBeneficiaryRequest = {
      Client_Mst_ID: CLIENT_MST_ID,
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID,
      Gateway_Mst_Id: 2,
      CORPORATE_FLAG,
      Request_From: 'MB',
      Device_Id: '',
    };
    const payers = requireRecords(await this.apiService.ask('/api/quandimore/BeneficiaryData', request, this));
    // A row without an address could not be asked for money, so it is not offered.
    this.BeneData.set(payers.filter(({ VPA_ADDRESS }) => textOf(VPA_ADDRESS)));
  });

  protected search(typed: string | null): void {
    // setPayer switches searching off, so it must come before the line that switches it on; the
    // other way round the list would never open. It also drops the name of a payer picked earlier,
    // which no longer fits the typed address.
    this.setPayer(typed ?? '');
    this.searching.set(true);
  }

  protected selectVPA({ VPA_ADDRESS, ACCOUNT_NAME }: UpiBeneficiaryRow): void {
    this.setPayer(textOf(VPA_ADDRESS), textOf(ACCOUNT_NAME));
  }

  /**
   * Without a name the old one is blanked, so a name never stays beside an address it does not
   * belong to.
   */
  protected setPayer(address: string, name = ''): void {
    this.VPA.set(address);
    this.VPA_NAME.set(name);
    this.searching.set(false);
  }

  protected readonly getRequestID = saving(async () => {
    this.searching.set(false);
    // The trimmed address is what gets checked, sent and shown, so one made of blanks fails as
    // "Enter VPA".
    const [payer, entry] = [this.VPA().trim(), this.form.entry()];
    if (!(await this.form.checks.pass(checksOf(payer, entry)))) return;
    const TOT_TRAN_AMT = await this.charges.totalOf(entry.AMOUNT, this);
    // The total comes after the spread, so it would win over a field of the same name in the
    // entry.
    const RESDESC = await new CollectionChain(this.apiService, this).collect({ ...entry, TOT_TRAN_AMT }, payer);

    const { STATUS_FLAG, STATUS_MESSAGE, outcome } = readDescription(RESDESC, { ignoreCase: true });
    const accepted = STATUS_FLAG === 'Y';
    // A refused request leaves the form filled, so that it can be corrected and sent again.
    if (accepted) this.clearPage();
    if (accepted && outcome !== 'waiting' && this.paymentMode() === 'UPI Pay') return;
    this.hold.tell(STATUS_MESSAGE);
    // Reached by refused requests too. The payer's address was copied to a local before clearPage
    // emptied the signal, so the result page still gets it.
    await this.nav.push('TranViewPage', {
      RESDESC,
      VPANAME: payer,
      AMOUNT: TOT_TRAN_AMT,
      CUST_NAME: entry.customer_name,
    });
  });

  protected clearPage(): void {
    this.setPayer('');
    this.form.clear();
    this.charges.clear();
  }
}
