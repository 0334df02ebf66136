import type { StandingOrderTerms } from '#contract';
import type { Check } from '../../controls/field/form-checks';
import { readDate, sentDate } from '../../core/format/dates';
import { isAboveZero } from '../../core/format/money';
import { textOf } from '../../core/format/texts';
import { isMissing } from './account-form-page';

export function standingOrderChecks(order: StandingOrderTerms, tpin: string, today = new Date()): Check<string>[] {
  const { From_Date, To_Date } = order;
  const endsBeforeItBegins = Number(readDate(To_Date)) < Number(readDate(From_Date));
  return [
    ['account', isMissing(order.Account_Number), 'Select From Account Number.'],
    ['target', isMissing(order.Bene_AcNo), 'Select To Account Number.'],
    ['amount', !order.Amount, 'Please enter amount.'],
    ['amount', !isAboveZero(textOf(order.Amount)), 'Amount Must Be Greater Than Zero.'],
    ['frequency', !order.Transfer_Frequency, 'Please select Frequency'],
    ['day', !order.Transfer_Day, 'Please select Transfer Day.'],
    ['from', !From_Date, 'Select From Date'],
    ['upto', !To_Date, 'Select To Date'],
    ['from', From_Date !== sentDate(today), 'From Date should not be greater or less than working date.'],
    ['upto', endsBeforeItBegins, 'To Date should not be greater or less than working date.'],
    ['tpin', !tpin, 'Enter Your TPIN .'],
    ['tpin', tpin.length !== 6, 'Enter Your 6 digit TPIN .'],
  ];
}
