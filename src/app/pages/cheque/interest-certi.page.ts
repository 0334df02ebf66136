import { Component, inject, OnInit, signal } from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import type {
  AccountRecord,
  DepositInterestRow,
  FinancialYearRequest,
  FinancialYearRow,
  LoanInterestRow,
} from '#contract';
import { BankLogoComponent } from '../../controls/bank-logo/bank-logo.component';
import { formChecks } from '../../controls/field/form-checks';
import { Pick } from '../../controls/pick/pick';
import { action } from '../../core/action';
import { bankUser } from '../../core/session/bank-identity';
import { dateAsRead, DayPipe } from '../../core/format/dates';
import { PdfDelivery } from '../../core/documents/pdf-delivery';
import { Page } from '../../core/page';
import { rowsOrReason, requireSome } from '../../core/server/replies';
import { depositCertificate } from './deposit-certificate';
import { FORM_PARTS } from './form-parts';
import { letterheadOf } from './letterhead';
import { loanCertificate } from './loan-certificate';

const KINDS = {
  DE: { Flag: 'C', Keyword: 'D', title: 'Deposite Interest Certificate' },
  LN: { Flag: 'A', Keyword: 'L', title: 'Loan Interest Certificate' },
} as const;

/** The interest of a financial year as a PDF: of all deposits, or of one loan. */
@Component({
  selector: 'page-InterestCerti',
  imports: [FORM_PARTS, BankLogoComponent, DayPipe, IonLabel, IonSegment, IonSegmentButton, IonSelect, IonSelectOption],
  templateUrl: './interest-certi.page.html',
  styles: `
    .note {
      color: var(--bad);
    }
  `,
})
export class InterestCertiPage extends Page implements OnInit {
  private readonly pick = inject(Pick);
  private readonly pdf = inject(PdfDelivery);
  protected readonly checks = formChecks<'account' | 'year'>();

  protected readonly acType = signal<keyof typeof KINDS>('DE');
  /** Unset until the bank has answered. */
  protected readonly fincYrData = signal<FinancialYearRow[] | undefined>(undefined);
  protected readonly selFinYr = signal<FinancialYearRow | null>(null);
  /** The loan account. */
  protected readonly accountlist = signal<AccountRecord | undefined>(undefined);

  ngOnInit(): void {
    void this.GetFincialYr();
  }

  /** Also when the choice opens: after a lost answer it fills as soon as they are there. */
  protected readonly GetFincialYr = action(async () => {
    if (this.fincYrData()) return;
    this.fincYrData.set(rowsOrReason(await this.apiService.ask('/api/quandimore/GetFinYear ', this.whose(), this)));
  });

  protected AccountType(kind: unknown): void {
    this.acType.set(kind === 'LN' ? 'LN' : 'DE');
    this.accountlist.set(undefined);
    this.selFinYr.set(null);
    this.checks.clear();
  }

  protected readonly loanAccounChange = action(async () => {
    const account = await this.pick.account('LoanAc');
    if (!account) return;
    this.accountlist.set(account);
    this.checks.clear();
  });

  protected readonly dateValidate = action(async () => {
    const [kind, account, year] = [this.acType(), this.accountlist(), this.selFinYr()];
    const isComplete = await this.checks.pass([
      ['account', kind === 'LN' && !account, 'Please select account number.'],
      ['year', !year, 'Please select Financial Year.'],
    ]);
    if (isComplete) await this.GetInterCertificate(kind, year!, account);
  });

  private async GetInterCertificate(
    kind: keyof typeof KINDS,
    year: FinancialYearRow,
    loan?: AccountRecord,
  ): Promise<void> {
    const { Flag, Keyword, title } = KINDS[kind];
    const days = (form: string) =>
      [year.FINANCIAL_START_DATE, year.FINANCIAL_END_DATE].map((day) => dateAsRead(day, form));
    const [From_Date = '', To_Date = ''] = days('dd/MMM/yyyy');
    const AccNo_CustomerId = loan?.ACCOUNT_NUMBER ?? this.userlogindata.loginInfo.CBS_CUSTOMER_ID;
    const request = { ...this.whose(), Flag, AccNo_CustomerId, Keyword, From_Date, To_Date };
    const reply = await this.apiService.ask('/api/quandimore/GetInterestCertificate ', request, this);
    const rows = requireSome(rowsOrReason(reply), 'No Record Available');

    const bank = letterheadOf(this.userlogindata);
    const document =
      kind === 'DE'
        ? depositCertificate(rows as DepositInterestRow[], bank)
        : loanCertificate(rows[0] as LoanInterestRow, bank);
    await this.pdf.deliver(document, `${[title, ...days('dd-MMM-yyyy')].join('_')}.pdf`);
  }

  private whose(): FinancialYearRequest {
    const { INSTI_SUB_MST_ID, LOGIN_USER_ID, CLIENT_MST_ID } = this.userlogindata.loginInfo;
    return {
      Insti_Sub_Mst_Id: INSTI_SUB_MST_ID,
      login_user_id: LOGIN_USER_ID,
      Client_Mst_Id: CLIENT_MST_ID,
      Request_From: 'MB',
      ...bankUser(this.userlogindata),
    };
  }
}
