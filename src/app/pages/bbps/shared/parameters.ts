import type { Check } from '../../../controls/field/form-checks';
import type { FilterKind } from '../../../controls/input-filters/input-filters';
import { translated } from '../../../core/format/language';
import { textOf } from '../../../core/format/texts';

/** A biller's parameter as the form shows it. */
export interface ParameterBox {
  label: string;
  /** What may be typed. A parameter of no known kind gets no box. */
  kind?: FilterKind;
  maxLength?: number | string | null;
  value?: string;
}

/** Saved values may come back as numbers. */
export const valueOf = (row: { value?: unknown } | undefined): string => textOf(row?.value);

/** The list with another value in one of its rows. The server keeps the copy in `myvalue` with it. */
export const myupdate = <Row extends { value?: string; myvalue?: string }>(
  rows: readonly Row[],
  at: number,
  value: string,
): Row[] => rows.map((row, index) => (index === at ? { ...row, value, myvalue: value } : row));

/** Under this name the checks mark a parameter's box. */
export const parameterField = (at: number): string => `parameter${at}`;

export const isTooShort = (value: string, minLength: unknown): boolean => value.length < Number(minLength);
export const isTooLong = (value: string, maxLength: unknown): boolean =>
  Number(maxLength) > 0 && value.length > Number(maxLength);

interface SponsorParameter {
  label: string | null | undefined;
  value: string;
  mandatory: boolean;
  minLength: unknown;
  maxLength: unknown;
}

/** The checks of a parameter in the words of both sponsor banks. */
export const sponsorParameterChecks = (
  at: number,
  { label: name, value, mandatory, minLength, maxLength }: SponsorParameter,
): Check<string>[] => [
  [parameterField(at), mandatory && !value, translated('{{name}} is Mandatory', { name })],
  [
    parameterField(at),
    isTooShort(value, minLength),
    translated('Minimum Length for {{name}} is {{length}}', { name, length: minLength }),
  ],
  [
    parameterField(at),
    isTooLong(value, maxLength),
    translated('Length for {{name}} is {{length}}', { name, length: maxLength }),
  ],
];

/** The consumer number ("11") and the four levels above it. */
export const identifiesConsumer = (fieldIdentify: unknown): boolean =>
  ['8', '10', '11', '12', '13'].includes(String(fieldIdentify));

/** What both sponsor banks' pages say while the biller has sent no form. */
export const NO_FORM: Check<string> = ['form', true, 'Something Went Wrong, Please Try Again Later.'];
