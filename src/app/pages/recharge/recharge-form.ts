import { computed, signal } from '@angular/core';
import type { CircleRow, OperatorUrlRow, RechargeOperatorRow } from '#contract';
import type { Check } from '../../controls/field/form-checks';
import { textOf } from '../../core/format/texts';

export const nameOf = (operator: RechargeOperatorRow | undefined): string => textOf(operator?.PRE_OPERATOR_NAME).trim();

/** The operator that the look-up means: an equal name, else the first that contains the text. */
export function operatorNamed(
  operators: readonly RechargeOperatorRow[],
  text: unknown,
): RechargeOperatorRow | undefined {
  const wanted = textOf(text).trim().toUpperCase();
  if (!wanted) return undefined;
  const capitals = (row: RechargeOperatorRow) => nameOf(row).toUpperCase();
  return operators.find((row) => capitals(row) === wanted) ?? operators.find((row) => capitals(row).includes(wanted));
}

/** Number, operator, circle and plan. Changing one drops all that was chosen for the earlier one. */
export class RechargeForm {
  readonly mobNo = signal('');
  readonly contactName = signal('');
  readonly shortname = computed(() => this.contactName().match(/\b\w/g)?.join('') ?? '');
  /** The number has been looked up. */
  readonly showOperator = signal(false);
  readonly operator = signal<RechargeOperatorRow | undefined>(undefined);
  readonly urls = signal<OperatorUrlRow | undefined>(undefined);
  readonly CircleOperatorArray = signal<CircleRow[]>([]);
  readonly selectedCircle = signal('');
  readonly txtAmount = signal('');
  readonly showPayOption = signal(false);
  /** No control fills it: absent at first, empty once the form has been cleared. */
  remarks?: string;

  setNumber(number: string, contactName = ''): void {
    if (number === this.mobNo() && !contactName) return;
    this.mobNo.set(number);
    this.contactName.set(contactName);
    this.showOperator.set(false);
    this.setOperator(undefined);
    this.selectedCircle.set('');
  }

  /** The circle stays for now: `setCircles` keeps it if the new operator serves it too. */
  setOperator(operator: RechargeOperatorRow | undefined): void {
    this.operator.set(operator);
    this.urls.set(undefined);
    this.CircleOperatorArray.set([]);
    this.setAmount('');
  }

  setCircles(urls: OperatorUrlRow, circles: CircleRow[]): void {
    this.urls.set(urls);
    this.CircleOperatorArray.set(circles);
    this.setCircle(this.circle());
  }

  setCircle(name: string): void {
    this.selectedCircle.set(name);
    this.setAmount('');
  }

  /** The chosen circle, if the operator's list has it. */
  readonly circle = computed(() =>
    this.CircleOperatorArray().some(({ CIRCLE_NAME }) => CIRCLE_NAME === this.selectedCircle())
      ? this.selectedCircle()
      : '',
  );

  setAmount(amount: string): void {
    this.txtAmount.set(amount);
    if (!amount) this.showPayOption.set(false);
  }

  clear(): void {
    this.setNumber('');
    this.remarks = '';
  }

  checks(): Check<string>[] {
    return [
      ['number', !this.mobNo(), 'Enter your Mobile Number'],
      ['number', this.mobNo().length < 10, 'Enter Valid Mobile Number'],
      ['operator', !this.operator(), 'Select Operator.'],
      ['amount', !this.txtAmount() || !this.urls(), 'Select Browser Plan.'],
    ];
  }
}
