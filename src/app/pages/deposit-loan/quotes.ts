import type { DepositEnquiryRequest, LoanEnquiryRequest } from '#contract';
import type { Check } from '../../controls/field/form-checks';
import { bankClient } from '../../core/session/bank-identity';
import { isAboveZero } from '../../core/format/money';
import type { UserLoginDataService } from '../../core/session/user-login-data.service';

export type DepositKind = DepositEnquiryRequest['Flag'];

/** The units of a period: the bank's flag, the caption, and how the opening page and the enquiry offer it. */
export const UNITS = {
  DD: { flag: 'D', caption: 'Days', option: 'In Daily', name: 'In Days' },
  MM: { flag: 'M', caption: 'Months', option: 'In Month', name: 'In Months' },
  YY: { flag: 'Y', caption: 'Years', option: 'In Years', name: 'In Years' },
} as const;

export type PeriodUnit = keyof typeof UNITS;

export const periodList = (Object.keys(UNITS) as PeriodUnit[]).map((value) => ({ value, ...UNITS[value] }));

/** What a quote is asked for, as it was typed. */
export interface QuoteWish {
  amount: string;
  duration: string;
  periodCaption: string;
}

export const quoteChecks = ({ amount, duration, periodCaption }: QuoteWish): Check<'amount' | 'duration'>[] => [
  ['amount', !amount, 'Please Enter Amount.'],
  ['amount', !isAboveZero(amount), 'Amount Must Be Greater Than Zero.'],
  ['duration', !duration, `Please Enter ${periodCaption}.`],
];

const quoteParams = (session: UserLoginDataService, { amount, duration }: QuoteWish) =>
  ({
    ...bankClient(session),
    Amount: amount,
    Code_Mst_ID: session.userProfData?.CUSTOMER_TYPE,
    Period_In_Months: duration,
    RRN_Number: '',
  }) as const;

export const depositEnquiryRequest = (
  session: UserLoginDataService,
  Flag: DepositKind,
  wish: QuoteWish,
  unit: PeriodUnit,
): DepositEnquiryRequest => ({ ...quoteParams(session, wish), Flag, Period_Flag: UNITS[unit].flag });

export const loanEnquiryRequest = (
  session: UserLoginDataService,
  Scheme_ID: number | string,
  wish: QuoteWish,
): LoanEnquiryRequest => ({ ...quoteParams(session, wish), Flag: 'LN', Scheme_ID });
