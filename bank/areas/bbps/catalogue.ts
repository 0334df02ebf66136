import { addDays, format, subDays } from 'date-fns';
import { isoDay } from '../../core/dates.ts';
import { type Paise, rupees } from '../../core/money.ts';
import { outcomeOf } from '../../core/outcomes.ts';

/**
 * How a biller is paid. With a bill: `exact` takes its amount, `dated` an early or late one too, `above` also more, and
 * `toll` any amount from the minimum on. Without: `validated` checks the consumer first, `free` does not.
 */
export type Kind = 'exact' | 'dated' | 'above' | 'toll' | 'validated' | 'free' | 'group';

export interface Parameter {
  name: string;
  numeric: boolean;
  min: number;
  max: number;
  optional?: true;
}

export interface Biller {
  id: string;
  name: string;
  category: string;
  kind: Kind;
  /** The first is the consumer's number. */
  parameters: Parameter[];
  parent?: string;
}

export const MINIMUM = rupees(100);

const CONSUMER: Parameter = { name: 'Consumer Number', numeric: true, min: 6, max: 12 };
const UNIT: Parameter = { name: 'Billing Unit', numeric: false, min: 4, max: 4, optional: true };
const MOBILE: Parameter = { name: 'Mobile Number', numeric: true, min: 10, max: 10 };
const VEHICLE: Parameter = { name: 'Vehicle Number', numeric: false, min: 8, max: 10 };

type Plan = [name: string, kind: Kind, parameters?: Parameter[], parent?: string];

const TOWNS = ['Akola', 'Baramati', 'Chiplun', 'Dhule', 'Jalna', 'Karad', 'Latur', 'Miraj', 'Nanded', 'Wardha'];
const FOUNDERS = ['Adarsh', 'Bal', 'Dnyan', 'Jeevan', 'Kala', 'Nutan', 'Pragati', 'Sharada', 'Uday', 'Vidya'];
const schools = Array.from({ length: 2000 }, (_, at): Plan => [
  `${FOUNDERS[at % 10]} School No. ${1 + Math.floor(at / 100)}, ${TOWNS[Math.floor(at / 10) % 10]}`,
  'exact',
]);

const plans: Record<string, Plan[]> = {
  Electricity: [
    ['Ujvalika Power', 'dated'],
    ['Sahyadri Electric', 'exact'],
    ['Deccan Grid', 'above', [CONSUMER, UNIT]],
    ['Konkan Prepaid Meter', 'validated'],
    ['Gram Urja', 'free'],
    ['Marathwada Power Circles', 'group'],
    ['Latur Circle', 'exact', [CONSUMER], 'Marathwada Power Circles'],
    ['Nanded Circle', 'dated', [CONSUMER], 'Marathwada Power Circles'],
  ],
  'Mobile Postpaid': [['Tarang Mobile', 'above', [MOBILE]]],
  'Broadband Postpaid': [['Vegvan Fibre', 'exact']],
  'Landline Postpaid': [['Doorvani Lines', 'dated']],
  DTH: [['Akash Dish', 'free']],
  'Piped Gas': [['Jyoti City Gas', 'dated']],
  'LPG Gas': [['Agni Cylinders', 'exact']],
  Water: [['Mula Water Works', 'above']],
  Fastag: [['Mahamarg Toll Tag', 'toll', [VEHICLE]]],
  Insurance: [['Suraksha Life', 'exact']],
  'Municipal Taxes': [['Nagar Property Tax', 'dated']],
  'Education Fees': schools,
};

export const billers: Biller[] = Object.entries(plans)
  .flatMap(([category, rows]) =>
    rows.map(([name, kind, parameters = [CONSUMER], parent]) => ({ name, category, kind, parameters, parent })),
  )
  .map((biller, at) => ({
    ...biller,
    id: `${biller.name.replaceAll(' ', '').slice(0, 4).toUpperCase()}${String(at).padStart(5, '0')}MH01`,
  }));

export const billerOf = (id: string): Biller | undefined => billers.find((biller) => biller.id === id);
export const billersIn = (category: string): Biller[] =>
  billers.filter((biller) => biller.category === category && !biller.parent);
export const subBillersOf = (id: string): Biller[] => {
  const group = billerOf(id);
  return billers.filter(({ parent }) => group && parent === group.name);
};

export const hasBills = ({ kind }: Biller): boolean => ['exact', 'dated', 'above', 'toll'].includes(kind);

/** Whose bill it is. */
export interface Consumer {
  biller: Biller;
  number: string;
}

/** Nothing unless the biller exists and the number has the form that he asks for. */
export function consumerOf(billerId: string, number: string): Consumer | undefined {
  const biller = billerOf(billerId);
  const { numeric, min, max } = biller?.parameters[0] ?? CONSUMER;
  const fits = new RegExp(`^${numeric ? '\\d' : '[A-Za-z0-9]'}{${min},${max}}$`).test(number);
  return biller && biller.kind !== 'group' && fits ? { biller, number } : undefined;
}

export const isSame = (one: Consumer | undefined, other: Consumer | undefined): boolean =>
  !!one && one.biller === other?.biller && one.number === other.number;

export interface Bill {
  number: string;
  amount: Paise;
  date: Date;
  due: Date;
  /** Of a `dated` biller. */
  terms?: { earlyDate: Date; early: Paise; late: Paise };
}

/** How many days ago the bill was written, by the end of the consumer's number. It is early for 10 days and due after 20. */
const AGES: Record<string, number | undefined> = { 70: 15, 80: 25 };

/** This month's bill, which follows from the consumer's number. */
export function billOf({ biller, number }: Consumer, now: Date): Bill | undefined {
  if (!hasBills(biller) || outcomeOf(number) === 'noBill') return undefined;
  const month = format(now, 'yyMM');
  const figure = [...(month + number)].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 1_000_003, 7);
  const amount = rupees(400 + (figure % 1600)) + 25 * (1 + (figure % 3));
  const date = subDays(now, AGES[Number(number.slice(-2))] ?? 5);
  const terms = { earlyDate: addDays(date, 10), early: amount - rupees(15), late: amount + rupees(20) };
  return {
    number: month + String(figure).padStart(7, '0'),
    amount,
    date,
    due: addDays(date, 20),
    ...(biller.kind === 'dated' && { terms }),
  };
}

/** Whether the biller takes this amount for the bill today. */
export function takes({ kind }: Biller, { amount, due, terms }: Bill, offered: Paise, now: Date): boolean {
  if (kind === 'toll') return offered >= MINIMUM;
  if (kind === 'above') return offered >= amount;
  if (terms && isoDay(now) > isoDay(due)) return offered === terms.late;
  return offered === amount || (!!terms && isoDay(now) <= isoDay(terms.earlyDate) && offered === terms.early);
}

/** By `CAT_MST_ID`, which counts the categories in this order. */
export const categoryOf = (id: number): string | undefined => Object.keys(plans)[id - 1];
