import type { AccountDetailsRow } from '#contract';
import { shownAmount } from '../../core/format/money';

type Field = Exclude<keyof AccountDetailsRow, 'CAPTION'>;
type Line = [caption: string, field: Field, shown?: (value: string) => string];

/** A whole number gets two decimals, any other rate shows as the bank sends it. */
const wholeRate = (rate: string): string => (/^\d+$/.test(rate) ? `${rate}.00` : rate);

const savings: Line[] = [
  ['Account', 'ACNO'],
  ['Account Type', 'ACTYPE'],
  ['Account Status', 'ACSTAT'],
  ['Branch Name', 'BRANCHNAME'],
  ['GLName', 'GLNAME'],
  ['Interest Rate', 'INTRATE'],
];
const general = savings.slice(0, 5);

const deposit: Line[] = [
  ...general,
  ['Deposite Date', 'DEPODATE'],
  ['Deposite Amount', 'DEPOAMT', shownAmount],
  ['Interest Rate', 'INTRATE', wholeRate],
  ['Maturity Date', 'MATUDT'],
  ['Maturity Amount', 'MATUAMT', shownAmount],
  ['Mode Of Operation', 'MODEOFOP'],
  ['PERIOD', 'PERIOD'],
];

/** What an account's card lists, by the account's type. Any other type has its name alone. */
const panels: Record<string, Line[]> = {
  SB: savings,
  OL: savings,
  FD: deposit,
  RD: deposit,
  LN: [
    ...savings,
    ['Sanction Date', 'SANCDATE'],
    ['Draw Power Amount', 'DRAWPOWER', shownAmount],
    ['Date', 'EXPDT'],
    ['Sanction Amount', 'SANCAMT', shownAmount],
    ['Mode Of Operation', 'MODEOFOP'],
    ['PERIOD', 'PERIOD'],
  ],
  CC: [
    ['Account', 'ACNO'],
    ['Account Type', 'ACTYPE'],
    ['Branch Name', 'BRANCHNAME'],
    ['GLName', 'GLNAME'],
    ['account Status', 'ACSTAT'],
    ['Interest Rate', 'INTRATE'],
    ['Draw Power', 'DRAWPOWER'],
    ['Exp Date', 'EXPDT'],
    ['Mode of Op', 'MODEOFOP'],
    ['OVDINTT', 'OVDINTT'],
    ['PERIOD', 'PERIOD'],
    ['Interest Rate', 'INTRATE'],
    ['SANC AMT', 'SANCAMT', shownAmount],
    ['SANC DATE', 'SANCDATE'],
    ['SIMPLEINTT', 'SIMPLEINTT'],
  ],
  CA: [...general, ['MODEOFOP', 'MODEOFOP'], ['Interest Rate', 'INTRATE']],
};

/** The lines of one account's card. The captions are keys of the languages' files. */
export function panelOf(row: AccountDetailsRow): { caption: string; value: string }[] {
  const lines = Object.hasOwn(panels, row.ACTYPE) ? panels[row.ACTYPE] : [];
  return lines.map(([caption, field, shown = String]) => ({ caption, value: shown(row[field] ?? '') }));
}
