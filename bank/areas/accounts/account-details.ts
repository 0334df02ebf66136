import type { AccountCaptionRow, AccountDetailsRow, GuaranteeRow } from '#contract';
import { accountRow } from './accounts.ts';
import type { Bank } from '../../core/bank.ts';
import { dateText } from '../../core/dates.ts';
import { earningsOf } from '../../core/deposits.ts';
import { homeBranch } from '../../core/directory.ts';
import type { Account, Terms } from '../../core/ledger.ts';
import { type Paise, toRupees } from '../../core/money.ts';
import { textOf } from '../../core/fields.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import type { Customer } from '../../core/people.ts';
import { products } from '../../core/products.ts';

export function accountDetails(operations: OperationTable): void {
  operations.on('/api/quandimore/Get_AccountDetails', (request, context) => {
    const account = context.account(textOf(request, 'Account_No'));
    // Closed accounts come from the old books, which know no captions.
    return account.closedOn ? rows([closedAccountRow(account)]) : rows(captionRows(account));
  });

  operations.on('/api/quandimore/Close_Account_Request', (_request, { bank, customer }) => {
    const own = bank.ledger.all().filter((account) => account.customer === customer && account.closedOn);
    return rows(own.filter(({ product }) => product === 'fixed' || product === 'recurring').map(accountRow));
  });

  operations.on('/api/quandimore/GetDCTList', (_request, { bank, customer }) => rows(guarantees(bank, customer)));
}

const words = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2 });
const amount = (paise: Paise): string => words.format(toRupees(paise));
const modeOfOperation = ({ kind }: Customer): string => (kind === 'I' ? 'Self' : 'Jointly');

/**
 * The application goes by the order: channel, branch and IFSC stand first, the status fourth and the balance ninth.
 */
function captionRows(account: Account): AccountCaptionRow[] {
  const { number, product, openedOn, openedByMobile, terms } = account;
  const customer = account.customer!;
  const captions: Record<string, string> = {
    'Account Open From': openedByMobile ? 'MOBILE' : 'BRANCH',
    'Branch Name': homeBranch.name,
    'IFSC Code': homeBranch.ifsc,
    'Account Status': 'Active',
    'Account Name': customer.name,
    'New Ac Number': number,
    'Sub Ac Number': '1',
    Product: products[product].typeName,
    'Account Balance': amount(account.balance),
    'Currency Type': 'INR',
    Scheme: terms?.scheme?.name ?? products[product].name,
    'Mode Of Operation': modeOfOperation(customer),
    ...(terms && (product === 'loan' ? loanCaptions(terms, openedOn) : depositCaptions(terms, openedOn))),
  };
  return Object.entries(captions).map(([CAPTION, CAPTION_DATA]) => ({ CAPTION, CAPTION_DATA }));
}

function depositCaptions(terms: Terms, openedOn: Date): Record<string, string> {
  const { maturity, periodic } = earningsOf(terms, openedOn);
  return {
    'Deposit Date': dateText(openedOn),
    'Depo Period': terms.scheme?.period ?? `${terms.months} Months`,
    'Maturity Date': dateText(terms.endsOn),
    'Deposit Amount': amount(terms.instalment || terms.amount),
    'Interest Rate': `${terms.rate} %`,
    'Maturity Amount': amount(maturity),
    'Periodic Interest': periodic ? amount(periodic) : 'At Maturity',
    'Auto Renewal': terms.scheme?.renews ? 'Yes' : 'No',
  };
}

const loanCaptions = (terms: Terms, openedOn: Date): Record<string, string> => ({
  'Sanction Date': dateText(openedOn),
  'Sanction Amount': amount(terms.amount),
  'Interest Rate': `${terms.rate} %`,
  Instalment: amount(terms.instalment),
  Period: `${terms.months} Months`,
  'Expiry Date': dateText(terms.endsOn),
});

function closedAccountRow({ number, product, customer, openedOn, terms }: Account): AccountDetailsRow {
  const { name, type } = products[product];
  return {
    ACNAME: customer!.name,
    ACTYPE: type,
    ACNO: number,
    ACSTAT: 'Closed',
    BRANCHNAME: homeBranch.name,
    GLNAME: name,
    MODEOFOP: modeOfOperation(customer!),
    ...(terms && {
      INTRATE: String(terms.rate),
      PERIOD: `${terms.months} Months`,
      DEPODATE: dateText(openedOn),
      DEPOAMT: String(toRupees(terms.amount)),
      MATUDT: dateText(terms.endsOn),
      MATUAMT: String(toRupees(earningsOf(terms, openedOn).maturity)),
    }),
  };
}

/** Who stands surety for whose loans, by the customers' ids. */
const sureties: Record<string, string[]> = { 100101: ['200106'] };

function guarantees(bank: Bank, { id }: Customer): GuaranteeRow[] {
  return (sureties[id] ?? [])
    .flatMap((debtor) => bank.ledger.accountsOf(bank.customer(debtor)!))
    .filter(({ product }) => product === 'loan')
    .map(({ number, product, customer, balance }) => ({
      CUSTOMER_NAME: customer!.name,
      ACCOUNT_NUMBER: number,
      ASSET_CLARIFICATION: products[product].name,
      ACCOUNT_BALANCE: toRupees(-balance),
      OVERDUE_AMOUNT: 0,
    }));
}
