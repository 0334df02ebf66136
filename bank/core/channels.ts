import type { ChargesSlabRequest, TranLimitRequest } from '#contract';
import { type Paise, rupees } from './money.ts';

/** A transfer channel, with its charges and its daily limit. */
export interface Channel {
  /** Under which the application asks for its limits, if it does. */
  letter: TranLimitRequest['Tran_Flag'] | undefined;
  perDay: { transfers: number; amount: Paise };
  slabs: Slab[];
  /** Minutes until money to another bank has arrived; until then the transfer is under process. */
  takes: number;
}

/** Up to this amount a transfer costs rupees ("A") or a share of it in per cent ("P"). */
type Slab = [upTo: number, kind: 'A' | 'P', charge: number];

const free: Slab[] = [[1_000_000, 'A', 0]];

export const channels = {
  OWN: { letter: 'O', perDay: { transfers: 20, amount: rupees(1_000_000) }, slabs: free, takes: 0 },
  OTHER: { letter: 'T', perDay: { transfers: 10, amount: rupees(500_000) }, slabs: free, takes: 0 },
  NEFT: {
    letter: 'N',
    perDay: { transfers: 10, amount: rupees(1_000_000) },
    slabs: [[10_000, 'A', 2.5], [100_000, 'A', 5], [200_000, 'A', 15], [1_000_000, 'A', 25]], // prettier-ignore
    takes: 30,
  },
  RTGS: {
    letter: 'R',
    perDay: { transfers: 5, amount: rupees(2_500_000) },
    slabs: [[500_000, 'A', 25], [2_500_000, 'A', 50]], // prettier-ignore
    takes: 30,
  },
  IMPS: {
    letter: 'I',
    perDay: { transfers: 10, amount: rupees(200_000) },
    slabs: [[1_000, 'A', 0], [100_000, 'A', 5], [200_000, 'P', 0.01]], // prettier-ignore
    takes: 0,
  },
  UPI: { letter: undefined, perDay: { transfers: 20, amount: rupees(200_000) }, slabs: free, takes: 0 },
} satisfies Record<string, Channel>;

export type ChannelName = keyof typeof channels;

/** What a transfer of this amount costs. */
export function chargeOf({ slabs }: Channel, amount: Paise): Paise {
  const [, kind, charge] = slabs.find(([upTo]) => amount <= rupees(upTo)) ?? slabs.at(-1)!;
  return kind === 'P' ? Math.round((amount * charge) / 100) : rupees(charge);
}

/** The word that some pages use for a channel's charges. */
export const channelOfCharges: Record<ChargesSlabRequest['Charges_Flag'], ChannelName> = {
  OWN: 'OWN',
  OTHER: 'OTHER',
  NEFT: 'NEFT',
  RTGS: 'RTGS',
  IMPS: 'IMPS',
  QUICK_SAME: 'OTHER',
  QUICK_OTH: 'NEFT',
};
