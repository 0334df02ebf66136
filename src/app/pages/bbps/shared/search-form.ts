import { Injectable, signal } from '@angular/core';
import { Check, formChecks } from '../../../controls/field/form-checks';
import { sentDate } from '../../../core/format/dates';
import { isoDay } from './amount-preset';

/** A search by reference has neither mobile number nor days; one by mobile number has no reference. */
export interface Search {
  reference: string;
  mobile: string;
  /** "2026-09-07" */
  from: string;
  upto: string;
}

/** The check of two dates that some pages have. */
export const inOrder = (from: string, upto: string): Check<'from'> => [
  'from',
  isoDay(from) > isoDay(upto),
  'From Date should not be less than or same as upto Date.',
];

/** What is typed to search for payments. Each search page provides its own. */
@Injectable()
export class SearchForm {
  /** Both are unset until the customer types into them. */
  readonly TRF_REF_NUMBER = signal<string | undefined>(undefined);
  readonly MOBILE = signal<string | undefined>(undefined);
  readonly lblFDate = signal(sentDate(new Date()));
  readonly lblTDate = signal(sentDate(new Date()));
  readonly checks = formChecks<'reference' | 'mobile' | 'from'>();

  /** The search, once the form has passed its checks and those of the page. */
  async checked(...more: Check<'from'>[]): Promise<Search | undefined> {
    const [reference, mobile] = [this.TRF_REF_NUMBER() ?? '', this.MOBILE() ?? ''];
    const [from, upto] = mobile ? [isoDay(this.lblFDate()), isoDay(this.lblTDate())] : ['', ''];
    const short = !!reference && !mobile && reference.length < 5;
    const both = !!reference && !!mobile;
    if (short || both) this.clearPage();
    const passed = await this.checks.pass([
      ['reference', !reference && !mobile, 'Enter Transaction Reference Number or Mobile Number'],
      ['mobile', !reference && mobile.length !== 10, 'Enter valid Mobile Number'],
      ['reference', short, 'Enter Transaction Reference Number'],
      ['reference', both, 'Enter Either Transaction Reference Number or Mobile Number'],
      ...more,
    ]);
    return passed ? { reference, mobile, from, upto } : undefined;
  }

  clearPage(): void {
    this.TRF_REF_NUMBER.set('');
    this.MOBILE.set('');
    this.lblFDate.set(sentDate(new Date()));
    this.lblTDate.set(sentDate(new Date()));
    this.checks.clear();
  }
}
