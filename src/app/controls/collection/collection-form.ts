import { inject, Injectable, signal } from '@angular/core';
import type { LoginInfoRecord } from '#contract';
import { amountOf, paiseOf, withPaise } from '../../core/format/money';
import { UserLoginDataService } from '../../core/session/user-login-data.service';
import { Check, formChecks } from '../field/form-checks';

export type CollectionField = 'VPA' | 'AMOUNT' | 'BILLNUMBER' | 'customer_name' | 'gst_number' | 'remark';

/** The form's values at the moment when the merchant confirmed them. */
export type CollectionEntry = Record<Exclude<CollectionField, 'VPA'>, string>;

/** Of a bill that is to be paid by a collection only the amount is read, in paise. */
export interface BillAmounts {
  /** Of a fetched bill. */
  VARCHAR_11?: unknown;
  /** Of a bill that is paid without being fetched. */
  VARCHAR_9?: unknown;
}

/** What a merchant types to collect an amount. The page provides it, and `<collection-fields>` shows it. */
@Injectable()
export class CollectionForm {
  readonly AMOUNT = signal('');
  readonly BILLNUMBER = signal('');
  readonly customer_name = signal('');
  readonly gst_number = signal('');
  readonly remark = signal(defaultRemark(inject(UserLoginDataService).loginInfo));
  /** Hidden fields keep their values, and are checked and sent all the same. */
  readonly otherInfo = signal(false);
  readonly checks = formChecks<CollectionField>();

  /** Writes the amount with two decimals. What is no amount stays as typed. */
  ConverToDecimal(): void {
    this.AMOUNT.update((typed) => (typed === '0' ? typed : withPaise(typed)));
  }

  /** Starts with the amount of a bill. The pay-only bill holds over the fetched one. */
  takeBill(PayBill?: BillAmounts, PayBillPayOnly?: BillAmounts): void {
    const hundredths = paiseOf(PayBillPayOnly ? PayBillPayOnly.VARCHAR_9 : PayBill?.VARCHAR_11);
    if (hundredths !== undefined) this.AMOUNT.set(amountOf((hundredths + 50n) / 100n));
  }

  /** The values to check and to send. The amount may still have the focus, so it gets its decimals here too. */
  entry(): CollectionEntry {
    this.ConverToDecimal();
    return {
      AMOUNT: this.AMOUNT(),
      BILLNUMBER: this.BILLNUMBER(),
      customer_name: this.customer_name(),
      gst_number: this.gst_number(),
      remark: this.remark(),
    };
  }

  /** The remark and the tick stay. */
  clear(): void {
    for (const field of [this.AMOUNT, this.BILLNUMBER, this.customer_name, this.gst_number]) field.set('');
    this.checks.clear();
  }
}

const defaultRemark = ({ BUSINESS_DETAILS, CLIENT_NAME, CITY_NAME }: LoginInfoRecord): string =>
  `${BUSINESS_DETAILS ?? CLIENT_NAME ?? ''}-${CITY_NAME ?? ''}`.slice(0, 50);

/** Every collection page checks the amount alike. The other checks differ in order and text. */
export const amountChecks = (amount: string): Check<CollectionField>[] => [
  ['AMOUNT', !amount, 'Enter Amount'],
  ['AMOUNT', amount.length > 9, 'Amount not exceed  6 digit'],
  ['AMOUNT', (paiseOf(amount) ?? 0n) <= 0n, 'Enter Amount greater than 0'],
];

/** Both are optional, so an empty one is not wrong. */
export const isWrongName = (name: string): boolean => !!name && !/[A-Za-z ]$/.test(name);
export const isWrongGstNumber = (gst: string): boolean => !!gst && !/\d{2}[A-Z]{5}\d{4}[A-Z][A-Z\d]{3}/.test(gst);
