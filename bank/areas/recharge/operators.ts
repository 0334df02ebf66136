import type { RechargePlanRow } from '#contract';

export interface Operator {
  id: number;
  name: string;
  circles: string[];
  /** Rupees on top of the usual prices. */
  markUp: number;
}

/** The first name contains the second; the last operator has no addresses at the aggregator. */
export const operators: Operator[] = [
  { id: 4, name: 'Bharat Mobile Special', circles: ['Maharashtra'], markUp: 50 },
  { id: 1, name: 'Bharat Mobile', circles: ['Maharashtra', 'Mumbai', 'Gujarat', 'Karnataka'], markUp: 0 },
  { id: 2, name: 'Konkan Tel', circles: ['Goa', 'Maharashtra'], markUp: 10 },
  { id: 3, name: 'Sahyadri Cell', circles: ['Karnataka', 'Kerala'], markUp: 20 },
  { id: 5, name: 'Deccan Wireless', circles: [], markUp: 0 },
];

/** What the look-up answers, by a number's first digit. */
export const operatorByDigit = { 9: 'Bharat Mobile', 8: 'konkan tel', 7: null, 6: 'Malabar Net' };

export const urlsOf = ({ id }: Operator) => ({
  VERIFICATION_URL: `https://aggregator.example/${id}/check`,
  PAYMENT_URL: `https://aggregator.example/${id}/pay`,
});

// prettier-ignore
const plans: [type: string, category: string, price: number, days: number | string, data: string | null, talk: number, text: string | null][] = [
  ['Unlimited', 'Monthly', 199, 28, '1GB/day', 0, 'Unlimited local and national calls, 100 SMS a day.'],
  ['Data Packs', 'Day Pack', 19, 1, '1GB', 0, 'For the rest of the day.'],
  ['Unlimited', 'Monthly', 299, 28, '2GB/day', 0, 'Unlimited calls, 100 SMS a day. After 2GB a day the speed is 64 kbps.'],
  ['Top Up', 'Talk Time', 100, '30', null, 81.75, null],
  ['Data Packs', 'Work Pack', 151.5, '30', '30GB', 0, 'No daily limit.'],
  ['Unlimited', 'Quarterly', 719, 84, '2GB/day', 0, 'Unlimited calls, 100 SMS a day.'],
  ['Unlimited', 'Yearly', 2599, 365, '2GB/day', 0, 'Unlimited calls, 100 SMS a day.'],
  ['Roaming', 'Abroad', 649, 1, '500MB', 0, '100 minutes of calls in 80 countries.'],
  ['SMS Packs', 'Texts', 36, 28, null, 0, '350 local and national texts.'],
];

export const plansOf = ({ name, markUp }: Operator, Circle: string): RechargePlanRow[] =>
  plans.map(([RecordType, Category, price, Validity, Total_Data, talk, Plan_Desc], index) => ({
    RecordType,
    Operator: name,
    Circle,
    Category,
    Cost_of_Pack_Rs: index % 2 ? String(price + markUp) : price + markUp,
    GSMCDMAFixed: 'GSM',
    Normal_Talktime_Rs: talk.toFixed(2),
    Plan_Desc,
    Total_Data,
    UpdatedOn: '2025-04-01',
    Validity,
    TType0: 'Prepaid',
  }));
