/*
 * Takes a customer through a loan application on a single path, where REQKEYWORD picks the step.
 * Two things are kept for each customer between requests: the applications and the ids of the
 * guarantors who have agreed. A guarantor's OTP must be sent and then validated before an
 * application can name him, and a saved application uses the agreements up. The steps refuse at
 * the first condition that fails, so what follows a check runs only for requests that passed it.
 */
import { subMonths } from 'date-fns';
import type { LoanApplicationRequest, LoanStatusRow, LoanStep, LoanSteps } from '#contract';
import type { Context } from '../../core/context.ts';
import { isoMoment } from '../../core/dates.ts';
import { lookUp, optionalText, textOf } from '../../core/fields.ts';
import { readAmount, toRupees } from '../../core/money.ts';
import { approved, type OperationTable, type Received, rows } from '../../core/operations.ts';
import type { Customer } from '../../core/people.ts';
import { malformed, refuse } from '../../core/refusals.ts';
import { perCustomer } from '../../core/state.ts';
import { loanTypes } from './loans.ts';

type Request = Received<LoanApplicationRequest>;

/** By the customers' ids. */
const nonPerforming = ['100108'];
const offices: Record<string, string> = { 100101: 'Orbit Systems' };

/** The latest first. */
const applicationsOf = perCustomer((customer, now: Date): LoanStatusRow[] =>
  customer.id === '100101'
    ? [
        {
          REQ_SYS_DATE: isoMoment(subMonths(now, 23)),
          LOAN_SANCTION_FLA: 'Y',
          LN_APPLY_AMOUNT: 1800000,
          SANCTION_AMOUNT: '1724184',
          GLCODE: 21,
          LOAN_PURPOSE: 'Purchase of a flat',
        },
      ]
    : [],
);
/** The ids of those who have agreed to stand surety for the customer's next application. */
const guarantorsOf = perCustomer(() => new Set<string>());

const isNpa = ({ id }: Customer): boolean => nonPerforming.includes(id);
const npaFlag = (customer: Customer): string => (isNpa(customer) ? 'Y' : 'N');

/**
 * The id in the request must be that of the customer who is logged in; it can not be used to act
 * for another.
 */
function applicantOf(request: Request, { customer }: Context): Customer {
  return textOf(request, 'Customer_Id') === customer.id ? customer : refuse('This is not your customer id.');
}

/**
 * Both OTP steps go through this, so the rules hold when the OTP is sent and again when it is
 * checked. The comparison is between objects, not ids, and so counts on `bank.customer` giving the
 * same object as the context.
 */
function guarantorOf(request: Request, { bank, customer }: Context): Customer {
  const guarantor = bank.customer(textOf(request, 'Client_Mst_ID')) ?? refuse('There is no such customer.');
  if (guarantor === customer) refuse('You can not be your own guarantor.');
  return isNpa(guarantor) ? refuse('This customer can not be a guarantor.') : guarantor;
}

/** It ties the OTP to both. The text comes to the phone that asks, for the guarantor has none here. */
const purposeOf = (guarantor: Customer, applicant: Customer): string =>
  `${guarantor.name} (${guarantor.mobile}) to stand surety for a loan of ${applicant.name}`;

/**
 * Pairs each step with the Keyword that must come with it. The mapped type demands an entry for
 * every LoanStep and ties the handler to that step's kind of row. The handlers are function
 * declarations, so they can be named here before they appear.
 */
const steps: { [S in LoanStep]: [keyword: string, (request: Request, context: Context) => LoanSteps[S]['row'][]] } = {
  GETLNAPPDATA: ['LOANAPLIGL', lookUpCustomer],
  COMOTPSEND: ['LOANAPPLI', sendOtp],
  COMMOTPVALIDATE: ['LOANAPPLI', checkOtp],
  LNSTATUSVIEW: ['LOANAPLIGL', listApplications],
  GETDCTLIST: [
    'DIRINFO',
    () => [
      { DIRECTOR_ID: 1, DIRECTOR_NAME: 'Sunanda Gokhale' },
      { DIRECTOR_ID: 2, DIRECTOR_NAME: 'Prakash Mane' },
    ],
  ],
  LNAPPREQUEST: ['', apply],
};

export function loanApplications(operations: OperationTable): void {
  operations.on('/api/quandimore/LoanApplcationReq', (request, context) => {
    const [keyword, step] = lookUp(steps, textOf(request, 'REQKEYWORD')) ?? malformed('REQKEYWORD is unknown.');
    // Checked before the step runs, so a request with a keyword that does not fit changes nothing.
    if (optionalText(request, 'Keyword') !== keyword) malformed('Keyword does not fit REQKEYWORD.');
    return rows<LoanSteps[LoanStep]['row']>(step(request, context));
  });
}

/**
 * The flag decides what Customer_Id means: with 'C' it is the customer's own id, otherwise a
 * mobile number by which anyone at the bank is looked up.
 */
function lookUpCustomer(request: Request, context: Context) {
  if (textOf(request, 'Flag') === 'C') {
    const applicant = applicantOf(request, context);
    return [
      { CUSTOMER_NAME: applicant.name, OFFICE_NAME: offices[applicant.id] ?? null, NPA_FLAG: npaFlag(applicant) },
    ];
  }
  const found =
    context.bank.customerOfMobile(textOf(request, 'Customer_Id')) ?? refuse('No customer has this mobile number.');
  return [{ CUSTOMER_ID: found.id, CUSTOMER_NAME: found.name, NPA_FLAG: npaFlag(found) }];
}

function sendOtp(request: Request, context: Context) {
  const guarantor = guarantorOf(request, context);
  // The applicant has to know the guarantor's number; knowing the id is not enough.
  if (textOf(request, 'Mobile_Number') !== guarantor.mobile) refuse("This is not the guarantor's mobile number.");
  return [{ OTP_DET_ID: context.bank.otps.send(context, { purpose: purposeOf(guarantor, context.customer) }).id }];
}

/**
 * Success is an empty list: what counts is the agreement that is remembered, not a row.
 */
function checkOtp(request: Request, context: Context): never[] {
  const { bank, customer, phone } = context;
  const guarantor = guarantorOf(request, context);
  // The purpose is compared before the code is checked. An OTP tried for the wrong guarantor is
  // thus refused without being spent and still works for the right one.
  if (bank.otps.find(phone, request.OTP_Det_Id)?.purpose !== purposeOf(guarantor, customer))
    refuse('This OTP was not sent to this guarantor.');
  const refusal = bank.otps.check(context, request.OTP_Det_Id, request.Otp);
  if (refusal) refuse(refusal);
  // In a set, agreeing twice counts once.
  guarantorsOf(customer).add(guarantor.id);
  return [];
}

function listApplications(request: Request, context: Context) {
  const applications = applicationsOf(applicantOf(request, context), context.now());
  // An empty list is answered as a refusal, not as a success without rows.
  return applications.length ? applications : refuse('Record not Found.');
}

/**
 * Every check comes before the first change, so a refused application leaves the agreements as
 * they were and can be sent again once it is corrected.
 */
function apply(request: Request, context: Context) {
  const applicant = applicantOf(request, context);
  if (isNpa(applicant)) refuse('One of your accounts is a non-performing asset.');
  const code = textOf(request, 'Glcode');
  const type = loanTypes.find(({ GL_CODE }) => String(GL_CODE) === code) ?? refuse('There is no such loan type.');
  // With `||` an amount of zero is refused too; `??` would let it through.
  const amount = readAmount(request.Ln_Apply_Amount) || refuse('The loan amount must be greater than zero.');
  const purpose = textOf(request, 'Loan_Purpose');
  const agreed = guarantorsOf(applicant);
  if (!agreed.has(textOf(request, 'Guar1_Cust_Id')) || !agreed.has(textOf(request, 'Guar2_Cust_Id')))
    refuse('Both guarantors must agree with their OTP first.');

  // The agreements hold for one application, so the next one needs new OTPs.
  agreed.clear();
  // Added at the front to keep the latest first. It changes the customer's kept list in place,
  // which is how a later LNSTATUSVIEW comes to show it.
  applicationsOf(applicant, context.now()).unshift({
    REQ_SYS_DATE: isoMoment(context.now()),
    LOAN_SANCTION_FLA: 'N',
    LN_APPLY_AMOUNT: toRupees(amount),
    SANCTION_AMOUNT: null,
    GLCODE: type.GL_CODE,
    LOAN_PURPOSE: purpose,
  });
  return [approved('The application has been saved.')];
}
