import type { BbpsId, BbpsOperands, DoreFormField, DoreMethodRequest, DoreMethods } from '#contract';
import { writeDate } from '../../../core/format/dates';
import { withActualString } from '../../../core/server/actual-string';
import { settings } from '../../../core/settings';
import { textOf } from '../../../core/format/texts';
import { valueOf } from '../shared/parameters';
import { BillScope } from '../shared/requests';
import { sponsorTail } from '../sponsor/sponsor-billers';
import type { FetchedBill } from './fetched-bill';

/** The methods whose `Actual_String` is the last field. In the others two ids follow it. */
const TRACE_LAST: (keyof DoreMethods)[] = ['getbillerlocation', 'billerregenquiry', 'billdueenquiry', 'chargecalc'];

export function methodRequest<M extends keyof DoreMethods>(
  scope: BillScope,
  Method_Name: M,
  operands: BbpsOperands,
): DoreMethodRequest<M> {
  const tail = sponsorTail(scope);
  const { Actual_String, ...ids } = tail;
  const ordered = TRACE_LAST.includes(Method_Name) ? { ...ids, Actual_String } : tail;
  return withActualString({ Cat_Mst_Id: scope.category.CATEGORY_KEYWORD, ...operands, Method_Name, ...ordered });
}

/** The value of the form's field with this `fieldIdentify`. */
const identified = (form: readonly DoreFormField[], role: string): string =>
  valueOf(form.findLast((field) => textOf(field.fieldIdentify) === role));

export const consumerNumberOf = (form: readonly DoreFormField[]): string => identified(form, '11');

const today = () => writeDate(new Date(), 'dd-MM-yyyy');

export const registrationRequest = (
  scope: BillScope,
  providerID: string,
  uniquenumber: number,
  form: readonly DoreFormField[],
) =>
  methodRequest(scope, 'biller', {
    VARCHAR_1: providerID,
    VARCHAR_2: today(),
    VARCHAR_3: scope.login.LOGIN_USER_ID,
    VARCHAR_4: uniquenumber,
    VARCHAR_7: 'MOB',
    VARCHAR_9: scope.login.BBPS_USER_ID,
    VARCHAR_10: consumerNumberOf(form),
    VARCHAR_11: identified(form, '8'),
    VARCHAR_13: identified(form, '10'),
    VARCHAR_14: identified(form, '12'),
    VARCHAR_15: identified(form, '13'),
    VARCHAR_27: settings.bills.dore.deviceId,
    VARCHAR_29: 'ANDROID',
  });

/** What is to be paid, as it stood when the customer confirmed. */
export interface Order {
  providerID: string;
  form: readonly DoreFormField[];
  Amount: string;
  amountLabel: string;
  bill?: FetchedBill;
}

export const chargeRequest = (scope: BillScope, { providerID, Amount, amountLabel }: Order) =>
  methodRequest(scope, 'chargecalc', {
    VARCHAR_1: providerID,
    VARCHAR_2: 'Internet Banking',
    VARCHAR_3: Amount,
    VARCHAR_4: Amount,
    VARCHAR_5: 'MOB',
    VARCHAR_6: amountLabel,
  });

/** The `paymentmode` of a bank debit. */
const BANK_DEBIT = 5;

export function postingRequest(scope: BillScope, order: Order, registration: BbpsId) {
  const { CLIENT_NAME, LOGIN_USER_ID, BBPS_NODAL_AC_NO } = scope.login;
  const bill = order.bill?.DisplayBillData;
  return methodRequest(scope, 'billprocessci', {
    VARCHAR_2: order.providerID,
    VARCHAR_3: registration,
    VARCHAR_4: 100 + Math.floor(Math.random() * 90_000),
    VARCHAR_7: LOGIN_USER_ID,
    VARCHAR_8: order.Amount,
    VARCHAR_10: BANK_DEBIT,
    VARCHAR_12: BBPS_NODAL_AC_NO,
    VARCHAR_14: textOf(CLIENT_NAME).split('-')[1] ?? CLIENT_NAME,
    VARCHAR_15: consumerNumberOf(order.form),
    VARCHAR_20: bill?.invoiceNo ?? '',
    VARCHAR_21: today(),
    VARCHAR_24: bill?.bankRef ?? '',
    VARCHAR_26: bill?.billPeriod ?? '',
    VARCHAR_27: '',
    VARCHAR_28: '',
    VARCHAR_31: order.amountLabel,
    VARCHAR_32: order.Amount,
  });
}
