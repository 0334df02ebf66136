import type { AccountRecord, AcKeyword } from '#contract';
import { dateText } from '../../core/dates.ts';
import { lacksCard } from '../../core/debit-cards.ts';
import { earningsOf } from '../../core/deposits.ts';
import { homeBranch } from '../../core/directory.ts';
import { identity } from '../../core/identity.ts';
import type { Account } from '../../core/ledger.ts';
import { balanceText, toRupees } from '../../core/money.ts';
import { lookUp, optionalText } from '../../core/fields.ts';
import { type OperationTable, rows } from '../../core/operations.ts';
import { type Product, products } from '../../core/products.ts';
import { refuse } from '../../core/refusals.ts';

export function accounts(operations: OperationTable): void {
  operations.on('/api/quandimore/Get_Account', (request, context) => {
    const keyword = optionalText(request, 'AcKeyword');
    const asked = lookUp(productsOf, keyword) ?? Object.keys(products);
    const found = context.accounts.filter(
      (account) => asked.includes(account.product) && (keyword !== 'ATM' || lacksCard(context, account)),
    );
    if (!found.length && NEVER_EMPTY.includes(keyword)) refuse('No Record Found');
    return rows(
      found.map((account) => ({
        ...accountRow(account),
        ...(keyword === 'ATM' && cardFields(account)),
        ...((keyword === 'FDDEPOAC' || keyword === 'RDDEPOAC') && depositFields(account)),
        ...(keyword === 'FRAC' && { MOBILE_NO: context.customer.mobile }),
        ...(keyword === 'TOAC' && payeeFields(account)),
      })),
    );
  });
}

/** The lists of the dashboard's tiles: a customer without such an account gets a refusal, not an empty list. */
const NEVER_EMPTY: unknown[] = ['FDAC', 'LNAC', 'OTHAC'];

const operative: Product[] = ['savings', 'current'];
const loans: Product[] = ['loan'];

/** Any other keyword asks for all accounts. */
const productsOf: Partial<Record<AcKeyword, Product[]>> = {
  FRAC: operative,
  TOAC: [...operative, 'recurring', 'loan'],
  QRAC: operative,
  OPAC: operative,
  FDAC: ['fixed', 'recurring'],
  LNAC: loans,
  LMAC: loans,
  OTHAC: ['shares'],
  CHQAC: operative,
  FDDEPOAC: ['fixed'],
  RDDEPOAC: ['recurring'],
  ATM: operative,
};

export function accountRow(account: Account): AccountRecord {
  const { number, product, terms, balance } = account;
  const customer = account.customer!;
  const { name, type, typeName } = products[product];
  return {
    ACCOUNT_NUMBER: number,
    ACCOUNT_NAME: customer.name,
    GL_NAME: terms?.scheme?.name ?? name,
    ACCOUNT_TYPE: type,
    ACTYPE_NAME: typeName,
    AVAIL_BAL: balanceText(Math.max(0, balance)),
    ACC_BAL: balanceText(balance),
    CR_UNCLEAR_BAL: 0,
    DR_UNCLEAR_BAL: 0,
    BRANCH_NAME: homeBranch.name,
    IFSC_CODE: homeBranch.ifsc,
    OLD_ACCOUNT_NUMBER: number,
    SUB_ACCOUNT_NUMBER: 1,
    CUSTOMER_ID: customer.id,
    CUSTOMER_NAME: customer.name,
    ...(terms?.instalment && { INSTALLMENT_AMOUNT: toRupees(terms.instalment), OVERDUE_AMOUNT: 0 }),
    ...(terms && product !== 'loan' && { INTEREST_TRANSFER_TOAC: terms.paysTo }),
  };
}

const depositFields = ({ openedOn, terms }: Account): Partial<AccountRecord> => ({
  DEPOSIT_DATE: dateText(openedOn),
  DEPOSIT_AMOUNT: toRupees(terms!.instalment || terms!.amount),
  INTEREST_RATE: terms!.rate,
  MATURITY_DATE: dateText(terms!.endsOn),
  MATURITY_AMOUNT: toRupees(earningsOf(terms!, openedOn).maturity),
});

const cardFields = ({ customer }: Account): Partial<AccountRecord> => ({ AC_CUST_ID: customer!.id });

/** An own account that is paid is shown like a payee. */
const payeeFields = ({ customer }: Account): Partial<AccountRecord> => ({
  BANK_NAME: identity.name,
  BENE_NAME: customer!.name,
});
