import type { Paise } from './money.ts';
import type { Client } from './people.ts';
import { perClient } from './state.ts';

export interface UpiAddress {
  vpa: string;
  /** The merchant category code. */
  category: number;
}

/** How a client collects money. */
export interface Merchant {
  /** "V": one address, kept by the UPI service. "B": the bank keeps the addresses, and more can be applied for. */
  flag: 'V' | 'B';
  /** The payer pays the charges on top; otherwise they come off what the merchant gets. */
  payerBears: boolean;
  /** None until a client who is no merchant applies for one. */
  addresses: UpiAddress[];
}

/** A client's name as it stands in an address: "shanti.stores". */
export const handleOf = (client: Client): string => client.name.toLowerCase().replaceAll(/[^a-z0-9]+/g, '.');

export const merchantOf = perClient((client): Merchant => {
  if (!client.merchant) return { flag: 'B', payerBears: false, addresses: [] };
  const first = { vpa: `${client.loginId}@solvane`, category: 5411 };
  if (client.kind === 'C') return { flag: 'V', payerBears: true, addresses: [first] };
  return { flag: 'B', payerBears: false, addresses: [first, { vpa: `${handleOf(client)}@solvane`, category: 5451 }] };
});

/** The merchant discount rate in percent, for amounts up to a limit. */
export const slabs: { upTo: Paise; rate: number }[] = [
  { upTo: 2_000_00, rate: 1.5 },
  { upTo: 50_000_00, rate: 1.1 },
  { upTo: 999_999_99, rate: 0.9 },
];
const gstRate = 18;

export interface Charges {
  mdr: Paise;
  gst: Paise;
}

export function chargesOn(amount: Paise): Charges {
  const { rate } = slabs.find(({ upTo }) => amount <= upTo) ?? slabs.at(-1)!;
  const mdr = Math.round((amount * rate) / 100);
  return { mdr, gst: Math.round((mdr * gstRate) / 100) };
}

/** The charges within a total that the payer is asked for, when they were added on top of an amount. */
export function chargesWithin(total: Paise): Charges {
  const near = slabs.map(({ rate }) => Math.round(total / (1 + (rate / 100) * (1 + gstRate / 100))));
  const amount = near
    .flatMap((guess) => [guess, guess - 1, guess + 1])
    .find((guess) => guess + chargesOn(guess).mdr + chargesOn(guess).gst === total);
  return chargesOn(amount ?? total);
}
