/*
 * Keeps a customer's payees and answers the lookups needed to enter one. A new payee counts at
 * once, whereas a change or removal waits in the payee's pending field, either for ten minutes or,
 * if a maker asked for it, for the approval plan. No timer runs: payeesOf carries out what has
 * fallen due whenever the list is read, so handlers must reach the payees through it.
 */
import type { BeneficiaryRecord, BeneficiarySaveRequest, OwnBankAccountRow } from '#contract';
import type { ApprovalPlan } from '../../core/approvals.ts';
import type { Context } from '../../core/context.ts';
import { branchOfIfsc, homeBranch } from '../../core/directory.ts';
import type { Account } from '../../core/ledger.ts';
import { amountText, toRupees } from '../../core/money.ts';
import { amountOf, optionalText, textOf } from '../../core/fields.ts';
import { approved, done, oneOrMany, type OperationTable, type Received, rows } from '../../core/operations.ts';
import type { Payee } from '../../core/people.ts';
import { products } from '../../core/products.ts';
import { decline, refuse } from '../../core/refusals.ts';

const pageSize = 200;
/** After so many minutes the branch has approved a change. */
const approvalMinutes = 10;

export function beneficiary(operations: OperationTable): void {
  operations.on('/api/quandimore/Bene_List', (request, context) => {
    const type = optionalText(request, 'Bene_Type_Flag');
    // The part after the bar is the last id already received: 'Y|7002' asks for ids above 7002. A
    // missing or unreadable part gives NaN and falls back to 0, the first page.
    const after = Number(optionalText(request, 'Bene_Confirm_Flag').split('|')[1]) || 0;
    const all = type !== 'S' && type !== 'O';
    // Paging by id works because newPayee gives each payee an id above all present ones and adds
    // him at the end, so the list stays in ascending order.
    const asked = payeesOf(context).filter((payee) => payee.id > after && (all || payee.type === type));
    // One payee comes alone, not in a list. The contract has what the application reads, which is a list again.
    return { ...done, cursor1: oneOrMany(asked.slice(0, pageSize).map(payeeRow)) as BeneficiaryRecord[] };
  });

  operations.on('/api/quandimore/Bene_Save', (request, context) => {
    // The PIN is checked before the flag is looked at, so it guards adding, changing and removing
    // alike.
    context.checkTransactionPin(request.TPIN);
    const payees = payeesOf(context);
    if (request.Flag === 'N') {
      // The payee is built before the search for duplicates, so a wrong name or bank is reported
      // ahead of "Already Present".
      const payee = newPayee(request, context);
      // Account and IFSC together make a duplicate; the same account number at another branch is a
      // different payee.
      const known = payees.some(
        ({ accountNumber, ifsc }) => accountNumber === payee.accountNumber && ifsc === payee.ifsc,
      );
      if (known) refuse('Beneficiary Already Present..!!');
      payees.push(payee);
      return rows([approved('Beneficiary added successfully.')]);
    }
    const payee = payees.find(({ id }) => String(id) === textOf(request, 'Beneficiary_ID'));
    if (!payee) return decline('The bank does not know this beneficiary.', '14');
    if (payee.pending) refuse('Beneficiary is Already pending For Approval ...!!');
    // Any flag other than 'N' and 'M' is a removal. The new values are read here, before pending
    // is set, so a request with bad fields leaves the payee untouched.
    const change = request.Flag === 'M' ? changeOf(request, payee) : undefined;
    // A pending entry without a change stands for a removal; carryOut tells the two apart by this.
    payee.pending = { ...(change && { change }) };
    // A maker's request gets no approvedAt, so time alone never carries it out; that is left to
    // the approval plan. For anyone else it falls due after 10 * 60,000 milliseconds.
    if (context.user.role === 'maker') context.bank.approvals.add(context, approvalOf(payee, payees, change));
    else payee.pending.approvedAt = new Date(context.now().getTime() + approvalMinutes * 60_000);
    return rows([approved('Request saved and pending for approval.')]);
  });

  operations.on('/api/quandimore/GetAcList_FromMob', (request, { bank }) => {
    const customer = bank.customerOfMobile(textOf(request, 'MobNo')) ?? refuse('No account has this mobile number.');
    // A known customer without a suitable account gets an empty list, while an unknown mobile
    // number is refused.
    return rows(bank.ledger.accountsOf(customer).filter(takesPayments).map(holderRow));
  });

  operations.on('/api/quandimore/getDetailFromAcc', (request, { bank }) => {
    const account = bank.account(optionalText(request, 'Account_No'));
    // A closed or unsuitable account is refused with the same words as an unknown one.
    return rows([holderRow(account && takesPayments(account) ? account : refuse('No account has this number.'))]);
  });

  operations.on('/api/quandimore/GetIFSCFromBank', (request) => {
    const branch = branchOfIfsc(textOf(request, 'IFSC'));
    // An unknown IFSC is answered with no rows here, although saving a payee with it is declined.
    return rows(branch ? [{ BANK_NAME: branch.bank, BRANCH_NAME: branch.name, BRANCH_ADDRESS: branch.address }] : []);
  });
}

/** The customer's payees, once the branch's approvals so far have been carried out. */
function payeesOf(context: Context): Payee[] {
  const { payees } = context.customer;
  // The loop walks a copy because carryOut removes payees from the original; otherwise the one
  // after a removed payee would be skipped.
  for (const payee of [...payees]) {
    const { approvedAt } = payee.pending ?? {};
    if (approvedAt && approvedAt <= context.now()) carryOut(payee, payees);
  }
  // This is the customer's own array and not a copy, so a payee pushed onto it by Bene_Save is
  // saved.
  return payees;
}

function carryOut(payee: Payee, payees: Payee[]): void {
  // Callers must make sure that something is pending.
  const { change } = payee.pending!;
  // Clearing pending first frees the payee for his next request.
  delete payee.pending;
  if (change) Object.assign(payee, change);
  else payees.splice(payees.indexOf(payee), 1);
}

/** What the second user of a company reads about it. */
function approvalOf(payee: Payee, payees: Payee[], change?: Partial<Payee>): ApprovalPlan {
  // The change is laid over the payee, so the approver reads the new values. For a removal there
  // is nothing to lay over and the present ones are shown.
  const { name, accountNumber, bankName, limit } = { ...payee, ...change };
  return {
    code: change ? 'BENE_M' : 'BENE_R',
    title: change ? 'Change of a beneficiary' : 'Removal of a beneficiary',
    value: name,
    details: {
      'Beneficiary Name': name,
      'Beneficiary Account': accountNumber,
      'Bank Name': bankName,
      'Transaction Limit': amountText(limit),
    },
    // Both functions work on the customer's own payee and list, so the outcome shows at the next
    // listing. Dropping the plan leaves the payee as he was and open to a new request.
    execute: () => carryOut(payee, payees),
    drop: () => delete payee.pending,
  };
}

type Save = Received<BeneficiarySaveRequest>;

/** What the customer may say about any payee. */
function wordsOf(request: Save) {
  return {
    nickname: textOf(request, 'Bene_Nickname'),
    address: optionalText(request, 'Bene_Address'),
    pincode: optionalText(request, 'Bene_Pincode'),
    relation: optionalText(request, 'Bene_Relation'),
    limit: amountOf(request, 'Max_Tran_Limit'),
  };
}

function newPayee(request: Save, context: Context): Payee {
  const accountNumber = textOf(request, 'Bene_Account_Number');
  // Ids start from the customer's own number: customer 7 without payees gets 7001, and with 7001
  // and 7004 present the next is 7005. Any type other than 'S' is treated as a payee at another
  // bank.
  return {
    ...wordsOf(request),
    ...(request.Bene_Type_Flag === 'S' ? payeeHere(request, context, accountNumber) : payeeElsewhere(request)),
    id: Math.max(Number(context.customer.id) * 1000, ...context.customer.payees.map(({ id }) => id)) + 1,
    accountNumber,
    name: textOf(request, 'Bene_Name'),
    mobile: textOf(request, 'Bene_Mobno'),
    email: optionalText(request, 'Bene_Emailid'),
  };
}

function payeeHere(request: Save, { bank }: Context, accountNumber: string) {
  const account = bank.account(accountNumber);
  if (!account || !takesPayments(account)) return decline('No account has this number.', '14');
  // The name must equal the holder's to the letter. The customer is present, since takesPayments
  // turns away accounts without one.
  if (account.customer!.name !== request.Bene_Name) return decline('This account has another holder.', '15');
  const bankName = optionalText(request, 'Bank_Name');
  return { type: 'S' as const, ifsc: homeBranch.ifsc, bankName, branchName: homeBranch.name };
}

function payeeElsewhere(request: Save) {
  // IFSC, bank and branch are saved as the directory has them; the bank name sent serves only for
  // the comparison.
  const branch = branchOfIfsc(textOf(request, 'Ifsc_Code')) ?? decline('The bank does not know this IFSC.', '16');
  if (branch.bank !== request.Bank_Name) return decline('This IFSC belongs to another bank.', '16');
  return { type: 'O' as const, ifsc: branch.ifsc, bankName: branch.bank, branchName: branch.name };
}

/** Account, IFSC and bank of a payee never change; neither does the name of a customer of this bank. */
const changeOf = (request: Save, payee: Payee): Partial<Payee> => ({
  ...wordsOf(request),
  ...(payee.type === 'O' && { name: textOf(request, 'Bene_Name') }),
});

/**
 * Besides the product, this asks for an open account with a customer. holderRow and payeeHere rely
 * on that when they read customer without a check.
 */
const takesPayments = ({ product, closedOn, customer }: Account): boolean =>
  !!customer && !closedOn && ['savings', 'current', 'recurring', 'loan'].includes(product);

const holderRow = ({ number, product, customer }: Account): OwnBankAccountRow => ({
  ACCOUNT_NO: number,
  ACCOUNT_NAME: customer!.name,
  ADDRESS: customer!.address,
  BRANCHNAME: homeBranch.name,
  PINCODE: customer!.pincode,
  GLNAME: products[product].name,
});

/** The bank's database keeps no empty texts: what is not known is null. */
const payeeRow = (payee: Payee): BeneficiaryRecord => ({
  BENE_MST_ID: payee.id,
  BENE_NAME: payee.name,
  BENE_NICKNAME: payee.nickname,
  BENE_ACCOUNT_NUMBER: payee.accountNumber,
  BENE_MOBNO: payee.mobile,
  BENE_ADDRESS: payee.address || null,
  BENE_PINCODE: payee.pincode || null,
  BENE_RELATION: payee.relation,
  BENE_TYPE_FLAG: payee.type,
  IFSC_CODE: payee.ifsc,
  BANK_NAME: payee.bankName,
  BANK_BRANCH_NAME: payee.branchName || null,
  MAX_TRAN_LIMIT: toRupees(payee.limit),
  NEXT_FETCH_ID: payee.id,
});
